namespace Grimsquad.Platform;

/// <summary>
/// Something that a body can do: a clip, or several motions blended by parameters. The phase runs from 0 to 1 in one cycle.
/// </summary>
public abstract class FigureMotion
{
    internal abstract bool loops { get; }

    /// <summary>Seconds of one cycle at the current parameter values.</summary>
    internal abstract float SecondsFor(Animator animator);

    internal abstract Pose PoseAt(float phase, Animator animator);

    /// <summary>The clip whose events count. In a blend that is only the strongest clip, so that each step sounds once.</summary>
    internal abstract Clip SpeakerFor(Animator animator);
}
