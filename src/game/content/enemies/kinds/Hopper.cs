/*
 * Describes a zombie that is kept for events, with a single strain of numbers. AddAttacks passes
 * that strain on to the thrown attack and gives the enemy its lantern. Shape builds the mesh part
 * by part; an On call chooses a bone, and the parts after it hang from that bone until another is
 * chosen, so their order matters.
 */
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>
/// A zombie in an old official's robe, with a paper charm on its forehead. It hops with a stiff body, throws
/// firecrackers and carries a lantern.
/// </summary>
internal sealed class Hopper : EnemyKind
{
    public override Strain first { get; } =
        new(EnemyIds.ENEMY_ZOMBIE_CHINESE, health: 26, damage: 8, speed: 2.4f, xp: 38, throws: PoolIds.POOLED_SINE_BULLET, thrown: 16);
    public override bool isOnlyInEvents => true;
    /// <summary>
    /// Borrowed from Punk, so a change to that voice is heard here too.
    /// </summary>
    public override ZombieVoice voice => Punk.Voice;
    public override AnimationGraph graph { get; } =
        CastGraphs.Zombie(Manners.Shamble, ZombieClips.Throw, ZombieClips.StandStiff,
            ZombieClips.Hop(0.7f, 0.73f), ZombieClips.Hop(1.25f, 0.52f));

    public override void AddAttacks(SceneObject enemy, Strain strain)
    {
        AttackParts.Throw(enemy, strain, range: 8, pause: 4, speed: 3.5f);
        AttackParts.CarryItem(enemy, Icons.Lantern);
    }

    protected override void Shape(MeshBuilder body, Flesh flesh)
    {
        var (robe, gold) = (Color.Hex("2B5C74"), Color.Hex("E3B64C"));
        body.Arms(robe, robe, flesh.skin, girth: 1.05f, hasClaws: true);
        foreach (int side in Sides)
        {
            body.On(Forearm(side)).Body(robe, 0, new(-0.02f, 0.09f, 0.1f), new(-0.26f, 0.13f, 0.17f, -0.04f));
            // The cuff stands 0.005 outside the sleeve's end, which reaches from -0.21 to 0.13 in
            // depth, and so hides the edge.
            body.Box(-0.135f, -0.28f, -0.215f, 0.135f, -0.235f, 0.135f, gold, hasBottom: true);
        }
        body.Legs(robe.Times(0.7f), Palette.Ink);
        body.On(Bones.Pelvis).Body(robe, 0.08f, new(-0.56f, 0.27f, 0.24f), new(-0.1f, 0.22f, 0.18f), new(0.12f, 0.19f, 0.15f));
        body.Box(-0.275f, -0.56f, -0.245f, 0.275f, -0.49f, 0.245f, gold, chamfer: 0.08f);
        body.Chest(robe, 0.28f, 0.17f);
        body.Patch(0, 0.2f, 0.12f, 0.11f, 0.175f, gold);
        // Lies 0.005 in front of the larger gold patch, which is left showing as a border 0.04
        // wide.
        body.Patch(0, 0.2f, 0.08f, 0.07f, 0.18f, Color.Hex("8E4A3C"));
        body.Patch(0, 0.2f, 0.13f, 0.12f, -0.175f, gold, looksBack: true);
        // The hat, plait and charm below choose no bone of their own and rely on the head being
        // chosen here.
        body.ZombieHead(flesh);
        // A round hat with a knob, and a long plait behind
        body.Cylinder(0, -0.01f, 0.3f, 0.27f, 0.37f, 0.28f, 8, Palette.Ink, hasBottom: true);
        body.Cylinder(0, -0.01f, 0.37f, 0.19f, 0.5f, 0.06f, 8, Color.Hex("9C4A3C"));
        body.Blob(new Vector3(0, 0.54f, -0.01f), new Vector3(0.055f), gold, gold);
        body.Bar(new Vector3(0, 0.28f, -0.17f), new Vector3(0, -0.3f, -0.24f), 0.06f, Palette.Ink, 0.03f);
        // The paper charm
        body.Face([new(-0.05f, 0.33f, 0.27f), new(0.05f, 0.33f, 0.27f), new(0.05f, 0.04f, 0.245f), new(-0.05f, 0.04f, 0.245f)],
            Color.Hex("F0D27A"), new Vector3(0, 0.2f, 0));
        // The charm leans back as it goes down; at this height it is at about 0.263, so 0.275
        // keeps the sign in front.
        body.Patch(0, 0.25f, 0.028f, 0.02f, 0.275f, Color.Hex("9C4A3C"));
        body.Patch(0, 0.15f, 0.012f, 0.06f, 0.268f, Color.Hex("9C4A3C"));
    }
}
