namespace Grimsquad.Content.City;

/// <summary>The pavements where a road of two tiles shifts sideways by one, with slanted kerbs.</summary>
internal static class SkewedRoad
{
    public static void Draw(Draft draft)
    {
        // The far side is the near one, rotated around the middle.
        draft.Put(0, 0, 0, DrawSide);
        draft.Put(0, 0, 180, DrawSide);
    }

    private static void DrawSide(Draft draft)
    {
        const float Height = Streets.PavementHeight, Near = -2.5f, Far = -7.5f;
        var (mesh, district) = (draft.mesh, draft.district);
        using (mesh.At(-10, 0, -2.5f))
            Streets.Pavement(draft);
        mesh.Ground(Far, -5, Near, 0, 0, district.road);
        // Slabs on the outer side of the diagonal, which cuts some of them into triangles.
        int count = district.pavingStones;
        float size = 5f / count;
        for (int i = 0; i < count; i++)
        {
            for (int j = 0; i + j < count; j++)
            {
                float x = Far + i * size, z = -5 + j * size;
                var stone = Streets.Stone(draft, i, j);
                if (i + j < count - 1)
                    mesh.Ground(x, z, x + size, z + size, Height, stone);
                else
                    mesh.Face([new(x, Height, z), new(x + size, Height, z), new(x, Height, z + size)], stone, new Vector3(x, -1, z));
            }
        }
        using (mesh.At(-5, -0.004f, -2.5f, 45)) // a little lower than the kerbs that it meets
        {
            const float Half = 3.5355f;
            for (int i = 0; i < 3; i++)
                Streets.KerbStone(draft, -Half + i * Half * 2 / 3, -Half + (i + 1) * Half * 2 / 3 - 0.02f);
        }
    }
}
