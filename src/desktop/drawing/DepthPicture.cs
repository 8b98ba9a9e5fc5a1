/*
 * Holds depth in a texture that shaders can sample, drawn between Begin and End. CopyTo duplicates
 * the depth into another instance, and Dispose frees the graphics memory.
 */
using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>A square framebuffer for depth alone.</summary>
internal sealed class DepthPicture : IDisposable
{
    private readonly int _size;
    private readonly uint _frame;
    private readonly uint _color;

    public unsafe DepthPicture(int size)
    {
        _size = size;
        _frame = Rlgl.LoadFramebuffer();
        // The false asks for a texture instead of a renderbuffer, which shaders couldn't read.
        texture = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.FramebufferAttach(_frame, texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        // Some drivers don't accept a framebuffer without colours. They are never written.
        _color = Rlgl.LoadTexture(null, size, size, PixelFormat.UncompressedGrayscale, 1);
        Rlgl.FramebufferAttach(_frame, _color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
    }

    public uint texture { get; }

    /// <summary>
    /// Doesn't clear the old depth.
    /// </summary>
    public void Begin()
    {
        Rlgl.EnableFramebuffer(_frame);
        Rlgl.Viewport(0, 0, _size, _size);
        Rlgl.ColorMask(false, false, false, false);
    }

    /// <summary>
    /// Returns to the window's framebuffer but leaves the square viewport set, so the next pass
    /// needs its own.
    /// </summary>
    public void End()
    {
        Rlgl.ColorMask(true, true, true, true);
        Rlgl.DisableFramebuffer();
    }

    /// <summary>
    /// Both must have the same size, as nothing is scaled.
    /// </summary>
    public void CopyTo(DepthPicture other) => Frames.Copy(_frame, other._frame, _size, _size, Frames.Depth);

    public void Dispose()
    {
        // This frees the depth as well.
        Rlgl.UnloadFramebuffer(_frame);
        Rlgl.UnloadTexture(_color);
    }
}
