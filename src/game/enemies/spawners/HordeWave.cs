namespace Grimsquad.Enemies;

/// <summary>Enemies of one kind, and the radius in metres around the group's middle in which they appear.</summary>
public readonly record struct Enemy(EnemyIds EnemyId, int EnemyCount, float EnemySpawnRange, EnemyMode EnemyMode = EnemyMode.Chase);

/// <summary>A group that appears in one place.</summary>
public sealed class SingleSpawn
{
    public Enemy[] Enemies = [];

    /// <summary>The most enemies of its spawner that may be left in play when the group comes.</summary>
    public int MostBefore = int.MaxValue;

    /// <summary>The group only comes when the wave's giant has no more than this share of its health, or is alone.</summary>
    public float GiantHealth = 1;

    /// <summary>Set by the map.</summary>
    public Vector3 SpawnOrigin;
}

public class HordeWave
{
    public SingleSpawn[] SingleSpawns = [];

    /// <summary>The number of sides from which a wave that appears near the player comes.</summary>
    public int Sides = 3;

    /// <summary>
    /// One enemy of each kind in the wave, the most dangerous kind first: the one that brings most experience. Giants are kinds of their
    /// own, and come before all.
    /// </summary>
    public Enemy[] GetKinds() => [.. SingleSpawns.SelectMany(static spawn => spawn.Enemies)
        .DistinctBy(static enemy => (enemy.EnemyId, enemy.EnemyMode)).OrderByDescending(static enemy => enemy.EnemyMode)
        .ThenByDescending(static enemy => EnemyConfig.getSpecs(enemy.EnemyId)?.xp)];

    public int GetEnemiesCount() => SingleSpawns.Sum(static spawn => spawn.Enemies.Sum(static enemy => enemy.EnemyCount));
}

public sealed class LoopableWave : HordeWave
{
    /// <summary>Repeats after all waves have come.</summary>
    public bool IsLoopable;

    /// <summary>Seconds after the previous wave.</summary>
    public float NextWaveInterval;
}

/// <summary>Difficulty factors by wave number.</summary>
public sealed class WaveMultipliers
{
    public Curve HealthForWaveMultiplier = new((0, 1)), EliteHealthForWaveMultiplier = new((0, 1)),
        DamageForWaveMultiplier = new((0, 1)), EliteDamageForWaveMultiplier = new((0, 1));

    /// <summary>Sets the difficulty of the next enemies by the number of a wave, or by a score.</summary>
    /// <param name="source">Replaces the values that the same source has set before.</param>
    public void Apply(object source, int number)
    {
        Set(MultiplierType.EnemyHealth, HealthForWaveMultiplier);
        Set(MultiplierType.EliteEnemyHealth, EliteHealthForWaveMultiplier);
        Set(MultiplierType.EnemyDamage, DamageForWaveMultiplier);
        Set(MultiplierType.EliteEnemyDamage, EliteDamageForWaveMultiplier);

        void Set(MultiplierType kind, Curve curve) =>
            GameData.Instance.run.difficulty.Set(kind, source, curve.Evaluate(number));
    }
}
