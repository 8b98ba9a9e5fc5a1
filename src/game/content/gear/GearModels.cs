/*
 * Builds the small meshes that stand for gear when it is shown as an object of its own. Each
 * public field is a lazy mesh: Make wraps a drawing action, and the first read of Value runs that
 * action on a new MeshBuilder and keeps the result. The two grenades share Shell and differ only
 * in their colours. GearPictures reads these fields to photograph or display gear, so a mesh that
 * nobody asks for costs no building time.
 */
namespace Grimsquad.Content;

/// <summary>The shapes of gear, about as large as in the hand.</summary>
internal static class GearModels
{
    private static readonly Color Olive = Color.Hex("6F8A4A"), Steel = Color.Hex("C8D0DA"), Ice = Color.Hex("8FE3F5"), Red = Color.Hex("E24A3F");

    /// <summary>
    /// One declaration holds all the fields, so commas separate the models and a semicolon ends the
    /// last. Lazy runs each action once, even when threads race for it, and it also keeps an
    /// exception: a model whose action throws will throw again on later reads.
    /// </summary>
    public static readonly Lazy<Mesh>
        Grenade = Make(model => Shell(model, Olive, Palette.Mustard)),
        FreezingGrenade = Make(model => Shell(model, Color.Hex("4E8FB0"), Ice.Glowing(0.7f))),
        HealthPack = Make(model =>
        {
            model.Box(-0.32f, 0, -0.15f, 0.32f, 0.42f, 0.15f, Color.Hex("F2ECDF"), bevel: 0.05f, chamfer: 0.03f, hasBottom: true);
            model.Box(-0.33f, 0.27f, -0.16f, 0.33f, 0.31f, 0.16f, Steel);
            // The red cross starts at 0.14, inside the case, and ends at 0.175, past the front
            // face at 0.15. It therefore stands out by 0.025 instead of sharing a plane with the
            // white.
            model.Box(-0.05f, 0.08f, 0.14f, 0.05f, 0.34f, 0.175f, Red, hasBottom: true);
            model.Box(-0.13f, 0.16f, 0.14f, 0.13f, 0.26f, 0.175f, Red, hasBottom: true);
            model.Bar(new(-0.1f, 0.42f, 0), new(-0.1f, 0.5f, 0), 0.04f, Palette.DarkMetal);
            model.Bar(new(0.1f, 0.42f, 0), new(0.1f, 0.5f, 0), 0.04f, Palette.DarkMetal);
            model.Bar(new(-0.12f, 0.5f, 0), new(0.12f, 0.5f, 0), 0.04f, Palette.DarkMetal);
        }),
        Mine = Make(model =>
        {
            model.Cylinder(0, 0, 0, 0.3f, 0.07f, 0.3f, 10, Palette.DarkMetal);
            model.Cylinder(0, 0, 0.07f, 0.27f, 0.14f, 0.2f, 10, Olive);
            model.Cylinder(0, 0, 0.14f, 0.09f, 0.2f, 0.07f, 8, Red.Glowing(1));
            for (int i = 0; i < 4; i++)
            {
                // The four prongs point to 45, 135, 225 and 315 degrees. Each starts 0.2 from the
                // middle, inside the sloping green body, so no gap shows at its root.
                var way = Headings.ToDirection(i * 90 + 45);
                model.Bar(way * 0.2f + new Vector3(0, 0.1f, 0), way * 0.36f + new Vector3(0, 0.16f, 0), 0.045f, Palette.Mustard);
            }
        }),
        OrbitalStrike = Make(model =>
        {
            model.Cylinder(0, 0, 0, 0.26f, 0.1f, 0.2f, 8, Palette.DarkMetal);
            model.Bar(new(0, 0.1f, 0), new(0, 0.34f, 0), 0.07f, Palette.Metal);
            // The dish is first tilted by 0.6 radians, about 34 degrees, around its own foot and
            // then lifted to the top of the mast. In the opposite order the tilt would swing it
            // around the ground point.
            using (model.At(Matrix4x4.CreateRotationX(0.6f) * Matrix4x4.CreateTranslation(0, 0.38f, 0)))
            {
                model.Cylinder(0, 0, 0, 0.1f, 0.14f, 0.36f, 12, Steel, top: Palette.Slate, hasBottom: true);
                model.Bar(new(0, 0.12f, 0), new(0, 0.42f, 0), 0.03f, Palette.DarkMetal);
                model.Blob(new(0, 0.43f, 0), new Vector3(0.055f), Palette.Leader.Glowing(1), Palette.Leader.Glowing(1));
            }
        }),
        Stimpack = Make(model =>
        {
            // This placement lasts until the end of the lambda, so every part below is drawn along
            // an upright axis and leans with it. The heights run from -0.5 to 0.36 around the
            // pivot, which is lifted to 0.34.
            using var _ = model.At(Matrix4x4.CreateRotationZ(0.7f) * Matrix4x4.CreateTranslation(0, 0.34f, 0));
            model.Cylinder(0, 0, -0.26f, 0.1f, 0.2f, 0.1f, 8, Color.Hex("F2ECDF"), hasBottom: true);
            model.Cylinder(0, 0, -0.14f, 0.108f, 0.1f, 0.108f, 8, Palette.Leader.Glowing(0.8f));
            model.Cylinder(0, 0, 0.2f, 0.05f, 0.32f, 0.05f, 6, Palette.DarkMetal);
            model.Cylinder(0, 0, 0.32f, 0.12f, 0.36f, 0.12f, 8, Palette.DarkMetal, hasBottom: true);
            model.Cylinder(0, 0, -0.34f, 0.045f, -0.26f, 0.06f, 6, Palette.Metal, hasBottom: true);
            model.Bar(new(0, -0.34f, 0), new(0, -0.5f, 0), 0.018f, Steel);
        }),
        Decoy = Make(model =>
        {
            model.Cylinder(0, 0, 0, 0.34f, 0.12f, 0.24f, 10, Palette.DarkMetal);
            model.Bar(new(0, 0.1f, 0), new(0, 0.8f, 0), 0.09f, Palette.Wood);
            model.Body(Palette.Leader, 0.08f, new(0.72f, 0.2f, 0.13f), new(0.86f, 0.26f, 0.16f), new(1.24f, 0.3f, 0.18f), new(1.34f, 0.16f, 0.12f));
            model.Bar(new(-0.52f, 1.2f, 0), new(0.52f, 1.2f, 0), 0.08f, Palette.Wood);
            model.Blob(new(0, 1.55f, 0), new(0.2f, 0.22f, 0.2f), Palette.Cream, Palette.Cream, roughness: 0.04f);
            model.Cylinder(0, 0, 1.62f, 0.25f, 1.82f, 0.16f, 8, Palette.Sage);
            foreach (int side in BodyBuilder.Sides)
            {
                // Turns the horn's upward axis outwards to its side. For a side of 1 the heights
                // -0.06 to 0.2 become x from 0.30 to 0.56, with the wide, dark mouth facing away
                // from the body.
                using var _ = model.At(Matrix4x4.CreateRotationZ(-side * 1.57f) * Matrix4x4.CreateTranslation(side * 0.36f, 1.02f, 0));
                model.Cylinder(0, 0, -0.06f, 0.06f, 0.2f, 0.18f, 8, Steel, top: Palette.Ink, hasBottom: true);
            }
        });

    private static void Shell(MeshBuilder model, Color body, Color band)
    {
        // The body reaches from about -0.01 to 0.41, and the neck below starts at 0.38, so the two
        // overlap. The band is 0.178 wide in radius against 0.17 here, which keeps it visible all
        // round.
        model.Blob(new(0, 0.2f, 0), new(0.17f, 0.21f, 0.17f), body.Times(0.8f), body, roughness: 0.03f);
        model.Cylinder(0, 0, 0.17f, 0.178f, 0.23f, 0.178f, 10, band);
        model.Cylinder(0, 0, 0.38f, 0.07f, 0.46f, 0.07f, 8, Palette.Metal);
        model.Bar(new(0, 0.46f, 0), new(0.13f, 0.44f, 0), 0.045f, Steel);
        model.Bar(new(0.13f, 0.45f, 0), new(0.2f, 0.26f, 0), 0.04f, Steel);
        model.Bar(new(-0.07f, 0.43f, 0), new(-0.15f, 0.46f, 0), 0.03f, Palette.Mustard);
    }

    private static Lazy<Mesh> Make(Action<MeshBuilder> build) => new(() =>
    {
        var model = new MeshBuilder();
        build(model);
        return model.Build();
    });
}
