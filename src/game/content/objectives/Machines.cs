/*
 * Builds the pump, fuse box and radio mast that a CaptureAreaRestart objective shows. Each public
 * method adds one machine as a child of the target, lets Stand give it mesh, collider and
 * rotation, and then hands the moving and glowing parts to the area through its wheel and lamps
 * fields. Meshes are made on first use and shared by all machines of a kind, so parts that change
 * at runtime are separate child objects and not part of a body mesh.
 */
using Grimsquad.Missions;

namespace Grimsquad.Content;

/// <summary>Machines that missions ask to restart. They face the default camera.</summary>
internal static class Machines
{
    private const float TowardsCamera = 225;

    /// <summary>
    /// Each mesh is built when its Value is first read and then kept, so changing one at runtime
    /// would change every machine that uses it.
    /// </summary>
    private static readonly Lazy<Mesh> PumpBody = new(static () => MeshBuilder.Make(static mesh =>
    {
        mesh.Box(-1.1f, 0, -0.7f, 1.1f, 0.2f, 0.7f, Palette.DarkMetal, bevel: 0.04f);
        mesh.Cylinder(-0.45f, 0, 0.2f, 0.55f, 1.15f, 0.55f, 12, Palette.Teal);
        mesh.Cylinder(-0.45f, 0, 0.4f, 0.58f, 0.5f, 0.58f, 12, Palette.Cream);
        mesh.Cylinder(-0.45f, 0, 1.15f, 0.12f, 1.3f, 0.12f, 8, Palette.DarkMetal);
        mesh.Box(0.3f, 0.2f, -0.4f, 1, 0.95f, 0.35f, Palette.Mustard, bevel: 0.06f);
        mesh.Bar(new(-0.45f, 0.7f, -0.5f), new(-0.45f, 0.7f, -1.4f), 0.24f, Palette.Metal);
        mesh.Bar(new(-0.45f, 0.7f, -1.4f), new(-0.45f, 0, -1.4f), 0.24f, Palette.Metal);
        // Has to match the numbers that Pump passes to AddLamps, or the lamps light up beside
        // their sockets. The same goes for the fuse box.
        AddSockets(mesh, 0.65f, 0.62f, 0.36f);
    })), FuseBody = new(static () => MeshBuilder.Make(static mesh =>
    {
        mesh.Box(-0.7f, 0, -0.35f, 0.7f, 0.15f, 0.35f, Palette.DarkMetal);
        mesh.Box(-0.65f, 0.15f, -0.3f, 0.65f, 1.7f, 0.3f, Palette.Slate, bevel: 0.04f);
        mesh.Box(-0.55f, 0.3f, 0.29f, 0.55f, 1.55f, 0.33f, Palette.Ink);
        mesh.Box(-0.45f, 0.4f, 0.33f, 0.45f, 0.95f, 0.37f, Palette.Metal);
        // Four fuses, 0.1 wide and 0.2 apart: they start at -0.36, -0.16, 0.04 and 0.24, and the
        // last ends at 0.34, inside the plate's 0.45.
        for (int i = 0; i < 4; i++)
            mesh.Box(-0.36f + i * 0.2f, 0.5f, 0.36f, -0.26f + i * 0.2f, 0.85f, 0.46f, Palette.Mustard);
        // The open door
        using (mesh.At(0.6f, 0, 0.33f, -65))
            mesh.Box(0, 0.3f, -0.02f, 1.05f, 1.55f, 0.03f, Palette.Slate.Times(1.15f));
        // Stays outside the using above, whose turned space is meant for the door alone.
        AddSockets(mesh, 0, 1.25f, 0.34f);
    })), Wheel = new(static () => MeshBuilder.Make(static mesh =>
    {
        // Eight bars of 45 degrees form the rim. Even steps also get a spoke, which makes four, at
        // 0, 90, 180 and 270 degrees.
        for (int i = 0; i < 8; i++)
        {
            Vector3 from = Headings.ToDirection(i * 45) * 0.5f, to = Headings.ToDirection(i * 45 + 45) * 0.5f;
            mesh.Bar(from, to, 0.09f, Palette.Brick);
            if (i % 2 == 0)
                mesh.Bar(Vector3.Zero, from, 0.08f, Palette.Brick.Times(0.8f));
        }
    })), Lamp = new(static () => MeshBuilder.Make(static mesh => mesh.Box(-0.08f, -0.08f, 0, 0.08f, 0.08f, 0.08f, Look.Mint.Glowing(1)))),
    Dish = new(static () => MeshBuilder.Make(static mesh =>
    {
        mesh.Bar(new(0, -0.2f, 0), new(0, 0.25f, 0), 0.12f, Palette.DarkMetal);
        // Tilts first, by 1.1 radians or about 63 degrees, and then lifts, so that the dish leans
        // about the top of its stem. In the reverse order the lift would be rotated too and the
        // dish would leave the stem.
        using (mesh.At(Matrix4x4.CreateRotationX(1.1f) * Matrix4x4.CreateTranslation(0, 0.25f, 0)))
        {
            mesh.Cylinder(0, 0, 0, 0.2f, 0.3f, 0.75f, 12, Palette.Cream, Palette.Cream.Times(0.8f), hasBottom: true);
            mesh.Bar(new(0, 0.2f, 0), new(0, 0.75f, 0), 0.06f, Palette.Hostile);
        }
    })), Tower = new(static () => MeshBuilder.Make(static mesh =>
    {
        mesh.Box(-0.9f, 0, -0.9f, 0.9f, 0.25f, 0.9f, Palette.Paving, bevel: 0.05f);
        for (int storey = 0; storey < 5; storey++)
        {
            // Every storey is 1.3 high and 0.1 narrower than the one below. The fifth starts at
            // 5.45 with a half-width of 0.2 and ends at 6.75 with 0.1; a sixth would shrink to a
            // point.
            float low = 0.25f + storey * 1.3f, wide = 0.6f - storey * 0.1f;
            for (int side = 0; side < 4; side++)
            {
                // Per side: a leg from a up to c, a diagonal from a to the next corner d, and a
                // bar that closes the top. Corner gives no height, so each bar sets Y itself.
                Vector3 a = Corner(side, wide), c = Corner(side, wide - 0.1f), d = Corner(side + 1, wide - 0.1f);
                var color = storey % 2 == 0 ? Palette.Brick : Palette.Cream;
                mesh.Bar(a with { Y = low }, c with { Y = low + 1.3f }, 0.09f, color);
                mesh.Bar(a with { Y = low }, d with { Y = low + 1.3f }, 0.05f, color);
                mesh.Bar(c with { Y = low + 1.3f }, d with { Y = low + 1.3f }, 0.06f, color);
            }
        }
    }));

