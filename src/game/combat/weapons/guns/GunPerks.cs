using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>What some characters add to their guns: more damage while nearly dead, and gear that is ready earlier after kills.</summary>
internal sealed class GunPerks
{
    private readonly PlayerShootingHandler _gun;
    private readonly HealthHandler? _healthHandler;
    private readonly PlayerController? _playerController;
    private readonly SceneObject? _berserkAura;

    /// <summary>Share of damage that is added while the bearer is nearly dead.</summary>
    private readonly float passiveLowHealthDamageIncreaseValue;

    /// <summary>Seconds by which each kill shortens the wait for gear.</summary>
    private readonly float _cooldownReductionForKillingTime;

    public GunPerks(PlayerShootingHandler gun, bool isMates)
    {
        (_gun, _healthHandler, _playerController) = (gun, gun.Get<HealthHandler>(), gun.Get<PlayerController>());
        var loadout = GameData.Instance.loadout;
        passiveLowHealthDamageIncreaseValue = loadout.ValueOf(SkillUpgradeType.LowHealthDamageIncreaseUpgrade) / 100;
        if (passiveLowHealthDamageIncreaseValue > 0)
            _berserkAura = gun.berserkAuraPrefab?.Create(parent: gun.sceneObject);
        ShowAura();
        _cooldownReductionForKillingTime = loadout.ValueOf(SkillUpgradeType.CooldownReductionForKillingUpgrade);
        if (!isMates && _cooldownReductionForKillingTime > 0)
            Fight.Instance?.onEnemyDeath += reduceCooldownForKilling;
    }

    public float damageFactor => isNearlyDead ? 1 + passiveLowHealthDamageIncreaseValue : 1;

    private bool isNearlyDead => passiveLowHealthDamageIncreaseValue > 0 && _healthHandler != null
        && _healthHandler.getHealth() < _gun.lowHealthLimit * _healthHandler.getMaxHealth();

    public void ShowAura() =>
        _berserkAura?.SetActive(isNearlyDead && !_healthHandler!.isDead() && _playerController?.isEvacuating() != true);

    public void End() => Fight.Instance?.onEnemyDeath -= reduceCooldownForKilling;

    private void reduceCooldownForKilling(SceneObject enemy, Hit hit)
    {
        if (!hit.IsByWeaponOf(_gun.sceneObject))
            return;
        foreach (var slot in Fight.Instance!.GetPlayerSkillSlots())
            slot.ChangeRegenerationValue(_cooldownReductionForKillingTime);
    }
}
