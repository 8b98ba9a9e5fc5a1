using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>The waves themselves. Each is a routine for the spawner to start.</summary>
public abstract partial class EnemySpawner
{
    private static readonly Wait BetweenEnemies = Wait.Seconds(0.05f), WhileFull = Wait.Seconds(0.1f), BeforeNextSearch = Wait.Seconds(0.5f);
    private protected static readonly Wait SoonerSearch = Wait.Seconds(0.25f);

    /// <summary>So many come at most while it is quiet.</summary>
    private const int Few = 2;

    private protected readonly List<Vector3> availableSpawnsList = [];
    private bool _isHordeComing;
    private int tempEnemiesCount;

    /// <summary>After its interval, or sooner where there is nothing to do.</summary>
    protected bool isWaveDue => Time.now > lastWaveTimestamp + spawnerSettings.WaveInterval || isLonely;

    /// <summary>The player has nothing to do, and nobody is on his way.</summary>
    private protected bool isLonely => Fight.Instance is { isDull: true } && lastWaveTimestamp <= Time.now;

    /// <summary>By the setting <c>Spawners.AppearUnseen</c>, who comes for the player doesn't appear before his eyes.</summary>
    private readonly bool _isStealthy = SWRVE.GetResourceAttribute("Spawners", "AppearUnseen", false);

    /// <summary>A wave of the mission's mix around the spawner.</summary>
    /// <param name="ignoreActive">Comes even while the spawner is off.</param>
    protected virtual IEnumerator<Wait?> spawnNewWave(EnemyMode mode, bool killIfFarFromPlayer, bool ignoreActive)
    {
        BeginWave();
        // Nobody comes from a mission without enemies.
        int count = weightedEnemies.Length == 0 ? 0 : spawnerSettings.EnemiesPerWaveCount;
        if (count > 0 && mode == EnemyMode.Chase && !shouldAttachSkull) // a marked swarm is counted
            count = Time.now < Fight.Instance?.quietUntil ? Math.Min(count, Few) : count + CountMore();
        bool comesForPlayer = killIfFarFromPlayer || mode is EnemyMode.Chase or EnemyMode.EliteChase;
        yield return Wait.For(Bring(count, () => FindPlaces(transform.position, distanceFromCenter, comesForPlayer ? Sight.Unseen : Sight.Any), ignoreActive, BeforeNextSearch,
            place => spawnNext(place, mode, killIfFarFromPlayer)));
        lastWaveTimestamp = Time.now;
    }

    /// <summary>A wave of groups, each around a place of its own.</summary>
    protected virtual IEnumerator<Wait?> spawnNewWave(HordeWave wave)
    {
        BeginWave();
        _isHordeComing = true;
        tempEnemiesCount = wave.GetEnemiesCount();
        invokeEnemiesCountCallback(tempEnemiesCount);
        foreach (var spawn in wave.SingleSpawns)
        {
            foreach (var enemy in spawn.Enemies)
            {
                yield return Wait.For(Bring(enemy.EnemyCount, () =>
                {
                    bool isSeen = Fight.Instance?.player is { } player && PictureEdge.Encloses(player.transform.position, spawn.SpawnOrigin);
                    FindPlaces(spawn.SpawnOrigin, enemy.EnemySpawnRange, isSeen ? Sight.Beyond : Sight.Any);
                    if (_isStealthy && availableSpawnsList.Count == 0)
                        FindPlaces(spawn.SpawnOrigin, enemy.EnemySpawnRange, Sight.Beyond); // there is no room; nobody is to wait for them for good
                }, ignoreActive: false, SoonerSearch,
                    place => spawnEnemy(enemy.EnemyId, place, enemy.EnemyMode, killIfFarFromPlayer: false)));
            }
        }
        _isHordeComing = false;
        lastWaveTimestamp = Time.now;
    }

    /// <summary>Whom the unrest adds to a wave. Who is still busy with the last one is spared them.</summary>
    private protected virtual int CountMore() => Math.Max(0, (int)(Fight.Instance?.unrest ?? 0) - spawnedEnemies.Count);

    /// <summary>No other wave is due until this one has come.</summary>
    private protected void BeginWave()
    {
        lastWaveTimestamp = float.MaxValue;
        Fight.Instance?.isDull = false;
    }

    /// <summary>Brings so many, one after the other. It waits while there are too many, and for free places.</summary>
    private protected IEnumerator<Wait?> Bring(int left, Action findPlaces, bool ignoreActive, Wait beforeNextSearch, Func<Vector3, bool> spawn)
    {
        bool hasWaited = false;
        while (left > 0)
        {
            findPlaces();
            while (availableSpawnsList.Count > 0 && left > 0)
            {
                if (!(isSpawnerActive || ignoreActive) || isFull)
                {
                    yield return WhileFull;
                    hasWaited = true;
                    continue;
                }
                if (hasWaited && _isHordeComing && _isStealthy)
                {
                    // Meanwhile the player may have come to see those places.
                    hasWaited = false;
                    findPlaces();
                    continue;
                }
                if (spawn(TakePlace()))
                    left--;
                yield return BetweenEnemies;
            }
            if (left > 0)
                yield return beforeNextSearch;
        }
    }

    /// <summary>Whether the player may see the places: he may; only if none of them is hidden, and nothing farther out either; or they are to be just beyond his picture.</summary>
    private enum Sight { Any, Unseen, Beyond }

    /// <summary>Looks for places that the player doesn't see. False, without a look, where the settings don't ask for that.</summary>
    private protected bool FindUnseenPlaces(Vector3 center, float radius)
    {
        if (_isStealthy)
            FindPlaces(center, radius, Sight.Unseen);
        return _isStealthy;
    }

    private void FindPlaces(Vector3 center, float radius, Sight sight)
    {
        availableSpawnsList.Clear();
        if (_isStealthy && sight != Sight.Any && Fight.Instance?.player is { } player)
        {
            var from = player.transform.position;
            if (sight == Sight.Unseen && Fight.Instance.course is { } way)
                availableSpawnsList.AddRange(SpawnerUtils.GetSpawnsAhead(from, way, largestCheckRadius));
            if (availableSpawnsList.Count == 0 && sight == Sight.Unseen)
                availableSpawnsList.AddRange(SpawnerUtils.GetUnseenSpawns(from, center, radius, largestCheckRadius));
            if (availableSpawnsList.Count == 0)
                availableSpawnsList.AddRange(SpawnerUtils.GetHiddenSpawns(from, largestCheckRadius));
        }
        if (availableSpawnsList.Count == 0)
            availableSpawnsList.AddRange(SpawnerUtils.GetAvailableSpawns(center, radius, largestCheckRadius));
    }

    /// <summary>Which of the places is next, of so many.</summary>
    private protected virtual int ChoosePlace(int count) => Chance.Range(0, count);

    private Vector3 TakePlace()
    {
        int index = ChoosePlace(availableSpawnsList.Count);
        var place = availableSpawnsList[index];
        availableSpawnsList.RemoveAt(index);
        return place;
    }
}
