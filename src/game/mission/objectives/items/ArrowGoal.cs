using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Chooses what an arrow leads to: of several things, the one with the shortest way. It only leaves the one that it leads to for another
/// with a much shorter way, so that it doesn't turn to and fro.
/// </summary>
internal sealed class ArrowGoal
{
    /// <summary>The way to another thing must be shorter than this share of the way to the current one.</summary>
    private const float ShareOfWay = 0.7f;

    /// <summary>How much longer the way to a thing that can't be reached counts.</summary>
    private const float Detour = 3;

    private const float WayToGround = 5;

    /// <summary>For the way to something that has to be fought for, so that what lies free comes first.</summary>
    private const float ExtraMetres = 8;

    private readonly List<(SceneObject thing, Vector3 place, float extra)> _all = [];

    /// <summary>What the arrow leads to.</summary>
    public SceneObject? chosen { get; private set; }

    public void Consider(SceneObject thing, bool isFree = true) => Consider(thing, thing.transform.position, isFree);

    /// <param name="at">The place to which the arrow would lead.</param>
    /// <param name="isFree">False if the player has to fight for it.</param>
    public void Consider(SceneObject thing, Vector3 at, bool isFree) => _all.Add((thing, at, isFree ? 0 : ExtraMetres));

    /// <summary>Returns the place of the best of the things considered since the last choice; null if there were none.</summary>
    public Vector3? Choose(Vector3 from)
    {
        if (_all.Count == 0)
            return null;
        var (best, place, least) = ((SceneObject?)null, Vector3.Zero, float.MaxValue);
        while (_all.Count > 0)
        {
            var (thing, at, extra) = TakeNearest(from);
            float share = thing == chosen ? ShareOfWay : 1;
            if ((Vector3.Distance(from, at) + extra) * share >= least)
                continue; // no way is shorter than the straight line
            float length = (GetWay(from, at) + extra) * share;
            if (length < least)
                (best, place, least) = (thing, at, length);
        }
        chosen = best;
        return place;
    }

    /// <summary>Forgets what the arrow has led to.</summary>
    public void Forget() => chosen = null;

    private (SceneObject thing, Vector3 place, float extra) TakeNearest(Vector3 from)
    {
        int nearest = 0;
        for (int i = 1; i < _all.Count; i++)
        {
            if (Vector3.DistanceSquared(_all[i].place, from) < Vector3.DistanceSquared(_all[nearest].place, from))
                nearest = i;
        }
        var taken = _all[nearest];
        _all.RemoveAt(nearest);
        return taken;
    }

    private float GetWay(Vector3 from, Vector3 to) =>
        Navigation.TryNearest(to, WayToGround, out var ground) && Paths.Lead(from, ground)
            ? Paths.length : Vector3.Distance(from, to) * Detour;
}
