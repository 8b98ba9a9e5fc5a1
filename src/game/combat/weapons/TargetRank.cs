namespace Grimsquad.Combat;

/// <summary>
/// The two rules by which the player's weapons choose among the enemies that they can hit. Whoever presses Space leaves the choice to the
/// game, which takes the enemy who threatens him most, wherever the mouse is; whoever points, gets the enemy nearest to where he points.
/// </summary>
internal static class TargetRank
{
    // For the threat, in metres:
    private const float Striking = 5; // by which an enemy seems nearer while he strikes at the player. Those who do so come first
    private const float Wounded = 3; // by which he would seem nearer without any health left
    private const float Unaware = 4; // by which he seems farther away while he hunts nobody

    /// <summary>Seconds from a blow that hit to the next one, for which an enemy still counts as striking.</summary>
    private const float BlowsSeconds = 2;

    /// <summary>Seconds ahead: an enemy who runs at the player seems nearer by the way that he makes in them.</summary>
    private const float Foresight = 1;

    /// <summary>Metres from a body within which a line counts as pointing at it, and the cost of each further metre.</summary>
    private const float Aimed = 0.2f, Aside = 20;

    /// <summary>
    /// The rule of Space: how far away an enemy seems to be, in metres. The one with the least will hurt the player first. Important ones,
    /// such as dazed giants, come before all others.
    /// </summary>
    public static float Threat(ObjectInfo enemy, SceneObject player)
    {
        var way = player.transform.position - enemy.obj.transform.position;
        float approach = Vector3.Dot(enemy.feet?.velocity ?? Vector3.Zero, UnitVector.Of(way));
        return way.Length() - enemy.colliderRadius - Foresight * MathF.Max(0, approach) - (enemy.attackTarget?.defaultPriority ?? 0)
            - (enemy.attackHandler?.IsStrikingAt(player, BlowsSeconds) == true ? Striking : 0)
            - Wounded * (1 - enemy.healthHandler?.getHealthPercentage() ?? 0)
            + (enemy.aiController is { target: null } ? Unaware : 0);
    }

    /// <summary>
    /// The rule of the mouse and the stick: the least cost has the enemy nearest to the line from the player to the place where he points
    /// and, among those about equally near to it, the one nearest to him.
    /// </summary>
    public static float CostOfPointing(ObjectInfo enemy, Vector3 player, Vector3 pointed)
    {
        var way = enemy.obj.transform.position - player;
        float distance = way.Length() - enemy.colliderRadius;
        way.Y = 0;
        float aside = Vector3.Distance(way, UnitVector.Of((pointed - player) with { Y = 0 }) * way.Length()) - enemy.colliderRadius;
        return distance + Aside * MathF.Max(0, aside - Aimed);
    }
}
