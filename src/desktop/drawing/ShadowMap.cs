using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>How far the sun sees: what lies behind that is in shadow.</summary>
internal sealed class ShadowMap : IDisposable
{
    private const int Size = 1536;

    // Half the width of ground that it covers when the camera stands at the usual distance, and how deep it sees.
    private const float Cover = 21, Depth = 45;

    // The picture shows more ground behind what it looks at than before it.
    private const float Ahead = 4.2f;

    private readonly uint _frame;
    private readonly uint _color;

    public unsafe ShadowMap()
    {
        _frame = Rlgl.LoadFramebuffer();
        texture = Rlgl.LoadTextureDepth(Size, Size, false);
        // Some drivers take no frame without colours. They are never written.
        _color = Rlgl.LoadTexture(null, Size, Size, PixelFormat.UncompressedGrayscale, 1);
        Rlgl.FramebufferAttach(_frame, texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.FramebufferAttach(_frame, _color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
    }

    public uint texture { get; }

    /// <summary>From the world to the map.</summary>
    public Matrix4x4 toMap { get; private set; }

    /// <summary>Turns the map to the sun and the ground that a camera looks at, and empties it. Draw what casts shadows, then call <see cref="End"/>.</summary>
    public void Begin(in CameraView view)
    {
        toMap = Aim(Vector3.Normalize(view.atmosphere.toSun), view);
        Rlgl.EnableFramebuffer(_frame);
        Rlgl.Viewport(0, 0, Size, Size);
        Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableBackfaceCulling();
    }

    public void End()
    {
        Rlgl.EnableBackfaceCulling();
        Rlgl.ColorMask(true, true, true, true);
        Rlgl.DisableFramebuffer();
    }

    public void Dispose()
    {
        Rlgl.UnloadFramebuffer(_frame);
        Rlgl.UnloadTexture(_color);
    }

    private static Matrix4x4 Aim(Vector3 toSun, in CameraView view)
    {
        // In steps of two, so that shadows keep still while the camera draws back.
        float cover = Cover * MathF.Pow(2, MathF.Ceiling(MathF.Log2(Vector3.Distance(view.middle, view.eye) / (Cover * 1.1f))));
        var middle = view.middle + view.ahead * Ahead * cover / Cover;

        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(toSun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY, toSun));
        var up = Vector3.Cross(toSun, side);
        // Moved by whole texels only, or edges would crawl along with the camera.
        float texel = 2 * cover / Size;
        float x = MathF.Round(Vector3.Dot(middle, side) / texel) * texel, y = MathF.Round(Vector3.Dot(middle, up) / texel) * texel;
        float depth = Depth * MathF.Max(1, cover / Cover);
        return new Matrix4x4(
            side.X / cover, up.X / cover, -toSun.X / depth, 0,
            side.Y / cover, up.Y / cover, -toSun.Y / depth, 0,
            side.Z / cover, up.Z / cover, -toSun.Z / depth, 0,
            -x / cover, -y / cover, Vector3.Dot(middle, toSun) / depth, 1);
    }
}
