namespace Grimsquad.Platform;

/// <summary>Does a motion of an upper layer in time with what the first layer does, as arms swing with the legs.</summary>
public sealed class InStep(Motion motion) : Motion
{
    internal override bool loops => true;
    internal override float SecondsFor(Animator animator) => motion.SecondsFor(animator);
    internal override Pose PoseAt(float phase, Animator animator) => motion.PoseAt(animator.basePhase, animator);
    internal override Clip SpeakerFor(Animator animator) => motion.SpeakerFor(animator);
}
