using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>What some characters add to their guns: more damage while nearly dead, and gear that is ready earlier after kills.</summary>
internal sealed class GunPerks
{
    private readonly PlayerShootingHandler _gun;
    private readonly HealthHandler? _health;
    private readonly PlayerController? _bearer;
    private readonly SceneObject? _aura;

    /// <summary>Share of damage that is added while the bearer is nearly dead.</summary>
    private readonly float _rage;

    /// <summary>Seconds by which each kill shortens the wait for gear.</summary>
    private readonly float _secondsForKill;

    public GunPerks(PlayerShootingHandler gun, bool isMates)
    {
        (_gun, _health, _bearer) = (gun, gun.Get<HealthHandler>(), gun.Get<PlayerController>());
        var loadout = GameData.Instance.loadout;
        _rage = loadout.ValueOf(SkillUpgradeType.LowHealthDamageIncreaseUpgrade) / 100;
        if (_rage > 0)
            _aura = gun.berserkAuraPrefab?.Create(parent: gun.sceneObject);
        ShowAura();
        _secondsForKill = loadout.ValueOf(SkillUpgradeType.CooldownReductionForKillingUpgrade);
        if (!isMates && _secondsForKill > 0)
            Fight.Instance?.onEnemyDeath += ReadyGear;
    }

    public float damageFactor => isNearlyDead ? 1 + _rage : 1;

    private bool isNearlyDead => _rage > 0 && _health != null && _health.getHealth() < _gun.lowHealthLimit * _health.getMaxHealth();

    public void ShowAura() => _aura?.SetActive(isNearlyDead && !_health!.isDead() && _bearer?.isEvacuating() != true);

    public void End() => Fight.Instance?.onEnemyDeath -= ReadyGear;

    private void ReadyGear(SceneObject enemy, Hit hit)
    {
        if (!hit.IsByWeaponOf(_gun.sceneObject))
            return;
        foreach (var slot in Fight.Instance!.GetPlayerSkillSlots())
            slot.ChangeRegenerationValue(_secondsForKill);
    }
}
