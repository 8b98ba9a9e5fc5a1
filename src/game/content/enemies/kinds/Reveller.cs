/*
 * Describes a zombie kept for events, in a single strain, with the voice of the plain townspeople.
 * AddAttacks gives it a slow thrown attack and a present to carry. Shape hangs the tree in tiers
 * on pelvis, chest and head, so that each tier moves with its bone, then adds lights and a star.
 */
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content;

/// <summary>A zombie still dressed as a Christmas tree. It throws hard snowballs and carries a present.</summary>
internal sealed class Reveller : EnemyKind
{
    public override Strain first { get; } =
        new(EnemyIds.ENEMY_ZOMBIE_XMAS, health: 26, damage: 8, speed: 2.2f, xp: 38, throws: PoolIds.POOLED_FREEZING_BULLET, thrown: 16);
    public override bool isOnlyInEvents => true;
    public override ZombieVoice voice => Townspeople.Voice;
    /// <summary>
    /// The with expression makes a changed copy, so Toxic, which uses the plain Waddle, keeps its
    /// own gait.
    /// </summary>
    public override AnimationGraph graph { get; } =
        CastGraphs.Zombie(Manners.Waddle with { name = "sway", stride = 1.5f, seconds = 0.68f }, ZombieClips.Throw);

    public override void AddAttacks(SceneObject enemy, Strain strain)
    {
        // A pause of 15, against 4 for the Hopper, makes its throws rare.
        AttackParts.Throw(enemy, strain, range: 7, pause: 15, speed: 7);
        AttackParts.CarryItem(enemy, Icons.Present);
    }

    protected override void Shape(MeshBuilder body, Flesh flesh)
    {
        var (tree, tip) = (Palette.DarkLeaf, Palette.Leaf);
        body.Arms(tree, flesh.skin, flesh.skin, hasClaws: true);
        body.Legs(Palette.Wood, Palette.Ink);
        body.On(Bones.Pelvis).Body(tree, 0.14f, new(-0.32f, 0.42f, 0.4f), new(-0.24f, 0.42f, 0.4f), new(0.14f, 0.2f, 0.18f));
        body.On(Bones.Chest)
            .Body(tip, 0.13f, new(-0.04f, 0.38f, 0.34f), new(0.04f, 0.38f, 0.34f), new(0.46f, 0.2f, 0.17f), new(0.54f, 0.12f, 0.1f));
        Color[] lights = [Palette.Lamp, Color.Hex("F07A5A"), Palette.Cream, Color.Hex("7FC4D6")];
        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8 + 0.2f);
            // Even lights go on the chest and odd ones on the pelvis, four each, a quarter turn
            // apart. With four colours taken in turn, each tier shows two of them.
            body.On(i % 2 == 0 ? Bones.Chest : Bones.Pelvis).Blob(new Vector3(sin * 0.44f, i % 2 == 0 ? 0.04f : -0.2f, cos * 0.41f),
                new Vector3(0.065f), lights[i % 4].Glowing(0.8f), lights[i % 4].Glowing(0.8f));
        }
        body.ZombieHead(flesh);
        body.Body(tree, 0.08f, new(0.28f, 0.25f, 0.23f, -0.05f), new(0.34f, 0.25f, 0.23f, -0.05f), new(0.72f, 0.03f, 0.03f, -0.05f));
        for (int i = 0; i < 5; i++)
        {
            // Five rays, 72 degrees apart; the first points straight up, to 0.78 + 0.17 = 0.95.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            body.Bar(new Vector3(0, 0.78f, -0.05f), new Vector3(sin * 0.17f, 0.78f + cos * 0.17f, -0.05f),
                0.09f, Palette.Lamp.Glowing(0.9f), 0.012f);
        }
    }
}
