/*
 * Builds large props for building sites directly in the draft's mesh, around an origin on the
 * ground. Each method draws its parts and ends by registering one plain box as the solid, which is
 * simpler than the drawn shape. Parts that turn are drawn inside a scope of the mesh, so whether a
 * call stands inside or after it decides if it turns too. Scaffold also switches the mesh's bone
 * for its upper part, and must set it back to 0 before it returns.
 */
namespace Grimsquad.Content.City;

/// <summary>Things on abandoned building sites.</summary>
internal static class BuildingSites
{
    /// <summary>A small digger with its arm lowered.</summary>
    public static void Digger(Draft draft)
    {
        var (mesh, paint) = (draft.mesh, Palette.Mustard);
        foreach (int side in BodyBuilder.Sides)
            mesh.Box(side * 1, 0, -1.2f, side * 0.6f, 0.55f, 1.2f, Palette.Ink, bevel: 0.15f);
        // The tracks are already drawn, so only the cab and the arm turn. Heights from here on
        // count from 0.5 m above the ground.
        using (mesh.At(0, 0.5f, 0, draft.chance.Range(-35f, 35f)))
        {
            mesh.Box(-0.9f, 0.05f, -1.1f, 0.9f, 1, 0.5f, paint, bevel: 0.1f, foot: 0.75f, hasBottom: true);
            mesh.Box(-0.85f, 0.95f, -0.5f, 0.05f, 1.9f, 0.55f, Palette.Glass, bevel: 0.06f);
            mesh.Box(-0.9f, 1.88f, -0.55f, 0.1f, 2, 0.6f, paint, bevel: 0.04f);
            // The arm rises at x 0.4, to the right of the cab, and comes down again to the bucket.
            // The bucket's lower edge is at -0.45, which is 0.05 m above the ground.
            mesh.Bar(new(0.4f, 0.7f, 0.4f), new(0.4f, 2.3f, 1.3f), 0.26f, paint, 0.22f);
            mesh.Bar(new(0.4f, 2.3f, 1.3f), new(0.4f, 0.7f, 2), 0.2f, paint, 0.16f);
            mesh.Box(0.05f, -0.45f, 1.7f, 0.75f, 0.3f, 2.2f, Palette.DarkMetal, bevel: 0.1f, hasBottom: true);
        }
        // This comes after the scope, so the box keeps to the tracks however the cab is turned.
        draft.Solid(2, 2, 3, z: 0.2f);
    }

    /// <summary>Concrete pipes, two below and one on top.</summary>
    public static void Pipes(Draft draft)
    {
        for (int i = 0; i < 3; i++)
        {
            // The lower pipes lie at x -0.65 and 0.65, the upper one between them. With a radius
            // of 0.62 the centres must be at least 1.24 apart: the lower ones are 1.3 apart, and
            // the upper one is about 1.26 from each.
            float x = i == 2 ? 0 : i * 1.3f - 0.65f, y = i == 2 ? 1.7f : 0.62f;
            // Cylinders stand upright, so this lays the pipe along z before it is moved to its
            // place.
            using (draft.mesh.At(Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(x, y, 0)))
            {
                draft.mesh.Cylinder(0, 0, -1.4f, 0.62f, 1.4f, 0.62f, 9, Palette.Kerb.Times(0.82f), Palette.Kerb, hasBottom: true);
                // Dark discs 0.01 m beyond both ends make the solid cylinder look hollow.
                draft.mesh.Cylinder(0, 0, 1.4f, 0.46f, 1.41f, 0.46f, 8, Palette.Ink);
                draft.mesh.Cylinder(0, 0, -1.41f, 0.46f, -1.4f, 0.46f, 8, Palette.Ink, hasBottom: true);
            }
        }
        draft.Solid(2.5f, 2, 2.9f);
    }

    /// <summary>A heap of sand with a shovel in it.</summary>
    public static void Sand(Draft draft)
    {
        draft.mesh.Blob(new(0, 0.1f, 0), new(1.5f, 0.85f, 1.25f), Color.Hex("A98C66"),
            Color.Hex("D2B48A"), draft.chance.Range(0, 99), 0.15f);
        // The shovel starts at a height of 0.5, well inside the heap, so its lower end is hidden.
        draft.mesh.Bar(new(0.5f, 0.5f, 0), new(0.9f, 1.7f, 0.3f), 0.07f, Palette.Wood);
        // The box is 2.4 m wide and the heap 3 m, so the low rim does not block.
        draft.Solid(2.4f, 0.8f, 2);
    }

    public static void Bricks(Draft draft)
    {
        var (mesh, chance) = (draft.mesh, draft.chance);
        for (int i = 0; i < 3; i++)
        {
            float x = i * 1.15f - 1.15f, top = chance.Range(0.5f, 1.1f);
            mesh.Box(x - 0.5f, 0, -0.45f, x + 0.5f, 0.12f, 0.45f, Palette.Wood);
            mesh.Box(x - 0.47f, 0.12f, -0.42f, x + 0.47f, top, 0.42f, Palette.Brick.Times(chance.Range(0.75f, 0.95f)), foot: 0.8f);
            // The strap is 0.02 m larger than the bricks at the front, back and top, so that it
            // shows.
            mesh.Box(x - 0.1f, 0.12f, -0.44f, x + 0.1f, top + 0.02f, 0.44f, Palette.Cream.Times(0.85f));
        }
        draft.Solid(3.4f, 1, 0.95f);
    }

    /// <summary>A scaffold of tubes and planks. All above its lower planks makes way for people whom it hides.</summary>
    public static void Scaffold(Draft draft)
    {
        const float Low = 0.85f, High = 2.3f, Top = 2.8f;
        var mesh = draft.mesh;
        // The lower storey is drawn before the bone changes, so it stays when the rest makes way.
        DrawStorey(0, Low);
        mesh.Bar(new(-1.6f, 0, -0.55f), new(0, Low, -0.55f), 0.05f, Palette.Metal);
        mesh.bone = Vertex.Canopy;
        // The upper posts start on top of the lower planks, which are 0.08 m thick.
        DrawStorey(Low + 0.08f, High);
        foreach (float y in (ReadOnlySpan<float>)[Low, High])
            mesh.Bar(new(-1.6f, y + 0.45f, -0.55f), new(1.6f, y + 0.45f, -0.55f), 0.05f, Palette.Metal);
        foreach (int side in BodyBuilder.Sides)
            mesh.Bar(new(side * 1.6f, High, -0.55f), new(side * 1.6f, Top, -0.55f), 0.08f, Palette.Metal);
        mesh.Box(0.5f, Low + 0.08f, -0.3f, 1.1f, Low + 0.45f, 0.3f, Palette.Brick);
        // Without this, whatever is drawn into the mesh next would make way as well.
        mesh.bone = 0;
        draft.Solid(3.4f, 2, 1.2f);

        void DrawStorey(float foot, float planks)
        {
            for (int i = 0; i < 3; i++)
            {
                foreach (int side in BodyBuilder.Sides)
                    mesh.Bar(new(i * 1.6f - 1.6f, foot, side * 0.55f), new(i * 1.6f - 1.6f, planks, side * 0.55f), 0.08f, Palette.Metal);
            }
            mesh.Box(-1.7f, planks, -0.6f, 1.7f, planks + 0.08f, 0.6f, Palette.Wood.Times(1.1f), hasBottom: true);
        }
    }
}
