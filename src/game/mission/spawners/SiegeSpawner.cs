using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>
/// Sends throwing enemies after a player who stays in one place, more each time until he leaves it. There is a pause after each wave, so
/// that players who only stand and shoot get to the other enemies, too.
/// </summary>
public sealed class SiegeSpawner : EnemySpawner
{
    private const float FromAfar = 13;

    /// <summary>Within this many metres, the player is at his task.</summary>
    private const float TaskRadius = 15;

    /// <summary>By how much each wave is larger than the last.</summary>
    private const int More = 2;

    /// <summary>Null if it lasts for the whole mission. It then spares players who are at their task.</summary>
    public Objective? objective;
    public WeightedEnemy[] throwers = [];

    /// <summary>A player who doesn't get this many metres away within <see cref="patience"/> stays in one place.</summary>
    public float reach = 7;

    /// <summary>Seconds before the first wave, and from when one has come to the next.</summary>
    public float patience = 12;

    /// <summary>The size of the first wave.</summary>
    public int first = 2;

    private Vector3 _place;

    /// <summary>Whether a wave has come for the player and he is still in the same place.</summary>
    private bool _isBesieged;

    protected override WeightedEnemy[] mix => throwers;

    /// <summary>Expects the player to get a distance away within a time.</summary>
    /// <param name="metres">The distance.</param>
    /// <param name="seconds">The time.</param>
    /// <param name="begin">The size of the first wave.</param>
    public void Expect(float metres, float seconds, int begin) => (reach, patience, first) = (metres, seconds, begin);

    protected override void Awake() => EnemyConfig.Reserve(throwers, spawnerSettings.MaxEnemiesCount);

    protected override void Start()
    {
        base.Start();
        distanceFromCenter = FromAfar;
        objective?.ObjectiveActivatedEvent += Forget;
        objective?.ObjectiveCompletedEvent += Forget;
        Fight.leader?.Get<Hints>()?.Add(new("PLAYER_SIEGE", () => _isBesieged)
            { helpsNow = true, missions = int.MaxValue });
    }

    protected override void Update()
    {
        if (objective is not (null or { IsObjectiveActive: true, IsObjectiveCompleted: false })
            || LevelController.Instance is not { player: { } player } level)
            return;
        transform.position = player.transform.position;
        if (!level.gameRunning || Vector3.DistanceSquared(_place, transform.position) > reach * reach || objective == null && IsAtTask())
            Forget();
        if (Time.now < lastWaveTimestamp + patience)
            return;
        _isBesieged = true;
        StartRoutine(spawnNewWave(EnemyMode.Chase, killIfFarFromPlayer: true, ignoreActive: true));
        spawnerSettings.EnemiesPerWaveCount += More;
    }

    /// <summary>
    /// True if the player is where his task is. Some tasks can be done anywhere; a horde comes for him anyway.
    /// </summary>
    private bool IsAtTask() => MissionController.Instance?.GetCurrentObjective() is { } task
        && (task is KillObjective || !task.objectiveGeneralData.CanSpawnAnywhere
            && Vector3.DistanceSquared(task.transform.position, transform.position) < TaskRadius * TaskRadius);

    /// <summary>Begins anew at the player's place. Enemies that haven't come yet stay away.</summary>
    private void Forget()
    {
        StopRoutines();
        _isBesieged = false;
        (_place, lastWaveTimestamp, spawnerSettings.EnemiesPerWaveCount) = (Fight.leader?.transform.position ?? _place, Time.now, first);
    }
}
