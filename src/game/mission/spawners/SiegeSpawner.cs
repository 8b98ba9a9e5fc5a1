using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>Sends those who throw after a player who stays in one place, ever more of them until he leaves it.</summary>
public sealed class SiegeSpawner : EnemySpawner
{
    private const float FromAfar = 13;

    public Objective objective = null!;
    public WeightedEnemy[] throwers = [];

    /// <summary>Whoever doesn't get so far in so many seconds stays.</summary>
    public float reach = 7, seconds = 12;

    /// <summary>How many come first, and more each time.</summary>
    public int first = 2, more = 2;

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
        if (!objective.IsObjectiveActive || objective.IsObjectiveCompleted || Fight.Instance?.player is not { } player)
            return;
        transform.position = player.transform.position;
        if (Vector3.DistanceSquared(_place, transform.position) > reach * reach)
            Forget();
        if (Time.now < _next)
            return;
        _next = Time.now + seconds;
        StartRoutine(spawnNewWave(EnemyMode.Chase, killIfFarFromPlayer: true, ignoreActive: true));
        spawnerSettings.EnemiesPerWaveCount += more;
    }

    private void Forget() =>
        (_place, _next, spawnerSettings.EnemiesPerWaveCount) = (Fight.Instance?.player?.transform.position ?? _place, Time.now + seconds, first);
}
