/*
 * Spawns the enemies of one placed spawner, wave after wave, either mixed by weight or listed
 * entry by entry. Awake settles the weights, the total and the pools; Start then fills the mix,
 * subscribes to events and may wake the spawner through an objective. Otherwise Update wakes it,
 * and later starts each wave once its delay is over. StartWave runs one of two routines, and both
 * hand the spawning to Bring, which searches for places and calls SpawnEnemy. The routines and
 * Update share lastWaveTimestamp, which keeps waves from overlapping, and spawnedEnemies, which
 * caps the number in play.
 */
using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>Brings the enemies of hand-made levels, in waves that the level's author chose. It sleeps until the time that its settings name.</summary>
public sealed class CustomMapSpawner : Component, IEntity
{
    public CustomMapSpawnerData CustomMapSpawnerData = new();

    /// <summary>One of its enemies has left play; it has woken up by itself.</summary>
    public Action? onEnemyDiedCallback, onSpawnerActivated;

    private const float Relentless = 300;

    private static readonly Wait BetweenEnemies = Wait.Seconds(0.05f), WhileFull = Wait.Seconds(0.1f), BeforeNextSearch = Wait.Seconds(0.25f);

    /// <summary>
    /// Places left from the latest search. Each pick removes one, and Bring searches again once the
    /// list is empty.
    /// </summary>
    private readonly List<Vector3> currentSpawnPoints = [];
    private readonly List<SceneObject> spawnedEnemies = [];
    /// <summary>
    /// Counts the enemies in play by kind, for weighted waves only. Its indices are those of
    /// LocalWeightedEnemies.
    /// </summary>
    private readonly EnemyMix _mix = new();
    private SceneObject? player;
    /// <summary>
    /// currentWave is the index of the coming custom wave, or the number of weighted waves that
    /// have fully come.
    /// </summary>
    private int totalNumberOfEnemiesToSpawn, currentWave;
    private float largestCheckRadius = 1, lastWaveTimestamp;
    /// <summary>
    /// firstActivation holds until the first wave starts, and loopedAlreadyOnce is set when the
    /// last custom wave has come.
    /// </summary>
    private bool isSpawnerActive, firstActivation = true, loopedAlreadyOnce, isAnyCustomWaveLoopable, _lastWasTail;

    /// <summary>-1 if there is no end to them.</summary>
    public int GetTotalNumberOfEnemiesToSpawn() => totalNumberOfEnemiesToSpawn;
    public SceneObject? GetAnyEnemy() => spawnedEnemies.FirstOrDefault();
    public void addOnEnemyDiedCallback(Action callback) => onEnemyDiedCallback += callback;

    public byte[] SerializeEntityObject() => settings.Write();
    public void DeserializeEntityObject(byte[] serializedData) => CustomMapSpawnerData = CustomMapSpawnerData.Read(serializedData);

    private CustomMapSpawnerData settings => CustomMapSpawnerData;
    private bool hasCustomWaves => settings.EnemyChooseMode == EnemyChooseMode.CustomWaves;

    /// <summary>
    /// Custom waves run through once and go on only if one is loopable. For weighted waves a
    /// WavesCount below 1 means no end.
    /// </summary>
    private bool isThereWaveToSpawn => hasCustomWaves
        ? settings.CustomWaves.Length > 0 && (!loopedAlreadyOnce || isAnyCustomWaveLoopable)
        : settings.LocalWeightedEnemies.Length > 0 && (settings.WavesSettings.WavesCount < 1 || currentWave < settings.WavesSettings.WavesCount);

    /// <summary>
    /// currentWave already points at the coming wave, so the delay is read from the one before it:
    /// at 2 from wave 1, at 0 from the last. It needs at least one custom wave, so check
    /// isThereWaveToSpawn first.
    /// </summary>
    private float currentDelay => hasCustomWaves
        ? settings.CustomWaves[currentWave == 0 ? ^1 : currentWave - 1].NextWaveDelay
        : settings.WavesSettings.WavesInterval;

