/*
 * Finds visible overlaps by comparing triangles in pairs, with two lookups to keep the pairs few.
 * Add collects the large enough triangles that face the camera, and Register files them by plane
 * and by their place in the picture. Find then compares triangles that share a plane cell, cuts
 * one with the other and keeps an overlap if it is large enough and its middle is seen. Faces are
 * known by their index in one list, so this list must not change order once they are registered.
 */
namespace Grimsquad.Tests.Content;

/// <summary>
/// Finds faces of different colours that lie in the same place. On the screen they flicker in stripes. Only what the game's camera sees
/// counts, so faces inside other solids are allowed.
/// </summary>
internal sealed class FaceOverlaps
{
    // In metres: how close two faces must lie to flicker, and the sizes of the cells in which faces are looked up.
    private const float Close = 0.0015f, Cell = 2.5f, SeenCell = 0.5f;

    /// <summary>Square metres of the smallest overlap that counts.</summary>
    private const float LeastArea = 0.015f;

    /// <summary>Steps between 0 and 255 in any channel from which on two colours differ visibly.</summary>
    private const int LeastContrast = 8;

    /// <summary>
    /// Points from the scene towards the camera. Right and Up span the picture and are computed
    /// from it, so the order of these fields matters: static fields are set from top to bottom.
    /// </summary>
    private static readonly Vector3 ToCamera = Vector3.Normalize(new(-1.15f, 1, -1.15f));
    private static readonly Vector3 Right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, ToCamera)), Up = Vector3.Cross(ToCamera, Right);

    private readonly List<Face> _faces = [];
    /// <summary>
    /// Keys are the rounded normal, the level along it, and the cell in x and z.
    /// </summary>
    private readonly Dictionary<(int, int, int, int, int, int), List<int>> _planes = [];
    /// <summary>
    /// Keys are cells of the picture, whatever the depth.
    /// </summary>
    private readonly Dictionary<(int, int), List<int>> _seen = [];

    private readonly record struct Face(Vector3 a, Vector3 b, Vector3 c, Vector3 normal, Color color, string owner)
    {
        /// <summary>
        /// Distance of the face's plane from the origin, measured along the normal.
        /// </summary>
        public float height => Vector3.Dot(normal, a);
    }

    /// <summary>An overlap: whose faces, where, and how many square metres.</summary>
    public readonly record struct Overlap(string one, string other, Vector3 place, float area);

    /// <summary>
    /// Adds all renderers before it searches, because a face of any of them may hide an overlap.
    /// </summary>
    public static List<Overlap> Find(IEnumerable<MeshRenderer> renderers)
    {
        var search = new FaceOverlaps();
        foreach (var renderer in renderers)
            search.Add(renderer);
        return search.Find();
    }

    private void Add(MeshRenderer renderer)
    {
        var (mesh, place) = (renderer.mesh, renderer.transform.toWorld);
        string owner = renderer.sceneObject.name;
        for (int i = 0; i < mesh.indices.Length; i += 3)
        {
            var first = mesh.vertices[mesh.indices[i]];
            var (a, b, c) = (At(i), At(i + 1), At(i + 2));
            var cross = Vector3.Cross(b - a, c - a);
            // The cross product is as long as twice the area. A triangle below LeastArea can't
            // hold an overlap that counts, and one turned away isn't seen. What is skipped here
            // doesn't hide other faces either.
            if (cross.Length() < 2 * LeastArea || Vector3.Dot(cross, ToCamera) <= 0)
                continue;
            // The first corner's colour stands for the whole triangle. Red is in the lowest byte,
            // then green, then blue.
            var tint = first.isTinted ? renderer.tint : Color.White;
            var paint = new Color((first.color & 255) / 255f * tint.r, (first.color >> 8 & 255) / 255f * tint.g,
                (first.color >> 16 & 255) / 255f * tint.b);
            _faces.Add(new Face(a, b, c, Vector3.Normalize(cross), paint, owner));
        }

        Vector3 At(int corner) => Vector3.Transform(mesh.vertices[mesh.indices[corner]].position, place);
    }

    private List<Overlap> Find()
    {
        List<Overlap> found = [];
        HashSet<(int, int)> known = [];
        // All faces must be registered before the first comparison, since IsSeen looks through
        // them.
        for (int i = 0; i < _faces.Count; i++)
            Register(i);
        foreach (var plane in _planes.Values)
        {
            for (int i = 0; i < plane.Count; i++)
            {
                for (int k = i + 1; k < plane.Count; k++)
                {
                    var (one, other) = (_faces[plane[i]], _faces[plane[k]]);
                    // The cheap tests come first. Normals may differ by about 0.8 degrees. The
                    // pair is noted last, and as two faces can share several cells, the set keeps
                    // them from being reported twice.
                    if (MathF.Abs(Vector3.Dot(one.normal, other.a - one.a)) > Close || Vector3.Dot(one.normal, other.normal) < 0.9999f
                        || !Differ(one.color, other.color) || !MayTouch(one, other) || !known.Add((plane[i], plane[k])))
                        continue;
                    var (middle, area) = Intersect(one, other);
                    if (area >= LeastArea && IsSeen(middle))
                        found.Add(new Overlap(one.owner, other.owner, middle, area));
                }
            }
        }
        return found;
    }

    /// <summary>Notes in which planes and where in the picture a face may be looked for.</summary>
    private void Register(int index)
    {
        var (a, b, c, normal, _, _) = _faces[index];
        var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        var turn = Vector3.Round(normal * 20);
        // A level is 6 mm thick, and a face goes into its own and the next one, so that neighbours
        // across a border still meet. Heights of 5.9 and 6.1 mm fall in levels 0 and 1; they are
        // filed under 0 and 1, and under 1 and 2, and meet in 1.
        int height = (int)MathF.Floor(_faces[index].height / (4 * Close));
        // Covers all the cells that the bounding box touches: from x = 1 to x = 6 these are 0, 1
        // and 2.
        for (int x = (int)MathF.Floor(min.X / Cell); x <= max.X / Cell; x++)
        {
            for (int z = (int)MathF.Floor(min.Z / Cell); z <= max.Z / Cell; z++)
            {
                for (int level = height; level <= height + 1; level++)
                    Put(_planes, ((int)turn.X, (int)turn.Y, (int)turn.Z, level, x, z), index);
            }
        }
        var (flatA, flatB, flatC) = (Flat(a), Flat(b), Flat(c));
        var (low, high) = (Vector2.Min(flatA, Vector2.Min(flatB, flatC)), Vector2.Max(flatA, Vector2.Max(flatB, flatC)));
        for (int x = (int)MathF.Floor(low.X / SeenCell); x <= high.X / SeenCell; x++)
        {
            for (int y = (int)MathF.Floor(low.Y / SeenCell); y <= high.Y / SeenCell; y++)
                Put(_seen, (x, y), index);
        }
    }

    private static void Put<T>(Dictionary<T, List<int>> lists, T key, int index) where T : notnull
    {
        if (!lists.TryGetValue(key, out var list))
            lists[key] = list = [];
        list.Add(index);
    }

    /// <summary>
    /// Drops the depth, so places behind each other in the picture get the same point.
    /// </summary>
    private static Vector2 Flat(Vector3 place) => new(Vector3.Dot(place, Right), Vector3.Dot(place, Up));

    private static bool Differ(Color one, Color other) =>
        MathF.Max(MathF.Abs(one.r - other.r), MathF.Max(MathF.Abs(one.g - other.g), MathF.Abs(one.b - other.b))) * 255 >= LeastContrast;

    /// <summary>
    /// Compares the bounding boxes. The slack is needed because a level face has a box without
    /// height.
    /// </summary>
    private static bool MayTouch(Face one, Face other)
    {
        var low = Vector3.Max(Vector3.Min(one.a, Vector3.Min(one.b, one.c)), Vector3.Min(other.a, Vector3.Min(other.b, other.c)));
        var high = Vector3.Min(Vector3.Max(one.a, Vector3.Max(one.b, one.c)), Vector3.Max(other.a, Vector3.Max(other.b, other.c)));
        return low.X <= high.X + Close && low.Y <= high.Y + Close && low.Z <= high.Z + Close;
    }

    /// <summary>Whether nothing lies between a place and the camera.</summary>
    private bool IsSeen(Vector3 place)
    {
        var point = Flat(place);
        if (!_seen.TryGetValue(((int)MathF.Floor(point.X / SeenCell), (int)MathF.Floor(point.Y / SeenCell)), out var near))
            return true;
        foreach (int index in near)
        {
            var face = _faces[index];
            // How far to go from the place towards the camera to meet the face's plane; negative
            // if it lies behind. The divisor is above zero because Add keeps just faces turned to
            // the camera.
            float away = (face.height - Vector3.Dot(face.normal, place)) / Vector3.Dot(face.normal, ToCamera);
            // The 6 mm keep the overlapping faces themselves from hiding the place.
            if (away > 4 * Close && Holds(Flat(face.a), Flat(face.b), Flat(face.c), point))
                return false;
        }
        return true;
    }

    /// <summary>
    /// The point is on the same side of all three edges, in either winding. Points on an edge count
    /// as inside.
    /// </summary>
    private static bool Holds(Vector2 a, Vector2 b, Vector2 c, Vector2 point)
    {
        float ab = Cross(b - a, point - a), bc = Cross(c - b, point - b), ca = Cross(a - c, point - c);
        return ab >= 0 && bc >= 0 && ca >= 0 || ab <= 0 && bc <= 0 && ca <= 0;
    }

    private static float Cross(Vector2 one, Vector2 other) => one.X * other.Y - one.Y * other.X;

    /// <summary>Cuts one triangle with the sides of the other. Returns the middle and the size of what is left.</summary>
    private static (Vector3 middle, float area) Intersect(Face one, Face other)
    {
        List<Vector3> rest = [one.a, one.b, one.c];
        foreach (var (from, to) in ((Vector3, Vector3)[])[(other.a, other.b), (other.b, other.c), (other.c, other.a)])
        {
            // Points from the edge into the triangle, because the normal comes from the same order
            // of corners.
            var inwards = Vector3.Cross(other.normal, to - from);
            List<Vector3> next = [];
            for (int i = 0; i < rest.Count; i++)
            {
                var (corner, following) = (rest[i], rest[(i + 1) % rest.Count]);
                float here = Vector3.Dot(corner - from, inwards), there = Vector3.Dot(following - from, inwards);
                if (here >= 0)
                    next.Add(corner);
                // Adds the point where the side crosses the edge: distances of 1 and -3 put it a
                // quarter of the way along. A corner exactly on the edge is kept above and not
                // added again.
                if (here > 0 && there < 0 || here < 0 && there > 0)
                    next.Add(Vector3.Lerp(corner, following, here / (here - there)));
            }
            rest = next;
            if (rest.Count < 3)
                return default;
        }
        var (middle, area) = (Vector3.Zero, 0f);
        foreach (var corner in rest)
            middle += corner / rest.Count;
        // The rest is convex, so a fan from its first corner covers it: four corners make two
        // triangles.
        for (int i = 1; i + 1 < rest.Count; i++)
            area += Vector3.Cross(rest[i] - rest[0], rest[i + 1] - rest[0]).Length() / 2;
        return (middle, area);
    }
}
