/*
 * Builds larger props for emergencies out of boxes, bars and cylinders in a draft's mesh, then
 * adds collision boxes, light and sound to the draft. The generator is split up: Generator adds
 * the solid, the hum and the light, while Machine draws the shape from a mesh alone, with helpers
 * for motor, reel and wheels. The other props are drawn in one method apiece. Models stand on y =
 * 0, and mirrored parts are made by looping over BodyBuilder.Sides and multiplying by the sign.
 */
namespace Grimsquad.Content.City;

/// <summary>Emergency equipment.</summary>
internal static class Emergencies
{
    private static readonly Color Green = Color.Hex("4FD08A");

    /// <summary>A generator on a trailer, with a panel of lamps.</summary>
    public static void Generator(Draft draft)
    {
        Machine(draft.mesh);
        // The box covers the frame's 2.6 m but not the drawbar, which reaches x = 2.2 while the
        // box ends at 1.35.
        draft.Solid(2.7f, 1.7f, 1.6f);
        draft.Hum(new(0, 1, 0));
        draft.Shine(new(0.8f, 1.4f, -1.4f), Palette.Lamp, 1.3f, 6);
    }

    /// <summary>The generator's mesh, along x: a motor, a reel of cable ahead of it, and the drawbar.</summary>
    public static void Machine(MeshBuilder mesh)
    {
        mesh.Box(-1.26f, 0.38f, -0.62f, 1.3f, 0.52f, 0.62f, Palette.DarkMetal, hasBottom: true);
        Motor(mesh);
        CableReel(mesh);
        foreach (int side in BodyBuilder.Sides)
        {
            foreach (int end in BodyBuilder.Sides)
                Wheel(mesh, end * 0.82f, side);
            // Two arms run from the frame's corners at z = -0.5 and 0.5 to the middle line, and so
            // form the V of the drawbar.
            mesh.Bar(new(1.2f, 0.45f, side * 0.5f), new(1.95f, 0.42f, 0), 0.09f, Palette.DarkMetal);
        }
        mesh.Bar(new(1.85f, 0.42f, 0), new(2.2f, 0.42f, 0), 0.13f, Palette.Metal);
        // The upright leg that holds up the front, since the wheels sit at x = -0.82 and 0.82
        // only.
        mesh.Bar(new(1.8f, 0.02f, 0), new(1.8f, 0.7f, 0), 0.08f, Palette.Metal);
    }

