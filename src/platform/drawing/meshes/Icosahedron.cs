/*
 * Makes two shared unit balls once, as corners and index triples into them. MakeCoarse joins each
 * three of its twelve corners that are mutually adjacent; Divide splits each face into four and
 * pushes the new corners out to the sphere.
 */
namespace Grimsquad.Platform;

/// <summary>A ball with 20 or 80 faces, from which blobs are made.</summary>
internal static class Icosahedron
{
    public static readonly (Vector3[] points, (int a, int b, int c)[] faces) Coarse = MakeCoarse();
    /// <summary>
    /// Has to stay below Coarse, since static fields are initialised in textual order and Divide
    /// reads its arrays.
    /// </summary>
    public static readonly (Vector3[] points, (int a, int b, int c)[] faces) Fine = Divide(Coarse);

    private static (Vector3[], (int, int, int)[]) MakeCoarse()
    {
        const float Long = 1.618034f;
        Vector3[] points =
        [
            new(-1, Long, 0), new(1, Long, 0), new(-1, -Long, 0), new(1, -Long, 0), new(0, -1, Long), new(0, 1, Long),
            new(0, -1, -Long), new(0, 1, -Long), new(Long, 0, -1), new(Long, 0, 1), new(-Long, 0, -1), new(-Long, 0, 1),
        ];
        List<(int, int, int)> faces = [];
        // Adjacent corners are two units apart.
        for (int a = 0; a < 12; a++)
        {
            for (int b = a + 1; b < 12; b++)
            {
                for (int c = b + 1; c < 12; c++)
                {
                    // Ascending indices yield each face once but with arbitrary winding, so Blob
                    // passes its centre for Face to turn it outwards.
                    if (AreNear(points[a], points[b]) && AreNear(points[b], points[c]) && AreNear(points[a], points[c]))
                        faces.Add((a, b, c));
                }
            }
        }
        return (Array.ConvertAll(points, Vector3.Normalize), [.. faces]);
    }

    /// <summary>
    /// The squared distance is 4 along an edge and about 10.5 to the next corners, so 4.1 only
    /// absorbs rounding.
    /// </summary>
    private static bool AreNear(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 4.1f;

    private static (Vector3[], (int, int, int)[]) Divide((Vector3[] points, (int a, int b, int c)[] faces) ball)
    {
        List<Vector3> points = [.. ball.points];
        List<(int, int, int)> faces = [];
        Dictionary<(int, int), int> middles = [];
        int Middle(int a, int b)
        {
            // Both faces at an edge share one middle, which makes 42 points; with separate copies,
            // Blob's random offsets would tear the surface open.
            var edge = a < b ? (a, b) : (b, a);
            if (!middles.TryGetValue(edge, out int middle))
            {
                middles[edge] = middle = points.Count;
                points.Add(Vector3.Normalize(points[a] + points[b]));
            }
            return middle;
        }
        foreach (var (a, b, c) in ball.faces)
        {
            int ab = Middle(a, b), bc = Middle(b, c), ca = Middle(c, a);
            faces.AddRange([(a, ab, ca), (ab, b, bc), (ca, bc, c), (ab, bc, ca)]);
        }
        return ([.. points], [.. faces]);
    }
}
