/*
 * Builds reward models from simple solids and keeps each finished mesh in a Lazy, so that it is
 * made on first use and then shared. The build methods draw into a MeshBuilder handed to them, so
 * the public ones can also add their shape to another model. Hourglass, present and lantern stand
 * on y = 0, while tickets and keys are flat shapes in the x-y plane near the origin, where
 * Pictures aims its camera for them.
 */
namespace Grimsquad.Content;

using static Exhibits;

/// <summary>Models of rewards and items in live events: keys, tickets, presents, hourglasses and lanterns.</summary>
public static class Prizes
{
    /// <summary>
    /// Indexed by kind like Keys, so both must keep the same order; a kind outside 0 to 2 throws in
    /// BuildKey.
    /// </summary>
    private static readonly Color[] KeyColors = [Color.Hex("B5BDC9"), Color.Hex("E9A23B"), Look.Rarities[2]];

    public static readonly Lazy<Mesh>
        Hourglass = Model(BuildHourglass),
        Present = Model(static m => BuildPresent(m, 0.34f, Palette.Brick)),
        Lantern = Model(BuildLantern),
        Tickets = Model(static m =>
        {
            // The darker ticket lies behind. With its print it is 0.06 thick and so reaches from z
            // = -0.1 to -0.04, clear of the front one, which starts at 0.
            foreach (var (turn, z, shade) in (ReadOnlySpan<(float, float, float)>)[(0.5f, -0.1f, 0.72f), (0.16f, 0, 1)])
            {
                using (m.At(Matrix4x4.CreateRotationZ(turn) * Matrix4x4.CreateTranslation(0, 0, z)))
                    BuildTicket(m, shade);
            }
        });

    /// <summary>Keys, lying at an angle. They differ in colour and number of teeth.</summary>
    public static readonly Lazy<Mesh>[] Keys =
        [Model(static m => BuildKey(m, 0)), Model(static m => BuildKey(m, 1)), Model(static m => BuildKey(m, 2))];

    /// <summary>An hourglass, 1.5 m high.</summary>
    public static void BuildHourglass(MeshBuilder mesh)
    {
        var glass = Color.Hex("BFE3EA");
        var sand = Palette.Lamp.Glowing(0.7f);
        var frame = Palette.Wood.Times(0.8f);
        mesh.Cylinder(0, 0, 0, 0.46f, 0.14f, 0.42f, 8, frame, frame.Times(1.2f), true);
        mesh.Cylinder(0, 0, 1.36f, 0.42f, 1.5f, 0.46f, 8, frame, frame.Times(1.3f), true);
        // Sand and glass are sections of one outline: each starts at the radius where the one
        // below ends, so change neighbouring radii together.
        mesh.Cylinder(0, 0, 0.14f, 0.34f, 0.5f, 0.27f, 8, sand);
        mesh.Cylinder(0, 0, 0.5f, 0.27f, 0.74f, 0.06f, 8, glass);
        mesh.Cylinder(0, 0, 0.74f, 0.06f, 1, 0.27f, 8, sand);
        mesh.Cylinder(0, 0, 1, 0.27f, 1.36f, 0.34f, 8, glass);
        for (int i = 0; i < 4; i++)
        {
            // At 0.4 from the axis the posts clear the glass, at most 0.34 wide, and their ends
            // are sunk in the two plates.
            var foot = Headings.ToDirection(45 + i * 90) * 0.4f;
            mesh.Bar(foot, foot + new Vector3(0, 1.4f, 0), 0.07f, Palette.Mustard);
        }
    }

    /// <summary>
    /// All measures scale with half, half the box's width: 0.34 gives a box 0.68 wide and 0.54
    /// high, without the bow.
    /// </summary>
    public static void BuildPresent(MeshBuilder mesh, float half, Color paper)
    {
        var ribbon = Palette.Cream;
        mesh.Box(-half, 0, -half, half, half * 1.6f, half, paper, bevel: half * 0.08f);
        // The ribbons stand out 2% at the sides and a little at the top, so that their faces don't
        // coincide with the paper's.
        mesh.Box(-half * 1.02f, 0, -half * 0.2f, half * 1.02f, half * 1.64f, half * 0.2f, ribbon);
        mesh.Box(-half * 0.2f, 0, -half * 1.02f, half * 0.2f, half * 1.64f, half * 1.02f, ribbon);
        foreach (int side in BodyBuilder.Sides)
            mesh.Bar(new(0, half * 1.6f, 0), new(side * half * 0.6f, half * 2.1f, side * half * 0.2f), half * 0.32f, ribbon, half * 0.42f);
    }

