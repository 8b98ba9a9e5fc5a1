using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>Softens the edges of a finished picture. It costs a software renderer half of what finer sampling would.</summary>
internal sealed class EdgeSmoothing : IDisposable
{
    private readonly ShaderProgram _program = new("smooth.vert", "smooth.frag");
    private readonly uint _array = Rlgl.LoadVertexArray();
    private Picture? _window;

    /// <summary>Smooths what stands in the window. Drawing there first and copying it is much cheaper than drawing elsewhere.</summary>
    public void SmoothWindow()
    {
        if (_window?.width != Screen.width || _window.height != Screen.height)
        {
            _window?.Dispose();
            _window = new Picture(Screen.width, Screen.height, hasDepth: false);
        }
        Frames.Copy(0, _window.frame, _window.width, _window.height, Frames.Color);
        Draw(_window);
    }

    /// <summary>Draws a picture, smoothed, into the frame that is bound.</summary>
    public void Draw(Picture picture)
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling(); // the world's faces turn the other way round than this one
        _program.Use();
        _program.Set("pictureSize", new Vector2(picture.width, picture.height));
        _program.SetTexture("picture", 0, picture.texture);
        Rlgl.EnableVertexArray(_array);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.EnableBackfaceCulling();
    }

    public void Dispose()
    {
        _program.Dispose();
        _window?.Dispose();
        Rlgl.UnloadVertexArray(_array);
    }
}
