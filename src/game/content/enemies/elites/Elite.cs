/*
 * Makes elite models out of plain ones and keeps them in Made. Of stains a copy of the body's
 * vertices, lets the enemy's kind add growths to the glowing bands, and joins both meshes on the
 * plain model's joints. Shards, Horns and Armour draw growths on a MeshBuilder and select the
 * bones for them themselves.
 */
namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>
/// Turns a zombie's model into an elite: its colours become more violet, it gets glowing bands on its arms, and what its kind says grows
/// out of it.
/// </summary>
public static class Elite
{
    private static readonly Color Dark = Color.Hex("2B2540"), Hide = Color.Hex("6D6A9C"), Bone = Color.Hex("D9CCF2"),
        Shine = Palette.Giant.Glowing(1);
    private static readonly Dictionary<FigureModel, FigureModel> Made = [];

    /// <summary>
    /// Expects a plain model, as Made is keyed by those. The first call builds the mesh; later ones
    /// return the same shared object.
    /// </summary>
    public static FigureModel Of(FigureModel plain)
    {
        if (Made.TryGetValue(plain, out var model))
            return model;
        var kind = EnemyKind.Of(plain);
        var growth = new MeshBuilder();
        foreach (int side in Sides)
            growth.On(Forearm(side)).Box(-0.13f, -0.15f, -0.135f, 0.13f, -0.1f, 0.135f, Shine, chamfer: 0.04f, hasBottom: true);
        kind.Grow(growth, MathF.Abs(plain.joints[Bones.LeftUpperArm].X));
        var grown = growth.Build();
        var body = plain.mesh;
        int first = body.vertices.Length;
        // Grown indices count from 0 in their own mesh and must be moved behind the body's
        // vertices: with 500 of those, index 3 becomes 503. Grown vertices keep their own colours.
        var mesh = new Mesh([.. body.vertices.Select(vertex => Stain(vertex, kind.violetAsGiant)), .. grown.vertices],
            [.. body.indices, .. grown.indices.Select(index => index + first)]);
        return Made[plain] = new FigureModel($"{plain.name} elite", mesh, plain.joints) { scale = plain.scale };
    }

    /// <summary>
    /// The share says how far a plain colour moves to violet: 0 keeps it, 1 replaces it. Glowing
    /// vertices ignore it and get one common colour at their old strength.
    /// </summary>
    private static Vertex Stain(Vertex vertex, float share)
    {
        // Colours are packed with red in the lowest byte; the highest holds the glow inverted, 255
        // for none.
        float r = (vertex.color & 255) / 255f;
        float g = (vertex.color >> 8 & 255) / 255f;
        float b = (vertex.color >> 16 & 255) / 255f;
        float light = 0.3f * r + 0.5f * g + 0.2f * b, glow = 1 - (vertex.color >> 24) / 255f;
        // Two ramps that meet at Hide: light 0.25 gives half Dark and half Hide, 0.75 half Hide
        // and half Bone.
        var violet = light < 0.5f ? Color.Mix(Dark, Hide, light * 2) : Color.Mix(Hide, Bone, light * 2 - 1);
        var stained = glow > 0 ? Color.Mix(Palette.Giant, Palette.Cream, 0.4f).Glowing(glow) : Color.Mix(new Color(r, g, b), violet, share);
        return vertex with { color = stained.ToBytes(), isTinted = false };
    }

    /// <summary>Adds violet shards to the back.</summary>
    internal static void Shards(this MeshBuilder body, float shoulder)
    {
        body.On(Bones.Chest);
        for (int i = -1; i < 2; i++)
            body.Bar(new Vector3(i * shoulder * 0.6f, 0.4f, -0.16f), new Vector3(i * shoulder, 0.86f - 0.07f * Math.Abs(i), -0.44f), 0.13f,
                Palette.Giant.Glowing(0.8f), 0.015f);
    }

    /// <summary>Adds a bull's horns to the head.</summary>
    internal static void Horns(this MeshBuilder body)
    {
        body.On(Bones.Head);
        foreach (int side in Sides)
        {
            // The second bar starts where this one ends and just as thick, 0.075, so the horn
            // bends without a step.
            body.Bar(new Vector3(side * 0.14f, 0.3f, 0.02f), new Vector3(side * 0.31f, 0.42f, 0.06f), 0.11f, Palette.Cream, 0.075f);
            body.Bar(new Vector3(side * 0.31f, 0.42f, 0.06f), new Vector3(side * 0.3f, 0.66f, 0.16f), 0.075f, Palette.Cream, 0.01f);
        }
    }

    /// <summary>Adds a hump, and armour with spikes on the upper arms.</summary>
    internal static void Armour(this MeshBuilder body)
    {
        foreach (int side in Sides)
        {
            body.On(UpperArm(side))
                .Body(Color.Hex("514A72"), 0.06f, new(-0.16f, 0.18f, 0.2f), new(0.08f, 0.2f, 0.22f), new(0.19f, 0.11f, 0.13f));
            body.Box(-0.205f, -0.08f, -0.225f, 0.205f, -0.03f, 0.225f, Palette.Mustard, chamfer: 0.06f, hasBottom: true);
            // From back to front the spikes get shorter: their tips are at 0.46, 0.38 and 0.3.
            for (int i = 0; i < 3; i++)
                body.Bar(new Vector3(side * 0.05f, 0.1f, -0.13f + i * 0.13f),
                    new Vector3(side * 0.2f, 0.46f - 0.08f * i, -0.2f + i * 0.16f), 0.085f, Palette.Cream, 0.015f);
        }
        body.On(Bones.Chest).Body(Hide.Times(0.7f), 0.1f, new(0.1f, 0.26f, 0.17f, -0.08f), new(0.36f, 0.36f, 0.27f, -0.14f),
            new(0.62f, 0.18f, 0.16f, -0.17f));
        for (int i = 0; i < 3; i++)
            body.Box(-0.15f + i * 0.02f, 0.08f + i * 0.11f, 0.12f, 0.15f - i * 0.02f, 0.12f + i * 0.11f, 0.2f, Shine, hasBottom: true);
    }
}
