/*
 * Builds the meshes for coin stacks, cut gems and hinged chests, and the animation graph that
 * moves a chest. Chest picks colours and trimmings from a name, looks in the shared Chests
 * dictionary and calls Build only on a miss. Build models the box, lets Fill heap treasure into
 * it, and then adds the lid. The clips and the model meet in the bone Lid: Build hangs the lid's
 * shapes on it and the clips turn it, so both depend on the same hinge and the same direction of
 * opening.
 */
namespace Grimsquad.Content;

using static Posing;

/// <summary>
/// Models of coins, gems and chests. A chest opens with the clip "Open"; in "Rattle", something inside pushes against the lid.
/// </summary>
public static class Treasure
{
    /// <summary>
    /// The figure uses a person's set of bones, so the lid borrows one of them. Build places its
    /// joint at the hinge.
    /// </summary>
    private const int Lid = Bones.Chest;

    private static readonly Color Gold = Color.Hex("F0B146");

    public static readonly AnimationGraph ChestGraph = AnimationGraph.Of(
        new Clip("Closed", 1, static _ => Pose.Rest, loops: true),
        new Clip("Rattle", 0.6f, static phase =>
        {
            var pose = Pose.Rest;
            float strength = Swell(phase, 0, 0.3f, 1);
            // Negative angles open the lid, as in "Open". The absolute value turns both halves of
            // the wave into a push upwards, so the lid doesn't dip into the box.
            pose.turns[Lid] = Turn(-0.16f * strength * MathF.Abs(Wave(phase * 3)));
            pose.turns[Bones.Pelvis] = Turn(0, 0, 0.035f * strength * Wave(phase * 4));
            return pose;
        }),
        new Clip("Open", 0.75f, static phase =>
        {
            var pose = Pose.Rest;
            // A damped spring: 0 at phase 0, about 1.12 at phase 0.26, where the cosine reaches
            // -1, and almost exactly 1 at the end. The lid therefore swings to about -1.97 radians
            // and settles at -1.75.
            float swing = 1 - MathF.Exp(-8 * phase) * MathF.Cos(phase * 12);
            pose.turns[Lid] = Turn(-1.75f * swing);
            pose.turns[Bones.Pelvis] = Turn(0.06f * Swell(phase, 0, 0.12f, 0.3f));
            pose.shift.Y = 0.12f * Swell(phase, 0, 0.15f, 0.4f);
            return pose;
        }));

    public static readonly Lazy<Mesh> Coins = Exhibits.Model(static m =>
    {
        foreach (var (x, z, count) in (ReadOnlySpan<(float, float, int)>)[(-0.42f, -0.2f, 7), (0.32f, -0.3f, 10), (0, 0.42f, 4)])
        {
            // Coins are 0.085 thick and 0.1 apart, which leaves a dark gap between them. The shift
            // repeats every three coins, so a stack looks untidy without leaning: coin 4 sits 0.02
            // to the side, as coin 1 does.
            for (int i = 0; i < count; i++)
                m.Cylinder(x + i % 3 * 0.02f, z, i * 0.1f, 0.33f, i * 0.1f + 0.085f, 0.33f, 12, Color.Hex(i % 2 == 0 ? "E39A2E" : "F0AE3C"),
                    Color.Hex("FFD060"), true);
        }
    });

    public static readonly Lazy<Mesh> Gems = Exhibits.Model(static m =>
    {
        foreach (var (x, z, size) in (ReadOnlySpan<(float, float, float)>)[(-0.5f, 0.1f, 0.95f),
            (0.42f, -0.1f, 1.15f), (0.12f, 0.62f, 0.8f)])
        {
            // The heading is derived from x only to make the gems differ: -20, 16.8 and 4.8
            // degrees.
            using (m.At(x, 0, z, x * 40, size))
            {
                m.Cylinder(0, 0, 0.02f, 0.02f, 0.55f, 0.46f, 6, Color.Hex("2E9CA6"), Color.Hex("4FD0D6"), true);
                // Starts at the height and radius where the lower part ends, 0.55 and 0.46, so the
                // two cones join in one edge.
                m.Cylinder(0, 0, 0.55f, 0.46f, 0.78f, 0.26f, 6, Color.Hex("4FD0D6"), Color.Hex("9DEFF0"));
            }
        }
    });

    /// <summary>
    /// Models built so far, by the hex code of their wood. Names with the same wood share one
    /// model, as "FreeChest" and "DailyChest" do.
    /// </summary>
    private static readonly Dictionary<string, FigureModel> Chests = [];

    /// <summary>Returns the model of a chest by its name, or the small one if there is none. Key chests look like large ones.</summary>
    public static FigureModel Chest(string name)
    {
        // Has to happen before the switch and the checks for rim and gem, which then see only
        // "LargeChest".
        if (name.Contains("Key"))
            name = "LargeChest";
        var (wood, straps) = name switch
        {
            "MissionChest" => (Color.Hex("5C7F6E"), Palette.DarkMetal),
            "FreeChest" or "DailyChest" => (Color.Hex("B0604A"), Palette.Cream),
            "MediumChest" => (Color.Hex("4A86A0"), Gold),
            "LargeChest" => (Color.Hex("7E5FB0"), Gold),
            _ => (Color.Hex("96704E"), Gold),
        };
        // The key holds the wood alone, not the straps or trimmings. A chest that should look
        // different therefore needs a wood colour of its own.
        string key = wood.ToHex();
        return Chests.TryGetValue(key, out var model) ? model
            : Chests[key] = Build(key, wood, straps, name is "MediumChest" or "LargeChest", name is "LargeChest");
    }

