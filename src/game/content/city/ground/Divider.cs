/*
 * Builds a raised kerb bed with grass, two trees, a lamp between them and low bushes, then one
 * solid over the whole strip.
 */
namespace Grimsquad.Content.City;

/// <summary>The green strip between two lanes, 1.3 x 9 m along z.</summary>
internal static class Divider
{
    public static void Draw(Draft draft)
    {
        const float Half = 0.65f, Length = 4.5f;
        var mesh = draft.mesh;
        mesh.Box(-Half, 0, -Length, Half, 0.2f, Length, draft.district.kerb, bevel: 0.05f, foot: 0.6f);
        // Four patches of 2.15 run end to end from -4.3 to 4.3, 0.01 above the kerb so that the
        // surfaces do not flicker, and leave its rim showing.
        for (int i = 0; i < 4; i++)
            mesh.Ground(0.18f - Half, -4.3f + i * 2.15f, Half - 0.18f, -2.15f + i * 2.15f, 0.21f,
                Color.Mix(Color.Hex("6E9A6A"), Color.Hex("5B8A68"), draft.chance.value));
        draft.Put(0, -2.7f, 0, Greenery.Tree);
        draft.Put(0, 2.7f, 0, Greenery.Tree);
        mesh.Cylinder(0, 0, 0, 0.09f, 4.6f, 0.06f, 6, draft.district.iron);
        mesh.Cylinder(0, 0, 4.5f, 0.3f, 4.85f, 0.12f, 8, draft.district.iron);
        mesh.Cylinder(0, 0, 4.42f, 0.16f, 4.5f, 0.2f, 6, Palette.Cream.Lit(1), hasBottom: true);
        draft.Shine(new(0, 4.2f, 0), Palette.Lamp, 2, 10, hasBeam: true);
        var (low, high) = Greenery.Leaves(draft);
        // Bushes stand from -0.9 to 0.9, between the trees at -2.7 and 2.7.
        for (int i = 0; i < 4; i++)
            mesh.Blob(new(0, 0.4f, -0.9f + i * 0.6f), new(0.36f, 0.32f, 0.36f), low, high, i);
        draft.Solid(2 * Half, 0.9f, 2 * Length);
    }
}
