/*
 * Describes a slow, tough zombie in two strains, and the poisonous cloud that goes with it. Cloud
 * is a shared template that puts together a ground ring, two kinds of particles, a sound and the
 * handler that does the damage. AddAttacks gives the enemy a spawner for the aura and a spit that
 * starts from a point at its mouth. Shape builds the swollen suit, the boils and the mask.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>
/// A zombie twice as wide as others, in a torn yellow suit full of glowing boils. It spits poison, and a cloud of it surrounds it.
/// </summary>
internal sealed class Toxic : EnemyKind
{
    /// <summary>
    /// Used for the fumes, the bubbles and the damage alike, so that what is seen and what hurts
    /// stay the same size.
    /// </summary>
    private const float CloudRadius = 2.5f;

    /// <summary>The poisonous cloud around it, and where its spit lands.</summary>
    public static readonly Template Cloud = new("Toxic aura", aura =>
    {
        // The radius is not passed here, so after a change to CloudRadius check that the ring
        // still fits.
        aura.Add<GroundRing>(GroundSigns.MarkPoison);
        aura.Add<ParticleEmitter>(static fumes =>
        {
            // Few and small, because they drift in front of people. The ring shows where it hurts.
            Effects.Burst(fumes, ParticleShape.Puff, 0, Gradient.Fading(Palette.Toxic.WithAlpha(0.14f), 0.5f), size: (0.18f, 0.3f),
                speed: (0.1f, 0.3f), spread: 180, lifetime: (1, 1.6f), growth: 1.6f, spin: 30);
            fumes.rate = 5;
            // Matches the rate: 5 a second, each living up to 1.6 seconds, come to 8 at once.
            fumes.most = 8;
            fumes.radius = CloudRadius;
            fumes.isLooping = true;
            fumes.duration = 1;
        });
        aura.Add<ParticleEmitter>(static bubbles =>
        {
            Effects.Burst(bubbles, ParticleShape.Glow, 0, Gradient.Fading(Palette.Toxic.WithAlpha(0.8f), 0.5f), size: (0.06f, 0.13f),
                speed: (0.1f, 0.3f), spread: 180, lifetime: (0.6f, 1.1f), gravity: -0.08f, isAdditive: true);
            bubbles.rate = 5;
            bubbles.most = 8;
            // 2.5 * 0.8 = 2, so the bubbles keep inside the edge of the cloud.
            bubbles.radius = CloudRadius * 0.8f;
            bubbles.isLooping = true;
            bubbles.duration = 1;
        });
        aura.Add<Effect>(static effect => effect.staysOn = true);
        // Made before the handler, which keeps a reference to it and is set up by a lambda that
        // captures it.
        var burst = SpecialSounds.Burst(aura);
        aura.Add<ToxicAuraHandler>(cloud =>
        {
            cloud.toxicAuraRadius = CloudRadius;
            // Weak and short-lived, because players have to stay in some areas.
            cloud.damagePerSecond = 7;
            cloud.blowUpScale = 1.4f;
            // Whoever stood in it for all 7 seconds would take about 7 * 7 = 49 damage.
            cloud.auraDurationTime = 7;
            cloud.InitAndLoopAudioHandlerRef = burst;
        });
    });

    public override Strain first { get; } = new(EnemyIds.ENEMY_ZOMBIE_TOXIC, health: 58, damage: 9, speed: 1.6f, xp: 95);
    public override Strain second { get; } = new(EnemyIds.ENEMY_ZOMBIE_TOXIC_2, health: 80, damage: 11, speed: 1.7f, xp: 155);
    public override string hint => "HINT_TOXIC";
    public override bool searchesAllRound => true;
    public override ZombieVoice voice { get; } = new("Toxic", pitch: 82, size: 1.08f, roughness: 0.4f, breath: 0.4f) { wetness = 0.8f };
    public override AnimationGraph graph { get; } = CastGraphs.Zombie(Manners.Waddle, ZombieClips.Claw);
    public override Warning warning { get; } = new(AIStatus.SPECIAL_ATTACK, "◊", Palette.Toxic);
    /// <summary>
    /// Shoulders at 0.44 keep the arms outside the suit, whose widest ring is 0.41.
    /// </summary>
    protected override Physique physique { get; } = new(scale: 1.12f, shoulder: 0.44f, hip: 0.17f);

    public override void AddAttacks(SceneObject enemy, Strain strain)
    {
        // Hangs from the head and so moves with it. At 0.28 it lies just in front of the mask,
        // which ends at 0.27.
        var mouth = Cast.Hang(enemy, "Mouth", Bones.Head, new Vector3(0, 0.05f, 0.28f));
        enemy.Add<ToxicAuraSpawner>();
        enemy.Add<ToxicZombieSpitAIAction>(spit => spit.splitTransform = mouth.transform);
        // The health handler must already be on the enemy, or this throws.
        enemy.Get<HealthHandler>()!.AdditionalDeathSound = SoundIds.SOUND_TOXICZOMBIE_ADDITIONAL_BODY_BLOWUP;
    }

    protected override void Shape(MeshBuilder body, Flesh flesh)
    {
        var suit = flesh.Cloth(Color.Hex("C79F2E"), Color.Hex("A87C14"));
        var skin = flesh.Cloth(Color.Hex("8FB04A"), Color.Hex("7C9A34"));
        var (low, high) = (Color.Hex("7FC030").Glowing(0.5f), Palette.Toxic.Glowing(1));
        body.Arms(suit, skin, skin, girth: 1.3f);
        body.Legs(suit.Times(0.75f), Palette.Ink, girth: 1.3f);
        body.On(Bones.Pelvis).Body(suit.Times(0.8f), 0.08f, new(-0.1f, 0.25f, 0.22f, 0.03f), new(0.12f, 0.34f, 0.31f, 0.05f));
        body.On(Bones.Chest).Body(suit, 0.12f, new(-0.05f, 0.35f, 0.32f, 0.06f), new(0.15f, 0.41f, 0.38f, 0.07f),
            new(0.36f, 0.33f, 0.28f, 0.01f), new(0.52f, 0.16f, 0.14f));
        // A band 0.01 outside the suit's widest ring, which reaches from -0.31 to 0.45 in depth.
        body.Box(-0.42f, 0.08f, -0.32f, 0.42f, 0.15f, 0.46f, Palette.Ink, chamfer: 0.14f);
        // Reaches 0.38 + 0.13 = 0.51, past the band at 0.46, so the belly bursts out of the suit.
        body.Blob(new Vector3(0, 0.12f, 0.38f), new Vector3(0.2f, 0.17f, 0.13f), skin, Palette.Toxic.Glowing(0.9f), seed: 2);
        // The seed is taken from x, so a boil keeps its shape each time it is built. Give a new
        // one another x, or it shares the seed of its twin.
        foreach (var (x, y, z, size) in new[] { (-0.22f, 0.42f, -0.2f, 0.14f), (0.2f, 0.36f, -0.27f, 0.17f), (-0.03f, 0.5f, -0.14f, 0.13f),
            (0.34f, 0.3f, 0.12f, 0.12f), (-0.36f, 0.26f, -0.04f, 0.13f) })
            body.Blob(new Vector3(x, y, z), new Vector3(size), low, high, seed: (int)(x * 100), roughness: 0.08f);
        body.Spurs(flesh, 0.3f);

        // Only the head gets this copy with green skin and glowing eyes; the spurs above were
        // given the flesh as it came.
        body.ZombieHead(flesh with { skin = skin, eyes = Palette.Toxic });
        // A broken breathing mask
        body.Box(-0.12f, -0.03f, 0.14f, 0.12f, 0.13f, 0.27f, Palette.DarkMetal, bevel: 0.03f, chamfer: 0.03f, hasBottom: true);
        foreach (int side in Sides)
            body.Box(side * 0.12f, -0.02f, 0.17f, side * 0.2f, 0.09f, 0.29f, Palette.Metal, hasBottom: true);
    }
}
