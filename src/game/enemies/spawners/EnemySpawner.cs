using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Enemies;

public struct EnemySpawnerSettings
{
    /// <summary>The most enemies of this spawner in play at once.</summary>
    public int MaxEnemiesCount;
    public int EnemiesPerWaveCount;

    /// <summary>In seconds, from the end of a wave to the next.</summary>
    public float WaveInterval;
}

/// <summary>Brings enemies in waves, and keeps the books of those in play.</summary>
public abstract partial class EnemySpawner : Component
{
    public EnemySpawnerSettings spawnerSettings;

    /// <summary>Marks its enemies with a skull.</summary>
    public bool shouldAttachSkull;

    /// <summary>Hears how many enemies are left: of a horde still on its way, those not yet killed; otherwise those in play.</summary>
    public event Action<int>? EnemiesCountChangedCallback;

    protected readonly List<SceneObject> spawnedEnemies = [];
    protected float lastWaveTimestamp;

    /// <summary>The radius on which its timed waves appear.</summary>
    protected float distanceFromCenter = 1;
    protected float largestCheckRadius;

    private readonly EnemyMix _mix = new();
    private WeightedEnemy[] weightedEnemies = [];
    private Action<SceneObject>? deathCallback;
    private bool isSpawnerActive;
    private PlayerController? _player;

    public int GetMaxEnemiesCount() => spawnerSettings.MaxEnemiesCount;
    public bool IsSpawnerActive() => isSpawnerActive;

    /// <summary>Switches it. The time to the next wave begins anew.</summary>
    public void SetSpawnerActive(bool active)
    {
        isSpawnerActive = active;
        lastWaveTimestamp = Time.now;
    }

    /// <summary>Hears of the death of every enemy that comes from now on.</summary>
    public void AddOnDeathCallback(Action<SceneObject> callback) => deathCallback += callback;

    /// <summary>The one that has been in play longest.</summary>
    public SceneObject? GetAnyEnemy() => spawnedEnemies.FirstOrDefault();

    /// <summary>Gives its groups places to appear.</summary>
    public virtual void AttachSpawnPoints(List<Vector3> points) { }

    /// <summary>How many it brings in all, if that is known.</summary>
    public virtual int GetTotalEnemiesCount() => 0;

    /// <summary>The kinds that its waves bring, with their pools sized for it; none if the mission's mix decides.</summary>
    public virtual List<EnemySpecs>? GetSpawnerEnemySpecs() => null;

    /// <summary>Of whom its waves are made.</summary>
    protected virtual WeightedEnemy[] mix => GameData.Instance.GetCurrentMission()?.EasyModeWeights ?? [];

    /// <summary>Nobody else comes before somebody has fallen.</summary>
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

    /// <summary>An enemy of this spawner has left play.</summary>
    protected virtual void OnEnemyGone() { }

    protected void invokeEnemiesCountCallback(int count) => EnemiesCountChangedCallback?.Invoke(count);

    protected override void Start()
    {
        populateEnemiesInfo();
        findLargestCheckRadius();
        _player = Fight.Instance?.player?.Get<PlayerController>();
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

    /// <summary>How an elite of the mix comes. Most never hunt.</summary>
    private protected virtual EnemyMode eliteMode => EnemyMode.Elite;

    /// <summary>Brings one of the mix.</summary>
    private protected bool spawnNext(Vector3 position, EnemyMode mode, bool killIfFarFromPlayer)
    {
        int kind = _mix.Choose();
        var (id, _, isElite) = weightedEnemies[kind];
        if (!spawnEnemy(id, position, isElite ? eliteMode : mode, killIfFarFromPlayer, () => _mix.Count(kind, -1)))
            return false;
        _mix.Count(kind, 1);
        return true;
    }

    /// <param name="onGone">Runs when the enemy has left play.</param>
    private protected virtual bool spawnEnemy(EnemyIds id, Vector3 position, EnemyMode mode, bool killIfFarFromPlayer, Action? onGone = null)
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
            return; // it was forgotten
        invokeEnemiesCountCallback(_isHordeComing ? --tempEnemiesCount : spawnedEnemies.Count);
        OnEnemyGone();
    }
}
