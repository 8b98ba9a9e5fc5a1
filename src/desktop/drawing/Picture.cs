using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>A framebuffer with a texture, to draw into instead of the window.</summary>
internal sealed unsafe class Picture : IDisposable
{
    private readonly uint _depth;

    public Picture(int width, int height, bool hasDepth)
    {
        (this.width, this.height) = (width, height);
        frame = Rlgl.LoadFramebuffer();
        texture = Rlgl.LoadTexture(null, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Smooth(texture);
        Rlgl.FramebufferAttach(frame, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (!hasDepth)
            return;
        _depth = Rlgl.LoadTextureDepth(width, height, true);
        Rlgl.FramebufferAttach(frame, _depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
    }

    public int width { get; }
    public int height { get; }
    public uint frame { get; }
    public uint texture { get; }

    /// <summary>Makes a texture blend neighbouring pixels, and end at its edges instead of repeating.</summary>
    public static void Smooth(uint texture)
    {
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
    }

    public void Dispose()
    {
        // This frees the depth as well.
        Rlgl.UnloadFramebuffer(frame);
        Rlgl.UnloadTexture(texture);
    }
}
