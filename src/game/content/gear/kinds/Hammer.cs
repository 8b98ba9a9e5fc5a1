/*
 * Describes the hammer and the shock wave its blow sets off. Build adds the model and a melee
 * skill, which holds a template made from BuildQuake and spawns it partway through the swing. The
 * wave is a growing trigger with its own particles, and it carries the card's id as its source.
 * Shape draws the hammer lying along the z axis instead of standing.
 */
using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Content.Gear;

/// <summary>A sledgehammer, whose blow shakes the ground.</summary>
internal sealed class Hammer() : GearKind(EquipmentIds.HAMMER)
{
    public override Skill card { get; } = Card(nameof(Hammer), RarityIds.COMMON, coins: 0, (SkillUpgradeType.CooldownUpgrade, 2, 2));
    public override string found => "FOUND_HAMMER";
    public override CameraShot shot => new(250, 30, 2, new Vector3(0, 0, 0.5f));
    protected override EquipmentSpecs numbers => new() { poolSize = 1, NumberOfUses = 4 };

    protected override void Build(SceneObject hammer)
    {
        AddModel(hammer);
        hammer.Add<MaleeSkill>(blow =>
        {
            blow.AttackAnimationTriggerName = "Fire";
            blow.AnimationLengthSeconds = 0.9f;
            // The quake comes 0.4 seconds into an animation of 0.9, and 1.5 ahead of the hammer,
            // so both numbers have to follow the moment and place at which the head lands.
            blow.SpawnEndPrefabAfterSeconds = 0.4f;
            blow.PrefabSpawnedOnEnd = new Template("Quake", BuildQuake);
            blow.PrefabSpawnedOnEndFrontOffset = 1.5f;
            blow.strikesGround = true;
            blow.activatedSound = SoundIds.SOUND_MINE_THROW;
        });
    }

    /// <summary>Builds the shock wave, which runs outwards and hits everybody around.</summary>
    private void BuildQuake(SceneObject quake)
    {
        quake.layer = Layers.Bullet;
        const float Start = 0.2f;
        quake.transform.localScale = new Vector3(Start);
        // The radius is multiplied by the object's scale, so the trigger starts at 0.2 and grows
        // with it. Being a trigger on a kinematic body, it notices people without pushing them.
        quake.Add<SphereCollider>(static ring => (ring.radius, ring.isTrigger) = (1, true));
        quake.Add<Body>(static body => body.isKinematic = true);
        var look = Effects.Quake.Create(parent: quake);
        // The look is a child and inherits the scale of 0.2; 1 / 0.2 = 5 cancels that, so the
        // particles begin at full size.
        look.transform.localScale = new Vector3(1 / Start);
        List<ParticleEmitter> layers = [];
        // The order of the list matters, because the slice below drops whatever comes first, and
        // an empty list would make it throw. The wave's strength is worked out on each build as
        // well: a difficulty multiplier of 1.5 turns 60 into 90.
        look.GetAll(layers);
        // All layers but the ring, which grows by itself
        quake.Add<ShockWave>(wave => (wave.sourceId, wave.scaleableParticles) = (card.Id, layers[1..]))
            .init(8, 60 * GameData.Instance.getHealthDifficultyMultiplier(), DamageType.TYPE_AOE, HealthType.TYPE_FRIENDLY, 5, 0.35f);
    }

    protected override void Shape(MeshBuilder m)
    {
        m.Bar(new(0, 0, -0.2f), new(0, 0, 1), 0.08f, Palette.Wood);
        m.Box(-0.2f, -0.4f, 0.85f, 0.2f, 0.4f, 1.25f, Palette.DarkMetal, bevel: 0.05f, hasBottom: true);
        m.Box(-0.22f, -0.06f, 0.83f, 0.22f, 0.06f, 1.27f, Palette.Leader, hasBottom: true);
    }
}