    private static void Motor(MeshBuilder mesh)
    {
        // Back, Front and Top are shared by the body and the parts fixed to it, so moving one of
        // them takes lamps, roof, fan and pipe along.
        const float Back = -1.3f, Front = 0.35f, Top = 1.55f;
        var (paint, door) = (Palette.Mustard, Palette.Mustard.Times(1.12f));
        mesh.Box(Back, 0.5f, -0.75f, Front, Top, 0.75f, paint, bevel: 0.1f, chamfer: 0.08f, foot: 0.7f, hasBottom: true);
        foreach (int side in BodyBuilder.Sides)
        {
            mesh.Box(-1.16f, 0.66f, side * 0.7f, -0.5f, 1.36f, side * 0.765f, Palette.Ink);
            // Slats of a grille: 0.09 m high and 0.17 m apart, so the last ends at 1.3, below the
            // dark panel's edge at 1.36. They reach 0.8 outwards, past the panel's 0.765, and so
            // stand proud of it.
            for (int i = 0; i < 4; i++)
                mesh.Box(-1.16f, 0.7f + i * 0.17f, side * 0.7f, -0.5f, 0.79f + i * 0.17f, side * 0.8f, Palette.Metal, hasBottom: true);
            mesh.Box(-0.4f, 0.66f, side * 0.7f, 0.22f, 1.36f, side * 0.775f, door, hasBottom: true);
            mesh.Box(0.08f, 0.95f, side * 0.77f, 0.15f, 1.12f, side * 0.81f, Palette.Ink);
            mesh.Box(Back - 0.04f, 0.58f, side * 0.42f, Back, 0.7f, side * 0.62f, Palette.Brick.Glowing(0.6f));
        }
        mesh.Box(Back - 0.03f, 0.82f, -0.5f, Back, 1.34f, 0.5f, Palette.Ink);
        // Lamps start at z = -0.35, -0.09 and 0.17 and are 0.14 m wide, so the row ends at 0.31,
        // as does the metal strip below. The first has another colour than the other two.
        for (int i = 0; i < 3; i++)
            mesh.Box(Back - 0.06f, 1.12f, i * 0.26f - 0.35f, Back, 1.26f, i * 0.26f - 0.21f, (i == 0 ? Palette.Lamp : Green).Glowing(1));
        mesh.Box(Back - 0.06f, 0.9f, -0.35f, Back, 1, 0.31f, Palette.Metal);
        // From above, players mostly see the roof.
        mesh.Box(-1.2f, Top, -0.62f, 0.25f, Top + 0.06f, 0.62f, Palette.Cream, chamfer: 0.06f);
        mesh.Cylinder(-0.72f, 0, Top, 0.42f, Top + 0.12f, 0.42f, 10, Palette.DarkMetal, Palette.Ink);
        // Each bar runs through the middle from rim to rim, so three bars at 0, 60 and 120 degrees
        // look like six spokes. They lie 0.01 m above the disc to stay visible.
        for (int i = 0; i < 3; i++)
        {
            var spoke = Headings.ToDirection(i * 60) * 0.42f;
            using (mesh.At(-0.72f, Top + 0.13f, 0))
                mesh.Bar(-spoke, spoke, 0.05f, Palette.Metal);
        }
        mesh.Cylinder(0.02f, 0.38f, Top, 0.09f, 2.1f, 0.09f, 6, Palette.DarkMetal);
        mesh.Cylinder(0.02f, 0.38f, 2.1f, 0.14f, 2.18f, 0.1f, 6, Palette.Ink, hasBottom: true);
        mesh.Cylinder(0.02f, -0.36f, Top, 0.17f, Top + 0.12f, 0.17f, 8, Palette.Ink);
        mesh.Cylinder(0.02f, -0.36f, Top + 0.12f, 0.14f, Top + 0.38f, 0.1f, 8, Palette.Lamp.Glowing(1));
    }

    private static void CableReel(MeshBuilder mesh)
    {
        // The left matrix applies first: the cylinders' axis turns from y to z, then the reel
        // moves to its place. Heights below are therefore positions across the trailer.
        using (mesh.At(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(0.85f, 0.98f, 0)))
        {
            // Five rings of 0.18 m fill the reel from -0.45 to 0.45, where the end discs begin.
            // Their taper and alternating shade make them look like wound cable.
            for (int i = 0; i < 5; i++)
                mesh.Cylinder(0, 0, i * 0.18f - 0.45f, 0.3f, i * 0.18f - 0.27f, 0.27f, 9, Palette.Teal.Times(i % 2 == 0 ? 1.1f : 0.8f));
            foreach (int side in BodyBuilder.Sides)
                mesh.Cylinder(0, 0, side * 0.5f - 0.05f, 0.42f, side * 0.5f + 0.05f, 0.42f, 10, Palette.Cream, hasBottom: true);
        }
        // The stands begin at 0.56, just outside the discs that end at 0.55, and rise past the
        // axle at 0.98.
        foreach (int side in BodyBuilder.Sides)
            mesh.Box(0.77f, 0.5f, side * 0.56f, 0.93f, 1.06f, side * 0.64f, Palette.DarkMetal);
    }

    private static void Wheel(MeshBuilder mesh, float x, int side)
    {
        // Rotated, so that the cylinder's top faces outwards.
        using (mesh.At(Matrix4x4.CreateRotationX(side * MathF.PI / 2) * Matrix4x4.CreateTranslation(x, 0.3f, side * 0.74f)))
        {
            mesh.Cylinder(0, 0, -0.09f, 0.3f, 0.1f, 0.3f, 9, Palette.Ink, hasBottom: true);
            mesh.Cylinder(0, 0, 0.1f, 0.18f, 0.12f, 0.15f, 6, Palette.Metal);
        }
    }