    /// <param name="isBound">Whether it has a third strap and a rim.</param>
    /// <param name="hasGem">Whether a gem sits on its lid.</param>
    private static FigureModel Build(string name, Color wood, Color straps, bool isBound, bool hasGem)
    {
        var chest = new MeshBuilder();
        var lining = Color.Hex("5A3B30");
        chest.Box(-0.76f, 0, -0.49f, 0.76f, 0.1f, 0.49f, wood.Times(0.7f), bevel: 0.02f);
        foreach (int side in BodyBuilder.Sides)
        {
            chest.Box(-0.73f, 0.08f, side * 0.46f, 0.73f, 0.62f, side * 0.36f, wood, foot: 0.8f);
            chest.Box(side * 0.73f, 0.08f, -0.4f, side * 0.63f, 0.62f, 0.4f, wood, foot: 0.8f);
            chest.Box(side * 0.46f - 0.08f, 0, 0.4f, side * 0.46f + 0.08f, 0.63f, 0.48f, straps);
            chest.Box(side * 0.46f - 0.08f, 0, -0.4f, side * 0.46f + 0.08f, 0.63f, -0.48f, straps);
        }
        // A golden floor at height 0.4 closes the gaps between the coins, so the heap needs only
        // one loose layer.
        chest.Ground(-0.64f, -0.37f, 0.64f, 0.37f, 0.4f, Gold.Times(0.85f));
        // Comes before the switch to the lid's bone, because On decides where later shapes go:
        // treasure added after it would swing with the lid.
        Fill(chest);

        // The lid is positioned relative to its hinge, and is hollow.
        chest.On(Lid).Box(-0.76f, 0, 0, 0.76f, 0.34f, 0.97f, wood.Times(1.15f), bevel: 0.13f, hasBottom: true);
        // Lies 0.001 below the lid's own bottom, so the two surfaces don't share a plane and
        // flicker.
        chest.Face([new(-0.72f, -0.001f, 0.04f), new(0.72f, -0.001f, 0.04f), new(0.72f, -0.001f, 0.93f), new(-0.72f, -0.001f, 0.93f)],
            lining,
            new Vector3(0, 1, 0.5f));
        foreach (int side in BodyBuilder.Sides)
            chest.Box(side * 0.46f - 0.08f, 0, -0.02f, side * 0.46f + 0.08f, 0.365f, 0.99f, straps, bevel: 0.13f);
        if (isBound)
        {
            chest.Box(-0.09f, 0, -0.02f, 0.09f, 0.375f, 1, straps, bevel: 0.13f);
            chest.Box(-0.78f, -0.01f, 0.93f, 0.78f, 0.07f, 0.99f, straps, hasBottom: true);
        }
        if (hasGem)
            chest.Cylinder(0, 0.48f, 0.36f, 0.17f, 0.5f, 0.08f, 6, Color.Hex("2E9CA6"), Color.Hex("7FE6E9"));
        chest.Box(-0.14f, -0.16f, 0.94f, 0.14f, 0.13f, 1.06f, Gold.Times(1.1f), bevel: 0.03f, hasBottom: true);
        chest.Box(-0.03f, -0.1f, 1.05f, 0.03f, 0.03f, 1.07f, Palette.Ink, hasBottom: true);
        var joints = new Vector3[Bones.Count];
        // The hinge is at the top of the back wall. The lid's depth of 0.97 then reaches from z
        // -0.48 to 0.49, level with the front of the base.
        joints[Lid] = new Vector3(0, 0.62f, -0.48f);
        return new FigureModel($"Chest {name}", chest.Build(), joints);
    }

    /// <summary>Fills the chest with coins and a few gems.</summary>
    private static void Fill(MeshBuilder chest)
    {
        // The fixed seed gives the same heap on each build. Adding, removing or reordering a draw
        // changes everything placed after it.
        var chance = new Generator(5);
        for (int i = 0; i < 46; i++)
        {
            float x = chance.Range(-0.52f, 0.52f), z = chance.Range(-0.27f, 0.27f);
            // Tilts first, then turns, then moves, since the leftmost matrix applies first. The
            // heap sinks towards the ends: at x 0.52 its base height is 0.422 instead of 0.5.
            var lie = Matrix4x4.CreateRotationX(chance.Range(-0.45f, 0.45f)) * Matrix4x4.CreateRotationY(chance.Range(0, 6f))
                * Matrix4x4.CreateTranslation(x, 0.5f - MathF.Abs(x) * 0.15f + chance.Range(0, 0.06f), z);
            using (chest.At(lie))
            {
                // True for i = 4, 13, 22, 31 and 40, which makes 5 gems and 41 coins.
                if (i % 9 == 4)
                    chest.Cylinder(0, 0, -0.06f, 0.01f, 0.05f, 0.1f, 6, Color.Hex("2E9CA6"), Color.Hex("7FE6E9"));
                else
                    chest.Cylinder(0, 0, -0.02f, 0.1f, 0.02f, 0.1f, 9, Color.Hex(i % 2 == 0 ? "E39A2E" : "F0AE3C"),
                        Color.Hex("FFD060"), true);
            }
        }
    }
}
