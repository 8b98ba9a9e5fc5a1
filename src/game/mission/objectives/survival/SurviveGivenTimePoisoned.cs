using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>Stay alive in poisoned air, which comes and goes with the objective. Until it has gone, each kill heals the player.</summary>
public sealed class SurviveGivenTimePoisoned : SurviveGivenTime
{
    private const float SecondsBeforePoison = 3, MessageSeconds = 7;

    /// <summary>Seconds in which the health from several kills adds up to one number, and for which that floats away.</summary>
    private const float SumSeconds = 0.35f, FloatSeconds = 1.1f;

    private static readonly Vector3 Overhead = new(0, 2.5f, 0);
    private static readonly Color Gain = Color.Mix(Palette.Prize, Color.White, 0.4f); // the air is green, too

    /// <summary>Seconds in which the light turns green, and back.</summary>
    private const float LightSeconds = 1.5f;

    private static readonly Vector3 Green = new(0.25f, 0.6f, 0.3f);

    [SetOutside] public float PoisonDamagePerSecond = 8, HealPerKill = 8;

    /// <summary>Come and go with the poison.</summary>
    public DriftingClouds? clouds;

    private bool poisonActive;
    private float _healed, _showsHealedAt;

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        SpawnerUtils.EnemySpawned += enemy => enemy.Get<HealthHandler>()?.addOnDeathCallback(Heal);
        ObjectiveActivatedEvent += () => StartRoutine(Begin());
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (_healed > 0 && Time.now >= _showsHealedAt)
            ShowHealed();
        if (!poisonActive || IsObjectiveCompleted || playerGameObject is not { activeInHierarchy: true }
            || playerHealthHandler is not { } health)
            return;
        health.getHit(new Hit(PoisonDamagePerSecond * Time.delta, DamageType.TYPE_POISON));
    }

    private IEnumerator<Wait?> Begin()
    {
        if (Scenes.Find<Sky>() is { } sky)
        {
            var clean = sky.atmosphere;
            Poison(sky, clean, 0, 1);
            ObjectiveCompletedEvent += () => Poison(sky, clean, 1, 0);
        }
        yield return Wait.Seconds(SecondsBeforePoison);
        poisonActive = true;
        playerGameObject?.Get<IngameTextHandler>()?.showText(Localizer.text("KILL_ZOMBIES_TO_HEAL"), MessageSeconds,
            () => !IsObjectiveCompleted);
    }

    private void Heal(SceneObject enemy)
    {
        if (IsObjectiveCompleted || playerHealthHandler is not { } health)
            return;
        float before = health.getHealth();
        health.getHit(Hit.Heal(HealPerKill));
        if (!poisonActive)
            return;
        if (_healed == 0)
            _showsHealedAt = Time.now + SumSeconds;
        _healed += health.getHealth() - before;
    }

    private void ShowHealed()
    {
        int shown = (int)MathF.Round(_healed * (playerHealthHandler?.healthBar?.displayedHealthValueMultiplier ?? 1));
        _healed = 0;
        if (playerGameObject is { } player && shown > 0)
            PoolConfig.Take(PoolIds.POOLED_FLOATING_TEXT_DISPLAYER)?.Get<FloatingTextDisplayer>()?
                .ShowText(player.transform.position + Overhead, $"+{shown}", Gain, true, FloatSeconds, 2);
    }

    /// <summary>Changes the air gradually between clean, at 0, and full of gas, at 1.</summary>
    private void Poison(Sky sky, Atmosphere clean, float from, float to)
    {
        Tweens.Kill(sky);
        Tween.Float(from, to, LightSeconds, share =>
        {
            sky.atmosphere = share <= 0 ? clean : clean with
            {
                toSun = Vector3.Lerp(clean.toSun, Vector3.UnitY, share),
                sunLight = Vector3.Lerp(clean.sunLight, Green * 2, share),
                skyLight = Vector3.Lerp(clean.skyLight, Green, share),
            };
            clouds?.density = share;
        }).SetEase(Ease.InOutSine).SetTarget(sky);
    }
}
