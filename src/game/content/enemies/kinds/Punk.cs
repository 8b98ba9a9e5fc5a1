/*
 * Describes a fast melee zombie in two strains, with a heavier look for its giants. AddAttacks
 * changes the attack handler that the enemy already has and adds a whirlwind whose damage follows
 * the strain. Shape builds the usual mesh, and Grow adds larger hair, shoulder spikes and a larger
 * ball for a giant. Both lay out their spikes and links by loops over an index, so counts and
 * steps belong together.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Enemies;

namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>A zombie with a mohawk, studs and spikes. It strikes twice, and whirls about with its chain.</summary>
internal sealed class Punk : EnemyKind
{
    /// <summary>
    /// Static, because Hopper speaks with it too and has no Punk at hand.
    /// </summary>
    public static readonly ZombieVoice Voice = new("Punk", pitch: 128, size: 0.95f, roughness: 0.9f, breath: 0.3f);

    public override Strain first { get; } = new(EnemyIds.ENEMY_ZOMBIE_PUNK, health: 30, damage: 8, speed: 2.9f, xp: 48);
    public override Strain second { get; } = new(EnemyIds.ENEMY_ZOMBIE_PUNK_2, health: 50, damage: 12, speed: 3.1f, xp: 80);
    public override PoolIds bodies => PoolIds.POOLED_PUNK_ZOMBIE_EXPLOSION;
    public override bool searchesAllRound => true;
    public override ZombieVoice voice => Voice;
    public override AnimationGraph graph { get; } = CastGraphs.Zombie(Manners.Strut, ZombieClips.Claw, giant: Manners.Swagger);

    public override void AddAttacks(SceneObject enemy, Strain strain)
    {
        // The handler must be on the enemy before this runs; without it the next line throws.
        var attack = enemy.Get<AIAttackHandler>()!;
        (attack.allowDoubleAttack, attack.meleeDelayBetweenAttacks) = (true, 2);
        enemy.Add<WhirlwindAIAction>(whirl =>
        {
            // Follows the strain: 8 * 1.4 = 11.2 for the first and 12 * 1.4 = 16.8 for the second.
            whirl.WhirlwindDamage = strain.damage * 1.4f;
            whirl.RotationVFX = AttackParts.AddWind(enemy, 0.75f, 16);
            whirl.WhirlwindAudioSourceRef = SpecialSounds.Wind(enemy);
        });
    }

    /// <summary>A mohawk as high as a man, spiked shoulders and a ball with spikes on the chain.</summary>
    public override void Grow(MeshBuilder giant, float shoulder)
    {
        var hair = Color.Hex("FF6FB5");
        giant.On(Bones.Head);
        for (int i = 0; i < 7; i++)
        {
            // Seven spikes fan out over the head from -0.7, leaning forward, to -0.7 + 6 * 0.4 =
            // 1.7, just past straight back. Another count needs another step, or the fan grows
            // longer or shorter.
            var (sin, cos) = MathF.SinCos(-0.7f + i * 0.4f);
            giant.Bar(new Vector3(0, 0.2f + cos * 0.12f, -sin * 0.13f), new Vector3(0, 0.2f + cos * 0.85f, -sin * 0.8f), 0.17f,
                i % 2 == 0 ? hair : hair.Times(0.75f), 0.05f);
        }
        foreach (int side in Sides)
        {
            giant.On(UpperArm(side)).Body(Palette.Metal, 0.06f, new(-0.08f, 0.19f, 0.21f), new(0.08f, 0.2f, 0.22f),
                new(0.18f, 0.1f, 0.12f));
            // The roots are 0.13 apart and the tips 0.24, so the three spikes spread; side mirrors
            // them on the other shoulder.
            for (int i = 0; i < 3; i++)
                giant.Bar(new Vector3(side * 0.08f, 0.06f, -0.13f + i * 0.13f), new Vector3(side * 0.42f, 0.3f, -0.24f + i * 0.24f), 0.09f,
                    Palette.Cream, 0.012f);
        }
        var ball = new Vector3(0, 0, 0.72f);
        giant.On(Bones.Weapon).Blob(ball, new Vector3(0.19f), Palette.DarkMetal, Palette.Metal);
        // Five ways, not six: the one towards -z is left out, since the chain comes in there. The
        // spikes start at 0.14, inside the ball's radius of 0.19, so that no gap shows.
        foreach (var way in new Vector3[] { new(1, 0, 0), new(-1, 0, 0), new(0, 1, 0), new(0, -1, 0), new(0, 0, 1) })
            giant.Bar(ball + way * 0.14f, ball + way * 0.34f, 0.09f, Palette.Cream, 0.012f);
    }

    protected override void Shape(MeshBuilder body, Flesh flesh)
    {
        var leather = flesh.Cloth(Palette.Ink, Color.Hex("3C2A2E"));
        var hair = flesh.Cloth(Color.Hex("E27BB0"), Color.Hex("C24C88"));
        var trousers = flesh.Cloth(Color.Hex("6E5560"), Color.Hex("5B6C58"));
        body.Arms(flesh.skin, flesh.skin, flesh.skin, hasClaws: true);
        body.Legs(trousers, Palette.Ink, girth: 0.95f, shin: Palette.Ink);
        body.Hips(trousers, 0.18f, 0.13f);
        body.Box(-0.2f, 0.05f, -0.15f, 0.2f, 0.11f, 0.15f, Palette.Metal, chamfer: 0.03f);
        body.Chest(leather, 0.27f, 0.16f);
        // Reaches 0.172 forward against the jacket's 0.16, so the shirt shows at the front.
        body.Box(-0.09f, 0.02f, 0.12f, 0.09f, 0.42f, 0.172f, hair.Times(0.8f));
        foreach (int side in Sides)
        {
            body.On(UpperArm(side)).Body(leather, 0.04f, new(-0.1f, 0.125f, 0.135f), new(0.04f, 0.14f, 0.15f), new(0.11f, 0.08f, 0.09f));
            for (int i = 0; i < 3; i++)
                body.Bar(new Vector3(side * 0.05f, 0.06f, -0.08f + i * 0.08f), new Vector3(side * 0.17f, 0.25f, -0.12f + i * 0.12f),
                    0.06f, Palette.Metal, 0.01f);
        }
        body.Spurs(flesh);
        body.ZombieHead(flesh);
        for (int i = 0; i < 5; i++)
        {
            // Runs from -0.5 to -0.5 + 4 * 0.52 = 1.58, about a quarter turn back from upright.
            float angle = -0.5f + i * 0.52f;
            var (sin, cos) = MathF.SinCos(angle);
            body.Bar(new Vector3(0, 0.2f + cos * 0.12f, -sin * 0.13f), new Vector3(0, 0.2f + cos * 0.46f, -sin * 0.44f), 0.13f,
                i % 2 == 0 ? hair : hair.Times(0.8f), 0.03f);
        }
        body.On(Bones.Weapon);
        // Four links, each 0.09 long at steps of 0.13, leave gaps of 0.04. The last ends at 0.5,
        // just where the ball begins: 0.6 less its radius of 0.1.
        for (int i = 0; i < 4; i++)
            body.Box(-0.035f, -0.035f, 0.02f + i * 0.13f, 0.035f, 0.035f, 0.11f + i * 0.13f,
                i % 2 == 0 ? Palette.Metal : Palette.DarkMetal, hasBottom: true);
        body.Blob(new Vector3(0, 0, 0.6f), new Vector3(0.1f), Palette.DarkMetal, Palette.Metal);
    }
}