    protected override void Awake()
    {
        isAnyCustomWaveLoopable = settings.CustomWaves.Any(static wave => wave.IsLoopable);
        // 10 per wave in 3 waves give 30; with 0 waves the product is 0, which becomes -1 for
        // endless.
        var (perWave, waves, _) = settings.WavesSettings;
        if (hasCustomWaves)
            totalNumberOfEnemiesToSpawn = isAnyCustomWaveLoopable ? -1 : settings.CustomWaves.Sum(static wave => wave.CustomWaveEnemies.Sum(static entry => entry.EnemyCount));
        else
            totalNumberOfEnemiesToSpawn = perWave * waves < 1 ? -1 : perWave * waves;
        // This must precede ReservePools and Start, which read the weights. Without a mission the
        // list is empty and no wave ever becomes due.
        if (settings.EnemyChooseMode == EnemyChooseMode.GlobalWeights)
            CustomMapSpawnerData = settings with { LocalWeightedEnemies = GameData.Instance.GetCurrentMission()?.EasyModeWeights ?? [] };
        ReservePools();
    }

    protected override void Start()
    {
        // The order must match LocalWeightedEnemies, because BringWeightedWave uses the mix's
        // index to look up the entry there.
        foreach (var entry in settings.LocalWeightedEnemies)
            _mix.Add(entry.Weight);
        largestCheckRadius = SpawnerUtils.GetCheckRadiusForEnemySpecs(hasCustomWaves
            ? settings.CustomWaves.SelectMany(static wave => wave.CustomWaveEnemies).Select(static entry => entry.EnemyId).Distinct()
            : settings.LocalWeightedEnemies.Select(static entry => entry.EnemyId));

        player = Fight.Instance?.player;
        if (player?.Get<PlayerController>() is { } controller)
            controller.PlayerEnabled += restartTimeOnPlayerEnabled;
        Fight.Instance?.EvacuationStartedAction += SwitchOff;
        // Comes last because it can start the first wave at once, which relies on the mix, the
        // check radius and the player set above.
        WaitForObjective();
    }

    protected override void OnDestroy()
    {
        if (player.IsAlive() && player.Get<PlayerController>() is { } controller)
            controller.PlayerEnabled -= restartTimeOnPlayerEnabled;
        Fight.Instance?.EvacuationStartedAction -= SwitchOff;
    }

    protected override void Update()
    {
        if (isSpawnerActive)
        {
            // The first wave is left to setActive; this starts only the later ones.
            if (isThereWaveToSpawn && !firstActivation && Time.now >= lastWaveTimestamp + currentDelay)
                StartWave();
        }
        else if (firstActivation && isThereWaveToSpawn && IsTimeToWake())
        {
            onSpawnerActivated?.Invoke();
            setActive(true);
        }
    }

    /// <summary>Room for the largest wave of each kind; of an endless stream for half as many again, since some still stand when the next come.</summary>
    private void ReservePools()
    {
        if (!hasCustomWaves)
        {
            float sum = settings.LocalWeightedEnemies.Sum(static entry => entry.Weight);
            // With 10 per wave, a cap of 40 and weights 3 and 1, the base is 15, so the kinds get
            // 12 (from 11.25) and 4 (from 3.75).
            foreach (var entry in settings.LocalWeightedEnemies)
                EnemyConfig.Reserve(entry.EnemyId, (int)MathF.Ceiling(Math.Min(settings.MaxEnemiesCount, 1.5f * settings.WavesSettings.EnemiesPerWave) * entry.Weight / sum));
            return;
        }
        // Takes a kind's largest single entry, not a sum: entries of 4 and 7 reserve 7, unless the
        // cap is lower.
        foreach (var kind in settings.CustomWaves.SelectMany(static wave => wave.CustomWaveEnemies).GroupBy(static entry => entry.EnemyId))
            EnemyConfig.Reserve(kind.Key, Math.Min(settings.MaxEnemiesCount, kind.Max(static entry => entry.EnemyCount)));
    }

