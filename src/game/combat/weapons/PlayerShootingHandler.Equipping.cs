using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>Takes up a gun: its model, and its strength for this player.</summary>
public sealed partial class PlayerShootingHandler
{
    private static readonly int WeaponType = Animator.Hash("WeaponType");

    /// <summary>The hand that holds the weapon.</summary>
    public Transform weaponSpawnTransform = null!;

    private SceneObject? _weaponModel;
    private float _weaponModelScale = 1, _weaponDamageModifier = 1;
    private WeaponTremble? _weaponAnimator;
    private ParticleEmitter? shellEmmiter;

    /// <summary>Whether the player doesn't have this character yet.</summary>
    private bool isTrial;

    /// <summary>Runs when the player has taken another gun during a mission.</summary>
    public event Action? exchanged;

    public SceneObject? getWeaponGameObject() => _weaponModel;

    /// <summary>Scale of the weapon's model when it was equipped.</summary>
    public float getWeaponGameObjectScale() => _weaponModelScale;

    /// <summary>
    /// Takes up a weapon. The character's own gets its strength from the card. A found one keeps its range, and its damage grows with the
    /// health of the mission's enemies.
    /// </summary>
    public override void equipWeapon(WeaponSpecs record)
    {
        TakeModel(record);
        _animator?.SetInt(WeaponType, (int)record.id);
        isTrial = game.loadout.character.IsLocked();
        bool isOwn = _isMatesGun || record.id == game.getActiveWeapon().id;
        var weapon = record.copy();
        SetStrength(weapon, isOwn);
        bool isExchange = AmmoHandler?.Exchange(weapon, isOwn) == true;
        base.equipWeapon(weapon);
        if (isExchange)
            ShowExchange();
        if (_weaponModel!.Get<WeaponEffectHandler>() is { } stream)
        {
            stream.setShootingHandler(this);
            stream.setRange(weapon.range);
        }
    }

    private void TakeModel(WeaponSpecs record)
    {
        SceneObject.Destroy(_weaponModel);
        _weaponModel = record.model!.Create(parent: weaponSpawnTransform.sceneObject);
        _weaponAnimator = _weaponModel.Get<WeaponTremble>();
        _weaponModelScale = _weaponModel.transform.localScale.X;
        bulletSpawn = _weaponModel.transform.FindDeepChild("BulletSpawnPoint");
        shellEmmiter = _weaponModel.transform.FindDeepChild("ShellEmmiter")?.sceneObject.Get<ParticleEmitter>();
        machineGunRotator = _weaponModel.transform.FindDeepChild("Rotator");
    }

    private void SetStrength(WeaponSpecs weapon, bool isOwn)
    {
        if (isOwn)
        {
            weapon.damage = ValueOf(SkillUpgradeType.WeaponDamage, weapon.damage) * _weaponDamageModifier;
            weapon.range = ValueOf(SkillUpgradeType.WeaponRange, weapon.range);
            if (!weapon.unlimitedAmmo)
                weapon.initialAmmo = (int)game.loadout.character.GetSkillValue(SkillUpgradeType.WeaponInitialAmmo);
        }
        else
        {
            weapon.damage *= game.getHealthDifficultyMultiplier();
        }
        if (Cheats.playerWeaponDamage >= 0)
            weapon.damage = Cheats.playerWeaponDamage;
        float reload = SWRVE.GetResourceAttribute("Ammunition", "ReloadTimeMultiplier", 1f);
        weapon.perSegmentReloadTime *= reload;
        weapon.reloadTime *= reload;
    }

    /// <summary>The stat on the leader's card. A squad-mate's gun keeps its own value, which grows in proportion to the card.</summary>
    private float ValueOf(SkillUpgradeType stat, float ofGun)
    {
        var card = game.loadout.character;
        float value = card.GetSkillValue(stat);
        return _isMatesGun ? ofGun * value / card.GetSkillValue(stat, 0) : value;
    }

    private void ShowExchange()
    {
        StopLongSound();
        ResetWarmUp();
        if (isWarmingUp)
        {
            MachineGunInit();
        }
        else
        {
            machineGunWarmUpBar?.sceneObject.SetActive(false);
            _sounds?.StopHum(hasTurningBarrels: false);
        }
        exchanged?.Invoke();
    }
}
