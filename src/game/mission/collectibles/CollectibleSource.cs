using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Drops coins or gems when its owner dies. Nothing drops once the mission is won, nor in live events, which have their own rewards.
/// </summary>
public sealed class CollectibleSource : Component
{
    [SetOutside] public int minSpawnCount = 1, maxSpawnCount = 1;

    /// <summary>From 0 to 1.</summary>
    public float dropChance = 1;
    [SetOutside] public CoinsSources coinSource = CoinsSources.SOURCE_ENEMY;
    [SetOutside] public GameCurrency currencyType = GameCurrency.COINS;

    private readonly Action<SceneObject> _drop;

    public CollectibleSource() => _drop = onDeath;

    // Pooled objects lose their callbacks with each life.
    protected override void OnEnable()
    {
        if (GameData.Find() is { run.kind.leavesCoins: true })
            Get<HealthHandler>()?.addOnDeathCallback(_drop);
    }

    private void onDeath(SceneObject owner)
    {
        if (MissionController.Instance?.AreAllMandatoryObjectivesCompleted() == true)
            return;
        float boost = currencyType == GameCurrency.COINS ? 1 + GameData.Instance.CoinsDropRateBoost : 1;
        if (Chance.value <= dropChance * boost)
            Collectibles.Drop(currencyType, Chance.Range(minSpawnCount, maxSpawnCount + 1), coinSource, transform.position + Vector3.UnitY);
    }
}
