/*
 * Copies colour or depth on the graphics card, from the lower left corner of one framebuffer to
 * the same rectangle of another, without scaling.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>Copies pictures between framebuffers. 0 is the window.</summary>
internal static partial class Frames
{
    /// <summary>
    /// These are OpenGL's buffer bits.
    /// </summary>
    public const int Color = 0x4000, Depth = 0x100;

    private const uint ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9;

    public static void Copy(uint from, uint to, int width, int height, int what)
    {
        Rlgl.BindFramebuffer(ReadFramebuffer, from);
        Rlgl.BindFramebuffer(DrawFramebuffer, to);
        BlitFramebuffer(0, 0, width, height, 0, 0, width, height, what);
        // Unbinds both targets, so the window is current afterwards, whatever was bound before.
        Rlgl.DisableFramebuffer();
    }

    // The package declares this function without its parameters.
    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    private static partial void BlitFramebuffer(int fromX, int fromY, int fromWidth,
        int fromHeight, int toX, int toY, int toWidth, int toHeight, int buffers);
}
