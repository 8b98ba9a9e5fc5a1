using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>
/// Attacks good players from two sides at once: from one come walkers, with enemies behind them that throw or whirl, from the other
/// runners. The first groups grow. Players who have once been hurt badly are spared for the rest of the mission, and those who lost their
/// last try at it are never attacked.
/// </summary>
public sealed class AmbushSpawner : EnemySpawner
{
    /// <summary>Enemies of each sort in a group. There are as many runners as enemies with special attacks.</summary>
    private const int FewestSpecials = 2, MostWalkers = 4, MostSpecials = 4;

    private const float MessageSeconds = 4, FromAfar = 15;

    /// <summary>Seconds until the player sees the first of a group.</summary>
    private const float ArrivalSeconds = 1.5f;

    /// <summary>Seconds from the end of a group to the next one.</summary>
    private const float Pause = 3;

    /// <summary>A player whose health was once below this share is spared, also by the larger waves of a horde.</summary>
    public const float LeastHealth = 0.6f;

    /// <summary>A giant within this many metres is enough to deal with.</summary>
    private const float GiantsRoom = 16;

    /// <summary>The kinds that throw or whirl.</summary>
    public WeightedEnemy[] specials = [];

    /// <summary>Seconds before the first group.</summary>
    public float firstAfter = 5;

    private Vector3 _side;

    /// <summary>The time until which the arrival of a group from both sides is news.</summary>
    private float _bothSidesUntil;
    private int _groups;

    protected override WeightedEnemy[] mix => specials;

    protected override void Awake()
    {
        spawnerSettings.MaxEnemiesCount = MostWalkers + 2 * MostSpecials;
        EnemyConfig.Reserve(EnemyIds.ENEMY_ZOMBIE_PLAIN, MostWalkers);
        EnemyConfig.Reserve(EnemyIds.ENEMY_ZOMBIE_RUNNER, MostSpecials);
        EnemyConfig.Reserve(specials, MostSpecials);
    }

    protected override void Start()
    {
        base.Start();
        SetSpawnerActive(true);
        Fight.leader?.Get<Hints>()?.Add(new("PLAYER_AMBUSH", () => Time.now < _bothSidesUntil)
            { helpsNow = true, missions = int.MaxValue });
        enabled = GameData.Instance.relief.losses == 0;
    }

    protected override void Update()
    {
        if (LevelController.Instance is not { gameRunning: true, isWon: false, player: { } player } level
            || level.pace.isQuiet || Time.now < lastWaveTimestamp + (_groups == 0 ? firstAfter : Pause))
            return;
        // Somebody who is escorted would be hurt, too, and a horde comes from all sides anyway.
        bool isBusy = spawnedEnemies.Count > 1 || MissionController.Instance?.GetCurrentObjective()
            is Escort { HasObjectiveStarted: true } or KillObjective;
        if (isBusy || GameData.Instance.run.lowestPlayerHealthPercentage < LeastHealth || IsGiantNear(player))
            return;
        BeginWave();
        StartRoutine(Attack(player));
    }

    private static bool IsGiantNear(SceneObject player)
    {
        foreach (var giant in Fury.all)
        {
            if (Vector3.Distance(giant.transform.position, player.transform.position) < GiantsRoom)
                return true;
        }
        return false;
    }

    private IEnumerator<Wait?> Attack(SceneObject player)
    {
        int size = Math.Min(FewestSpecials + _groups++, MostSpecials);
        _side = Headings.ToDirection(Chance.Range(0f, 360));
        yield return Wait.For(Bring(player, Math.Min(size + 1, MostWalkers), place => Send(EnemyIds.ENEMY_ZOMBIE_PLAIN, place)));
        yield return Wait.For(Bring(player, size, place => SpawnOne(place, EnemyMode.Chase, killIfFarFromPlayer: true)));
        _side = -_side;
        CallLater(ArrivalSeconds, () => _bothSidesUntil = Time.now + MessageSeconds);
        yield return Wait.For(Bring(player, size, place => Send(EnemyIds.ENEMY_ZOMBIE_RUNNER, place)));
        lastWaveTimestamp = Time.now;
    }

    private bool Send(EnemyIds id, Vector3 place) => spawnEnemy(id, place, EnemyMode.Chase, killIfFarFromPlayer: true);

    /// <summary>Brings enemies from the current side, or from elsewhere if nobody can come from there.</summary>
    private IEnumerator<Wait?> Bring(SceneObject player, int count, Func<Vector3, bool> spawn) => Bring(count, () =>
    {
        var middle = player.transform.position;
        availableSpawnsList.Clear();
        availableSpawnsList.AddRange(SpawnerUtils.GetSpawnsAhead(middle, _side, largestCheckRadius));
        if (availableSpawnsList.Count == 0)
            FindUnseenPlaces(middle, FromAfar);
    }, ignoreActive: false, SoonerSearch, spawn);
}
