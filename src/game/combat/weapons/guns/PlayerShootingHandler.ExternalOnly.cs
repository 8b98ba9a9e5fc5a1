namespace Grimsquad.Combat;

public sealed partial class PlayerShootingHandler
{
    /// <inheritdoc cref="GunPerks.ShowAura"/>
    [ExternalOnly] public void updateBerserkAuraStatus() => _perks?.ShowAura();

    /// <inheritdoc cref="Combat.AmmoHandler.SayEmpty"/>
    [ExternalOnly] public void playerWeaponEmptyMag() => AmmoHandler?.SayEmpty();
}
