namespace Grimsquad.Enemies;

public struct EnemySpawnerSettings
{
    /// <summary>The most enemies of this spawner in play at once.</summary>
    public int MaxEnemiesCount;
}

/// <summary>Brings an objective's enemies.</summary>
public abstract class EnemySpawner : Component
{
    public EnemySpawnerSettings spawnerSettings;

    public int GetMaxEnemiesCount() => spawnerSettings.MaxEnemiesCount;

    /// <summary>The kinds that its waves bring, with their pools sized for it; none if the mission's mix decides.</summary>
    public virtual List<EnemySpecs>? GetSpawnerEnemySpecs() => null;
}
