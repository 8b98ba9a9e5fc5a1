namespace Grimsquad.Combat;

/// <summary>Members for code from outside the game.</summary>
public sealed partial class PlayerShootingHandler
{
    /// <summary>Shots spread as little as at the start of the weapon's curve, however long the player fires.</summary>
    private protected override float currentAttackDuration => 0;

    public override float getFirerateModifier() => 1;

    /// <inheritdoc cref="GunPerks.ShowAura"/>
    public void updateBerserkAuraStatus() => _perks?.ShowAura();

    /// <inheritdoc cref="Combat.AmmoHandler.SayEmpty"/>
    public void playerWeaponEmptyMag() => AmmoHandler?.SayEmpty();
}
