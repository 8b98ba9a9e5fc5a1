using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>What some characters add to their guns: more damage while they are nearly dead.</summary>
internal sealed class GunPerks
{
    private readonly PlayerShootingHandler _gun;
    private readonly HealthHandler? _healthHandler;
    private readonly PlayerController? _playerController;
    private readonly SceneObject? _berserkAura;

    /// <summary>Share of damage that is added while the bearer is nearly dead.</summary>
    private readonly float _berserkDamage;

    public GunPerks(PlayerShootingHandler gun)
    {
        (_gun, _healthHandler, _playerController) = (gun, gun.Get<HealthHandler>(), gun.Get<PlayerController>());
        _berserkDamage = GameData.Instance.loadout.ValueOf(SkillUpgradeType.LowHealthDamageIncreaseUpgrade) / 100;
        if (_berserkDamage > 0)
            _berserkAura = gun.berserkAuraPrefab?.Create(parent: gun.sceneObject);
        ShowAura();
    }

    public float damageFactor => isNearlyDead ? 1 + _berserkDamage : 1;

    private bool isNearlyDead => _berserkDamage > 0 && _healthHandler != null
        && _healthHandler.getHealth() < _gun.lowHealthLimit * _healthHandler.getMaxHealth();

    public void ShowAura() =>
        _berserkAura?.SetActive(isNearlyDead && !_healthHandler!.isDead() && _playerController?.isEvacuating() != true);
}
