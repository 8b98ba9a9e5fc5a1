using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// How far the sun sees: what lies behind that is in shadow. What never moves is drawn into a map of its own,
/// which serves until the camera has gone some way; each frame starts from a copy of it.
/// </summary>
internal sealed class ShadowMap : IDisposable
{
    private const int Size = 1536;

    // Half the width of ground that it covers when the camera stands at the usual distance, how deep it sees, and in what steps it follows.
    private const float Cover = 23, Depth = 45, Step = 4;

    // The picture shows more ground behind what it looks at than before it.
    private const float Ahead = 4.2f;

    private readonly DepthPicture _scenery = new(Size);
    private readonly DepthPicture _all = new(Size);
    private Aim _aim;

    private readonly record struct Aim(Vector3 toSun, float cover, float x, float y, int mask, int staticChanges);

    public uint texture => _all.texture;

    /// <summary>From the world to the map.</summary>
    public Matrix4x4 toMap { get; private set; }

    /// <summary>Turns the map to the sun and the ground that a camera looks at. True when the scenery must be drawn anew.</summary>
    public bool Follow(in CameraView view)
    {
        var toSun = Vector3.Normalize(view.atmosphere.toSun);
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(toSun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY, toSun));
        var up = Vector3.Cross(toSun, side);

        // In steps of two, so that shadows keep still while the camera draws back.
        float cover = Cover * MathF.Pow(2, MathF.Ceiling(MathF.Log2(Vector3.Distance(view.middle, view.eye) / Cover)));
        var middle = view.middle + view.ahead * Ahead * cover / Cover;
        // By whole texels only, or edges would crawl along with the camera.
        float texel = 2 * cover / Size, step = MathF.Round(Step / texel) * texel;
        float x = MathF.Round(Vector3.Dot(middle, side) / step) * step, y = MathF.Round(Vector3.Dot(middle, up) / step) * step;

        var aim = new Aim(toSun, cover, x, y, view.camera.mask, MeshRenderer.staticChanges);
        if (aim == _aim)
            return false;
        _aim = aim;
        float depth = Depth * MathF.Max(1, cover / Cover);
        toMap = new Matrix4x4(
            side.X / cover, up.X / cover, -toSun.X / depth, 0,
            side.Y / cover, up.Y / cover, -toSun.Y / depth, 0,
            side.Z / cover, up.Z / cover, -toSun.Z / depth, 0,
            -x / cover, -y / cover, Vector3.Dot(middle, toSun) / depth, 1);
        return true;
    }

    /// <summary>What is drawn now is kept for the next frames, too.</summary>
    public void BeginScenery()
    {
        _scenery.Begin();
        Rlgl.ClearScreenBuffers();
        // Awnings and leaves are open from below.
        Rlgl.DisableBackfaceCulling();
    }

    public void BeginMoving()
    {
        Rlgl.EnableBackfaceCulling();
        _scenery.CopyTo(_all);
        _all.Begin();
    }

    public void End() => _all.End();

    public void Dispose()
    {
        _scenery.Dispose();
        _all.Dispose();
    }
}
