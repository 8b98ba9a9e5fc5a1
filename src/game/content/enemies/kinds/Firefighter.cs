/*
 * Defines a melee enemy that also chases its target as a whirlwind. AddAttacks adjusts the attack
 * handler that the enemy already has, adds the ring for the blow, and then adds one of two
 * whirlwind actions, depending on the strain; Whirl fills in what both share. The first strain
 * names no projectile, and its action is given none. Shape draws on the bone selected last, so the
 * helmet follows the head and the axe comes at the end.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>A zombie in a heavy coat and a helmet. It follows its target as a whirlwind; the second strain throws axes out of it.</summary>
internal sealed class Firefighter : EnemyKind
{
    public override Strain first { get; } = new(EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER, health: 50, damage: 14, speed: 2, xp: 70);
    public override Strain second { get; } =
        new(EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER_2, health: 84, damage: 19,
            speed: 2.2f, xp: 115, throws: PoolIds.POOLED_FIREFIGHTER_AXEBULLET, thrown: 19);
    public override PoolIds bodies => PoolIds.POOLED_FIREFIGHTER_ZOMBIE_EXPLOSION;
    public override bool searchesAllRound => true;
    public override ZombieVoice voice { get; } = new("Firefighter",
        pitch: 76, size: 1.06f, roughness: 0.4f, breath: 0.5f) { isMasked = true };
    public override AnimationGraph graph { get; } = CastGraphs.Zombie(Manners.Trudge, ZombieClips.Chop);
    protected override Physique physique { get; } = new(scale: 1.06f, shoulder: 0.37f, hip: 0.13f);

    public override void AddAttacks(SceneObject enemy, Strain strain)
    {
        // The handler has to be on the enemy before this call; without it the next line throws.
        var attack = enemy.Get<AIAttackHandler>()!;
        attack.meleeAttackRange = 1.5f;
        ShakeGround(enemy);
        // Strains are told apart by comparison with this kind's own first; one that differs from
        // it gets the shooting whirlwind.
        if (strain == first)
        {
            enemy.Add<WhirlwindToTargetAIAction>(storm => Whirl(enemy, storm, strain));
        }
        else
        {
            attack.burnSeconds = 2;
            enemy.Add<WhirlwindAndShootToTargetAIAction>(storm =>
            {
                Whirl(enemy, storm, strain);
                (storm.projectileId, storm.projectileDamage) = (strain.throws, strain.thrown);
            });
        }
    }

    protected override void Shape(MeshBuilder body, Flesh flesh)
    {
        var coat = flesh.Cloth(Color.Hex("4C4A5E"), Color.Hex("5C4F55"));
        var band = flesh.Cloth(Palette.Cream, Color.Hex("E8C65A"));
        var helmet = flesh.Cloth(Color.Hex("D8A83A"), Color.Hex("BC8A22"));
        body.Arms(coat, coat, Color.Hex("5E5049"), girth: 1.2f);
        body.Legs(coat.Times(0.85f), Palette.Ink, girth: 1.2f);
        body.On(Bones.Pelvis).Body(coat, 0.05f, new(-0.26f, 0.27f, 0.2f), new(0.12f, 0.23f, 0.17f));
        // Half as wide as 0.55, against 0.27 for the coat's half at its widest, so the band shows
        // around the hem.
        body.Box(-0.275f, -0.2f, -0.205f, 0.275f, -0.12f, 0.205f, band, chamfer: 0.05f);
        body.Chest(coat, 0.31f, 0.19f);
        body.Box(-0.29f, 0.2f, -0.195f, 0.29f, 0.27f, 0.195f, band, chamfer: 0.07f);
        // The cylinder on the back reaches from -0.17 to -0.37 and so sinks a little into the
        // chest, whose depth is 0.19.
        body.Cylinder(0, -0.27f, 0.02f, 0.1f, 0.46f, 0.08f, 6, band.Times(0.9f), hasBottom: true);
        foreach (int side in Sides)
            body.On(Forearm(side)).Box(-0.1f, -0.14f, -0.105f, 0.1f, -0.08f, 0.105f, band, hasBottom: true);
        body.Spurs(flesh, 0.31f);
        body.ZombieHead(flesh);
        body.Body(helmet, 0.07f, new(0.22f, 0.2f, 0.2f), new(0.34f, 0.19f, 0.2f, -0.01f), new(0.47f, 0.08f, 0.12f, -0.02f));
        // The brim is shifted backwards: 0.34 around -0.09 reaches 0.25 in front, but 0.43 behind,
        // over the neck.
        body.Body(helmet.Times(0.85f), 0.09f, new(0.2f, 0.25f, 0.34f, -0.09f), new(0.235f, 0.24f, 0.32f, -0.08f));
        body.Bar(new Vector3(0, 0.32f, 0.19f), new Vector3(0, 0.5f, -0.02f), 0.06f, band);
        body.Box(-0.07f, 0.26f, 0.18f, 0.07f, 0.4f, 0.215f, band, hasBottom: true);
        body.On(Bones.Weapon).Bar(new Vector3(0, 0, -0.22f), new Vector3(0, 0, 0.6f), 0.05f, Palette.Wood);
        body.Box(-0.03f, -0.1f, 0.46f, 0.03f, 0.08f, 0.6f, helmet, hasBottom: true);
        // The blade widens from 0.14 at the axe's head to 0.28 at the edge, and thins from 0.06 to
        // 0.008. Both outlines list their corners in the same order, so that the faces between
        // them do not twist.
        body.Loft([[new(-0.03f, -0.08f, 0.46f), new(0.03f, -0.08f, 0.46f), new(0.03f, -0.08f, 0.6f), new(-0.03f, -0.08f, 0.6f)],
            [new(-0.004f, -0.24f, 0.4f), new(0.004f, -0.24f, 0.4f), new(0.004f, -0.24f, 0.68f),
                new(-0.004f, -0.24f, 0.68f)]], [Color.Hex("D5DCE4"), Color.Hex("D5DCE4")]);
    }

    /// <summary>
    /// Sets up the part common to both strains. A single hit of the storm deals a quarter of the
    /// strain's damage.
    /// </summary>
    private static void Whirl(SceneObject enemy, WhirlwindToTargetAIAction storm, Strain strain)
    {
        (storm.singleAttackDamage, storm.cooldownDuration) = (strain.damage / 4, 2);
        // The wind's size is read from the action's attackRadius at this moment, so a different
        // radius has to be set before.
        storm.tornadoParticles = AttackParts.AddWind(enemy, storm.attackRadius, 30);
        storm.whirlwindAudioSource = SpecialSounds.Wind(enemy);
    }

    /// <summary>Adds a ring on the ground where the axe hits.</summary>
    private static void ShakeGround(SceneObject enemy)
    {
        var ring = enemy.AddChild("Blow", static blow => blow.transform.localPosition = new Vector3(0, 0.1f, 1.2f))
            .Add<ParticleEmitter>(static ring =>
            {
                // The count is 0 and playsOnEnable is off, so no ring shows by itself; EnableTrail
                // below gets the emitter for that.
                Effects.Burst(ring, ParticleShape.GroundRing, 0, Gradient.Fading(Palette.Cream.WithAlpha(0.6f)), size: 0.2f,
                    lifetime: 0.3f, growth: 4);
                (ring.most, ring.playsOnEnable) = (2, false);
            });
        enemy.Add<EnableTrail>(trail => trail.trailParticles = ring);
    }
}
