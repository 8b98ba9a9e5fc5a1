using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Drops coins or gems where its owner dies. Nothing more falls once the mission is won, and live events have rewards of their own.</summary>
public sealed class CollectibleSource : Component
{
    public int minSpawnCount = 1, maxSpawnCount = 1;

    /// <summary>From 0 to 1.</summary>
    public float dropChance = 1;
    public CoinsSources coinSource = CoinsSources.SOURCE_ENEMY;
    public GameCurrency currencyType = GameCurrency.COINS;

    private readonly Action<SceneObject> _drop;

    public CollectibleSource() => _drop = onDeath;

    // A pool's object forgets who listened with each life.
    protected override void OnEnable()
    {
        if (GameData.Instance is { MissionKind.leavesCoins: true })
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