    public static void Pump(SceneObject target, CaptureAreaRestart area) => target.AddChild("Pump", pump =>
    {
        Stand(pump, PumpBody.Value, new Vector3(2.2f, 1.2f, 1.4f));
        // A child of its own, so that it can turn while the body stands still. It sits just above
        // the cap, which ends at 1.3.
        area.wheel = pump.AddChild("Wheel", static wheel =>
        {
            wheel.transform.localPosition = new Vector3(-0.45f, 1.32f, 0);
            wheel.Add<MeshRenderer>(static renderer => renderer.mesh = Wheel.Value);
        });
        area.lamps = AddLamps(pump, 0.65f, 0.62f, 0.36f);
    });

    /// <summary>
    /// Has no turning part, so only the lamps are handed over and area.wheel is left as it is.
    /// </summary>
    public static void FuseBox(SceneObject target, CaptureAreaRestart area) => target.AddChild("Fuse box", box =>
    {
        Stand(box, FuseBody.Value, new Vector3(1.4f, 1.7f, 0.7f));
        area.lamps = AddLamps(box, 0, 1.25f, 0.34f);
    });

    /// <summary>A radio mast with a row of lamps. Its dish turns once the mast is running.</summary>
    public static void Mast(SceneObject target, CaptureAreaRestart area) => target.AddChild("Mast", mast =>
    {
        Stand(mast, Tower.Value, new Vector3(1.8f, 3, 1.8f));
        // One lamp per storey, from the bottom up, moved inwards by 0.1 each time to follow the
        // narrowing front. They are doubled in size, as each stands alone.
        area.lamps = [.. Enumerable.Range(0, 5)
            .Select(storey => AddLamp(mast, new Vector3(0, 1 + storey * 1.3f, 0.6f - storey * 0.1f), 2))];
        area.wheel = mast.AddChild("Dish", static dish =>
        {
            dish.transform.localPosition = new Vector3(0, 7.1f, 0);
            dish.Add<MeshRenderer>(static renderer => renderer.mesh = Dish.Value);
        });
    });

    private static void Stand(SceneObject machine, Mesh mesh, Vector3 size)
    {
        machine.transform.localRotation = Headings.ToRotation(TowardsCamera);
        machine.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
        // The box is centred at half its height, so it rests on the ground: a pump of 1.2 has its
        // centre at 0.6. It sits on the machine and turns with it.
        machine.Add<BoxCollider>(solid => (solid.center, solid.size) = (new Vector3(0, size.Y / 2, 0), size));
    }

    /// <summary>
    /// Five lamps from x - 0.3 to x + 0.3, at the same steps of 0.15 as AddSockets.
    /// </summary>
    private static SceneObject[] AddLamps(SceneObject machine, float x, float y, float z) =>
        [.. Enumerable.Range(-2, 5).Select(i => AddLamp(machine, new Vector3(x + i * 0.15f, y, z)))];

    /// <summary>
    /// Returns the inner light and not its holder. The holder keeps place and size, so the area can
    /// switch or scale the light without losing either.
    /// </summary>
    private static SceneObject AddLamp(SceneObject machine, Vector3 place, float size = 1) => machine.AddChild("Lamp", holder =>
    {
        (holder.transform.localPosition, holder.transform.localScale) = (place, new Vector3(size));
    }).AddChild("Light", static lamp => lamp.Add<MeshRenderer>(static renderer => renderer.mesh = Lamp.Value));

    private static void AddSockets(MeshBuilder mesh, float x, float y, float z)
    {
        for (int i = -2; i <= 2; i++)
            mesh.Box(x + i * 0.15f - 0.06f, y - 0.06f, z - 0.02f, x + i * 0.15f + 0.06f, y + 0.06f, z + 0.03f, Palette.Ink);
    }

    /// <summary>
    /// Goes round the square as side counts up: (+, +), (+, -), (-, -), (-, +). The sum is taken
    /// before the &amp;, and side 4 gives the same corner as 0, so the tower can ask for side + 1
    /// without wrapping.
    /// </summary>
    private static Vector3 Corner(int side, float wide) => new((side & 2) == 0 ? wide : -wide, 0, (side + 1 & 2) == 0 ? wide : -wide);
}
