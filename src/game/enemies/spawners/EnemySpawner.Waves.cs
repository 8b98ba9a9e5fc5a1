using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>The waves. Each is a routine for the spawner to start.</summary>
public abstract partial class EnemySpawner
{
    private static readonly Wait BetweenEnemies = Wait.Seconds(0.05f),
        WhileFull = Wait.Seconds(0.1f), BeforeNextSearch = Wait.Seconds(0.5f);
    private protected static readonly Wait SoonerSearch = Wait.Seconds(0.25f);

    /// <summary>The largest wave during a quiet time.</summary>
    private const int MostWhileQuiet = 2;

    /// <summary>How many enemies may be around the player before others wait.</summary>
    public const int MostAround = 24;

    private protected readonly List<Vector3> availableSpawnsList = [];

    /// <summary>Whether a wave of groups is coming, and how many of its enemies are still to be killed.</summary>
    private bool _isHordeComing;
    private int tempEnemiesCount;

    /// <summary>True while so many enemies are around the player that he couldn't tell more of them apart.</summary>
    private static bool isCrowded => Fight.throng.Count(Zone.Around) >= MostAround;

    /// <summary>True after the wave interval, or earlier while the player has nothing to do and no wave is on its way.</summary>
    protected bool isWaveDue => Time.now > lastWaveTimestamp + spawnerSettings.WaveInterval
        || Fight.Instance is { pace.isWaveCalled: true } && lastWaveTimestamp <= Time.now;

    /// <summary>Spawns a wave of the mission's mix around the spawner.</summary>
    /// <param name="ignoreActive">Spawns even while the spawner is off.</param>
    protected virtual IEnumerator<Wait?> spawnNewWave(EnemyMode mode, bool killIfFarFromPlayer, bool ignoreActive)
    {
        BeginWave();
        int count = weightedEnemies.Length == 0 ? 0 : spawnerSettings.EnemiesPerWaveCount;
        if (mode == EnemyMode.Chase && !shouldAttachSkull && Fight.Instance is { pace.isQuiet: true }) // a marked swarm has a fixed size
            count = Math.Min(count, MostWhileQuiet);
        bool comesForPlayer = killIfFarFromPlayer || mode is EnemyMode.Chase or EnemyMode.EliteChase;
        yield return Wait.For(Bring(count,
            () => FindPlaces(transform.position, distanceFromCenter, comesForPlayer ? Visibility.Unseen : Visibility.Any),
            ignoreActive, BeforeNextSearch, place => SpawnOne(place, mode, killIfFarFromPlayer),
            waitsForRoom: comesForPlayer && !shouldAttachSkull));
        lastWaveTimestamp = Time.now;
    }

    /// <summary>Spawns a wave of groups, each around its own place.</summary>
    protected virtual IEnumerator<Wait?> spawnNewWave(HordeWave wave)
    {
        BeginWave();
        _isHordeComing = true;
        tempEnemiesCount = wave.GetEnemiesCount();
        invokeEnemiesCountCallback(tempEnemiesCount);
        foreach (var spawn in wave.SingleSpawns)
        {
            while (!IsDue(spawn))
                yield return WhileFull;
            foreach (var enemy in spawn.Enemies)
            {
                yield return Wait.For(Bring(enemy.EnemyCount, () => FindPlacesOfGroup(spawn.SpawnOrigin, enemy.EnemySpawnRange),
                    ignoreActive: false, SoonerSearch,
                    place => spawnEnemy(enemy.EnemyId, place, enemy.EnemyMode, killIfFarFromPlayer: false)));
            }
        }
        _isHordeComing = false;
        lastWaveTimestamp = Time.now;
    }

    /// <summary>Whether enough of the earlier groups have been killed, and the giants among them are weak enough.</summary>
    private bool IsDue(SingleSpawn group)
    {
        bool isGiantAlone = spawnedEnemies.Count <= 1;
        return spawnedEnemies.Count <= group.MostBefore && (isGiantAlone || Fury.AreDownTo(group.GiantHealth));
    }

    /// <summary>Blocks other waves until this one has come.</summary>
    private protected void BeginWave()
    {
        lastWaveTimestamp = float.MaxValue;
        Fight.Instance?.pace.EndCall();
    }

    /// <summary>Spawns a number of enemies one by one. Waits while the spawner is full or no place is free.</summary>
    /// <param name="waitsForRoom">Also waits while there are already many enemies around the player.</param>
    private protected IEnumerator<Wait?> Bring(int left, Action findPlaces,
        bool ignoreActive, Wait beforeNextSearch, Func<Vector3, bool> spawn, bool waitsForRoom = false)
    {
        bool hasWaited = false;
        while (left > 0)
        {
            findPlaces();
            while (availableSpawnsList.Count > 0 && left > 0)
            {
                if (!(isSpawnerActive || ignoreActive) || isFull || waitsForRoom && isCrowded)
                {
                    yield return WhileFull;
                    hasWaited = true;
                    continue;
                }
                if (hasWaited && _isHordeComing)
                {
                    // The player may see these places by now.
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

    /// <summary>
    /// Where enemies may appear: anywhere, out of the player's sight if possible, first ahead of him, or just outside the picture.
    /// </summary>
    private enum Visibility { Any, Unseen, Hidden }

    /// <summary>Searches for places out of the player's sight, for enemies that come for him.</summary>
    private protected void FindUnseenPlaces(Vector3 center, float radius) => FindPlaces(center, radius, Visibility.Unseen);

    /// <summary>Searches around the group's place, but never within the picture.</summary>
    private void FindPlacesOfGroup(Vector3 center, float radius)
    {
        FindPlaces(center, radius, Visibility.Any);
        if (Fight.leader is { } player)
            availableSpawnsList.RemoveAll(place => PictureEdge.Encloses(player.transform.position, place));
        if (availableSpawnsList.Count == 0)
            FindPlaces(center, radius, Visibility.Hidden); // or the wave would never end
    }

    private void FindPlaces(Vector3 center, float radius, Visibility sight)
    {
        availableSpawnsList.Clear();
        if (sight != Visibility.Any && Fight.leader is { } player)
        {
            var from = player.transform.position;
            if (sight == Visibility.Unseen)
            {
                if (Fight.Instance!.pace.course is { } way)
                    availableSpawnsList.AddRange(SpawnerUtils.GetSpawnsAhead(from, way, largestCheckRadius));
                if (availableSpawnsList.Count == 0)
                    availableSpawnsList.AddRange(SpawnerUtils.GetUnseenSpawns(from, center, radius, largestCheckRadius));
            }
            if (availableSpawnsList.Count == 0)
                availableSpawnsList.AddRange(SpawnerUtils.GetHiddenSpawns(from, largestCheckRadius));
        }
        if (availableSpawnsList.Count == 0)
            availableSpawnsList.AddRange(SpawnerUtils.GetAvailableSpawns(center, radius, largestCheckRadius,
                checkPathToPlayer: sight != Visibility.Any));
    }

    /// <summary>Returns the index of the next place to use.</summary>
    private protected virtual int ChoosePlace(int count) => Chance.Range(0, count);

    private Vector3 TakePlace()
    {
        int index = ChoosePlace(availableSpawnsList.Count);
        var place = availableSpawnsList[index];
        availableSpawnsList.RemoveAt(index);
        return place;
    }
}
