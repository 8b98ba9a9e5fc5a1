using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>Removes a wandering enemy that is far from the player. Enemies that chase or fight stay.</summary>
public sealed class SpawnedEnemyHandler : Component
{
    private const float Pause = 1;

    [SetOutside] public float maxDistanceToPlayer = 35;

    private WanderingAIAction? _wanderingAiAction;
    private HealthHandler? _healthHandler;
    private float _checkTime;

    /// <summary>Raised once, when the enemy is removed.</summary>
    public event Action<EnemyInfo?>? OnEnemyDespawn;

    /// <summary>The enemy's record in the city, if it has one.</summary>
    public EnemyInfo? enemyInfo { get; set; }

    protected override void Awake()
    {
        _wanderingAiAction = Get<WanderingAIAction>();
        _healthHandler = Get<HealthHandler>();
    }

    protected override void OnEnable() => _checkTime = Time.now;

    protected override void Update()
    {
        if (Time.now < _checkTime || _healthHandler?.isDead() == true || _wanderingAiAction?.HasExecutedRecently() != true)
            return;
        _checkTime = Time.now + Pause;
        if (Fight.leader is not { } player
            || Vector3.DistanceSquared(player.transform.position, transform.position) <= maxDistanceToPlayer * maxDistanceToPlayer)
            return;
        var (told, info) = (OnEnemyDespawn, enemyInfo);
        sceneObject.SetActive(false);
        told?.Invoke(info);
    }

    protected override void OnDisable() => (OnEnemyDespawn, enemyInfo) = (null, null);
}
