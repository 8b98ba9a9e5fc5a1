using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>Stay alive in poisoned air, which comes and goes with the objective. Each kill heals the player.</summary>
public sealed class SurviveGivenTimePoisoned : SurviveGivenTime
{
    private const float Mercy = 3, MessageSeconds = 7;

    private static readonly Vector3 Green = new(0.25f, 0.6f, 0.3f);

    public float PoisonDamagePerSecond = 6, HealPerKill = 3;

    private bool poisonActive;

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        SpawnerUtils.EnemySpawned += enemy => enemy.Get<HealthHandler>()?.addOnDeathCallback(Heal);
        ObjectiveActivatedEvent += () => StartRoutine(Begin());
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (!poisonActive || IsObjectiveCompleted || playerGameObject is not { activeInHierarchy: true } player)
            return;
        float damage = PoisonDamagePerSecond * Time.delta;
        playerHealthHandler?.getHit(new Hit(player.Get<Endurance>()?.WeighHealth(damage) ?? damage, DamageType.TYPE_POISON));
    }

    private IEnumerator<Wait?> Begin()
    {
        if (Scenes.Find<Sky>() is { } sky)
        {
            var clean = sky.atmosphere;
            sky.atmosphere = clean with { toSun = Vector3.UnitY, sunLight = Green * 2, skyLight = Green };
            ObjectiveCompletedEvent += () => sky.atmosphere = clean;
        }
        yield return Wait.Seconds(Mercy);
        poisonActive = true;
        playerGameObject?.Get<IngameTextHandler>()?.showText(Localizer.text("KILL_ZOMBIES_TO_HEAL"), MessageSeconds,
            () => !IsObjectiveCompleted);
    }

    private void Heal(SceneObject enemy) => playerHealthHandler?.getHit(Hit.Heal(HealPerKill));
}
