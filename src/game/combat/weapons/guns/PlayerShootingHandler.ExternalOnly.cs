/*
 * Lets external code set the gun's switches and run some of its steps directly. A weapon must be
 * equipped before the warm-up is restarted, because that reads its specs.
 */
namespace Grimsquad.Combat;

public sealed partial class PlayerShootingHandler
{
    /// <inheritdoc cref="isMates"/>
    [ExternalOnly] public void setAutoAttack(bool isAuto) => isMates = isAuto;

    /// <inheritdoc cref="AttackHandler.allowAttack"/>
    [ExternalOnly] public void setAllowAttack(bool isAllowed) => allowAttack = isAllowed;

    /// <inheritdoc cref="BeginCold"/>
    [ExternalOnly] public void MachineGunInit() => BeginCold();

    /// <summary>
    /// Sets the time unconditionally, whereas NoteHit first checks the damage and whose weapon it
    /// was.
    /// </summary>
    [ExternalOnly] public override void enemyHit() => lastHitTimestamp = Time.now;

    /// <inheritdoc cref="GunPerks.ShowAura"/>
    [ExternalOnly] public void updateBerserkAuraStatus() => _perks?.ShowAura();

    /// <inheritdoc cref="Combat.AmmoHandler.SayEmpty"/>
    [ExternalOnly] public void playerWeaponEmptyMag() => AmmoHandler?.SayEmpty();
}
