using Grimsquad.Combat;

namespace Grimsquad.Content.Weapons;

/// <summary>The burning gas that a torn pipe blows at people near it.</summary>
internal sealed class GasJet() : Blade(WeaponIds.GAS_JET)
{
    public override Hold hold { get; } = new();
    public override Template? model => null;

    protected override WeaponSpecs numbers => new()
    {
        damage = 12, range = 1.9f, damageType = DamageType.TYPE_FIRE, firerate = 2.4f, fireBurstTime = 2.4f, meleeContactDelay = 0.45f,
    };

    protected override void Shape(MeshBuilder mesh) { }
}
