namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// Computes how much light of the static lamps reaches each place on the ground past the walls, and how open the place is: it is darker
/// beside walls and under things.
/// </summary>
internal sealed class GroundLight
{
    // Texels per metre, and the most texels along a side. A larger scene gets a coarser map.
    private const float Fineness = 3;
    private const int MostTexels = 2048;
    private const float Margin = 4;

    /// <summary>
    /// The height in metres of the lamps in the streets. They shine over all that is lower, such as trucks and kiosks, and on their roofs.
    /// </summary>
    private const float LampHeight = 4;

    // The reach in metres and the darkness of the shade beside walls, and beside smaller things.
    private const float WallReach = 2.4f, WallShade = 0.62f, ThingReach = 0.6f, ThingShade = 0.65f;

    private readonly List<(MeshRenderer solid, Mesh mesh, Matrix4x4 place)> _solids = [];

    // The distance from each texel to the nearest wall and thing, and the number of its solid.
    private (float[] distances, ushort[] owners) _walls, _things;
    private readonly List<(Vector2 at, float radius, Vector3 light)> _lamps = [];
    private readonly Vector2 _corner;
    private byte[] _part = [];
    private readonly float _fineness;

    public GroundLight(ReadOnlySpan<MeshRenderer> solids, ReadOnlySpan<PointLight> lamps)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var solid in solids)
        {
            if (!solid.isStatic)
                continue;
            var toWorld = solid.transform.toWorld;
            var bounds = solid.mesh.bounds.Through(toWorld);
            min = Vector2.Min(min, new Vector2(bounds.min.X, bounds.min.Z));
            max = Vector2.Max(max, new Vector2(bounds.max.X, bounds.max.Z));
            if (solid.castsShadow)
                _solids.Add((solid, solid.mesh, toWorld));
        }
        foreach (var lamp in lamps)
        {
            if (!lamp.isStatic)
                continue;
            var place = lamp.transform.position;
            _lamps.Add((new Vector2(place.X, place.Z), lamp.radius, Atmosphere.Light(lamp.color, lamp.intensity)));
        }
        if (min.X > max.X)
            min = max = default;

        _corner = min - new Vector2(Margin);
        var size = max - min + new Vector2(2 * Margin);
        _fineness = MathF.Min(Fineness, MostTexels / MathF.Max(size.X, size.Y));
        (width, height) = ((int)(size.X * _fineness), (int)(size.Y * _fineness));
        place = new Vector4(_corner, _fineness / width, _fineness / height);
        pixels = new byte[width * height * 4];
    }

    public int width { get; }
    public int height { get; }

    /// <summary>Red, green and blue are the square root of a quarter of the light. Alpha is the openness.</summary>
    public byte[] pixels { get; }

    /// <summary>X and z of its corner, and 1 / its size in metres.</summary>
    public Vector4 place { get; }

    public GroundLight Draw()
    {
        var walls = new Footprint(width, height);
        var things = new Footprint(width, height);
        var tall = new Footprint(width, height); // the walls that keep light off
        for (int i = 0; i < _solids.Count; i++)
        {
            var (_, mesh, toWorld) = _solids[i];
            walls.owner = things.owner = (ushort)Math.Min(i + 1, ushort.MaxValue);
            Mark(mesh, toWorld, walls, things, mesh.bounds.Through(toWorld).max.Y > LampHeight ? tall : null);
        }
        var toWalls = Task.Run(walls.Distances);
        _things = things.Distances();
        _walls = toWalls.Result;

        Parallel.For(0, height, () => new Vector3[width], (y, _, lights) =>
        {
            LightRow(y, lights, tall);
            for (int x = 0; x < width; x++)
            {
                int at = y * width + x;
                var light = Vector3.SquareRoot(lights[x] / 4);
                var texel = pixels.AsSpan(at * 4, 4);
                texel[0] = ToByte(light.X);
                texel[1] = ToByte(light.Y);
                texel[2] = ToByte(light.Z);
                texel[3] = ToByte(OpennessAt(at, false));
            }
            return lights;
        }, static _ => { });
        return this;
    }

    /// <summary>Marks the ground under all faces that reach down to it. Awnings and tree tops don't.</summary>
    private void Mark(Mesh mesh, in Matrix4x4 toWorld, Footprint walls, Footprint things, Footprint? tall)
    {
        for (int i = 0; i < mesh.indices.Length; i += 3)
        {
            var a = Vector3.Transform(mesh.vertices[mesh.indices[i]].position, toWorld);
            var b = Vector3.Transform(mesh.vertices[mesh.indices[i + 1]].position, toWorld);
            var c = Vector3.Transform(mesh.vertices[mesh.indices[i + 2]].position, toWorld);
            float low = MathF.Min(a.Y, MathF.Min(b.Y, c.Y)), high = MathF.Max(a.Y, MathF.Max(b.Y, c.Y));
            if (low > 1 || high < 0.25f)
                continue;
            var onA = ToTexel(a);
            var onB = ToTexel(b);
            var onC = ToTexel(c);
            bool isWall = high > 2.2f && (Vector2.Distance(onA, onB) > _fineness || Vector2.Distance(onB, onC) > _fineness);
            (isWall ? walls : things).Mark(onA, onB, onC);
            if (isWall)
                tall?.Mark(onA, onB, onC);
        }
    }

    /// <summary>Updates the shade around a solid, which goes with it. The returned pixels are valid until the next call.</summary>
    public (int x, int y, int width, int height, byte[] pixels) Refresh(MeshRenderer solid)
    {
        var bounds = solid.mesh.bounds.Through(solid.transform.toWorld);
        var reach = new Vector3(WallReach);
        var end = new Vector2(width - 1, height - 1);
        var first = Vector2.Clamp(ToTexel(bounds.min - reach), default, end);
        var last = Vector2.Clamp(ToTexel(bounds.max + reach), default, end);
        var (x, y) = ((int)first.X, (int)first.Y);
        var (wide, high) = ((int)last.X - x + 1, (int)last.Y - y + 1);
        if (_part.Length < wide * high * 4)
            _part = new byte[wide * high * 4];
        for (int row = 0; row < high; row++)
        {
            int from = (y + row) * width + x;
            for (int i = from; i < from + wide; i++)
                pixels[i * 4 + 3] = ToByte(OpennessAt(i, true));
            pixels.AsSpan(from * 4, wide * 4).CopyTo(_part.AsSpan(row * wide * 4));
        }
        return (x, y, wide, high, _part);
    }

    private float OpennessAt(int texel, bool fades) =>
        (1 - Shade(_walls.distances[texel], WallReach, WallShade) * (fades ? SolidityOf(_walls.owners[texel]) : 1))
        * (1 - Shade(_things.distances[texel], ThingReach, ThingShade) * (fades ? SolidityOf(_things.owners[texel]) : 1));

    private float SolidityOf(ushort owner) => owner != 0 && _solids[owner - 1].solid.alpha <= 0 ? 0 : 1;

    private Vector2 ToTexel(Vector3 point) => (new Vector2(point.X, point.Z) - _corner) * _fineness;

    private float Shade(float texels, float reach, float strength)
    {
        float near = MathF.Max(0, 1 - texels / _fineness / reach);
        return strength * near * near;
    }

    /// <summary>Adds up the light that reaches each texel of a row.</summary>
    private void LightRow(int y, Vector3[] lights, Footprint tall)
    {
        Array.Clear(lights);
        foreach (var (at, radius, color) in _lamps)
        {
            var lamp = (at - _corner) * _fineness;
            float reach = radius * _fineness, away = y + 0.5f - lamp.Y, half = reach * reach - away * away;
            if (half <= 0)
                continue;
            half = MathF.Sqrt(half);
            for (int x = Math.Max(0, (int)(lamp.X - half)); x < Math.Min(width, lamp.X + half); x++)
            {
                var texel = new Vector2(x + 0.5f, y + 0.5f);
                float near = 1 - Vector2.DistanceSquared(lamp, texel) / (reach * reach);
                if (near > 0 && !tall.Blocks(lamp, texel))
                    lights[x] += color * near * near * near;
            }
        }
    }

    private static byte ToByte(float share) => (byte)(Math.Clamp(share, 0, 1) * 255 + 0.5f);
}
