namespace Grimsquad.Combat;

/// <summary>
/// Chooses the target of players who press Space, wherever the mouse is: the enemy who will hurt the player or somebody in his care first.
/// Important ones, such as dazed giants, come before all others.
/// </summary>
internal sealed class ThreatRank(SceneObject player) : TargetRank
{
    // In metres:
    private const float Striking = 5; // by which an enemy seems nearer while he strikes. Those who do so come first
    private const float Unaware = 4; // by which he seems farther away while he hunts nobody

    /// <summary>Seconds from a blow that hit to the next one, for which an enemy still counts as striking.</summary>
    private const float BlowsSeconds = 2;

    /// <summary>An enemy who runs at the player seems nearer by the way that he makes in them.</summary>
    private const float SecondsAhead = 1;

    public override float CostOf(ObjectInfo target)
    {
        var way = player.transform.position - target.obj.transform.position;
        float approach = Vector3.Dot(target.feet?.velocity ?? Vector3.Zero, UnitVector.Of(way));
        return way.Length() - target.colliderRadius - SecondsAhead * MathF.Max(0, approach) - (target.attackTarget?.defaultPriority ?? 0)
            - (target.attackHandler is { } blows && IsStriking(blows) ? Striking : 0)
            + (target.aiController is { target: null } ? Unaware : 0);
    }

    /// <summary>
    /// Whether somebody strikes at the player or at unarmed people. The squad can defend itself. Throwers don't count: players expect the
    /// gun to turn to the enemy beside them.
    /// </summary>
    private bool IsStriking(AIAttackHandler blows) => blows.WasMeleeAttack() && blows.GetTarget() is { } victim
        && blows.IsStrikingAt(victim, BlowsSeconds) && (victim == player || victim.Get<AttackHandler>() == null);
}
