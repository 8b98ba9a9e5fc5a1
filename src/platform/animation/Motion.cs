namespace Grimsquad.Platform;

/// <summary>Something a body can do: a clip, or a mix of others by parameters. Its phase runs from 0 to 1 in one pass.</summary>
public abstract class Motion
{
    internal abstract bool loops { get; }

    /// <summary>How long a pass takes, as the parameters stand.</summary>
    internal abstract float SecondsFor(Animator animator);

    internal abstract Pose PoseAt(float phase, Animator animator);

    /// <summary>The clip whose events count now: in a mix only the foremost speaks, so that each step sounds once.</summary>
    internal abstract Clip SpeakerFor(Animator animator);
}
