namespace Grimsquad.Platform;

/// <summary>
/// Blends motions by the direction in which a body moves while it looks ahead. One parameter is the speed forwards, negative for backwards.
/// The other is the speed sideways; like a steering wheel, it turns to the right when moving forwards and to the left when moving
/// backwards. At 0 the standing motion plays alone. The others are spread evenly clockwise from straight ahead, and each plays alone at
/// distance <paramref name="reach"/>.
/// </summary>
public sealed class Directions(string ahead, string aside, float reach, FigureMotion standing, params FigureMotion[] ways) : FigureMotion
{
    private readonly int _ahead = Animator.Hash(ahead), _aside = Animator.Hash(aside);

    internal override bool loops => true;

    internal override float SecondsFor(Animator animator)
    {
        var (first, second, share, _) = Choose(animator);
        return float.Lerp(first.SecondsFor(animator), second.SecondsFor(animator), share);
    }

    internal override Pose PoseAt(float phase, Animator animator)
    {
        var (first, second, share, strength) = Choose(animator);
        if (strength <= 0.001f)
            return standing.PoseAt(phase, animator);
        var going = first.PoseAt(phase, animator);
        if (share > 0.001f)
            going = Pose.Mix(going, second.PoseAt(phase, animator), share);
        return strength >= 1 ? going : Pose.Mix(standing.PoseAt(phase, animator), going, strength);
    }

    internal override Clip SpeakerFor(Animator animator)
    {
        var (first, second, share, strength) = Choose(animator);
        return (strength < 0.5f ? standing : share < 0.5f ? first : second).SpeakerFor(animator);
    }

    private (FigureMotion first, FigureMotion second, float share, float strength) Choose(Animator animator)
    {
        float ahead = animator.GetFloat(_ahead), aside = animator.GetFloat(_aside);
        var direction = new Vector2(ahead < 0 ? -aside : aside, ahead);
        float turn = MathF.Atan2(direction.X, direction.Y) / MathF.Tau * ways.Length;
        int way = (int)MathF.Floor(turn);
        return (ways[(way + ways.Length) % ways.Length], ways[(way + 1 + ways.Length) % ways.Length],
            turn - way, direction.Length() / reach);
    }
}
