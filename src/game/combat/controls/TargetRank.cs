namespace Grimsquad.Combat;

/// <summary>
/// The rule by which the player's weapons choose among enemies, with any control. The one nearest to the crosshair comes first and, among
/// those about equally near to it, the one nearest to the player. While there is no crosshair, important enemies come first.
/// </summary>
internal static class TargetRank
{
    /// <summary>Metres from a body within which the aim line counts as on it, and the cost of each further metre.</summary>
    private const float Aimed = 0.2f, Aside = 20;

    // Without a crosshair: the metres by which enemies who hunt nobody yet seem farther away, the metres by which nearly dead ones seem
    // nearer, and the share of health below which they count as such.
    private const float Unaware = 4, NearlyDead = 3, LittleHealth = 0.35f;

    /// <summary>How far away an enemy seems to be, in metres. The one with the least is attacked.</summary>
    public static float CostOf(ObjectInfo enemy, Vector3 player, Vector3? crosshair) =>
        CostOf(enemy.obj, enemy.colliderRadius, enemy.healthHandler, enemy.aiController, enemy.attackTarget, player, crosshair);

    /// <inheritdoc cref="CostOf(ObjectInfo, Vector3, Vector3?)"/>
    public static float CostOf(SceneObject enemy, Vector3 player, Vector3? crosshair) => CostOf(enemy,
        WeaponTarget.RadiusOf(enemy.Get<Collider>()), enemy.Get<HealthHandler>(), enemy.Get<AIController>(), enemy.Get<AttackTarget>(),
        player, crosshair);

    private static float CostOf(SceneObject enemy, float radius, HealthHandler? health, AIController? mind, AttackTarget? lure,
        Vector3 player, Vector3? crosshair)
    {
        var way = enemy.transform.position - player;
        float distance = way.Length() - radius;
        if (crosshair is { } aim)
        {
            way.Y = 0;
            float aside = Vector3.Distance(way, Ways.Of((aim - player) with { Y = 0 }) * way.Length()) - radius;
            return distance + Aside * MathF.Max(0, aside - Aimed);
        }
        return distance - (lure?.defaultPriority ?? 0) + (mind is { target: null } ? Unaware : 0)
            - (health?.getHealthPercentage() < LittleHealth ? NearlyDead : 0);
    }
}
