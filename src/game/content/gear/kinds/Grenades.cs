/*
 * Defines the two thrown grenades and the base they share. AnyGrenade.Build assembles the flying
 * object: model, collider, body, launcher, trail and exploder. Midway through setting up the
 * exploder it calls Fill, where each kind says what its blast does. The kinds also bring their own
 * cards, which Build uses for the radius and the source of the blast, and their own colours for
 * the common Shape.
 */
using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Content.Gear;

using static SkillUpgradeType;

/// <summary>
/// The plain kind, whose blast takes its damage from the card. Its card must keep the damage and
/// radius upgrades, because the exploder has no fixed numbers for them here.
/// </summary>
internal sealed class Grenade() : AnyGrenade(EquipmentIds.GRENADE)
{
    public override Skill card { get; } = Card(nameof(Grenade), RarityIds.COMMON, coins: 0,
        (DamageIncreaseUpgrade, 45, 150), (RadiusIncreaseUpgrade, 3, 4.2f), (CooldownUpgrade, 14, 9));

    protected override void Fill(SelfExploder blast)
    {
        blast.damageSkill = card;
        blast.explodeEffect = PoolIds.POOLED_SCALEABLE_EXPLOSION;
        blast.soundEffect = SoundIds.SOUND_EXPLOSION;
        blast.cameraShakeStrength = 2;
    }

    protected override void Shape(MeshBuilder m) => Shape(m, Color.Hex("465626"), Color.Hex("67813B"), Color.Hex("E0A032"));
}

/// <summary>
/// This kind freezes instead: Fill sets a status effect whose duration comes from the card, and
/// gives the blast no damage skill. Its look adds a few spikes of ice to the common shape.
/// </summary>
internal sealed class FreezingGrenade() : AnyGrenade(EquipmentIds.FREEZING_GRENADE)
{
    public override Skill card { get; } = Card(nameof(FreezingGrenade), RarityIds.EPIC, coins: 10000,
        (FreezeDurationUpgrade, 3, 5.5f), (RadiusIncreaseUpgrade, 3.5f, 5), (CooldownUpgrade, 20, 14));

    protected override void Fill(SelfExploder blast)
    {
        blast.effect = StatusEffectIds.STATUS_FROZEN;
        blast.effectDurationSkill = card;
        blast.explodeEffect = PoolIds.POOLED_FREEZING_EXPLOSION;
        blast.soundEffect = SoundIds.SOUND_EXPLOSION_FREEZING;
        blast.cameraShakeStrength = 1;
    }

    protected override void Shape(MeshBuilder m)
    {
        Shape(m, Color.Hex("3E7F9C"), Color.Hex("7CC6DC"), Palette.Cream);
        // Each spike is a five-sided cone that narrows from 0.1 to 0.01. They stand clear of the
        // shell, whose main body has a radius of 0.44: the first one is about 0.61 from the
        // middle.
        foreach (var (x, z, height) in (ReadOnlySpan<(float, float, float)>)[(-0.42f, 0.44f, 0.34f), (0.2f, 0.6f, 0.26f),
            (0.56f, 0.3f, 0.42f), (0.74f, -0.06f, 0.24f)])
            m.Cylinder(x, z, 0, 0.1f, height, 0.01f, 5, Color.Hex("9ADCF0"), Color.Hex("E6FAFF"));
    }
}

/// <summary>
/// What all grenades share. A grenade flies over people until it is near its target, and explodes almost as soon as it lands.
/// </summary>
internal abstract class AnyGrenade(EquipmentIds id) : GearKind(id)
{
    protected override EquipmentSpecs numbers => new()
    {
        poolSize = 8, Aimable = true, ThrowableFromTo = true, FindsClosestEnemyOnAutoAim = true, CanBePlacedAtPlayerPosition = false,
        SkillPlacementRange = 9,
    };

