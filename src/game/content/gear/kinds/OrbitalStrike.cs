/*
 * Describes the orbital strike. Build adds an OrbitalStriker, which is given the timing, speed,
 * targets and sounds of the beams and two ground rings to draw with. One card supplies both the
 * damage and the number of strikes. Since an orbital beam has no body to show, Shape draws a
 * rocket instead.
 */
using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Content.Gear;

using static SkillUpgradeType;

/// <summary>Beams from the sky that follow enemies.</summary>
internal sealed class OrbitalStrike() : GearKind(EquipmentIds.ORBITAL_STRIKE)
{
    /// <summary>Metres around each beam within which it hits.</summary>
    private const float Radius = 4;

    public override Skill card { get; } = Card(nameof(OrbitalStrike), RarityIds.EPIC, coins: 7500,
        (DamageIncreaseUpgrade, 90, 270), (StrikesIncreaseUpgrade, 3, 6), (CooldownUpgrade, 50, 38));

    public override CameraShot shot => new(212, 18, 2.2f, new Vector3(0, 0.85f, 0));
    public override (float, float) onStand => (0.45f, 0.9f);
    /// <summary>
    /// The radius shown to the player and the one that the striker uses below come from the same
    /// constant, so the marked area can't drift from the real one.
    /// </summary>
    protected override EquipmentSpecs numbers => new() { poolSize = 3, Aimable = true, SkillPlacementRange = 12, EffectRadius = Radius };

    protected override void Build(SceneObject strike)
    {
        strike.Add<PlayerSpawned>();
        strike.Add<OrbitalStriker>(orbit =>
        {
            orbit.damageIncreaseSkill = card;
            orbit.strikesIncreaseSkill = card;
            orbit.explosionRadius = Radius;
            orbit.interval = 1.6f;
            // Two thirds of the interval, about 1.07 seconds, so a strike lands before the next
            // one is due. The 1.6 is repeated here and has to change along with the interval.
            orbit.strikeDelay = 1.6f * 2 / 3;
            orbit.startCooldown = 1.9f;
            orbit.movementSpeed = 2.5f;
            orbit.explosionEffect = PoolIds.POOLED_ORBITAL_EFFECT;
            orbit.damagesTypes = GearParts.Others;
            orbit.IncomingStrikeSound = SoundIds.SOUND_ORBITAL_STRIKE_INCOMING;
            // The area and the single strike get a child each, because they need separate rings.
            orbit.dmgAreaLine = strike.AddChild("Area").Add<GroundRing>(GroundSigns.MarkGear);
            orbit.strikeLine = strike.AddChild("Strike").Add<GroundRing>(GroundSigns.MarkGear);
        });
    }

    /// <summary>A rocket stands for it.</summary>
    protected override void Shape(MeshBuilder m)
    {
        m.Body(Palette.DarkMetal, 0.05f, new(0.1f, 0.16f, 0.16f), new(0.25f, 0.2f, 0.2f));
        // Each section of the hull begins with the height and radii at which the previous one
        // ended, such as 0.25 and 0.2 here. A change to one end must be made to its neighbour, or
        // a step appears.
        m.Body(Color.Hex("E8604A"), 0.08f, new(0.25f, 0.2f, 0.2f), new(0.5f, 0.26f, 0.26f), new(1.2f, 0.26f, 0.26f));
        m.Body(Palette.Cream, 0.08f, new(1.2f, 0.26f, 0.26f), new(1.45f, 0.2f, 0.2f), new(1.75f, 0.04f, 0.04f));
        m.Box(-0.27f, 0.78f, -0.27f, 0.27f, 0.9f, 0.27f, Palette.Cream, hasBottom: true);
        // Four fins, at 45, 135, 225 and 315 degrees.
        for (int heading = 45; heading < 360; heading += 90)
        {
            using (m.At(0, 0, 0, heading))
                m.Loft([Fin(0.02f, 0.52f), Fin(0.62f, 0.26f)], [Palette.Slate, Palette.Slate]);
        }
        // Gives the four corners of a fin's cross-section at one height. The corners come in the
        // same order for each height, so the loft joins matching ones without twisting. The fin
        // reaches 0.52 at the bottom and 0.26 at the top, which is the hull's own radius there, so
        // it runs out into the hull.
        static Vector3[] Fin(float y, float reach) =>
            [new(0.2f, y, -0.04f), new(reach, y, -0.04f), new(reach, y, 0.04f), new(0.2f, y, 0.04f)];
    }
}
