/*
 * Picks the two neighbouring motions around the parameter's current value and the share of the
 * second, and derives the duration, the pose and the speaking clip from them. The choice is made
 * anew in each call, so the results follow the parameter without any stored state.
 */
namespace Grimsquad.Platform;

/// <summary>
/// Blends motions by a parameter. Each motion plays alone at its own value; between two values both are mixed at the same phase.
/// </summary>
public sealed class Blend : FigureMotion
{
    private readonly int _parameter;
    private readonly (float at, FigureMotion motion)[] _motions;

    /// <param name="motions">The motions, sorted by the parameter's value.</param>
    public Blend(string parameter, params (float at, FigureMotion motion)[] motions)
    {
        _parameter = Animator.Hash(parameter);
        _motions = motions;
    }

    internal override bool loops => _motions[0].motion.loops;

    internal override float SecondsFor(Animator animator)
    {
        var (first, second, share) = Choose(animator);
        return float.Lerp(first.SecondsFor(animator), second.SecondsFor(animator), share);
    }

    internal override Pose PoseAt(float phase, Animator animator)
    {
        var (first, second, share) = Choose(animator);
        if (share <= 0)
            return first.PoseAt(phase, animator);
        if (share >= 1)
            return second.PoseAt(phase, animator);
        return Pose.Mix(first.PoseAt(phase, animator), second.PoseAt(phase, animator), share);
    }

    internal override Clip SpeakerFor(Animator animator)
    {
        var (first, second, share) = Choose(animator);
        // The motion with the larger share speaks; at exactly half it is the second.
        return (share < 0.5f ? first : second).SpeakerFor(animator);
    }

    private (FigureMotion first, FigureMotion second, float share) Choose(Animator animator)
    {
        float value = animator.GetFloat(_parameter);
        // Stops at the last pair, so there must be at least two motions. With motions at 0, 2 and
        // 6, a value of 3 gives next = 2 and a share of (3 - 2) / (6 - 2) = 0.25, while 8 is
        // clamped to a share of 1.
        int next = 1;
        while (next < _motions.Length - 1 && _motions[next].at < value)
            next++;
        var (from, to) = (_motions[next - 1], _motions[next]);
        return (from.motion, to.motion, Math.Clamp((value - from.at) / (to.at - from.at), 0, 1));
    }
}
