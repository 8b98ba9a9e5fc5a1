/*
 * Adds damage to the mesh of a house that stands around the origin. Draw turns the mesh's frame to
 * each of the four sides in turn, so that Hole and the wall moss only ever deal with the wall at z
 * = -half, then scatters moss over the roof. One Generator supplies the random numbers, so an
 * extra draw changes all damage after it.
 */
namespace Grimsquad.Content.City;

/// <summary>Damage and moss on abandoned houses.</summary>
internal static class Ruins
{
    private static readonly Color LowMoss = Color.Hex("3E5530"), HighMoss = Color.Hex("718C3E");

    /// <summary>Adds holes with rubble below them, and moss on walls and roof, to a house of the given half width and height.</summary>
    public static void Draw(MeshBuilder mesh, float half, float height, int seed)
    {
        var chance = new Generator(seed);
        for (int heading = 0; heading < 360; heading += 90)
        {
            using (mesh.At(0, 0, 0, heading))
            {
                for (int i = 0; i < 2; i++)
                {
                    Hole(mesh, chance, half, height);
                    for (int k = 0; k < 3; k++)
                    {
                        // The first of three patches can be anywhere up the wall; the others sit
                        // at its foot.
                        float size = chance.Range(0.6f, 1.5f), y = k > 0 ? 0.3f : chance.Range(0, height);
                        mesh.Blob(new(chance.Range(-half, half), y, -half), new(size, size * 0.8f, size), LowMoss, HighMoss,
                            chance.Range(0, 99), 0.25f);
                    }
                }
            }
        }
        for (int i = 0; i < 7; i++)
        {
            // Flattened to 0.45 of their width and kept within 0.8 of the half width, away from
            // the roof's edges.
            float size = chance.Range(0.8f, 2.2f);
            mesh.Blob(new(chance.Range(-half, half) * 0.8f, height, chance.Range(-half, half) * 0.8f), new(size, size * 0.45f, size),
                LowMoss, HighMoss, i, 0.25f);
        }
    }

    private static void Hole(MeshBuilder mesh, Generator chance, float half, float height)
    {
        // The maximum keeps the range in order for low houses: a height of 3 gives 2.4 to 2.6, a
        // height of 10 gives 2.4 to 8. The hole lies 0.35 in front of the wall.
        float x = chance.Range(-half * 0.7f, half * 0.7f), y = chance.Range(2.4f, MathF.Max(2.6f, height - 2)),
            width = chance.Range(0.9f, 1.7f), z = -half - 0.35f;
        mesh.Face([new(x - width, y + 0.3f, z), new(x - width * 0.3f, y + 1.5f, z),
            new(x + width * 0.8f, y + 1.2f, z), new(x + width, y - 0.2f, z), new(x + width * 0.1f, y - 1, z)], Palette.Ink, Vector3.Zero);
        mesh.Blob(new(x, 0.2f, z - 0.4f), new(1.1f, 0.5f, 0.7f), Color.Hex("4E4B50"), Color.Hex("8A8178"), chance.Range(0, 99), 0.3f);
    }
}
