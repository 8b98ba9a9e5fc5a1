/*
 * Gives the gun two bonuses from the loadout: more damage while health is low, shown by an aura,
 * and a change to the skill slots' regeneration after kills. Start calls TakePerks once to read
 * both values. Update then refreshes the aura, and OnDestroy removes the handler for enemy deaths.
 */
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>What some characters add to their guns: more damage while nearly dead, and gear that is ready earlier after kills.</summary>
public sealed partial class PlayerShootingHandler
{
    /// <summary>Share of health below which some characters do more damage and show an aura.</summary>
    public float lowHealthLimit;
    public Template? berserkAuraPrefab;

    private SceneObject? _berserkAura;
    private float passiveLowHealthDamageIncreaseValue, _cooldownReductionForKillingTime;

    private void TakePerks()
    {
        // The loadout gives a percentage: 50 becomes 0.5, and getDamageModifier then multiplies by
        // 1.5.
        passiveLowHealthDamageIncreaseValue =
            game.loadout.ValueOf(SkillUpgradeType.LowHealthDamageIncreaseUpgrade) / 100;
        if (passiveLowHealthDamageIncreaseValue > 0)
            _berserkAura = berserkAuraPrefab?.Create(parent: sceneObject);
        updateBerserkAuraStatus();
        _cooldownReductionForKillingTime =
            game.loadout.ValueOf(SkillUpgradeType.CooldownReductionForKillingUpgrade);
        // Depends on _isMatesGun, so setAutoAttack has to run before Start to keep a mate's gun
        // out.
        if (!_isMatesGun && _cooldownReductionForKillingTime > 0 && Fight.Instance is { } level)
            level.onEnemyDeath += reduceCooldownForKilling;
    }

    public override float getDamageModifier() => dmgModifier * (isNearlyDead ? 1 + passiveLowHealthDamageIncreaseValue : 1);

    /// <summary>
    /// The limit itself doesn't count: with 0.25 of 100 health, 24 is nearly dead, but 25 isn't.
    /// </summary>
    private bool isNearlyDead => passiveLowHealthDamageIncreaseValue > 0 && _healthHandler != null
        && _healthHandler.getHealth() < lowHealthLimit * _healthHandler.getMaxHealth();

    public void updateBerserkAuraStatus()
    {
        // Zero health is also below the limit, so death is checked separately.
        if (passiveLowHealthDamageIncreaseValue > 0)
            _berserkAura?.SetActive(isNearlyDead && !_healthHandler!.isDead() && _playerController?.isEvacuating() != true);
    }

    private void reduceCooldownForKilling(SceneObject enemy, Hit hit)
    {
        if (!hit.IsByWeaponOf(sceneObject))
            return;
        foreach (var slot in Fight.Instance!.GetPlayerSkillSlots())
            slot.ChangeRegenerationValue(_cooldownReductionForKillingTime);
    }
}
