/*
 * Builds a crate and the animation that swings its lid on a hinge. The lid borrows one bone of the
 * figure skeleton: the mesh hangs the lid's parts on it, the joint table gives its pivot and the
 * "Open" clip turns it, so all three must use the same index. The mesh is built on the first read
 * of Model's value and then kept.
 */
namespace Grimsquad.Content;

using static Posing;

/// <summary>A chest of supplies. "Open" opens its lid.</summary>
internal static class SupplyCrate
{
    private const int Lid = Bones.Chest;

    public static readonly AnimationGraph Graph = AnimationGraph.Of(
        new Clip("Closed", 1, _ => Pose.Rest, loops: true),
        new Clip("Open", 0.7f, phase =>
        {
            var pose = Pose.Rest;
            // A damped swing: 0 at phase 0, an overshoot to about 1.16 near phase 0.23, and almost
            // exactly 1 at the end. The lid therefore peaks near -1.75 radians and rests at -1.5.
            float swing = 1 - MathF.Exp(-7 * phase) * MathF.Cos(phase * 11);
            pose.turns[Lid] = Turn(-1.5f * swing); // upright: people can stand right behind it
            pose.shift.Y = 0.05f * Swell(phase, 0, 0.15f, 0.4f);
            return pose;
        }));

    public static readonly Lazy<FigureModel> Model = new(() =>
    {
        var crate = new MeshBuilder();
        var (green, strap) = (Color.Hex("5C7A6B"), Palette.Leader);
        crate.Box(-0.75f, 0.08f, -0.55f, 0.75f, 0.58f, 0.55f, green, chamfer: 0.06f, foot: 0.75f);
        // Lies 0.005 above the box, so the open crate looks dark inside; the closed lid reaches
        // down to 0.56 and hides it.
        crate.Ground(-0.68f, -0.48f, 0.68f, 0.48f, 0.585f, Palette.Ink);
        foreach (int side in BodyBuilder.Sides)
        {
            crate.Box(side * 0.5f, 0, -0.6f, side * 0.8f, 0.1f, 0.6f, Palette.Wood);
            crate.Box(side * 0.41f - 0.07f, 0.04f, -0.615f, side * 0.41f + 0.07f, 0.58f, 0.615f, strap);
            foreach (int end in BodyBuilder.Sides)
                crate.Box(side * 0.81f, 0.05f, end * 0.61f, side * 0.66f, 0.2f, end * 0.46f, Palette.DarkMetal, bevel: 0.02f);
        }
        crate.Box(-0.12f, 0.36f, 0.55f, 0.12f, 0.56f, 0.63f, Palette.Cream, bevel: 0.02f, hasBottom: true);
        crate.Box(-0.7f, 0.45f, -0.63f, 0.7f, 0.6f, -0.54f, green.Times(0.7f), hasBottom: true); // the hinge, without a gap to the open lid
        // The lid is positioned relative to its hinge.
        crate.On(Lid).Box(-0.79f, -0.02f, 0, 0.79f, 0.28f, 1.18f, green.Times(1.18f), bevel: 0.07f, chamfer: 0.06f, hasBottom: true);
        // The lid's bone is still selected, so these straps count from the hinge too. Their x
        // values repeat those on the box, so that the halves line up.
        foreach (int side in BodyBuilder.Sides)
            crate.Box(side * 0.41f - 0.07f, -0.03f, -0.025f, side * 0.41f + 0.07f, 0.305f, 1.205f, strap, bevel: 0.06f);
        // A coin, because a cross would promise first aid.
        crate.Cylinder(0, 0.59f, 0.27f, 0.27f, 0.32f, 0.25f, 12, Palette.Lamp.Glowing(0.3f));
        crate.Cylinder(0, 0.59f, 0.32f, 0.17f, 0.335f, 0.17f, 12, Palette.Mustard.Times(0.8f));
        var joints = new Vector3[Bones.Count];
        joints[Lid] = new Vector3(0, 0.58f, -0.59f);
        return new FigureModel("Supply crate", crate.Build(), joints);
    });
}
