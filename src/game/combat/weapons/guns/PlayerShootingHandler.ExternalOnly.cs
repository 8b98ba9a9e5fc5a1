namespace Grimsquad.Combat;

public sealed partial class PlayerShootingHandler
{
    [ExternalOnly] public override void enemyHit() => lastHitTimestamp = Time.now;

    /// <inheritdoc cref="GunPerks.ShowAura"/>
    [ExternalOnly] public void updateBerserkAuraStatus() => _perks?.ShowAura();

    /// <inheritdoc cref="Combat.AmmoHandler.SayEmpty"/>
    [ExternalOnly] public void playerWeaponEmptyMag() => AmmoHandler?.SayEmpty();
}
