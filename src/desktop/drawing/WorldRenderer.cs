using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>Draws the world as its cameras see it. The interface is drawn on top, after it.</summary>
public sealed class WorldRenderer : IDisposable
{
    public void Draw()
    {
        Rlgl.Viewport(0, 0, Screen.width, Screen.height);
        Raylib.ClearBackground(new Raylib_cs.Color(58, 54, 88, 255));
    }

    /// <summary>Writes what was drawn in this frame to a PNG file.</summary>
    public unsafe void SaveScreenshot(string path)
    {
        Rlgl.DrawRenderBatchActive();
        var pixels = Rlgl.ReadScreenPixels(Screen.width, Screen.height);
        try
        {
            var image = new Image { Data = pixels, Width = Screen.width, Height = Screen.height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
            if (!Raylib.ExportImage(image, path))
                throw new IOException($"The picture can't be written to \"{path}\".");
        }
        finally
        {
            Raylib.MemFree(pixels);
        }
    }

    public void Dispose()
    {
    }
}
