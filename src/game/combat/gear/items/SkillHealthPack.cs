using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>
/// Restores a share of its owner's full health over some time. People nearby whom the squad protects get the same share of theirs.
/// </summary>
public sealed class SkillHealthPack : Activatable
{
    /// <summary>Metres within which it heals protected people: farther than gear is thrown, so that it also heals those aimed at.</summary>
    private const float Reach = 12;

    private const float MessageSeconds = 2;

    /// <summary>Seconds after which the light over protected people rises again.</summary>
    private const float GlowSeconds = 1;

    private static readonly Vector3[] WithOwner = [Vector3.Zero];

    private static readonly Vector3 Place = new(0, 1.25f, 0);

    private HealthHandler? _healthHandler;
    private float _actualHealAmount, _actualHealingTime, _startHealingTime, _howMuchAlreadyHealed, _nextGlow;

    private static CardBook cards => GameData.Instance.cards;

    public float getHealthIncreasePercentage() =>
        cards.ValueOf(nameof(EquipmentIds.HEALTH_PACK), 0, SkillUpgradeType.HealIncreaseUpgrade) / 100;

    /// <summary>Seconds that the healing takes.</summary>
    public float getActualHealingTime() =>
        cards.ValueOf(nameof(EquipmentIds.HEALTH_PACK), 0, SkillUpgradeType.FasterHealingUpgrade);

    /// <summary>Returns no place if nobody needs it, so that the pack isn't wasted.</summary>
    public override Vector3[] getSpawnPosition(Vector3 spawnPosition, Vector3 manualTargetPosition)
    {
        if (_owner?.Get<HealthHandler>() is not { } health || health.hasTakenDamage() || IsSomebodyHurt(_owner))
            return WithOwner;
        _owner.Get<IngameTextHandler>()?.showText(Localizer.text("PLAYER_UNHURT"), MessageSeconds, () => !health.hasTakenDamage());
        return [];
    }

    public override void activate(float end)
    {
        _owner = owner;
        _healthHandler = _owner.Get<HealthHandler>()!;
        StayWithOwner(Place);
        _actualHealAmount = getHealthIncreasePercentage() * _healthHandler.getMaxHealth();
        _actualHealingTime = getActualHealingTime();
        (_howMuchAlreadyHealed, _startHealingTime, _nextGlow) = (0, Time.now, 0);
        base.activate(Time.now + _actualHealingTime + 1);
        // The particles last as long as the healing.
        if (_effect?.Get<ParticleEmitter>() is not { } motes)
            return;
        motes.duration = _actualHealingTime;
        motes.Play();
    }

    public override void deactivate() => sceneObject.SetActive(false);

    protected override void Update()
    {
        StayWithOwner(Place);
        base.Update();
        if (_healthHandler == null || !_isActivated)
            return;
        // Heals what is due by now, so that the total doesn't depend on the frame rate.
        float share = _actualHealingTime <= 0 ? 1 : MathF.Min(1, (Time.now - _startHealingTime) / _actualHealingTime);
        float due = share * _actualHealAmount - _howMuchAlreadyHealed;
        if (due <= 0)
            return;
        _howMuchAlreadyHealed += due;
        _healthHandler.getHit(Hit.Heal(due));
        bool glows = Time.now >= _nextGlow;
        if (glows)
            _nextGlow = Time.now + GlowSeconds;
        using var near = Nearby.Find(transform.position, Reach, HealthType.TYPE_FRIENDLY);
        foreach (var other in near)
        {
            if (other.healthHandler is not { sharesHealthPacks: true } health)
                continue;
            health.getHit(Hit.Heal(due / _healthHandler.getMaxHealth() * health.getMaxHealth()));
            if (glows)
                PoolConfig.Show(activationEffect, other.obj.transform.position + Place);
        }
    }

    /// <summary>Whether somebody who would be healed along with the owner has less than a share of his health.</summary>
    internal static bool IsSomebodyHurt(SceneObject owner, float share = 1)
    {
        using var near = Nearby.Find(owner.transform.position, Reach, HealthType.TYPE_FRIENDLY);
        foreach (var other in near)
        {
            if (other.healthHandler is { sharesHealthPacks: true } health && health.getHealthPercentage() < share)
                return true;
        }
        return false;
    }
}
