/*
 * Draws the firearms from boxes, bars and tubes, in metres along z, with the barrel toward
 * positive z and the right hand at the origin. Most parts go through Block, which is centred on x,
 * and Tube, which turns an upright cylinder to lie along z. Arsenal pairs each public method with
 * a muzzle and a hold for the left hand, so moving a barrel's end or a grip means changing those
 * numbers too. The machine gun is the exception in having two methods, as its barrels turn as a
 * mesh of their own.
 */
namespace Grimsquad.Content;

/// <summary>The shapes of what shoots, each with an outline and a colour of its own.</summary>
internal static class Guns
{
    private static readonly Color Steel = Color.Hex("3A3F55"), Brass = Color.Hex("D8A244"), Walnut = Color.Hex("8A5B45");

    /// <summary>
    /// The parts overlap along z so that no gap shows: the barrel ends at 0.72 inside the muzzle
    /// piece, which starts at 0.68 and ends at 0.8. Arsenal puts the muzzle point at 0.82, just
    /// clear of it.
    /// </summary>
    public static void AssaultRifle(MeshBuilder gun)
    {
        Block(gun, 0.04f, -0.03f, -0.12f, 0.09f, 0.42f, Steel, 0.015f);
        Block(gun, 0.028f, 0, 0.42f, 0.055f, 0.72f, Palette.DarkMetal);
        Block(gun, 0.045f, -0.015f, 0.68f, 0.07f, 0.8f, Palette.Ink);
        Block(gun, 0.035f, -0.22f, 0.12f, -0.02f, 0.24f, Palette.Leader);
        Block(gun, 0.035f, -0.1f, -0.34f, 0.07f, -0.1f, Steel, 0.02f);
        Block(gun, 0.025f, 0.09f, 0.02f, 0.16f, 0.2f, Palette.Ink, 0.01f);
        Block(gun, 0.05f, -0.04f, 0.4f, 0.03f, 0.56f, Palette.Wood);
    }

    public static void Shotgun(MeshBuilder gun)
    {
        Block(gun, 0.05f, -0.04f, -0.1f, 0.1f, 0.24f, Steel, 0.015f);
        // The barrels are 0.068 apart and 0.036 in radius, so they touch and leave no slit between
        // them.
        foreach (int side in BodyBuilder.Sides)
            Tube(gun, side * 0.034f, 0.05f, 0.22f, 0.78f, 0.036f, Palette.DarkMetal, 6);
        Block(gun, 0.065f, -0.05f, 0.3f, 0.03f, 0.52f, Walnut, 0.01f);
        gun.Bar(new Vector3(0, 0.01f, -0.08f), new Vector3(0, -0.07f, -0.42f), 0.09f, Walnut, 0.13f);
        Block(gun, 0.012f, 0.085f, 0.72f, 0.12f, 0.76f, Brass);
    }

    public static void SheriffShotgun(MeshBuilder gun)
    {
        Block(gun, 0.045f, -0.04f, -0.1f, 0.1f, 0.26f, Brass, 0.015f);
        Tube(gun, 0, 0.06f, 0.24f, 0.98f, 0.04f, Steel, 8);
        Tube(gun, 0, -0.01f, 0.24f, 0.84f, 0.032f, Brass, 6);
        Block(gun, 0.06f, -0.05f, 0.3f, 0.04f, 0.54f, Walnut.Times(0.85f), 0.01f);
        gun.Bar(new Vector3(0, 0.02f, -0.08f), new Vector3(0, -0.08f, -0.44f), 0.08f, Walnut.Times(0.85f), 0.14f);
        // The lever
        gun.Bar(new Vector3(0, -0.04f, 0.14f), new Vector3(0, -0.16f, 0.1f), 0.025f, Brass);
        // Starts exactly where the bar before ends, so the lever has a closed corner. Move both
        // points together.
        gun.Bar(new Vector3(0, -0.16f, 0.1f), new Vector3(0, -0.13f, -0.08f), 0.025f, Brass);
        // The rings are centred at 0.025, halfway between the barrel at 0.06 and the tube at
        // -0.01. With a radius of 0.085 they reach from -0.06 to 0.11 and so enclose both. The
        // lower tube ends at 0.84, hidden in the second ring.
        foreach (float z in new[] { 0.62f, 0.82f })
            Tube(gun, 0, 0.025f, z, z + 0.04f, 0.085f, Brass, 6);
    }

