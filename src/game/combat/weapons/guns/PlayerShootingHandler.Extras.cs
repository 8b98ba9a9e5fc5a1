namespace Grimsquad.Combat;

/// <summary>Members for code outside the game, which itself uses none of them.</summary>
public sealed partial class PlayerShootingHandler
{
    /// <inheritdoc cref="GunPerks.ShowAura"/>
    public void updateBerserkAuraStatus() => _perks?.ShowAura();

    /// <inheritdoc cref="Combat.AmmoHandler.SayEmpty"/>
    public void playerWeaponEmptyMag() => AmmoHandler?.SayEmpty();
}
