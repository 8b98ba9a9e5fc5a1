namespace Grimsquad.Enemies;

/// <summary>Some enemies of a kind, and how far from their group's middle they appear.</summary>
public readonly record struct Enemy(EnemyIds EnemyId, int EnemyCount, float EnemySpawnRange, EnemyMode EnemyMode = EnemyMode.Chase);

/// <summary>A group that appears in one place.</summary>
public sealed class SingleSpawn
{
    public Enemy[] Enemies = [];

    /// <summary>Given by the map.</summary>
    public Vector3 SpawnOrigin;
}

public class HordeWave
{
    public SingleSpawn[] SingleSpawns = [];

    public int GetEnemiesCount() => SingleSpawns.Sum(static spawn => spawn.Enemies.Sum(static enemy => enemy.EnemyCount));
}

public sealed class LoopableWave : HordeWave
{
    /// <summary>Comes again once all waves have been played.</summary>
    public bool IsLoopable;

    /// <summary>In seconds, after the wave before it.</summary>
    public float NextWaveInterval;
}

/// <summary>How much harder each wave is, by its number.</summary>
public sealed class WaveMultipliers
{
    public Curve HealthForWaveMultiplier = new((0, 1)), EliteHealthForWaveMultiplier = new((0, 1)),
        DamageForWaveMultiplier = new((0, 1)), EliteDamageForWaveMultiplier = new((0, 1));

    /// <summary>Makes the next enemies as tough and strong as a wave, or a score, of that number asks for.</summary>
    /// <param name="source">What it says replaces what it said before.</param>
    public void Apply(object source, int number)
    {
        Set(MultiplierType.EnemyHealth, HealthForWaveMultiplier);
        Set(MultiplierType.EliteEnemyHealth, EliteHealthForWaveMultiplier);
        Set(MultiplierType.EnemyDamage, DamageForWaveMultiplier);
        Set(MultiplierType.EliteEnemyDamage, EliteDamageForWaveMultiplier);

        void Set(MultiplierType kind, Curve curve) => GameData.Instance.addOrChangeDifficultyMultiplier(kind, source, curve.Evaluate(number), 0);
    }
}