    public static void GrenadeLauncher(MeshBuilder gun)
    {
        Block(gun, 0.04f, -0.03f, -0.16f, 0.09f, 0.1f, Steel, 0.015f);
        Tube(gun, 0, 0.03f, 0.06f, 0.3f, 0.145f, Color.Hex("56684F"), 8);
        for (int i = 0; i < 6; i++)
        {
            // Six rounds sit 60 degrees apart around the drum's axis, the first at the top. Their
            // outer reach is 0.09 + 0.035 = 0.125, within the drum's 0.145, and they stick out
            // 0.02 beyond its face at 0.3.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            Tube(gun, sin * 0.09f, 0.03f + cos * 0.09f, 0.28f, 0.32f, 0.035f, Brass, 5);
        }
        Tube(gun, 0, 0.07f, 0.3f, 0.62f, 0.075f, Palette.DarkMetal, 8);
        Tube(gun, 0, 0.07f, 0.56f, 0.64f, 0.092f, Palette.Ink, 8);
        // The left hand holds this grip: its middle is near the support point that Arsenal gives,
        // -0.08 high and 0.44 ahead.
        gun.Bar(new Vector3(0, 0, 0.46f), new Vector3(0, -0.15f, 0.44f), 0.055f, Walnut);
        gun.Bar(new Vector3(0, 0.05f, -0.14f), new Vector3(0, 0, -0.36f), 0.05f, Steel, 0.1f);
    }

    public static void Flamethrower(MeshBuilder gun)
    {
        Block(gun, 0.05f, -0.04f, -0.2f, 0.08f, 0.3f, Palette.Brick.Times(0.8f), 0.02f);
        Tube(gun, 0, 0.03f, 0.28f, 0.82f, 0.04f, Palette.Metal, 6);
        Tube(gun, 0, 0.03f, 0.78f, 0.94f, 0.075f, Palette.DarkMetal, 8);
        Tube(gun, 0, -0.1f, 0.08f, 0.46f, 0.075f, Brass, 7);
        gun.Bar(new Vector3(0, 0.08f, 0.24f), new Vector3(0, 0.15f, 0.36f), 0.045f, Palette.Ink);
        // Sits on the rim of the nozzle, whose top is at 0.03 + 0.075 = 0.105, and glows even when
        // no stream is pouring out.
        gun.Blob(new Vector3(0, 0.1f, 0.96f), new Vector3(0.04f, 0.06f, 0.04f), Palette.Leader.Glowing(1), Palette.Lamp.Glowing(1));
        gun.Bar(new Vector3(0, 0, -0.2f), new Vector3(0.05f, -0.2f, -0.34f), 0.05f, Palette.Ink);
    }

    /// <summary>
    /// Draws only what stands still. The collar at its front ends at z 0.34 on the axis y 0.02,
    /// which is the rotator point in Arsenal where the barrels are attached.
    /// </summary>
    public static void MachineGun(MeshBuilder gun)
    {
        Block(gun, 0.09f, -0.09f, -0.2f, 0.13f, 0.26f, Palette.Olive, 0.03f);
        Block(gun, 0.07f, 0.13f, 0.02f, 0.17f, 0.12f, Steel);
        gun.Bar(new Vector3(0, 0.16f, 0.06f), new Vector3(0, 0.24f, 0.26f), 0.04f, Palette.Ink);
        gun.Bar(new Vector3(0, 0.24f, 0.26f), new Vector3(0, 0.13f, 0.34f), 0.04f, Palette.Ink);
        Block(gun, 0.13f, -0.2f, -0.06f, -0.04f, 0.14f, Brass, 0.02f);
        Tube(gun, 0, 0.02f, 0.26f, 0.34f, 0.12f, Steel, 8);
    }

