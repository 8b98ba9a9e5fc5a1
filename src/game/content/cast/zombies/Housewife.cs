/*
 * Models the zombie in the dress, working from the limbs and skirt up to the head and then out to
 * the knife in the hand. The apron is made of thin layers set ahead of the dress, and its parts
 * depend on the dress's measures. Its colour is the same in both variants, while dress, shoes and
 * hair come in pairs through flesh.
 */
namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>A zombie in a wide dress and an apron, with hair curlers and a big knife.</summary>
internal static class Housewife
{
    public static void Build(MeshBuilder body, Flesh flesh)
    {
        var (dress, apron) = (flesh.Cloth(Color.Hex("B5768C"), Color.Hex("5F7E9A")), Palette.Cream);
        body.Arms(dress, flesh.skin, flesh.skin, girth: 0.85f, hasClaws: true);
        body.Legs(flesh.skin, flesh.Cloth(Color.Hex("D08A9A"), Color.Hex("C9B487")), girth: 0.85f);
        body.On(Bones.Pelvis).Body(dress, 0.12f, new(-0.42f, 0.36f, 0.34f), new(-0.1f, 0.25f, 0.22f), new(0.13f, 0.15f, 0.12f));
        // The last number of each ring moves it forward, so only the front is covered. At -0.1 the
        // apron's front is at 0.2 + 0.04 = 0.24 and the skirt's at 0.22; widen the skirt and the
        // apron sinks in.
        body.Body(apron, 0.05f, new(-0.34f, 0.2f, 0.05f, 0.3f), new(-0.1f, 0.17f, 0.04f, 0.2f), new(0.12f, 0.12f, 0.03f, 0.105f));
        body.Chest(dress, 0.24f, 0.14f);
        body.Box(-0.12f, 0, 0.1f, 0.12f, 0.34f, 0.165f, apron);
        body.Wound(flesh, 0.03f, 0.12f, 0.17f);
        // The loops of the bow start at the middle of the back and widen from 0.05 to 0.15.
        foreach (int side in Sides)
            body.Bar(new Vector3(0, 0.04f, -0.16f), new Vector3(side * 0.22f, 0.12f, -0.24f), 0.05f, apron, 0.15f);
        body.Spurs(flesh, 0.24f);
        body.ZombieHead(flesh);
        var hair = flesh.Cloth(Color.Hex("A0522F"), Color.Hex("6A6E80"));
        body.Body(hair, 0.05f, new(0.06f, 0.18f, 0.11f, -0.09f), new(0.3f, 0.19f, 0.18f, -0.02f), new(0.42f, 0.12f, 0.12f, -0.03f));
        // Curlers, pinned across
        foreach (var (y, z, width) in new[] { (0.42f, 0.06f, 0.13f), (0.45f, -0.07f, 0.16f), (0.36f, -0.18f, 0.15f), (0.22f, -0.2f, 0.13f) })
            body.Bar(new Vector3(-width, y, z), new Vector3(width, y, z), 0.105f, Palette.LightGlass);
        body.On(Bones.Weapon).Bar(new Vector3(0, 0, -0.08f), new Vector3(0, 0, 0.12f), 0.05f, Palette.Wood);
        // The blade is flat, so the same four corners are drawn again below for the other side.
        // Change both lists together, or the knife looks different from left and right.
        body.Face([new(0, -0.06f, 0.12f), new(0, 0.06f, 0.12f), new(0, 0.05f, 0.46f), new(0, -0.06f, 0.4f)], Color.Hex("D5DCE4"),
            new Vector3(-1, 0, 0.3f));
        body.Face([new(0, -0.06f, 0.12f), new(0, 0.06f, 0.12f), new(0, 0.05f, 0.46f), new(0, -0.06f, 0.4f)], Color.Hex("D5DCE4"),
            new Vector3(1, 0, 0.3f));
    }
}
