namespace Grimsquad.Platform;

/// <summary>Plays a motion of an upper layer at the phase of the first layer, so that arms swing in time with the legs.</summary>
public sealed class InStep(FigureMotion motion) : FigureMotion
{
    internal override bool loops => true;
    internal override float SecondsFor(Animator animator) => motion.SecondsFor(animator);
    internal override Pose PoseAt(float phase, Animator animator) => motion.PoseAt(animator.basePhase, animator);
    internal override Clip SpeakerFor(Animator animator) => motion.SpeakerFor(animator);
}