    private static void BuildLantern(MeshBuilder m)
    {
        var (metal, glass) = (Color.Hex("8A62B8"), Color.Hex("FFC24D").Glowing(0.8f));
        m.Cylinder(0, 0, 0, 0.46f, 0.12f, 0.42f, 6, metal, Color.Hex("B98BE8"), true);
        m.Cylinder(0, 0, 0.12f, 0.3f, 0.86f, 0.38f, 6, glass, glass);
        for (int i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6);
            // Reaches from 0.1 to 0.9, into both base and eaves, so that no gap shows at the ends.
            m.Cylinder(cos * 0.37f, sin * 0.37f, 0.1f, 0.035f, 0.9f, 0.035f, 5, metal);
        }
        m.Cylinder(0, 0, 0.86f, 0.5f, 0.94f, 0.48f, 6, metal, Color.Hex("B98BE8"), true);
        m.Cylinder(0, 0, 0.94f, 0.44f, 1.24f, 0.1f, 6, Color.Hex("B07CE8"), Color.Hex("B98BE8"));
        for (int i = 0; i < 9; i++)
        {
            // Nine boxes have eight gaps between them, so dividing by 8 makes the arch run the
            // full half circle, from x = 0.15 over the top to -0.15.
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 8);
            m.Box(cos * 0.15f - 0.03f, 1.27f + sin * 0.17f - 0.03f, -0.03f, cos * 0.15f + 0.03f, 1.27f + sin * 0.17f + 0.035f,
                0.03f, metal, hasBottom: true);
        }
    }

    /// <summary>A ticket, 1.7 m wide, with a star and a stub to tear off. The tear has a notch at both ends.</summary>
    private static void BuildTicket(MeshBuilder m, float shade)
    {
        const float Half = 0.46f, Tear = -0.38f, Notch = 0.1f, Thickness = 0.05f;
        var (paper, print) = (Look.Ticket.Times(shade), Palette.Cream.Times(shade));
        AddPart(0.85f);
        AddPart(-0.85f);
        // The outermost marks end at 0.32 from the middle, short of the notches, which begin at
        // 0.36.
        for (int i = -2; i <= 2; i++)
            Print(Tear, i * 0.14f, 0.02f, 0.04f, paper.Times(0.5f));
        for (int i = -1; i <= 1; i++)
            Print(-0.63f, i * 0.2f, 0.12f, 0.045f, print);

        var star = new Vector3(0.24f, 0, Thickness + 0.01f);
        // A star is concave, so it is made of five kites, each from the centre over an inner
        // corner, a tip and the next inner corner.
        for (int i = 0; i < 5; i++)
            m.Face([star, star + Corner(i - 0.5f, 0.15f), star + Corner(i, 0.33f), star + Corner(i + 0.5f, 0.15f)], print, Vector3.Zero);

        void AddPart(float end)
        {
            // The notch slants towards the part's own end: -0.28 for the ticket, -0.48 for the
            // stub. Together they form a V at each end of the tear.
            float notch = Tear + MathF.CopySign(Notch, end - Tear);
            Vector3[] Outline(float z) => [new(end, -Half, z), new(notch, -Half, z), new(Tear, Notch - Half, z),
                new(Tear, Half - Notch, z), new(notch, Half, z), new(end, Half, z)];
            m.Loft([Outline(0), Outline(Thickness)], [paper.Times(0.7f), paper]);
        }

        void Print(float x, float y, float halfWidth, float halfHeight, Color color) =>
            m.Box(x - halfWidth, y - halfHeight, Thickness, x + halfWidth, y + halfHeight, Thickness + 0.01f, color, hasBottom: true);

        // Counts in fifths of a turn from the top, clockwise; halves give the inner corners.
        static Vector3 Corner(float i, float radius)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            return new Vector3(sin * radius, cos * radius, 0);
        }
    }

    private static void BuildKey(MeshBuilder mesh, int kind)
    {
        var metal = KeyColors[kind];
        // Turns the key by 43 degrees about its ring, then shifts it so that its middle comes
        // close to the origin.
        using (mesh.At(Matrix4x4.CreateRotationZ(-0.75f) * Matrix4x4.CreateTranslation(0.42f, 0.36f, 0)))
        {
            const int Corners = 12;
            // Each bar runs 12% past both of its corners, to overlap its neighbours and close the
            // joints.
            for (int i = 0; i < Corners; i++)
                mesh.Bar(OnRing(i - 0.12f), OnRing(i + 1.12f), 0.19f, metal);
            mesh.Bar(new(0, -0.36f, 0), new(0, -1.35f, 0), 0.18f, metal.Times(0.95f));
            mesh.Bar(new(0, -0.36f, 0), new(0, -0.5f, 0), 0.3f, metal.Times(0.8f));
            // One tooth more than kind, from the tip upwards; every second one is 0.06 shorter.
            for (int i = 0; i <= kind; i++)
                mesh.Bar(new(0.05f, -1.28f + i * 0.23f, 0), new(0.36f - i % 2 * 0.06f, -1.28f + i * 0.23f, 0), 0.15f, metal.Times(1.05f));

            static Vector3 OnRing(float i)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Corners);
                return new Vector3(sin * 0.36f, cos * 0.36f, 0);
            }
        }
    }
}
