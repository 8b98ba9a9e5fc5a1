/*
 * Defines a one-handed melee weapon, with its swing in numbers and its model in Shape. Blade takes
 * the place of Gun here, so there is no projectile, flash or ammo to set up.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content.Weapons;

/// <summary>A saw blade on a length of pipe.</summary>
internal sealed class ScrapSword() : Blade(WeaponIds.SCRAP_SWORD)
{
    public override Hold hold { get; } = new() { edge = new(0, 0, 0.8f), carriage = Carriage.OneHand };

    /// <summary>
    /// Contact comes 0.12 into a swing of 0.55, so the hit falls early in the movement.
    /// </summary>
    protected override WeaponSpecs numbers => new()
    {
        damage = 7, range = 1.9f, firerate = 0.55f, fireBurstTime = 0.55f, meleeAttackAngle = 140, meleeContactDelay = 0.12f,
        meleeKnockbackForce = 8, meleeAttackAudioClips = SquadSounds.Swings,
    };

    protected override void Shape(MeshBuilder blade)
    {
        var (steel, edge) = (Palette.Metal, Color.Hex("D5DCE4"));
        blade.Bar(new Vector3(0, 0, -0.14f), new Vector3(0, 0, 0.14f), 0.055f, Palette.Wood);
        blade.Box(-0.03f, -0.13f, 0.12f, 0.03f, 0.13f, 0.18f, Palette.DarkMetal, hasBottom: true);
        Plate(blade, steel, new(0, -0.05f, 0.17f), new(0, 0.07f, 0.17f), new(0, 0.09f, 0.86f), new(0, 0, 1.08f), new(0, -0.05f, 0.92f));
        // Seven teeth stand side by side from z 0.2 to 0.9. Their base at y -0.045 lies just
        // inside the blade's lower edge at -0.05, which avoids a gap.
        for (int i = 0; i < 7; i++)
            Plate(blade, edge, new(0, -0.045f, 0.2f + i * 0.1f), new(0, -0.045f, 0.3f + i * 0.1f), new(0, -0.11f, 0.29f + i * 0.1f));
        blade.Box(-0.025f, -0.02f, 0.3f, 0.025f, 0.05f, 0.38f, Palette.Leader, hasBottom: true);
    }
}