    private void WaitForObjective()
    {
        // These two modes are polled by IsTimeToWake instead.
        if (settings.ActivationMode is SpawnerActivation.CustomArea or SpawnerActivation.Instant
            || GameData.Instance.GetCurrentMission() is not { ObjectivesData: { Count: > 0 } objectives })
            return;
        // An index past the end falls back to the last objective: 5 among 3 becomes 2.
        var objective = objectives[Math.Min(settings.ObjectiveIndex, objectives.Count - 1)].Objective;
        Action wake = () => setActive(true);
        if (settings.ActivationMode == SpawnerActivation.ObjectiveCompleted)
            objective.ObjectiveCompletedEvent += wake;
        else if (objective.HasObjectiveStarted)
            wake();
        else if (settings.ActivationMode == SpawnerActivation.ObjectiveStarted)
            objective.ObjectiveStartedEvent += wake;
        else
            objective.ObjectiveActivatedEvent += wake;
    }

    private bool IsTimeToWake()
    {
        // The objective modes get false here, since their events call setActive directly.
        if (settings.ActivationMode != SpawnerActivation.CustomArea)
            return settings.ActivationMode == SpawnerActivation.Instant;
        var middle = transform.position + new Vector3(settings.CustomActivationPoint.X, 0, settings.CustomActivationPoint.Y);
        // Height counts too, as the middle lies at the spawner's own height.
        return player.IsAlive() && Vector3.DistanceSquared(player.transform.position, middle) <= settings.ActivationRadius * settings.ActivationRadius;
    }

    private void setActive(bool isActive)
    {
        isSpawnerActive = isActive;
        if (!isActive)
            return;
        // Switching on again later only restarts the delay; the first time, StartWave overwrites
        // this value.
        lastWaveTimestamp = Time.now;
        if (firstActivation && isThereWaveToSpawn)
            StartWave();
    }

    /// <summary>
    /// A wave under way is not cancelled: Bring idles before its next spawn while the spawner is
    /// off.
    /// </summary>
    private void SwitchOff() => setActive(false);
    /// <summary>
    /// The maximum keeps float.MaxValue in place while a wave is coming, so a re-enabled player
    /// cannot make a second one due.
    /// </summary>
    private void restartTimeOnPlayerEnabled() => lastWaveTimestamp = Math.Max(lastWaveTimestamp, Time.now);

    private void StartWave()
    {
        lastWaveTimestamp = float.MaxValue; // no other wave is due until this one has come
        firstActivation = false;
        StartRoutine(hasCustomWaves ? BringCustomWave() : BringWeightedWave());
    }

    private IEnumerator<Wait?> BringWeightedWave()
    {
        yield return Wait.For(Bring(settings.WavesSettings.EnemiesPerWave, place =>
        {
            int kind = _mix.Choose();
            var (id, _, isElite) = settings.LocalWeightedEnemies[kind];
            if (!SpawnEnemy(id, place, isElite ? EnemyMode.EliteChase : EnemyMode.Chase, () => _mix.Count(kind, -1)))
                return false;
            // Counted only after a successful spawn, and taken back by the callback when the enemy
            // leaves, so the shares follow those in play.
            _mix.Count(kind, 1);
            return true;
        }));
        currentWave++;
        lastWaveTimestamp = Time.now;
    }

    private IEnumerator<Wait?> BringCustomWave()
    {
        // Entries come in turn: the next begins when all of this one have spawned, not when they
        // are dead.
        foreach (var (id, count, mode) in settings.CustomWaves[currentWave].CustomWaveEnemies)
            yield return Wait.For(Bring(count, place => SpawnEnemy(id, place, mode)));
        if (++currentWave == settings.CustomWaves.Length)
        {
            loopedAlreadyOnce = true;
            // Goes back to the first loopable wave and plays on from there to the end. If only
            // wave 1 of 0, 1, 2 is loopable, the order is 0, 1, 2, 1, 2. With none, FindIndex
            // gives -1, which becomes 0.
            currentWave = Math.Max(0, Array.FindIndex(settings.CustomWaves, static wave => wave.IsLoopable));
            // The &= can only switch off, so a spawner that was switched off during the wave is
            // not revived.
            isSpawnerActive &= isAnyCustomWaveLoopable;
        }
        lastWaveTimestamp = Time.now;
    }

