using System.Diagnostics.CodeAnalysis;
using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>Smooths the edges of a finished picture. With a software renderer, this takes half the time of multisampling.</summary>
internal sealed class EdgeSmoothing : IDisposable
{
    private readonly ShaderProgram _program = new("smooth.vert", "smooth.frag");
    private readonly uint _array = Rlgl.LoadVertexArray();
    private readonly ShaderProgram _enlarging = new("smooth.vert", "enlarge.frag");
    private Picture? _rough, _smooth;

    /// <summary>
    /// Smooths the picture in the window's lower left corner and fills the window with it. Drawing there and copying the picture is much
    /// faster than drawing into another framebuffer.
    /// </summary>
    public void SmoothWindow(int width, int height)
    {
        Fit(ref _rough, width, height);
        Frames.Copy(0, _rough.frame, width, height, Frames.Color);
        if (width == Screen.width && height == Screen.height)
        {
            Draw(_rough);
            return;
        }
        Fit(ref _smooth, width, height);
        Rlgl.EnableFramebuffer(_smooth.frame);
        Draw(_rough);
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Screen.width, Screen.height);
        Draw(_smooth, _enlarging, new Vector2(Screen.width, Screen.height));
    }

    /// <summary>Draws a smoothed picture into the current framebuffer.</summary>
    public void Draw(Picture picture) => Draw(picture, _program, new Vector2(picture.width, picture.height));

    private static void Fit([NotNull] ref Picture? picture, int width, int height)
    {
        if (picture?.width == width && picture.height == height)
            return;
        picture?.Dispose();
        picture = new Picture(width, height, hasDepth: false);
    }

    private void Draw(Picture picture, ShaderProgram program, Vector2 size)
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling(); // its corners run the other way round than those of the world's faces
        program.Use();
        program.Set("pictureSize", size);
        program.SetTexture("picture", 0, picture.texture);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        _program.Dispose();
        _enlarging.Dispose();
        _rough?.Dispose();
        _smooth?.Dispose();
        Rlgl.UnloadVertexArray(_array);
    }
}
