using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>How an enemy starts: idle or already chasing the player, ordinary or elite.</summary>
public enum EnemyMode { Normal, Elite, Chase, EliteChase }

/// <summary>Brings enemies into play. All spawners use it.</summary>
public static partial class SpawnerUtils
{
    public delegate void EnemySpawnedCallback(SceneObject enemy);

    internal const string SkullPath = "Prefabs/LevelPieces/Objectives/EliteSkullSprite";

    private static readonly SceneValue<EnemySpawnedCallback?> SpawnedInScene = new();
    private static readonly SceneValue<int> CountInScene = new();

    /// <summary>Called for each enemy once it is in place, until the scene ends.</summary>
    public static ref EnemySpawnedCallback? EnemySpawned => ref SpawnedInScene.value;

    /// <summary>The number of enemies in play.</summary>
    public static ref int EnemiesSpawnedCount => ref CountInScene.value;

    public static SceneObject? SpawnEnemy(Vector3 position, EnemyMode mode = EnemyMode.Normal) =>
        SpawnEnemy(position, EnemyIds.ENEMY_ZOMBIE_PLAIN, mode);

    /// <summary>Spawns an enemy. Returns null if its pool is empty.</summary>
    /// <param name="killIfFarFromPlayer">Removes the enemy when the player leaves it behind.</param>
    public static SceneObject? SpawnEnemy(Vector3 position, EnemyIds enemyId,
        EnemyMode mode = EnemyMode.Normal, bool shouldAttachSkull = false, bool killIfFarFromPlayer = false)
    {
        if (EnemyConfig.getFromPool(enemyId) is not { } enemy)
            return null;
        EnemiesSpawnedCount++;
        GameData.Instance.run.enemySpawnCount++;
        Place(enemy, position);

        if (killIfFarFromPlayer)
        {
            enemy.GetOrAdd<SpawnedEnemyHandler>().enabled = true;
        }
        else if (enemy.Get<SpawnedEnemyHandler>() is { } watcher)
        {
            watcher.enabled = false;
            SceneObject.Destroy(watcher);
        }
        if (enemy.Get<HealthHandler>() is { } health)
        {
            health.countedAs = enemyId;
            health.addOnDisableCallback(static () => EnemiesSpawnedCount--);
            if (shouldAttachSkull && Resources.Load<Template>(SkullPath)?.Create(parent: enemy) is { } skull)
                health.addOnDisableCallback(() => SceneObject.Destroy(skull));
        }
        Begin(enemy, mode);
        EnemySpawned?.Invoke(enemy);
        return enemy;
    }

    /// <summary>Puts an enemy somewhere, turned in any direction.</summary>
    internal static void Place(SceneObject enemy, Vector3 position)
    {
        // Switching the agent off and on makes it accept the new place.
        var agent = enemy.Get<Agent>();
        if (agent != null)
            agent.enabled = false;
        enemy.transform.position = position;
        enemy.transform.Turn(Chance.Range(0f, 359));
        if (agent != null)
            agent.enabled = true;
    }

    private static void Begin(SceneObject enemy, EnemyMode mode)
    {
        if (mode is EnemyMode.Chase or EnemyMode.EliteChase)
            enemy.Get<AIController>()?.Hunt(Fight.leader);
        if (mode is EnemyMode.Elite or EnemyMode.EliteChase)
            enemy.Add<EliteEnemyHandler>();
    }
}
