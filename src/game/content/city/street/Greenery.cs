/*
 * Builds plants into a draft, from street trees to hedges. A tree has two parts: undergrowth and
 * stump, added while the mesh's bone is 0, and the trunk and crown, marked as canopy so that they
 * can make way for the player's view. Helpers draw the low part first, then the tree sets the bone
 * and puts it back to 0. Leaves picks a pair of district colours, which a plant fetches once and
 * shares among its parts, while firs and hedges use fixed palette colours.
 */
namespace Grimsquad.Content.City;

/// <summary>Trees, hedges and beds, with leaves in the colours of their district.</summary>
internal static class Greenery
{
    /// <summary>A tree in a square of earth with a rim.</summary>
    public static void StreetTree(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-0.75f, 0, -0.75f, 0.75f, 0.1f, 0.75f, Palette.Kerb, bevel: 0.04f);
        // Lies 0.01 above the kerb's top, or the kerb would hide the earth.
        mesh.Ground(-0.6f, -0.6f, 0.6f, 0.6f, 0.11f, Palette.Wood.Times(0.55f));
        Tree(draft);
    }

    public static void Tree(Draft draft)
    {
        var (mesh, chance) = (draft.mesh, draft.chance);
        var (low, high) = Leaves(draft);
        // Undergrowth and stump stay outside the At block below, so the random turn and scale
        // apply to trunk and crown only.
        Undergrowth(draft, 0.34f, low, high);
        Stump(draft, 0.24f);
        using (mesh.At(0, 0, 0, chance.Range(0f, 360f), chance.Range(0.9f, 1.15f)))
        {
            mesh.bone = Vertex.Canopy;
            mesh.Bar(new(0, 0.1f, 0), new(0.12f, 1.9f, 0.05f), 0.3f, Palette.Wood, 0.17f);
            mesh.Bar(new(0.1f, 1.5f, 0), new(0.7f, 2.5f, 0.3f), 0.13f, Palette.Wood, 0.08f);
            mesh.Bar(new(0.1f, 1.6f, 0), new(-0.5f, 2.6f, -0.3f), 0.13f, Palette.Wood, 0.08f);
            // One draw seeds all four blobs, and adding 1 to 3 keeps their seeds different.
            int seed = chance.Range(0, 999);
            mesh.Blob(new(0.05f, 3, 0), new(1.25f, 0.95f, 1.2f), low, high, seed, isFine: true);
            mesh.Blob(new(0.8f, 2.7f, 0.45f), new(0.75f, 0.6f, 0.7f), low, high, seed + 1, 0.14f);
            mesh.Blob(new(-0.7f, 2.75f, -0.4f), new(0.8f, 0.62f, 0.75f), low, high, seed + 2, 0.14f);
            mesh.Blob(new(-0.1f, 3.75f, 0.1f), new(0.75f, 0.55f, 0.7f), low, high.Times(1.06f), seed + 3, 0.14f);
            mesh.bone = 0;
        }
        // Covers the trunk only, so people can walk under the crown.
        draft.Solid(0.45f, 3, 0.45f);
    }

    /// <summary>A fir with three layers of branches.</summary>
    public static void Fir(Draft draft)
    {
        var (low, high) = (Palette.DarkLeaf, Color.Mix(Palette.DarkLeaf, Palette.Leaf, 0.8f));
        Undergrowth(draft, 0.55f, low, high);
        Stump(draft, 0.2f);
        draft.mesh.bone = Vertex.Canopy;
        draft.mesh.Cylinder(0, 0, 0, 0.16f, 0.9f, 0.13f, 5, Palette.Wood);
        // Each cone is 1.6 high but starts only 1.05 above the last, so they overlap by 0.55: the
        // first spans 0.7 to 2.3, the second 1.75 to 3.35. The radius shrinks from 1.15 to 0.55.
        for (int i = 0; i < 3; i++)
            draft.mesh.Cylinder(0, 0, 0.7f + i * 1.05f, 1.15f - i * 0.3f, 2.3f + i * 1.05f, 0.08f, 7, low, high, hasBottom: true);
        draft.mesh.bone = 0;
        draft.Solid(1.2f, 3, 1.2f);
    }

    /// <summary>The foot of a trunk, which stays while the tree makes way. The cut on it is hidden in the trunk until then.</summary>
    private static void Stump(Draft draft, float radius)
    {
        const float Height = 0.38f;
        draft.mesh.Cylinder(0, 0, 0, radius, Height, radius * 0.62f, 7, Palette.Wood.Times(0.8f), Palette.Wood);
        // At 0.4 of the radius the cut is 0.096 wide from its middle for a tree and 0.08 for a
        // fir, narrow enough to fit inside either trunk.
        draft.mesh.Cylinder(0, 0, Height, radius * 0.4f, Height + 0.01f, radius * 0.4f, 6, Color.Mix(Palette.Wood, Palette.Cream, 0.45f));
    }

    /// <summary>Low plants around a trunk. They stay while the tree makes way for the player's view.</summary>
    private static void Undergrowth(Draft draft, float radius, Color low, Color high)
    {
        const int Plants = 4;
        var chance = draft.chance;
        for (int i = 0; i < Plants; i++)
        {
            // Plants stand 90 degrees apart, give or take 20, so two neighbours are never closer
            // than 50 degrees.
            var at = Headings.ToDirection(i * 360f / Plants + chance.Range(-20f, 20f)) * radius;
            draft.mesh.Cylinder(at.X, at.Z, 0, 0.27f, chance.Range(0.22f, 0.32f), 0.12f, 5, low, high);
        }
    }

    /// <summary>A square tub with a ball of leaves.</summary>
    public static void Tub(Draft draft)
    {
        var (low, high) = Leaves(draft);
        draft.mesh.Box(-0.42f, 0, -0.42f, 0.42f, 0.6f, 0.42f, draft.district.trim, foot: 0.75f);
        draft.mesh.Blob(new(0, 1, 0), new(0.5f, 0.5f, 0.5f), low, high, draft.chance.Range(0, 999));
        draft.Solid(0.85f, 1.4f, 0.85f);
    }

    /// <summary>A long bed with shrubs and flowers, 3 m along x.</summary>
    public static void Bed(Draft draft) => Bed(draft, 3, 0.9f);

    public static void Bed(Draft draft, float width, float depth)
    {
        var (mesh, chance) = (draft.mesh, draft.chance);
        var (low, high) = Leaves(draft);
        mesh.Box(-width / 2, 0, -depth / 2, width / 2, 0.42f, depth / 2, draft.district.kerb, bevel: 0.06f, foot: 0.7f);
        mesh.Ground(0.12f - width / 2, 0.12f - depth / 2, width / 2 - 0.12f, depth / 2 - 0.12f, 0.43f, Palette.Wood.Times(0.55f));
        // Rounds down: a bed 3 wide gets 4 shrubs. Below 0.65 the count is 0, and the loop with
        // its division by count does not run.
        int count = (int)(width / 0.65f);
        for (int i = 0; i < count; i++)
        {
            // Spreads the shrubs evenly over the width less 0.4. For a width of 3 the first stands
            // at -0.975 and the rest follow in steps of 0.65.
            float x = (i + 0.5f) / count * (width - 0.4f) - (width - 0.4f) / 2, size = chance.Range(0.26f, 0.42f);
            // The middle is only 0.6 of the size above 0.4, so the lower part sinks into the
            // earth.
            mesh.Blob(new(x, 0.4f + size * 0.6f, chance.Range(-0.1f, 0.1f)), new Vector3(size), low, high, chance.Range(0, 999));
            if (chance.value < 0.5f)
                mesh.Cylinder(x + 0.22f, -0.1f, 0.43f, 0.1f, 0.6f + size, 0.12f, 4, low, Palette.GoldLeaf);
        }
        draft.Solid(width, 0.9f, depth);
    }

    /// <summary>A clipped hedge along x.</summary>
    public static void Hedge(Draft draft, float width)
    {
        const float Height = 1.1f;
        var (low, high) = (Palette.DarkLeaf, Palette.Leaf);
        draft.mesh.Box(-width / 2, 0, -0.35f, width / 2, Height, 0.35f, Color.Mix(low, high, draft.chance.Range(0.2f, 0.7f)), bevel: 0.12f,
            chamfer: 0.1f, foot: 0.6f);
        draft.Solid(width, Height, 0.7f);
    }

    /// <summary>
    /// Low and high colours come from the same entry, so they match. The list must hold at least
    /// one pair.
    /// </summary>
    public static (Color low, Color high) Leaves(Draft draft) => draft.district.leaves[draft.chance.Range(0, draft.district.leaves.Length)];
}
