using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// The distances that the sun sees: whatever lies behind them is in shadow. Static solids are drawn into a map of their own, which is kept
/// until the camera has moved some way. Each frame starts with a copy of it.
/// </summary>
internal sealed class ShadowMap : IDisposable
{
    private const int Size = 1536;

    // In metres: the map's depth, the farthest ground that it covers, and the steps in which it follows the camera.
    private const float Depth = 60, Farthest = 60, Step = 4;

    // In metres. Objects of this height just outside the picture may still cast shadows into it.
    private const float Height = 3;

    private readonly DepthPicture _scenery = new(Size);
    private readonly DepthPicture _all = new(Size);
    private Aim _aim;

    public ShadowMap()
    {
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        OpenGl.CompareDepths(texture);
    }

    private readonly record struct Aim(Vector3 toSun, Vector2 middle, Vector2 half, int staticChanges, bool isEmpty);

    public uint texture => _all.texture;

    /// <summary>Whether there are shadows. Without them the map is empty, and everything is in the sun.</summary>
    public static bool isUsed => Screen.hasShadows && OpenGl.isKnown;

    /// <summary>Transforms places in the world to those in the map.</summary>
    public Matrix4x4 toMap { get; private set; }

    /// <summary>Aims the map at the ground that the camera sees. Returns whether static solids have to be drawn again.</summary>
    public bool Follow(in CameraView view)
    {
        var toSun = Vector3.Normalize(view.atmosphere.toSun);
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(toSun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY, toSun));
        var up = Vector3.Cross(toSun, side);

        var (min, max) = Outline(view, side, up);
        // The map moves by whole texels and keeps its size if it can, or the edges of shadows would crawl when the camera moves.
        var half = Ceiling((max - min) / 2 / Step) * Step + new Vector2(Step / 2);
        if (_aim.half - half is { X: >= 0 and <= Step, Y: >= 0 and <= Step })
            half = _aim.half;
        var texel = 2 * half / Size;
        var step = Round(new Vector2(Step) / texel) * texel;
        var middle = Round((min + max) / 2 / step) * step;

        var aim = new Aim(toSun, middle, half, MeshRenderer.staticChanges, !isUsed);
        if (aim == _aim)
            return false;
        _aim = aim;
        toMap = new Matrix4x4(
            side.X / half.X, up.X / half.Y, -toSun.X / Depth, 0,
            side.Y / half.X, up.Y / half.Y, -toSun.Y / Depth, 0,
            side.Z / half.X, up.Z / half.Y, -toSun.Z / Depth, 0,
            -middle.X / half.X, -middle.Y / half.Y, Vector3.Dot(view.middle, toSun) / Depth, 1);
        return true;
    }

    /// <summary>Begins to draw the static solids, which are kept for the next frames.</summary>
    public void BeginScenery()
    {
        _scenery.Begin();
        Rlgl.ClearScreenBuffers();
        KeepEdgeClear();
        // Awnings and leaves have no lower faces.
        Rlgl.DisableBackfaceCulling();
    }

    public void BeginMoving()
    {
        Rlgl.EnableBackfaceCulling();
        Rlgl.DisableScissorTest();
        _scenery.CopyTo(_all);
        _all.Begin();
        KeepEdgeClear();
    }

    public void End()
    {
        Rlgl.DisableScissorTest();
        _all.End();
    }

    public void Dispose()
    {
        _scenery.Dispose();
        _all.Dispose();
    }

    /// <summary>
    /// Leaves the map's outermost texels without shadow. The ground outside the map is as bright as they are, so a shadow in them would
    /// become an endless stripe.
    /// </summary>
    private static void KeepEdgeClear()
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(1, 1, Size - 2, Size - 2);
    }

    /// <summary>Finds what the map has to cover: the ground in the picture, and what stands on it.</summary>
    private static (Vector2 min, Vector2 max) Outline(in CameraView view, Vector3 side, Vector3 up)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int corner = 0; corner < 4; corner++)
        {
            var sight = view.camera.ScreenToRay(new Vector2(corner % 2 * view.camera.pixelWidth, corner / 2 * view.camera.pixelHeight));
            if (!sight.TryMeetHeight(0, out var ground) || Vector3.Distance(ground, view.eye) > Farthest)
                ground = sight.At(Farthest);
            for (int end = 0; end < 2; end++)
            {
                var point = ground + new Vector3(0, end * Height, 0);
                var seen = new Vector2(Vector3.Dot(point, side), Vector3.Dot(point, up));
                (min, max) = (Vector2.Min(min, seen), Vector2.Max(max, seen));
            }
        }
        return (min, max);
    }

    private static Vector2 Round(Vector2 value) => new(MathF.Round(value.X), MathF.Round(value.Y));
    private static Vector2 Ceiling(Vector2 value) => new(MathF.Ceiling(value.X), MathF.Ceiling(value.Y));
}
