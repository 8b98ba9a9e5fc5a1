namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// Puddles that rain leaves on the streets. They repeat all over the world just above the height of a road, so whatever is higher hides them.
/// Where there is open water, each stretch of the world has a mesh of its own, without those that would float.
/// </summary>
internal sealed class Puddles : IDisposable
{
    private const float Area = 50, Lift = 0.016f;
    private const int Count = 34;

    private static readonly Color Rim = Color.Hex("434662"), Water = Color.Hex("4A5378").Glowing(0.06f);

    private readonly GpuMesh _mesh = new(Build(default));

    /// <summary>Those near water, for as long as it stays the same.</summary>
    private readonly Dictionary<(float x, float z), GpuMesh> _shores = [];
    private (int count, OpenWater? last) _waters;

    public void Draw(ShaderProgram program, in CameraView view)
    {
        var waters = OpenWater.shown;
        if (_waters != (waters.Length, waters.IsEmpty ? null : waters[^1]))
        {
            Forget();
            _waters = (waters.Length, waters.IsEmpty ? null : waters[^1]);
        }
        var corner = new Vector2(view.middle.X, view.middle.Z) / Area - new Vector2(0.5f);
        for (int x = 0; x <= 1; x++)
        {
            for (int z = 0; z <= 1; z++)
            {
                var place = new Vector3((MathF.Floor(corner.X) + x) * Area, Lift, (MathF.Floor(corner.Y) + z) * Area);
                program.Set("place", Matrix4x4.CreateTranslation(place));
                MeshAt(place).Draw();
            }
        }
    }

    public void Dispose()
    {
        Forget();
        _mesh.Dispose();
    }

    private GpuMesh MeshAt(Vector3 place)
    {
        if (_waters.count == 0)
            return _mesh;
        if (!_shores.TryGetValue((place.X, place.Z), out var mesh))
            _shores[(place.X, place.Z)] = mesh = new GpuMesh(Build(place));
        return mesh;
    }

    private void Forget()
    {
        foreach (var mesh in _shores.Values)
            mesh.Dispose();
        _shores.Clear();
    }

    private static bool Floats(Vector3 place, float radius)
    {
        foreach (var water in OpenWater.shown)
        {
            if (water.Touches(place, radius))
                return true;
        }
        return false;
    }

    /// <param name="place">Where it is to lie: what would float there is left out.</param>
    private static Mesh Build(Vector3 place)
    {
        const int Corners = 11;
        var chance = new Generator(11);
        var builder = new MeshBuilder();
        Span<Vector3> rim = stackalloc Vector3[Corners], water = stackalloc Vector3[Corners];
        for (int i = 0; i < Count; i++)
        {
            var center = new Vector3(chance.Range(0, Area), 0, chance.Range(0, Area));
            float radius = chance.Range(0.4f, 1.1f), turn = chance.Range(0, MathF.Tau);
            var stretch = i % 2 == 0 ? new Vector3(1.7f, 0, 0.7f) : new Vector3(0.7f, 0, 1.7f);
            for (int k = 0; k < Corners; k++)
            {
                var (sin, cos) = MathF.SinCos(turn + k * MathF.Tau / Corners);
                var corner = new Vector3(sin, 0, cos) * stretch * radius * chance.Range(0.75f, 1.15f);
                rim[k] = center + corner;
                water[k] = center + corner * 0.8f + new Vector3(-0.04f, 0.003f, -0.04f);
            }
            if (Floats(place + center, radius * 1.7f))
                continue;
            builder.Face(rim, Rim, center - Vector3.UnitY);
            builder.Face(water, Water, center - Vector3.UnitY);
        }
        return builder.Build();
    }
}
