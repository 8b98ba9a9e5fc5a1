/*
 * Turns a level's settings into waves of enemies. Awake settles which kinds come, then derives the
 * total, the limit and the pools from that. Wake, called by Update or by an objective's event,
 * activates the spawner and starts the first wave; Update starts later ones once the delay since
 * lastWaveTimestamp is over. A wave is a coroutine that brings its enemies through Bring and
 * spawnEnemy, then advances currentWave and stamps its end.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>
/// Spawns the enemies of hand-made levels, in waves that the level's author defined. It sleeps until its settings activate it.
/// </summary>
public sealed class CustomMapSpawner : EnemySpawner, IEntity
{
    /// <summary>Metres over which its enemies chase the player, whatever their kind.</summary>
    private const float ChaseDistance = 300;

    public CustomMapSpawnerData CustomMapSpawnerData = new();

    private Action? onEnemyDiedCallback;
    /// <summary>
    /// With custom waves, currentWave is the index of the next one in the list; with weighted
    /// waves, it is the number that have come.
    /// </summary>
    private int totalNumberOfEnemiesToSpawn, currentWave;

    /// <summary>True until its first wave, which comes as soon as it is activated.</summary>
    private bool firstActivation = true;
    private bool loopedAlreadyOnce, isAnyCustomWaveLoopable, _lastWasTail;

    /// <summary>Raised when it activates itself, because the player has come near or at the start.</summary>
    [ExternalOnly] public event Action? onSpawnerActivated;

    /// <summary>All enemies of its waves. -1 if the waves are endless.</summary>
    public int GetTotalNumberOfEnemiesToSpawn() => totalNumberOfEnemiesToSpawn;

    /// <summary>Adds a callback for each of its enemies that leaves play.</summary>
    public void addOnEnemyDiedCallback(Action callback) => onEnemyDiedCallback += callback;

    public byte[] SerializeEntityObject() => settings.Write();
    /// <summary>
    /// Has to happen before Awake, which derives the total and the pools from these settings. If
    /// Read throws, the present settings stay.
    /// </summary>
    public void DeserializeEntityObject(byte[] serializedData) => CustomMapSpawnerData = CustomMapSpawnerData.Read(serializedData);

    protected override WeightedEnemy[] mix => settings.LocalWeightedEnemies;
    private protected override EnemyMode giantMode => EnemyMode.EliteChase;

    private static MissionRun run => GameData.Instance.run;
    /// <summary>
    /// A destroyed leader counts as no player, so callers need to check only for null.
    /// </summary>
    private static SceneObject? player => Fight.leader is { isDestroyed: false } leader ? leader : null;

    private CustomMapSpawnerData settings => CustomMapSpawnerData;
    private bool hasCustomWaves => settings.EnemyChooseMode == EnemyChooseMode.CustomWaves;
    /// <summary>
    /// Without a player this is false, and places are sought around the spawner itself.
    /// </summary>
    private bool isAroundPlayer => settings.SpawnMode == SpawnMode.AroundPlayer && player != null;

    private bool isThereWaveToSpawn => hasCustomWaves
        ? settings.CustomWaves.Length > 0 && (!loopedAlreadyOnce || isAnyCustomWaveLoopable)
        : settings.LocalWeightedEnemies.Length > 0
            && (settings.WavesSettings.WavesCount < 1 || currentWave < settings.WavesSettings.WavesCount);

    /// <summary>Seconds from the end of the last wave to the next.</summary>
    private float currentDelay => hasCustomWaves
        ? settings.CustomWaves[currentWave == 0 ? ^1 : currentWave - 1].NextWaveDelay
        : settings.WavesSettings.WavesInterval;

    protected override void Awake()
    {
        // Both replacements come before the lines below, which count and reserve what the final
        // settings hold. With GlobalWeights, the next step sets the mission's mix again.
        if (run.mission is { BringsOwnDead: true } again)
            CustomMapSpawnerData = settings.MadeOf(again.EasyModeWeights);
        if (settings.EnemyChooseMode == EnemyChooseMode.GlobalWeights)
            CustomMapSpawnerData = settings with { LocalWeightedEnemies = run.mission?.EasyModeWeights ?? [] };
        // CountEnemies reads this, so it has to be set first.
        isAnyCustomWaveLoopable = settings.CustomWaves.Any(static wave => wave.IsLoopable);
        totalNumberOfEnemiesToSpawn = CountEnemies();
        (spawnerSettings.MaxEnemiesCount, shouldAttachSkull) = (settings.MaxEnemiesCount, settings.shouldAttachSkull);
        ReservePools();
    }

    /// <summary>Counts the enemies of all waves. Returns -1 if the waves are endless.</summary>
    private int CountEnemies()
    {
        if (hasCustomWaves)
            return isAnyCustomWaveLoopable ? -1
                : settings.CustomWaves.Sum(static wave => wave.CustomWaveEnemies.Sum(static entry => entry.EnemyCount));
        // 10 enemies in 3 waves make 30. A wave count of 0 or less brings the product below 1,
        // which is reported as -1.
        int count = settings.WavesSettings.EnemiesPerWave * settings.WavesSettings.WavesCount;
        return count < 1 ? -1 : count;
    }

    protected override void Start()
    {
        base.Start();
        // Comes last because it can start the first wave right here, if the objective has already
        // started.
        WaitForObjective();
    }

    protected override void findLargestCheckRadius() => largestCheckRadius = SpawnerUtils.GetCheckRadiusForEnemySpecs(hasCustomWaves
        ? settings.CustomWaves.SelectMany(static wave => wave.CustomWaveEnemies).Select(static entry => entry.EnemyId).Distinct()
        : settings.LocalWeightedEnemies.Select(static entry => entry.EnemyId));

    protected override void Update()
    {
        if (IsSpawnerActive())
        {
            // The first wave is left to Wake; the delay applies from the second one on.
            if (isThereWaveToSpawn && !firstActivation && Time.now >= lastWaveTimestamp + currentDelay)
                StartWave();
        }
        else if (firstActivation && isThereWaveToSpawn && IsTimeToWake())
        {
            // Listeners hear of it before the first wave begins. Waking by an objective doesn't
            // raise it.
            onSpawnerActivated?.Invoke();
            Wake();
        }
    }

    /// <summary>
    /// Reserves pools for the largest wave of each kind. Endless waves get half as many again, because some enemies of the last wave are
    /// still in play.
    /// </summary>
    private void ReservePools()
    {
        if (!hasCustomWaves)
        {
            // With a limit of 60, waves of 20 reserve 30, and waves of 50 reserve 60 instead of
            // 75.
            EnemyConfig.Reserve(settings.LocalWeightedEnemies,
                Math.Min(settings.MaxEnemiesCount, 1.5f * settings.WavesSettings.EnemiesPerWave));
            return;
        }
        // Takes the largest single entry of a kind: entries of 5 and 12 reserve 12, unless the
        // limit is lower.
        foreach (var kind in settings.CustomWaves.SelectMany(static wave => wave.CustomWaveEnemies).GroupBy(static entry => entry.EnemyId))
            EnemyConfig.Reserve(kind.Key, Math.Min(settings.MaxEnemiesCount, kind.Max(static entry => entry.EnemyCount)));
    }

    private void WaitForObjective()
    {
        // Update checks these two modes by itself, so they need no event.
        if (settings.ActivationMode is SpawnerActivation.CustomArea or SpawnerActivation.Instant
            || run.mission is not { ObjectivesData: { Count: > 0 } objectives })
            return;
        // In a list of 3, index 7 becomes 2 and a negative index becomes 0.
        var objective = objectives[Math.Clamp(settings.ObjectiveIndex, 0, objectives.Count - 1)].Objective;
        // A completion is waited for in any case. For the other modes, an objective that has
        // already started wakes the spawner at once, since the awaited event may have passed.
        if (settings.ActivationMode == SpawnerActivation.ObjectiveCompleted)
            objective.ObjectiveCompletedEvent += Wake;
        else if (objective.HasObjectiveStarted)
            Wake();
        else if (settings.ActivationMode == SpawnerActivation.ObjectiveStarted)
            objective.ObjectiveStartedEvent += Wake;
        else
            objective.ObjectiveActivatedEvent += Wake;
    }

    private bool IsTimeToWake()
    {
        if (settings.ActivationMode != SpawnerActivation.CustomArea)
            return settings.ActivationMode == SpawnerActivation.Instant;
        // The offset is level, but the distance includes height. With a radius of 10, a player 6
        // metres east and 8 north of the point just wakes it.
        var middle = transform.position + new Vector3(settings.CustomActivationPoint.X, 0, settings.CustomActivationPoint.Y);
        return player != null
            && Vector3.DistanceSquared(player.transform.position, middle) <= settings.ActivationRadius * settings.ActivationRadius;
    }

    private void Wake()
    {
        SetSpawnerActive(true);
        // Wake can be called again; firstActivation keeps it from starting a second first wave.
        if (firstActivation && isThereWaveToSpawn)
            StartWave();
    }

    protected override void DisableOnEvacuation() => SetSpawnerActive(false);

    protected override void OnEnemyGone() => onEnemyDiedCallback?.Invoke();

    private void StartWave()
    {
        BeginWave();
        firstActivation = false;
        StartRoutine(hasCustomWaves ? BringCustomWave() : BringWeightedWave());
    }

    private IEnumerator<Wait?> BringWeightedWave()
    {
        // Waits until the whole wave has been brought, so that the interval counts from its end.
        yield return Wait.For(Bring(settings.WavesSettings.EnemiesPerWave,
            place => SpawnOne(place, EnemyMode.Chase, settings.killIfFarFromPlayer)));
        currentWave++;
        lastWaveTimestamp = Time.now;
    }

    private IEnumerator<Wait?> BringCustomWave()
    {
        // The groups come one after another, in the order listed.
        foreach (var (id, count, mode) in settings.CustomWaves[currentWave].CustomWaveEnemies)
            yield return Wait.For(Bring(count, place => spawnEnemy(id, place, mode, settings.killIfFarFromPlayer)));
        // After the last wave, the list goes on from the first loopable one: with three waves, the
        // last two loopable, the indices run 0, 1, 2, 1, 2. If none is loopable, FindIndex gives
        // -1, the index becomes 0 and the spawner stops; loopedAlreadyOnce then keeps Wake from
        // starting the list again.
        if (++currentWave == settings.CustomWaves.Length)
        {
            loopedAlreadyOnce = true;
            currentWave = Math.Max(0, Array.FindIndex(settings.CustomWaves, static wave => wave.IsLoopable));
            if (!isAnyCustomWaveLoopable)
                SetSpawnerActive(false);
        }
        lastWaveTimestamp = Time.now;
    }

    private IEnumerator<Wait?> Bring(int count, Func<Vector3, bool> spawn) =>
        Bring(count, populateCurrentSpawnPoints, ignoreActive: false, SoonerSearch, spawn);

    private void populateCurrentSpawnPoints()
    {
        var middle = (isAroundPlayer ? player! : sceneObject).transform.position
            + new Vector3(settings.SpawningOffset.X, 0, settings.SpawningOffset.Y);
        // Where the level names no sides, enemies appear out of the player's sight instead of on
        // the arc.
        if (isAroundPlayer && !settings.hasSides)
        {
            FindUnseenPlaces(middle, settings.Radius);
            return;
        }
        // The list is shared and refilled at each search, so old places have to go first.
        availableSpawnsList.Clear();
        availableSpawnsList.AddRange(SpawnerUtils.GetAvailableSpawns(middle with { Y = 0 }, settings.Radius, largestCheckRadius,
            settings.AngleStep, settings.FavouredAngle, settings.Deviation, settings.AngleUsePercent, checkPathToPlayer: isAroundPlayer));
    }

    private protected override int ChoosePlace(int count)
    {
        // With FavourAngle, 6 places give 5, 0, 5, 0 and so on. This relies on the list being
        // ordered by distance from the start angle. FavourAngle also makes hasSides true, so the
        // list comes from the arc search.
        int any = base.ChoosePlace(count);
        if (!settings.FavourAngle)
            return any;
        _lastWasTail = !_lastWasTail;
        return _lastWasTail ? count - 1 : 0;
    }

    private protected override bool spawnEnemy(EnemyIds id, Vector3 position,
        EnemyMode mode, bool killIfFarFromPlayer, Action? onGone = null)
    {
        // After a failure, the last entry of spawnedEnemies would be some other enemy, so its
        // range mustn't be touched.
        if (!base.spawnEnemy(id, position, mode, killIfFarFromPlayer, onGone))
            return false;
        var enemy = spawnedEnemies[^1];
        if (mode is EnemyMode.Chase or EnemyMode.EliteChase && enemy.Get<ChaseAIAction>() is { } chase)
        {
            // Enemies are pooled, so the usual range is put back when this one is disabled.
            // Otherwise it would keep the 300 metres in its next use.
            float usual = chase.chaseMaxDistance;
            chase.chaseMaxDistance = ChaseDistance;
            enemy.Get<HealthHandler>()?.addOnDisableCallback(() => chase.chaseMaxDistance = usual);
        }
        return true;
    }
}
