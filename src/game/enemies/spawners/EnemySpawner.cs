using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Enemies;

public struct EnemySpawnerSettings
{
    /// <summary>The most enemies of this spawner in play at once.</summary>
    public int MaxEnemiesCount;
    public int EnemiesPerWaveCount;

    /// <summary>Seconds from the end of a wave to the next.</summary>
    public float WaveInterval;
}

/// <summary>Spawns enemies in waves and keeps track of those in play.</summary>
public abstract partial class EnemySpawner : Component
{
    public EnemySpawnerSettings spawnerSettings;

    /// <summary>Marks its enemies with a skull.</summary>
    public bool shouldAttachSkull;

    /// <summary>Reports how many enemies are left: while a horde is arriving, those not yet killed; otherwise those in play.</summary>
    public event Action<int>? EnemiesCountChangedCallback;

    protected readonly List<SceneObject> spawnedEnemies = [];

    /// <summary>When the last wave had come; far in the future while one is coming.</summary>
    protected float lastWaveTimestamp;

    /// <summary>The radius in metres on which timed waves appear.</summary>
    protected float distanceFromCenter = 1;
    protected float largestCheckRadius;

    /// <summary>Keeps the kinds in play at the shares that <see cref="weightedEnemies"/> gives them.</summary>
    private readonly EnemyMix _mix = new();
    private WeightedEnemy[] weightedEnemies = [];
    private Action<SceneObject>? deathCallback;
    private bool isSpawnerActive;
    private PlayerController? _player;

    public int GetMaxEnemiesCount() => spawnerSettings.MaxEnemiesCount;
    public bool IsSpawnerActive() => isSpawnerActive;

    /// <summary>Switches the spawner and restarts the time to the next wave.</summary>
    public void SetSpawnerActive(bool active)
    {
        isSpawnerActive = active;
        lastWaveTimestamp = Time.now;
    }

    /// <summary>Adds a callback for the deaths of all enemies that are spawned from now on.</summary>
    public void AddOnDeathCallback(Action<SceneObject> callback) => deathCallback += callback;

    /// <summary>Returns the enemy that has been in play longest.</summary>
    public SceneObject? GetAnyEnemy() => spawnedEnemies.FirstOrDefault();

    /// <summary>Gives its groups their places to appear.</summary>
    public virtual void AttachSpawnPoints(List<Vector3> points) { }

    /// <summary>The number of enemies that it spawns in all, if known.</summary>
    public virtual int GetTotalEnemiesCount() => 0;

    /// <summary>The kinds in its waves, with their pools sized for them; null if the mission's mix decides.</summary>
    public virtual List<EnemySpecs>? GetSpawnerEnemySpecs() => null;

    /// <summary>The kinds and weights of its waves.</summary>
    protected virtual WeightedEnemy[] mix => GameData.Instance.run.mission?.EasyModeWeights ?? [];

    /// <summary>True while no further enemy may appear.</summary>
    protected virtual bool isFull => spawnedEnemies.Count >= spawnerSettings.MaxEnemiesCount;

    protected virtual void DisableOnEvacuation() => enabled = false;

    protected virtual void populateEnemiesInfo()
    {
        weightedEnemies = mix;
        foreach (var entry in weightedEnemies)
            _mix.Add(entry.Weight);
    }

    protected virtual void findLargestCheckRadius() =>
        largestCheckRadius = SpawnerUtils.GetCheckRadiusForEnemySpecs(weightedEnemies.Select(static entry => entry.EnemyId));

    /// <summary>Called when an enemy of this spawner has left play.</summary>
    protected virtual void OnEnemyGone() { }

    protected void invokeEnemiesCountCallback(int count) => EnemiesCountChangedCallback?.Invoke(count);

    protected override void Start()
    {
        populateEnemiesInfo();
        findLargestCheckRadius();
        _player = Fight.leader?.Get<PlayerController>();
        if (_player != null)
            _player.PlayerEnabled += restartTimeOnPlayerEnabled;
        Fight.Instance?.EvacuationStartedAction += DisableOnEvacuation;
    }

    protected override void OnDestroy()
    {
        if (_player.IsAlive())
            _player.PlayerEnabled -= restartTimeOnPlayerEnabled;
        Fight.Instance?.EvacuationStartedAction -= DisableOnEvacuation;
    }

    private void restartTimeOnPlayerEnabled() => lastWaveTimestamp = Math.Max(lastWaveTimestamp, Time.now);

    /// <summary>How elites of the mix start. Most spawners let them wait.</summary>
    private protected virtual EnemyMode giantMode => EnemyMode.Elite;

    /// <summary>Spawns one enemy of the mix.</summary>
    private protected bool SpawnOne(Vector3 position, EnemyMode mode, bool killIfFarFromPlayer)
    {
        int kind = _mix.Choose();
        var (id, _, isElite) = weightedEnemies[kind];
        if (!spawnEnemy(id, position, isElite ? giantMode : mode, killIfFarFromPlayer, () => _mix.Count(kind, -1)))
            return false;
        _mix.Count(kind, 1);
        return true;
    }

    /// <param name="onGone">Called when the enemy has left play.</param>
    private protected virtual bool spawnEnemy(EnemyIds id, Vector3 position,
        EnemyMode mode, bool killIfFarFromPlayer, Action? onGone = null)
    {
        if (SpawnerUtils.SpawnEnemy(position, id, mode, shouldAttachSkull, killIfFarFromPlayer) is not { } enemy)
            return false;
        spawnedEnemies.Add(enemy);
        if (enemy.Get<HealthHandler>() is not { } health)
            return true;
        if (deathCallback != null)
            health.addOnDeathCallback(deathCallback);
        health.addOnDisableCallback(() =>
        {
            onGone?.Invoke();
            removeDeadEnemy(enemy);
        });
        return true;
    }

    private void removeDeadEnemy(SceneObject enemy)
    {
        if (!spawnedEnemies.Remove(enemy))
            return; // it no longer counts
        invokeEnemiesCountCallback(_isHordeComing ? --tempEnemiesCount : spawnedEnemies.Count);
        OnEnemyGone();
    }
}
