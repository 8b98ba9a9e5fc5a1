/*
 * Draws single objects that stand on a flat roof, each put together from a few shapes in
 * draft.mesh. The methods build around the mesh's current origin, with the roof at y = 0, so the
 * caller has to move and turn the mesh with mesh.At first, as Roofs.Flat does. They share the
 * signature of Action<Draft>, which lets Roofs.Flat keep them in an array and pick by index.
 */
namespace Grimsquad.Content.City;

/// <summary>Things on flat roofs.</summary>
internal static class RoofThings
{
    public static void Vent(Draft draft)
    {
        draft.mesh.Box(-0.55f, 0, -0.55f, 0.55f, 0.75f, 0.55f, Palette.Metal, bevel: 0.08f, foot: 0.7f);
        draft.mesh.Cylinder(0, 0, 0.75f, 0.42f, 0.86f, 0.42f, 8, Palette.DarkMetal, Palette.Ink);
    }

    public static void Cooler(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-0.9f, 0.12f, -0.5f, 0.9f, 1, 0.5f, Palette.Cream, bevel: 0.06f, foot: 0.8f);
        // The slats are 0.03 deeper than the body on both sides, so they show at front and back
        // without sharing a plane with it.
        for (int i = 0; i < 3; i++)
            mesh.Box(-0.8f, 0.25f + i * 0.22f, -0.53f, 0.8f, 0.36f + i * 0.22f, 0.53f, Palette.Metal);
        mesh.Bar(new(0, 0.2f, 0.5f), new(0, 0.2f, 1.6f), 0.2f, Palette.Brick.Times(0.8f));
    }

    public static void Tank(Draft draft)
    {
        var mesh = draft.mesh;
        for (int i = 0; i < 4; i++)
        {
            // The legs lean inwards: each top is at 0.8 of its foot's distance from the middle,
            // 1.2 up, where the barrel begins.
            var way = Headings.ToDirection(45 + i * 90);
            mesh.Bar(way, way * 0.8f + new Vector3(0, 1.2f, 0), 0.14f, Palette.DarkMetal);
        }
        mesh.Cylinder(0, 0, 1.2f, 1.15f, 2.7f, 1.15f, 10, Palette.Wood, Palette.Wood.Times(1.15f), hasBottom: true);
        mesh.Cylinder(0, 0, 1.9f, 1.19f, 2.02f, 1.19f, 10, Palette.DarkMetal);
        mesh.Cylinder(0, 0, 2.7f, 1.25f, 3.4f, 0.06f, 10, draft.district.iron);
    }

    public static void Skylight(Draft draft)
    {
        var glass = Lights.areOn ? Palette.Lamp.Glowing(0.6f) : Palette.LightGlass;
        draft.mesh.Box(-1.1f, 0, -0.8f, 1.1f, 0.3f, 0.8f, Palette.Cream, foot: 0.8f);
        draft.mesh.Loft(
            [[new(-1, 0.3f, -0.7f), new(1, 0.3f, -0.7f), new(1, 0.3f, 0.7f), new(-1, 0.3f, 0.7f)],
                [new(-0.9f, 0.85f, -0.05f), new(0.9f, 0.85f, -0.05f), new(0.9f, 0.85f, 0.05f), new(-0.9f, 0.85f, 0.05f)]],
            [glass, glass], hasBottom: false);
    }

    /// <summary>The exit of the stairs.</summary>
    public static void Shed(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Box(-1.1f, 0, -1, 1.1f, 2.1f, 1, draft.district.trim.Times(0.85f), foot: 0.8f);
        mesh.Box(-1.25f, 2.1f, -1.15f, 1.25f, 2.25f, 1.15f, Palette.Roof.Times(0.8f), hasBottom: true);
        mesh.Box(-0.4f, 0, -1.04f, 0.4f, 1.8f, -1, Palette.DarkMetal);
    }

    public static void Aerial(Draft draft)
    {
        var mesh = draft.mesh;
        mesh.Bar(new(0, 0, 0), new(0, 2.8f, 0), 0.08f, Palette.DarkMetal);
        // Crossbars get shorter upwards: half lengths 0.7, 0.58 and 0.46 at heights 1.8, 2.2 and
        // 2.6.
        for (int i = 0; i < 3; i++)
            mesh.Bar(new(-0.7f + i * 0.12f, 1.8f + i * 0.4f, 0), new(0.7f - i * 0.12f, 1.8f + i * 0.4f, 0), 0.05f, Palette.DarkMetal);
    }
}
