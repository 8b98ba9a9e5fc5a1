namespace Grimsquad.Combat;

/// <summary>
/// Chooses the target of players who point with the mouse or the stick: the enemy nearest to the line from the player to the place where he
/// points and, among those about equally near to it, the one nearest to him.
/// </summary>
internal sealed class PointingRank(SceneObject player) : TargetRank
{
    /// <summary>How close to a body a line counts as pointing at it, and the cost of each further metre.</summary>
    private const float PointingDistance = 0.2f, CostPerMetre = 20;

    private Vector3 _pointed;

    public PointingRank To(Vector3 place)
    {
        _pointed = place;
        return this;
    }

    public override float CostOf(ObjectInfo target)
    {
        var place = player.transform.position;
        var way = target.obj.transform.position - place;
        float distance = way.Length() - target.colliderRadius;
        way.Y = 0;
        float aside = Vector3.Distance(way, UnitVector.Of((_pointed - place) with { Y = 0 }) * way.Length()) - target.colliderRadius;
        return distance + CostPerMetre * MathF.Max(0, aside - PointingDistance);
    }
}