    /// <summary>Brings so many, one after the other. It waits while there are too many, and for free places.</summary>
    private IEnumerator<Wait?> Bring(int left, Func<Vector3, bool> spawn)
    {
        while (left > 0)
        {
            populateCurrentSpawnPoints();
            while (currentSpawnPoints.Count > 0 && left > 0)
            {
                // Checked before a place is taken, so the places found are kept while waiting.
                if (!isSpawnerActive || spawnedEnemies.Count >= settings.MaxEnemiesCount)
                {
                    yield return WhileFull;
                    continue;
                }
                // A failed spawn uses up its place but leaves the number owed unchanged.
                if (spawn(pickNextSpawnPoint()))
                    left--;
                yield return BetweenEnemies;
            }
            if (left > 0)
                yield return BeforeNextSearch;
        }
    }

    private void populateCurrentSpawnPoints()
    {
        // Without a living player the search falls back to the spawner's own position and skips
        // the path check.
        bool isAroundPlayer = settings.SpawnMode == SpawnMode.AroundPlayer && player.IsAlive();
        var middle = (isAroundPlayer ? player! : sceneObject).transform.position + new Vector3(settings.SpawningOffset.X, 0, settings.SpawningOffset.Y);
        currentSpawnPoints.Clear();
        currentSpawnPoints.AddRange(SpawnerUtils.GetAvailableSpawns(middle with { Y = 0 }, settings.Radius, largestCheckRadius, settings.AngleStep, settings.FavouredAngle,
            settings.Deviation, settings.AngleUsePercent, checkPathToPlayer: isAroundPlayer));
    }

    /// <summary>
    /// Needs a non-empty list, which Bring checks before each call.
    /// </summary>
    private Vector3 pickNextSpawnPoint()
    {
        int index = Chance.Range(0, currentSpawnPoints.Count);
        if (settings.FavourAngle)
        {
            // Takes places from the two ends by turns: of places 0 to 3 it picks 3, 0, 2, 1. The
            // turn carries over to the next search.
            _lastWasTail = !_lastWasTail;
            index = _lastWasTail ? currentSpawnPoints.Count - 1 : 0;
        }
        var place = currentSpawnPoints[index];
        currentSpawnPoints.RemoveAt(index);
        return place;
    }

    /// <summary>
    /// Returns false, with nothing recorded, if no enemy appeared.
    /// </summary>
    private bool SpawnEnemy(EnemyIds id, Vector3 place, EnemyMode mode, Action? onGone = null)
    {
        if (SpawnerUtils.SpawnEnemy(place, id, mode, settings.shouldAttachSkull, settings.killIfFarFromPlayer) is not { } enemy)
            return false;
        spawnedEnemies.Add(enemy);
        if (mode is EnemyMode.Chase or EnemyMode.EliteChase && enemy.Get<ChaseAIAction>() is { } chase)
        {
            // The doors of a level lie farther from the player than he can be seen.
            float usual = chase.chaseMaxDistance;
            chase.chaseMaxDistance = Relentless;
            // Puts the usual distance back when the enemy leaves play, so the raised one does not
            // stay on its chase action.
            onGone += () => chase.chaseMaxDistance = usual;
        }
        enemy.Get<HealthHandler>()?.addOnDisableCallback(() =>
        {
            onGone?.Invoke();
            // Removed before the callback runs, so listeners that call GetAnyEnemy no longer get
            // this enemy.
            spawnedEnemies.Remove(enemy);
            onEnemyDiedCallback?.Invoke();
        });
        return true;
    }
}
