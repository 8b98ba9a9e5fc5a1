namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// The height of the scenery on each square metre around the middle of the picture. It tells which figures can't be hidden, so that they
/// need no silhouette.
/// </summary>
internal sealed class Skyline
{
    private const int Side = 64;

    /// <summary>Metres between two checks, along a line of sight and across it.</summary>
    private const float Step = 0.7f;

    /// <summary>In metres. Lower scenery hides nobody.</summary>
    private const float Kerb = 0.25f;

    private readonly float[] _tops = new float[Side * Side];
    private int _x, _z;
    private float _highest;

    /// <summary>The highest point of a square metre.</summary>
    public readonly record struct Top(int x, int z, float height);

    public void Clear(Vector3 middle)
    {
        Array.Clear(_tops);
        _highest = 0;
        (_x, _z) = ((int)middle.X - Side / 2, (int)middle.Z - Side / 2);
    }

    public void Raise(ReadOnlySpan<Top> tops)
    {
        foreach (var (x, z, height) in tops)
        {
            if ((uint)(x - _x) >= Side || (uint)(z - _z) >= Side)
                continue;
            ref float top = ref _tops[(z - _z) * Side + x - _x];
            top = MathF.Max(top, height);
            _highest = MathF.Max(_highest, height);
        }
    }

    public void Raise(in Bounds box)
    {
        var (first, last) = Squares(box);
        for (int z = first.z; z <= last.z; z++)
        {
            for (int x = first.x; x <= last.x; x++)
                Raise([new Top(x, z, box.max.Y)]);
        }
    }

    /// <summary>Whether scenery may hide a part of the figure.</summary>
    public bool MayHide(Vector3 feet, Vector3 eye, float girth)
    {
        var way = new Vector2(eye.X - feet.X, eye.Z - feet.Z);
        float length = way.Length(), rise = (eye.Y - feet.Y) / (length - girth);
        way /= length;
        var side = new Vector2(-way.Y, way.X);
        for (float at = 0; at < length; at += Step)
        {
            // The height of the lowest line of sight to any part of the figure.
            float height = feet.Y + MathF.Max(Kerb, (at - girth) * rise);
            if (height > _highest)
                return false;
            float reach = girth * (1 - at / length);
            for (float aside = -reach; aside <= reach; aside += Step)
            {
                var place = new Vector2(feet.X, feet.Z) + way * at + side * aside;
                int x = (int)(place.X - _x), z = (int)(place.Y - _z);
                if ((uint)x >= Side || (uint)z >= Side || _tops[z * Side + x] > height)
                    return true;
            }
        }
        return false;
    }

    /// <summary>Returns the highest point of each square metre that has faces.</summary>
    public static Top[] Of(ReadOnlySpan<Vertex> corners, ReadOnlySpan<int> faces)
    {
        Dictionary<(int x, int z), float> tops = [];
        for (int i = 0; i < faces.Length; i += 3)
        {
            Vector3 a = corners[faces[i]].position, b = corners[faces[i + 1]].position, c = corners[faces[i + 2]].position;
            var box = new Bounds(Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
            if (box.max.Y < Kerb)
                continue;
            var (first, last) = Squares(box);
            for (int z = first.z; z <= last.z; z++)
            {
                for (int x = first.x; x <= last.x; x++)
                    tops[(x, z)] = MathF.Max(box.max.Y, tops.GetValueOrDefault((x, z)));
            }
        }
        return [.. tops.Select(static top => new Top(top.Key.x, top.Key.z, top.Value))];
    }

    private static ((int x, int z) first, (int x, int z) last) Squares(in Bounds box) => (
        ((int)MathF.Floor(box.min.X), (int)MathF.Floor(box.min.Z)),
        ((int)MathF.Floor(box.max.X), (int)MathF.Floor(box.max.Z)));
}
