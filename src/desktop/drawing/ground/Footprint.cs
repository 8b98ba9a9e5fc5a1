namespace Grimsquad.Desktop.Drawing;

/// <summary>The texels of a ground plan that solids stand on, with the number of the solid for each.</summary>
internal sealed class Footprint(int width, int height)
{
    private readonly ushort[] _owners = new ushort[width * height];

    /// <summary>The number of the solid that is being marked, from 1.</summary>
    public ushort owner = 1;

    /// <summary>Marks a triangle. An upright one is a line when seen from above.</summary>
    public void Mark(Vector2 a, Vector2 b, Vector2 c)
    {
        MarkLine(a, b);
        MarkLine(b, c);
        MarkLine(c, a);
        var min = Vector2.Max(Vector2.Min(a, Vector2.Min(b, c)), default);
        var max = Vector2.Min(Vector2.Max(a, Vector2.Max(b, c)), new Vector2(width - 1, height - 1));
        float area = Cross(b - a, c - a);
        if (MathF.Abs(area) < 1)
            return;
        for (int y = (int)min.Y; y <= max.Y; y++)
        {
            for (int x = (int)min.X; x <= max.X; x++)
            {
                var point = new Vector2(x + 0.5f, y + 0.5f);
                if (Cross(b - a, point - a) / area >= 0 && Cross(c - b, point - b) / area >= 0 && Cross(a - c, point - c) / area >= 0)
                    _owners[y * width + x] = owner;
            }
        }
    }

    /// <summary>Whether a solid stands between two places.</summary>
    public bool Blocks(Vector2 from, Vector2 to)
    {
        float length = Vector2.Distance(from, to);
        var step = (to - from) / length;
        for (float at = 1; at < length - 1.5f; at++)
        {
            if (IsTaken(from + step * at))
                return true;
        }
        return false;
    }

    /// <summary>Returns for each texel the distance to the nearest marked one, in texels, and the number of its solid.</summary>
    public (float[] distances, ushort[] owners) Distances()
    {
        const float Straight = 1, Aslant = 1.41421f;
        var distances = new float[width * height];
        for (int i = 0; i < distances.Length; i++)
            distances[i] = _owners[i] != 0 ? 0 : 1e6f;

        void Pass(int from, int end, int step)
        {
            for (int y = from; y != end; y += step)
            {
                for (int x = step > 0 ? 0 : width - 1; x >= 0 && x < width; x += step)
                {
                    int at = y * width + x;
                    Take(at, x - step, y, Straight);
                    Take(at, x, y - step, Straight);
                    Take(at, x - 1, y - step, Aslant);
                    Take(at, x + 1, y - step, Aslant);
                }
            }
        }
        void Take(int at, int x, int y, float step)
        {
            if (x < 0 || y < 0 || x >= width || y >= height)
                return;
            int from = y * width + x;
            if (distances[from] + step < distances[at])
                (distances[at], _owners[at]) = (distances[from] + step, _owners[from]);
        }

        Pass(0, height, 1);
        Pass(height - 1, -1, -1);
        return (distances, _owners);
    }

    private void MarkLine(Vector2 from, Vector2 to)
    {
        int steps = (int)(Vector2.Distance(from, to) * 1.5f) + 1;
        for (int i = 0; i <= steps; i++)
        {
            var at = Vector2.Lerp(from, to, (float)i / steps);
            if (at.X >= 0 && at.Y >= 0 && at.X < width && at.Y < height)
                _owners[(int)at.Y * width + (int)at.X] = owner;
        }
    }

    private bool IsTaken(Vector2 at) =>
        at.X >= 0 && at.Y >= 0 && at.X < width && at.Y < height && _owners[(int)at.Y * width + (int)at.X] != 0;

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
