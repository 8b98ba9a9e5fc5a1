/*
 * Builds the meshes of gear from simple solids. Each public field wraps a build function through
 * Model, so its mesh is made when its value is first read and then kept. The build methods only
 * add shapes to the builder they are given, so one can be reused in other colours or at another
 * place, as with the grenades and the minefield. Placements made with At last until the end of
 * their using block.
 */
namespace Grimsquad.Content;

/// <summary>Models of gear for menus, larger than in a fight. They stand on the ground at height 0.</summary>
public static class GearModels
{
    private static readonly Color Red = Color.Hex("E8604A");

    /// <summary>
    /// A Lazy made this way also keeps an exception: if a build function throws, later reads throw
    /// the same again without another try.
    /// </summary>
    public static readonly Lazy<Mesh>
        Grenade = Model(static m => BuildGrenade(m, Color.Hex("465626"), Color.Hex("67813B"), Color.Hex("E0A032"))),
        FreezingGrenade = Model(static m =>
        {
            BuildGrenade(m, Color.Hex("3E7F9C"), Color.Hex("7CC6DC"), Palette.Cream);
            // The spikes stand at least 0.6 from the centre, clear of the grenade's band with its
            // radius of 0.465.
            foreach (var (x, z, height) in (ReadOnlySpan<(float, float, float)>)[(-0.42f, 0.44f, 0.34f), (0.2f, 0.6f, 0.26f),
                (0.56f, 0.3f, 0.42f), (0.74f, -0.06f, 0.24f)])
                m.Cylinder(x, z, 0, 0.1f, height, 0.01f, 5, Color.Hex("9ADCF0"), Color.Hex("E6FAFF"));
        }),
        HealthPack = Model(BuildHealthPack),
        Mine = Model(BuildMine),
        Airstrike = Model(static m =>
        {
            using (m.At(0, 0.4f, 0, scale: 0.24f))
                AirRaid.BuildPlane(m);
        }),
        Hammer = Model(static m =>
        {
            m.Bar(new(0, 0, -0.2f), new(0, 0, 1), 0.08f, Palette.Wood);
            m.Box(-0.2f, -0.4f, 0.85f, 0.2f, 0.4f, 1.25f, Palette.DarkMetal, bevel: 0.05f, hasBottom: true);
            // Stands out by 0.02 from the head of the hammer, so that the stripe isn't hidden
            // inside it.
            m.Box(-0.22f, -0.06f, 0.83f, 0.22f, 0.06f, 1.27f, Palette.Leader, hasBottom: true);
        }),
        Minefield = Model(static m =>
        {
            // The farthest centre is 0.57 out; with a mine's radius of 0.42 the group stays within
            // 1 m, the radius of the stand.
            foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(-0.5f, 0.16f), (0.46f, 0.34f), (0.02f, -0.48f)])
            {
                using (m.At(x, 0, z))
                    BuildMine(m);
            }
        }),
        Rocket = Model(BuildRocket),
        Stimpack = Model(static m =>
        {
            // Tilts around the foot first and moves afterwards; the other order would turn the
            // offset too. The top at 1.5 lands near x = 0.45 and the foot at -0.4, so the model
            // looks centred.
            using (m.At(Matrix4x4.CreateRotationZ(-0.6f) * Matrix4x4.CreateTranslation(-0.4f, 0.1f, 0)))
                BuildStimpack(m);
        });

    private static void BuildGrenade(MeshBuilder m, Color low, Color body, Color band)
    {
        m.Cylinder(0, 0, 0, 0.3f, 0.22f, 0.44f, 10, low.Times(0.8f), low, true);
        m.Cylinder(0, 0, 0.22f, 0.44f, 0.62f, 0.44f, 10, body);
        m.Cylinder(0, 0, 0.62f, 0.44f, 0.86f, 0.24f, 10, body.Times(1.1f));
        // Slightly wider than the body's 0.44, or the band would vanish inside it.
        m.Cylinder(0, 0, 0.38f, 0.465f, 0.48f, 0.465f, 10, band, band, true);
        m.Cylinder(0, 0, 0.84f, 0.16f, 1.02f, 0.16f, 8, Palette.Metal);
        m.Box(-0.2f, 1, -0.1f, 0.34f, 1.1f, 0.1f, Palette.Cream, 0.02f, hasBottom: true);
        m.Bar(new(0.34f, 1.04f, 0), new(0.5f, 0.5f, 0), 0.12f, Palette.Cream);
    }

    private static void BuildHealthPack(MeshBuilder m)
    {
        m.Box(-0.62f, 0, -0.3f, 0.62f, 0.78f, 0.3f, Palette.Cream, 0.07f, 0.06f, 0.85f);
        m.Box(-0.63f, 0.5f, -0.31f, 0.63f, 0.55f, 0.31f, Color.Hex("B9A98C"));
        m.Box(-0.09f, 0.14f, 0.28f, 0.09f, 0.62f, 0.33f, Red, hasBottom: true);
        // Reaches 0.005 further out than the upright bar, so that the two red faces don't flicker
        // where they cross.
        m.Box(-0.24f, 0.29f, 0.28f, 0.24f, 0.47f, 0.335f, Red, hasBottom: true);
        foreach (float x in (ReadOnlySpan<float>)[-0.2f, 0.2f])
            m.Bar(new(x, 0.76f, 0), new(x, 0.94f, 0), 0.08f, Palette.DarkMetal);
        m.Bar(new(-0.24f, 0.93f, 0), new(0.24f, 0.93f, 0), 0.09f, Palette.DarkMetal);
    }

    private static void BuildMine(MeshBuilder m)
    {
        m.Cylinder(0, 0, 0, 0.42f, 0.16f, 0.36f, 10, Color.Hex("5F6A4E"), Color.Hex("7D8A64"));
        m.Cylinder(0, 0, 0.16f, 0.2f, 0.24f, 0.17f, 8, Palette.DarkMetal);
        m.Cylinder(0, 0, 0.24f, 0.09f, 0.31f, 0.07f, 6, Color.Hex("FF6A4A"));
        // Gives four lamps, at 25, 115, 205 and 295 degrees.
        for (int heading = 25; heading < 360; heading += 90)
        {
            using (m.At(0, 0, 0, heading))
                m.Box(0.28f, 0.14f, -0.05f, 0.38f, 0.21f, 0.05f, Palette.Lamp);
        }
    }

    private static void BuildRocket(MeshBuilder m)
    {
        m.Body(Palette.DarkMetal, 0.05f, new(0.1f, 0.16f, 0.16f), new(0.25f, 0.2f, 0.2f));
        // Starts with the last section of the tail, and the nose with the last one of this part,
        // so the hull has no gaps. Change such pairs together.
        m.Body(Red, 0.08f, new(0.25f, 0.2f, 0.2f), new(0.5f, 0.26f, 0.26f), new(1.2f, 0.26f, 0.26f));
        m.Body(Palette.Cream, 0.08f, new(1.2f, 0.26f, 0.26f), new(1.45f, 0.2f, 0.2f), new(1.75f, 0.04f, 0.04f));
        m.Box(-0.27f, 0.78f, -0.27f, 0.27f, 0.9f, 0.27f, Palette.Cream, hasBottom: true);
        for (int heading = 45; heading < 360; heading += 90)
        {
            using (m.At(0, 0, 0, heading))
                m.Loft([Fin(0.02f, 0.52f), Fin(0.62f, 0.26f)], [Palette.Slate, Palette.Slate]);
        }
        // Gives the corners of a flat rectangle at height y, in the same order for both ends, so
        // that the loft isn't twisted.
        static Vector3[] Fin(float y, float reach) =>
            [new(0.2f, y, -0.04f), new(reach, y, -0.04f), new(reach, y, 0.04f), new(0.2f, y, 0.04f)];
    }

    private static void BuildStimpack(MeshBuilder m)
    {
        m.Cylinder(0, 0, 0, 0.03f, 0.2f, 0.06f, 6, Palette.Metal, hasBottom: true);
        m.Cylinder(0, 0, 0.2f, 0.25f, 0.32f, 0.25f, 8, Palette.Cream, hasBottom: true);
        // Both ends reach 0.02 into the collars, which hides the seams.
        m.Cylinder(0, 0, 0.3f, 0.2f, 1.1f, 0.2f, 8, Color.Hex("57C795"), Color.Hex("7FE0B4"));
        m.Cylinder(0, 0, 1.08f, 0.25f, 1.2f, 0.25f, 8, Palette.Cream, hasBottom: true);
        m.Cylinder(0, 0, 1.2f, 0.06f, 1.42f, 0.06f, 6, Palette.Metal);
        m.Cylinder(0, 0, 1.42f, 0.2f, 1.5f, 0.2f, 8, Palette.Leader, hasBottom: true);
    }

    internal static Lazy<Mesh> Model(Action<MeshBuilder> build) => new(() => MeshBuilder.Make(build));
}