    /// <summary>
    /// Built around its own z axis and from z 0, since Weapon places it in a child at the rotator
    /// point and it has to turn about its middle. An offset in x or y here would make the barrels
    /// wobble.
    /// </summary>
    public static void MachineGunBarrels(MeshBuilder gun)
    {
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            // One barrel is brighter than the others, which lets the eye follow the turning.
            Tube(gun, sin * 0.065f, cos * 0.065f, 0, 0.62f, 0.026f, i == 0 ? Palette.Metal.Times(1.2f) : Palette.Metal, 5);
        }
        foreach (float z in new[] { 0.26f, 0.52f })
            Tube(gun, 0, 0, z, z + 0.05f, 0.105f, Palette.DarkMetal, 7);
    }

    /// <summary>Striped like a stick of rock, with a drum of snow.</summary>
    public static void SnowCannon(MeshBuilder gun)
    {
        var ice = Color.Hex("A8E6F5");
        Block(gun, 0.05f, -0.04f, -0.22f, 0.09f, 0.16f, Palette.DarkLeaf, 0.02f);
        // Stripes of 0.09 follow each other without a gap, even ones cream and odd ones red. The
        // sixth ends at 0.68, inside the collar that starts at 0.66.
        for (int i = 0; i < 6; i++)
            Tube(gun, 0, 0.04f, 0.14f + i * 0.09f, 0.23f + i * 0.09f, 0.07f, i % 2 == 0 ? Palette.Cream : Color.Hex("B5483F"), 7);
        // The drum stands upright, so it's a plain cylinder and not a Tube. The snow is centred at
        // 0.25, just above its rim at 0.24, and heaps over it.
        gun.Cylinder(0, 0.12f, 0.1f, 0.1f, 0.24f, 0.13f, 8, ice.Glowing(0.3f), hasBottom: true);
        gun.Blob(new Vector3(0, 0.25f, 0.12f), new Vector3(0.12f, 0.07f, 0.12f), Palette.Cream, Palette.Cream);
        Tube(gun, 0, 0.04f, 0.66f, 0.78f, 0.1f, Palette.DarkLeaf, 8);
        for (int i = 0; i < 4; i++)
        {
            // The added 0.4 radians turn the four spikes away from straight up and sideways. Each
            // leans outward, from 0.09 to 0.13 off the axis, and thins to a point.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 4 + 0.4f);
            gun.Bar(new Vector3(sin * 0.09f, 0.04f + cos * 0.09f, 0.74f), new Vector3(sin * 0.13f, 0.04f + cos * 0.13f, 0.9f), 0.05f, ice.Glowing(0.4f), 0.008f);
        }
    }

    /// <summary>Four paper tubes on a board.</summary>
    public static void FireworksLauncher(MeshBuilder gun)
    {
        Block(gun, 0.035f, -0.03f, -0.1f, 0.05f, 0.14f, Walnut);
        Color[] papers = [Color.Hex("C2554A"), Palette.Teal, Brass, Palette.Mauve];
        for (int i = 0; i < 4; i++)
        {
            // Counts two by two from the lower left: i = 2 gives x -0.075 and y 0.27, the upper
            // left. The centres are 0.15 apart both ways and the radius is 0.078, so neighbours
            // touch.
            float x = i % 2 == 0 ? -0.075f : 0.075f, y = i < 2 ? 0.12f : 0.27f;
            Tube(gun, x, y, -0.36f, 0.5f, 0.078f, papers[i], 6);
            Tube(gun, x, y, 0.36f, 0.42f, 0.088f, Palette.Cream, 6);
            Tube(gun, x, y, 0.5f, 0.62f, 0.06f, Palette.Cream, 6, 0.004f);
        }
        Block(gun, 0.16f, 0.02f, -0.1f, 0.06f, 0.32f, Walnut.Times(0.8f));
    }

    public static void TeslaGun(MeshBuilder gun)
    {
        var spark = Palette.Spark.Glowing(1);
        Block(gun, 0.06f, -0.05f, -0.24f, 0.1f, 0.2f, Palette.Cream.Times(0.9f), 0.02f);
        Block(gun, 0.045f, -0.03f, -0.06f, 0.125f, 0.1f, Palette.Teal);
        Tube(gun, 0, 0.03f, 0.18f, 0.7f, 0.034f, Color.Hex("B5703F"), 6);
        // The rings shrink toward the front, with radii of 0.115, 0.1, 0.085 and 0.07, and take
        // turns between glowing and dark. A fifth would start at 0.68 and reach past the end of
        // the rod at 0.7.
        for (int i = 0; i < 4; i++)
            Tube(gun, 0, 0.03f, 0.24f + i * 0.11f, 0.285f + i * 0.11f, 0.115f - i * 0.015f, i % 2 == 0 ? spark : Palette.DarkMetal, 8);
        foreach (int side in BodyBuilder.Sides)
        {
            // Each prong bends out to 0.12 and back in to 0.05, which leaves room for the glowing
            // ball at 0.84 between the two.
            gun.Bar(new Vector3(side * 0.03f, 0.03f, 0.66f), new Vector3(side * 0.12f, 0.03f, 0.78f), 0.035f, Palette.Metal);
            gun.Bar(new Vector3(side * 0.12f, 0.03f, 0.78f), new Vector3(side * 0.05f, 0.03f, 0.96f), 0.035f, Palette.Metal, 0.012f);
        }
        gun.Blob(new Vector3(0, 0.03f, 0.84f), new Vector3(0.045f), spark, spark);
    }

    /// <summary>Six tubes in a crate, with a plate against the heat.</summary>
    public static void RocketBattery(MeshBuilder gun)
    {
        Block(gun, 0.035f, -0.03f, -0.1f, 0.06f, 0.14f, Steel);
        Block(gun, 0.21f, 0.06f, -0.42f, 0.4f, 0.5f, Palette.Olive, 0.03f);
        // The strap and the frame after it are wider than the crate's 0.21, by 0.005 and 0.015. At
        // equal width their sides would lie in the same plane as the crate's and flicker.
        Block(gun, 0.215f, 0.2f, 0.1f, 0.26f, 0.2f, Palette.Leader);
        Block(gun, 0.225f, 0.045f, 0.44f, 0.415f, 0.52f, Steel, 0.02f);
        for (int i = 0; i < 6; i++)
        {
            // The remainder picks the column and the half picks the row: i = 4 gives x 0 and y
            // 0.31, the middle of the upper row. The dark mouth is wider than the rocket, 0.058
            // against 0.046, so a rim stays visible around it.
            float x = (i % 3 - 1) * 0.13f, y = i < 3 ? 0.15f : 0.31f;
            Tube(gun, x, y, 0.5f, 0.54f, 0.058f, Palette.Ink, 8);
            Tube(gun, x, y, 0.53f, 0.66f, 0.046f, Palette.Brick, 7, 0.006f);
        }
    }

    /// <summary>A short fat barrel with a drum below.</summary>
    public static void FragMortar(MeshBuilder gun)
    {
        Block(gun, 0.07f, -0.06f, -0.26f, 0.1f, 0.16f, Steel, 0.02f);
        // The barrel widens from 0.12 to 0.135, and the hoops at 0.155 stand out along its whole
        // length. The dark disc starts where the front hoop ends, at 0.76, and looks like the
        // opening.
        Tube(gun, 0, 0.04f, 0.12f, 0.74f, 0.12f, Palette.Olive, 9, 0.135f);
        foreach (float z in new[] { 0.3f, 0.7f })
            Tube(gun, 0, 0.04f, z, z + 0.06f, 0.155f, Palette.Leader, 9);
        Tube(gun, 0, 0.04f, 0.76f, 0.78f, 0.1f, Palette.Ink, 9);
        Tube(gun, 0, -0.13f, -0.08f, 0.2f, 0.13f, Brass, 8);
        gun.Bar(new Vector3(0, 0.16f, 0.2f), new Vector3(0, 0.2f, 0.4f), 0.04f, Palette.Ink);
    }

    /// <summary>
    /// Mirrors one half width about x = 0, so a block can't sit off centre. Mind the order of the
    /// numbers: y and z of the low corner, then y and z of the high one. The bottom is drawn too,
    /// as a gun can be seen from below.
    /// </summary>
    private static void Block(MeshBuilder gun, float halfWidth, float y0, float z0, float y1, float z1, Color color, float bevel = 0) =>
        gun.Box(-halfWidth, y0, z0, halfWidth, y1, z1, color, bevel, hasBottom: true);

    /// <summary>A tube along z.</summary>
    private static void Tube(MeshBuilder gun, float x, float y, float z0, float z1, float radius, Color color, int sides, float? endRadius = null)
    {
        // Lays the upright cylinder down ahead.
        using (gun.At(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(x, y, 0)))
            gun.Cylinder(0, 0, z0, radius, z1, endRadius ?? radius, sides, color, hasBottom: true);
    }
}
