using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>Sends large waves from all sides near the end of a mission's last objective, so that the mission ends at its height.</summary>
public sealed class FinalRush : EnemySpawner
{
    private const float FromAfar = 13, MessageSeconds = 4;

    private static readonly WeightedEnemy[] Rushers = [new(EnemyIds.ENEMY_ZOMBIE_PLAIN, 2), new(EnemyIds.ENEMY_ZOMBIE_RUNNER, 1)];

    public Objective objective = null!;

    /// <summary>The share of the objective that is done when the first wave comes.</summary>
    public float begin;

    private bool _hasBegun;

    protected override WeightedEnemy[] mix => Rushers;

    protected override void Awake() => EnemyConfig.Reserve(Rushers, spawnerSettings.MaxEnemiesCount);

    protected override void Start()
    {
        base.Start();
        distanceFromCenter = FromAfar;
        spawnerSettings.EnemiesPerWaveCount =
            (int)MathF.Ceiling(spawnerSettings.EnemiesPerWaveCount * GameData.Instance.relief.crowd);
    }

    protected override void Update()
    {
        if (objective is not { IsObjectiveActive: true, IsObjectiveCompleted: false } || objective.ObjectiveProgress < begin
            || LevelController.Instance is not { gameRunning: true, player: { } player } level)
            return;
        transform.position = player.transform.position;
        if (!_hasBegun)
        {
            _hasBegun = true;
            level.Get<LevelMusic>()?.Hurry();
            player.Get<IngameTextHandler>()?.showAside(Localizer.text("PLAYER_LAST_RUSH"), MessageSeconds, helpsNow: true);
        }
        else if (!isWaveDue)
            return;
        StartRoutine(spawnNewWave(EnemyMode.Chase, killIfFarFromPlayer: true, ignoreActive: true));
    }
}
