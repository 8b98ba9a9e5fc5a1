using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>The gun of a squad-mate. It hits the harder the better the leader's card is, but always less than his own.</summary>
public sealed class GhostShootingHandler : ShootingHandler
{
    private const float Share = 0.25f, Scatter = 3;

    private static readonly int WeaponType = Animator.Hash("WeaponType");

    /// <summary>The hand that holds it.</summary>
    public Transform weaponSpawnTransform = null!;

    /// <summary>Whether he is in a mood to attack.</summary>
    public void setAllowAttack(bool isAllowed) => allowAttack = isAllowed;

    public override void equipWeapon(WeaponSpecs specs)
    {
        var card = GameData.Instance.getSelectedCharacterSkill();
        var own = specs.copy();
        own.damage *= Share * card.GetSkillValue(SkillUpgradeType.WeaponDamage) / card.GetSkillValue(SkillUpgradeType.WeaponDamage, 0);
        var weapon = own.model!.Create(parent: weaponSpawnTransform.sceneObject);
        bulletSpawn = weapon.transform.FindDeepChild("BulletSpawnPoint");
        attackSound = own.shotSound;
        Get<Animator>()?.SetInt(WeaponType, (int)own.id);
        base.equipWeapon(own);
    }

    protected override bool SetTargetForPlayerShoot(BulletHandler bullet, int number, int count)
    {
        if (getTarget() is not { } target)
            return false;
        var middle = _targetCollider.IsAlive() ? _targetCollider.bounds.center : target.transform.position;
        float spread = count > 1 ? Scatter * (number - (count - 1) / 2f) : Chance.Range(-Scatter, Scatter) / 2;
        bullet.setTarget(transform.position with { Y = middle.Y } + Vector3.Transform(middle - transform.position with { Y = middle.Y }, Headings.ToRotation(spread)));
        return true;
    }
}
