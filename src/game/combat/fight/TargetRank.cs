namespace Grimsquad.Combat;

/// <summary>
/// A rule by which a soldier's weapon chooses among the targets that its shots can reach. There are two: <see cref="ThreatRank"/> for
/// Space, and <see cref="PointingRank"/> for the mouse and the stick.
/// </summary>
public abstract class TargetRank
{
    /// <summary>Returns how far away a target seems to be, in metres. The one with the least is chosen.</summary>
    public abstract float CostOf(ObjectInfo target);
}