    protected override void Build(SceneObject grenade)
    {
        grenade.layer = Layers.Bullet;
        grenade.AddChild("Model", model =>
        {
            // The shape is drawn from the ground up to 1.1, which becomes about 0.4 at this scale.
            // Lowering it by 0.18 roughly centres it on the collider, whose middle is the object's
            // origin.
            model.transform.localPosition = new Vector3(0, -0.18f, 0);
            model.transform.localScale = new Vector3(0.36f);
            AddModel(model);
        });
        grenade.Add<SphereCollider>(sphere => sphere.radius = 0.16f);
        grenade.Add<Body>(body => (body.mass, body.isSmooth) = (0.5f, true));
        grenade.Add<PhysicsLauncher>(arm =>
        {
            // Stays above the placement range of 9, so a target that may be chosen is within reach
            // of the throw. Raise both together.
            arm.maxDistance = 12;
            arm.minArcHeight = 0.15f;
            arm.maxArcHeight = 0.6f;
            arm.approach = 1.2f;
        });
        grenade.Add<PlayerSpawned>(gear => (gear.manualTargeting, gear.activatedSound) = (true, SoundIds.SOUND_MINE_THROW));
        grenade.Add<TrailRenderer>(trail =>
        {
            trail.color = Gradient.Fading(Palette.Cream.WithAlpha(0.5f));
            trail.startWidth = 0.1f;
            trail.endWidth = 0;
            trail.lifetime = 0.3f;
        });
        grenade.Add<AISoundSource>(noise => noise.soundDistance = 14);
        grenade.Add<SelfExploder>(blast =>
        {
            blast.triggerOnCollision = true;
            blast.lifeTime = 0.1f;
            blast.drawAtTarget = true;
            blast.targetTypes = GearParts.Others;
            (blast.isDamageFromGear, blast.scaleExplodeEffect) = (true, true);
            // Each kind's card needs a radius upgrade for this: 3 to 4.2 for the plain grenade,
            // 3.5 to 5 for the freezing one.
            blast.radiusSkill = card;
            blast.sourceId = card.Id;
            // Called after the common settings, which a kind may therefore override. The rings and
            // sounds set below would overwrite its own.
            Fill(blast);
            // AddRing makes a new child on each call, so the range and the remaining time get
            // separate rings that can be shown and sized independently.
            blast.rangeRing = AddRing(grenade);
            blast.lifeLineRenderer = AddRing(grenade);
            blast.PreBlowUpTickingSound = SoundIds.SOUND_FUSE;
            (blast.PreBlowUpTickingSoundStartGapTime, blast.PreBlowUpTickingSoundMinimumGapTime) = (0.08f, 0.02f);
            blast.OnCollisionSoundId = SoundIds.SOUND_PLAYER_SHELL_DROP;
            blast.CollisionSoundPlayerOnFirstCollisionOnly = false;
        });
    }

    /// <summary>Sets what the blast does to people, and how it looks and sounds.</summary>
    protected abstract void Fill(SelfExploder blast);

    /// <summary>
    /// Draws the common shell from the ground up in three stacked sections that share their radius
    /// where they meet, 0.44 at heights 0.22 and 0.62. The band's radius of 0.465 lifts it off the
    /// body, and the neck starts at 0.84, just inside the shoulder that ends at 0.86. The lever is
    /// bent down the positive x side.
    /// </summary>
    protected static void Shape(MeshBuilder m, Color low, Color body, Color band)
    {
        m.Cylinder(0, 0, 0, 0.3f, 0.22f, 0.44f, 10, low.Times(0.8f), low, true);
        m.Cylinder(0, 0, 0.22f, 0.44f, 0.62f, 0.44f, 10, body);
        m.Cylinder(0, 0, 0.62f, 0.44f, 0.86f, 0.24f, 10, body.Times(1.1f));
        m.Cylinder(0, 0, 0.38f, 0.465f, 0.48f, 0.465f, 10, band, band, true);
        m.Cylinder(0, 0, 0.84f, 0.16f, 1.02f, 0.16f, 8, Palette.Metal);
        m.Box(-0.2f, 1, -0.1f, 0.34f, 1.1f, 0.1f, Palette.Cream, 0.02f, hasBottom: true);
        m.Bar(new(0.34f, 1.04f, 0), new(0.5f, 0.5f, 0), 0.12f, Palette.Cream);
    }

    /// <summary>
    /// The ring starts switched off, so it stays hidden until something activates it.
    /// </summary>
    private static GroundRing AddRing(SceneObject around) =>
        around.AddChild("Ring", static ring => ring.SetActive(false)).Add<GroundRing>(GroundSigns.MarkGear);
}
