/*
 * Describes the minefield and the single mine. Using the gear creates a field object, whose
 * SpawnItems component throws out mines by their pool id; the Mine template defines how one of
 * them lies, detects and explodes. ShapeMine draws one mine and serves both the mesh of the live
 * mine and the group of three that Shape shows.
 */
using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Content.Gear;

using static SkillUpgradeType;

/// <summary>Scatters mines, which explode under enemies.</summary>
internal sealed class Minefield() : GearKind(EquipmentIds.MINEFIELD)
{
    /// <summary>
    /// Declared before Mine, whose lambda reads it. Static fields are set in the order they are
    /// written, so it is ready however early that lambda runs.
    /// </summary>
    private static readonly Lazy<Mesh> Model = Exhibits.Model(ShapeMine);

    public static readonly Template Mine = new("Mine", mine =>
    {
        mine.layer = Layers.Bullet;
        mine.AddChild("Model", model =>
        {
            // At this scale the mesh is about 0.63 wide and 0.23 high, close to the box collider
            // of 0.6 by 0.2 below. Change them together.
            model.transform.localScale = new Vector3(0.75f);
            model.Add<MeshRenderer>(renderer => renderer.mesh = Model.Value);
        });
        mine.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, 0.1f, 0), new Vector3(0.6f, 0.2f, 0.6f)));
        mine.Add<Body>(body =>
        {
            body.mass = 1;
            body.isSmooth = true;
            // Keeps the mine level while it is thrown and lands.
            body.freezes = Freeze.Rotation;
        });
        mine.Add<StaysAshore>();
        mine.Add<ProximityExploder>(blast =>
        {
            // Smaller than the damage radius of 2.4, so whoever sets off the mine is well inside
            // the blast.
            blast.detectionRange = 1.3f;
            // Only hostile ones set off a mine, although the blast itself hits neutral ones too,
            // through GearParts.Others.
            blast.detectionType = HealthType.TYPE_HOSTILE;
            blast.lifeTime = 30;
            blast.drawLifeWarning = true;
            blast.dmgRadius = 2.4f;
            // The template is static and has no card of its own to use, so damage and source are
            // taken from VantorSkills.
            blast.damageSkill = VantorSkills.Minefield;
            blast.targetTypes = GearParts.Others;
            blast.isDamageFromGear = true;
            blast.sourceId = VantorSkills.Minefield.Id;
            blast.scaleExplodeEffect = true;
            blast.explodeEffect = PoolIds.POOLED_SPIDER_XPLO;
            blast.soundEffect = SoundIds.SOUND_EXPLOSION;
            blast.cameraShakeStrength = 1;
            blast.detectionLineRenderer = mine.AddChild("Ring").Add<GroundRing>(ring =>
            {
                // MarkGear has to come before the colour and radius, which replace what it sets.
                GroundSigns.MarkGear(ring);
                ring.color = Palette.Squad.WithAlpha(0.22f); // there are many, and they can't hurt the squad
                ring.radius = 0;
            });
        });
    });

    public override Skill card { get; } = Card(nameof(Minefield), RarityIds.COMMON, coins: 1000,
        (DamageIncreaseUpgrade, 38, 128), (CountIncreaseUpgrade, 5, 9), (CooldownUpgrade, 22, 15));

    public override CameraShot shot => new(212, 34, 1.9f, new Vector3(0, 0.1f, 0));
    public override (float, float) onStand => (0.45f, 0.9f);
    protected override EquipmentSpecs numbers => new() { poolSize = 3, Aimable = true, SkillPlacementRange = 7 };

    protected override void Build(SceneObject field)
    {
        field.Add<PlayerSpawned>(static gear => gear.activatedSound = SoundIds.SOUND_MINE_THROW);
        field.Add<SpawnItems>(drop =>
        {
            drop.spawnIds = [PoolIds.POOLED_FRAG_MINE];
            // The number of mines comes from the card, whose count upgrade runs from 5 to 9.
            drop.countIncreaseSkill = card;
            drop.nameId = "MINES_SPARE_YOU";
            drop.spawnForce = 190;
        });
    }

    protected override void Shape(MeshBuilder m)
    {
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.5f, 0.16f), (0.46f, 0.34f), (0.02f, -0.48f)])
        {
            using (m.At(x, 0, z))
                ShapeMine(m);
        }
    }

    private static void ShapeMine(MeshBuilder m)
    {
        m.Cylinder(0, 0, 0, 0.42f, 0.16f, 0.36f, 10, Color.Hex("5F6A4E"), Color.Hex("7D8A64"));
        m.Cylinder(0, 0, 0.16f, 0.2f, 0.24f, 0.17f, 8, Palette.DarkMetal);
        m.Cylinder(0, 0, 0.24f, 0.09f, 0.31f, 0.07f, 6, Color.Hex("FF6A4A"));
        // Places four lamps a quarter turn apart, at 25, 115, 205 and 295 degrees. Each starts at
        // 0.14, slightly below the top of the body at 0.16, so that it looks set into it.
        for (int heading = 25; heading < 360; heading += 90)
        {
            using (m.At(0, 0, 0, heading))
                m.Box(0.28f, 0.14f, -0.05f, 0.38f, 0.21f, 0.05f, Palette.Lamp);
        }
    }
}
