/*
 * Models the bloated zombie: thick limbs, a swollen trunk, then a belly and boils that break
 * through the suit, and the masked head last. It has a skin colour of its own, which is used for
 * arms, belly and head in place of the one in flesh. Zombies adds a larger scale and wider joints
 * to match.
 */
namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>A zombie twice as wide as others, in a torn yellow suit full of glowing boils.</summary>
internal static class Toxic
{
    public static void Build(MeshBuilder body, Flesh flesh)
    {
        var suit = flesh.Cloth(Color.Hex("C79F2E"), Color.Hex("9A7440"));
        var skin = flesh.Cloth(Color.Hex("8FB04A"), Color.Hex("6F9A5A"));
        var (low, high) = (Color.Hex("7FC030").Glowing(0.5f), Palette.Toxic.Glowing(1));
        body.Arms(suit, skin, skin, girth: 1.3f);
        body.Legs(suit.Times(0.75f), Palette.Ink, girth: 1.3f);
        body.On(Bones.Pelvis).Body(suit.Times(0.8f), 0.08f, new(-0.1f, 0.25f, 0.22f, 0.03f), new(0.12f, 0.34f, 0.31f, 0.05f));
        body.On(Bones.Chest).Body(suit, 0.12f, new(-0.05f, 0.35f, 0.32f, 0.06f), new(0.15f, 0.41f, 0.38f, 0.07f),
            new(0.36f, 0.33f, 0.28f, 0.01f), new(0.52f, 0.16f, 0.14f));
        // The belt is only 0.01 wider than the trunk's broadest ring, 0.42 against 0.41. The large
        // chamfer cuts its corners so that it follows the round body.
        body.Box(-0.42f, 0.08f, -0.32f, 0.42f, 0.15f, 0.46f, Palette.Ink, chamfer: 0.14f);
        body.Blob(new Vector3(0, 0.12f, 0.38f), new Vector3(0.2f, 0.17f, 0.13f), skin, Palette.Toxic.Glowing(0.9f), seed: 2);
        // The seed comes from x, so boils with different x differ in shape. Two with the same x
        // would share a seed.
        foreach (var (x, y, z, size) in new[] { (-0.22f, 0.42f, -0.2f, 0.14f), (0.2f, 0.36f, -0.27f, 0.17f), (-0.03f, 0.5f, -0.14f, 0.13f),
            (0.34f, 0.3f, 0.12f, 0.12f), (-0.36f, 0.26f, -0.04f, 0.13f) })
            body.Blob(new Vector3(x, y, z), new Vector3(size), low, high, seed: (int)(x * 100), roughness: 0.08f);
        body.Spurs(flesh, 0.3f);

        // Works on a copy with the green skin and eyes, so the flesh that was passed in stays as
        // it was.
        body.ZombieHead(flesh with { skin = skin, eyes = Palette.Toxic });
        // A broken breathing mask
        body.Box(-0.12f, -0.03f, 0.14f, 0.12f, 0.13f, 0.27f, Palette.DarkMetal, bevel: 0.03f, chamfer: 0.03f, hasBottom: true);
        foreach (int side in Sides)
            body.Box(side * 0.12f, -0.02f, 0.17f, side * 0.2f, 0.09f, 0.29f, Palette.Metal, hasBottom: true);
    }
}