    /// <summary>A fuel lorry, 8 m along z.</summary>
    public static void FuelLorry(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-1.15f, 0.5f, 2.1f, 1.15f, 2.5f, 4, Palette.Brick, bevel: 0.12f, chamfer: 0.15f, foot: 0.8f, hasBottom: true);
        mesh.Box(-1, 1.5f, 3.98f, 1, 2.25f, 4.03f, Palette.Glass);
        mesh.Box(-1, 0.55f, -4, 1, 0.85f, 2.1f, Palette.DarkMetal, hasBottom: true);
        // Turns the tank's axis from y to z. It is 5.8 m long around z = -1, so it reaches from
        // -3.9 to 1.9 and ends just behind the cab at 2.1. Its underside at 0.75 sinks into the
        // chassis, whose top is 0.85, and leaves no gap.
        using (mesh.At(Matrix4x4.CreateFromQuaternion(Headings.ToRotation(90, 0, 0)) * Matrix4x4.CreateTranslation(0, 1.75f, -1)))
        {
            mesh.Cylinder(0, 0, -2.9f, 1, 2.9f, 1, 10, Palette.Cream, hasBottom: true);
            foreach (float y in (ReadOnlySpan<float>)[-1.6f, 1.2f])
                mesh.Cylinder(0, 0, y, 1.03f, y + 0.35f, 1.03f, 10, Palette.Brick);
        }
        // Six wheels as boxes: i % 2 picks the side and i / 2, a whole-number division, the axle.
        // For i = 5 that gives x from 0.7 to 1.2 and z from 2.4 to 3.3, under the cab.
        for (int i = 0; i < 6; i++)
            mesh.Box(i % 2 * 1.9f - 1.2f, 0, -3.4f + i / 2 * 2.9f, i % 2 * 1.9f - 0.7f,
                0.83f, -2.5f + i / 2 * 2.9f, Palette.Ink, chamfer: 0.12f);
        draft.Solid(2.4f, 2.7f, 8);
    }

    /// <summary>The rope of a tower's bell, in a frame at the tower's foot.</summary>
    public static void BellRope(Draft draft)
    {
        var mesh = draft.mesh;
        foreach (int side in BodyBuilder.Sides)
            mesh.Box(side * 0.7f - 0.1f, 0, -0.1f, side * 0.7f + 0.1f, 3.1f, 0.1f, Palette.Wood, foot: 0.8f);
        mesh.Box(-0.95f, 3.1f, -0.15f, 0.95f, 3.3f, 0.15f, Palette.Wood, hasBottom: true);
        mesh.Cylinder(0, 0, 2.3f, 0.42f, 2.95f, 0.2f, 8, Palette.Mustard, hasBottom: true);
        // The rope's top at 2.4 lies inside the bell, which starts at 2.3, and its end is hidden
        // in the grip.
        mesh.Bar(new(0, 0.7f, 0), new(0, 2.4f, 0), 0.06f, Palette.Cream);
        mesh.Box(-0.07f, 0.6f, -0.07f, 0.07f, 0.95f, 0.07f, Palette.Brick, hasBottom: true);
        // One box spans both posts and the gap between them, so the frame blocks as a whole.
        draft.Solid(1.7f, 3, 0.3f);
        draft.Shine(new(0, 2, -0.7f), Palette.Lamp, 1.5f, 6);
    }

    /// <summary>A medicine box with a cross.</summary>
    public static void MedicinePack(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-0.4f, 0, -0.3f, 0.4f, 0.5f, 0.3f, Palette.Cream, bevel: 0.05f, foot: 0.75f);
        // The two bars of the cross start at z = -0.32, just in front of the box's face at -0.3,
        // so that they show.
        mesh.Box(-0.06f, 0.12f, -0.32f, 0.06f, 0.4f, -0.29f, Palette.Brick);
        mesh.Box(-0.16f, 0.2f, -0.32f, 0.16f, 0.32f, -0.29f, Palette.Brick);
        draft.Solid(0.8f, 0.5f, 0.6f);
    }
}
