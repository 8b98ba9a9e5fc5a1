namespace Grimsquad.Platform;

/// <summary>
/// Motions mixed by the way a body goes while it looks ahead. One parameter says how far ahead it goes, or back below 0;
/// the other how far aside: to the right above 0 when going ahead, to the left when going back, as one steers.
/// Standing is pure at the middle; the ways, spread evenly clockwise from straight ahead, are pure at a reach from it.
/// </summary>
public sealed class Directions(string ahead, string aside, float reach, Motion standing, params Motion[] ways) : Motion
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

    private (Motion first, Motion second, float share, float strength) Choose(Animator animator)
    {
        float ahead = animator.GetFloat(_ahead), aside = animator.GetFloat(_aside);
        var direction = new Vector2(ahead < 0 ? -aside : aside, ahead);
        float turn = MathF.Atan2(direction.X, direction.Y) / MathF.Tau * ways.Length;
        int way = (int)MathF.Floor(turn);
        return (ways[(way + ways.Length) % ways.Length], ways[(way + 1 + ways.Length) % ways.Length], turn - way, direction.Length() / reach);
    }
}
