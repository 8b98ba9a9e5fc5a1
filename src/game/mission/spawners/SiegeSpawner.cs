using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>Sends throwing enemies after a player who stays in one place, more each time until he leaves it.</summary>
public sealed class SiegeSpawner : EnemySpawner
{
    private const float FromAfar = 13;

    /// <summary>A player who doesn't get this many metres away within this many seconds stays in one place.</summary>
    private const float Reach = 7, Seconds = 12;

    /// <summary>The size of the first wave, and by how much each next one grows.</summary>
    private const int First = 2, More = 2;

    public Objective objective = null!;
    public WeightedEnemy[] throwers = [];

    private Vector3 _place;
    private float _next;

    protected override WeightedEnemy[] mix => throwers;

    protected override void Awake()
    {
        foreach (var thrower in throwers)
            EnemyConfig.Reserve(thrower.EnemyId, spawnerSettings.MaxEnemiesCount / throwers.Length);
    }

    protected override void Start()
    {
        base.Start();
        distanceFromCenter = FromAfar;
        objective.ObjectiveActivatedEvent += Forget;
    }

    protected override void Update()
    {
        if (!objective.IsObjectiveActive || objective.IsObjectiveCompleted || LevelController.Instance?.player is not { } player)
            return;
        transform.position = player.transform.position;
        if (Vector3.DistanceSquared(_place, transform.position) > Reach * Reach)
            Forget();
        if (Time.now < _next)
            return;
        _next = Time.now + Seconds;
        StartRoutine(spawnNewWave(EnemyMode.Chase, killIfFarFromPlayer: true, ignoreActive: true));
        spawnerSettings.EnemiesPerWaveCount += More;
    }

    private void Forget() =>
        (_place, _next, spawnerSettings.EnemiesPerWaveCount) =
            (LevelController.Instance?.player?.transform.position ?? _place, Time.now + Seconds, First);
}
