using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// Collects untextured triangles and draws them in order. Covering and glowing ones can be mixed: colours are multiplied by their alpha,
/// and glowing ones then have a lower alpha.
/// </summary>
internal sealed unsafe class EffectBatch : IDisposable
{
    private const int Most = 3 * 16384, Buffers = 4;

    /// <summary>How much fainter effects are in front of the squad and giants. It is a lot, because a blast has many layers.</summary>
    private const float Spared = 0.93f;

    /// <summary>
    /// How much of the background a glowing colour covers, as a share of its alpha. Without it, overlapping flashes and flames would add up
    /// to white. With it, they approach their own colour, 1 / Veil times as bright.
    /// </summary>
    private const float Veil = 0.65f;

    /// <summary>The colour of the edges that set signs off from the ground.</summary>
    public static readonly Color Dark = Color.Hex("1D1830");

    private readonly ShaderProgram _program = new("effect.vert", "effect.frag");
    private readonly Corner[] _corners = new Corner[Most];
    private readonly (uint array, uint buffer)[] _buffers = new (uint, uint)[Buffers];
    private int _buffer;
    private int _count;

    private readonly record struct Corner(Vector3 position, uint color);

    public EffectBatch()
    {
        for (int i = 0; i < Buffers; i++)
        {
            uint array = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(array);
            uint buffer = Rlgl.LoadVertexBuffer(null, Most * sizeof(Corner), true);
            Rlgl.SetVertexAttribute(0, 3, Rlgl.FLOAT, false, sizeof(Corner), 0);
            Rlgl.EnableVertexAttribute(0);
            Rlgl.SetVertexAttribute(1, 4, Rlgl.UNSIGNED_BYTE, true, sizeof(Corner), 12);
            Rlgl.EnableVertexAttribute(1);
            _buffers[i] = (array, buffer);
        }
        Rlgl.DisableVertexArray();
    }

    /// <summary>Whether effects are fainter in front of the squad and giants. Their pixels have to be marked then.</summary>
    public bool sparesFighters { get; set; }

    /// <summary>The camera's position and axes.</summary>
    public Vector3 eye { get; private set; }
    public Vector3 right { get; private set; }
    public Vector3 up { get; private set; }

    public void Begin(Camera camera, in Matrix4x4 toPicture)
    {
        eye = camera.transform.position;
        right = camera.transform.right;
        up = camera.transform.up;
        _program.Use();
        _program.Set("toPicture", toPicture);
    }

    /// <summary>Converts a colour to the format of the batch.</summary>
    public static uint Paint(Color color, bool shines = false)
    {
        float alpha = Math.Clamp(color.a, 0, 1);
        return new Color(color.r * alpha, color.g * alpha, color.b * alpha, shines ? Veil * alpha : alpha).ToBytes();
    }

    public Vector3 TowardsEye(Vector3 point, float distance) => point + Vector3.Normalize(eye - point) * distance;

    public void Triangle(Vector3 a, Vector3 b, Vector3 c, uint paintA, uint paintB, uint paintC)
    {
        if (_count + 3 > Most)
            Flush();
        _corners[_count++] = new Corner(a, paintA);
        _corners[_count++] = new Corner(b, paintB);
        _corners[_count++] = new Corner(c, paintC);
    }

    public void Triangle(Vector3 a, Vector3 b, Vector3 c, uint paint) => Triangle(a, b, c, paint, paint, paint);

    /// <summary>Adds a quad. The first two corners have one colour and the others another.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, uint start, uint end)
    {
        Triangle(a, b, c, start, start, end);
        Triangle(a, c, d, start, end, end);
    }

    /// <summary>Adds a disc in the plane of two axes, with one colour in the middle and another at the rim.</summary>
    public void Disc(Vector3 center, Vector3 xAxis, Vector3 yAxis, uint middle, uint rim, int corners = 16)
    {
        var last = center + yAxis;
        for (int i = 1; i <= corners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / corners);
            var next = center + xAxis * sin + yAxis * cos;
            Triangle(center, last, next, middle, rim, rim);
            last = next;
        }
    }

    /// <summary>Adds a horizontal ring.</summary>
    public void Ring(Vector3 center, float innerRadius, float outerRadius, uint inner, uint outer, int corners = 40)
    {
        var last = Vector3.UnitZ;
        for (int i = 1; i <= corners; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / corners);
            var next = new Vector3(sin, 0, cos);
            Quad(center + last * innerRadius, center + next * innerRadius,
                center + next * outerRadius, center + last * outerRadius, inner, outer);
            last = next;
        }
    }

    /// <summary>Adds a streak that faces the camera.</summary>
    public void Beam(Vector3 from, Vector3 to, float startWidth, float endWidth, uint start, uint end)
    {
        var side = Vector3.Cross(to - from, eye - from);
        float length = side.Length();
        if (length < 1e-6f)
            return;
        side /= length * 2;
        Quad(from - side * startWidth, from + side * startWidth, to + side * endWidth, to - side * endWidth, start, end);
    }

    public void Flush()
    {
        if (_count == 0)
            return;
        _buffer = (_buffer + 1) % Buffers;
        var (array, buffer) = _buffers[_buffer];
        fixed (Corner* first = _corners)
            Rlgl.UpdateVertexBuffer(buffer, first, _count * sizeof(Corner), 0);
        Rlgl.EnableVertexArray(array);
        if (sparesFighters)
        {
            PixelMarks.KeepFrom(PixelMark.Giant);
            _program.Set("spared", Spared);
            Rlgl.DrawVertexArray(0, _count);
            _program.Set("spared", 0f);
            PixelMarks.KeepBelow(PixelMark.Giant);
        }
        Rlgl.DrawVertexArray(0, _count);
        if (sparesFighters)
            PixelMarks.Stop();
        _count = 0;
    }

    public void Dispose()
    {
        foreach (var (array, buffer) in _buffers)
        {
            Rlgl.UnloadVertexArray(array);
            Rlgl.UnloadVertexBuffer(buffer);
        }
        _program.Dispose();
    }
}
