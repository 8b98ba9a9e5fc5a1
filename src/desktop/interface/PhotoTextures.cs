using Grimsquad.Desktop.Drawing;
using Raylib_cs;

namespace Grimsquad.Desktop.UserInterface;

/// <summary>Uploads photos, such as downloaded ones, when they are first shown.</summary>
internal sealed class PhotoTextures : IDisposable
{
    private readonly List<(WeakReference<RenderTarget> picture, uint texture)> _loaded = [];

    /// <summary>Returns the picture's texture, or 0 if it isn't ready.</summary>
    public uint TextureOf(RenderTarget picture)
    {
        if (picture is { texture: 0, photo: { } photo })
        {
            Sweep();
            picture.texture = Load(photo);
            _loaded.Add((new WeakReference<RenderTarget>(picture), picture.texture));
        }
        return picture.texture;
    }

    public void Dispose()
    {
        foreach (var (_, texture) in _loaded)
            Rlgl.UnloadTexture(texture);
    }

    /// <summary>Frees the textures of photos that are no longer used.</summary>
    private void Sweep() => _loaded.RemoveAll(static entry =>
    {
        bool isGone = !entry.picture.TryGetTarget(out _);
        if (isGone)
            Rlgl.UnloadTexture(entry.texture);
        return isGone;
    });

    /// <summary>
    /// Uploads a photo in the format of the cameras' pictures: colours are multiplied by their alpha, and the bottom row comes first.
    /// </summary>
    private static unsafe uint Load(Bitmap photo)
    {
        var stored = new byte[photo.pixels.Length];
        int row = photo.width * 4;
        for (int i = 0; i < stored.Length; i += 4)
        {
            int to = (photo.height - 1 - i / row) * row + i % row, alpha = photo.pixels[i + 3];
            for (int part = 0; part < 3; part++)
                stored[to + part] = (byte)(photo.pixels[i + part] * alpha / 255);
            stored[to + 3] = (byte)alpha;
        }
        fixed (byte* pixels = stored)
        {
            uint texture = Rlgl.LoadTexture(pixels, photo.width, photo.height, PixelFormat.UncompressedR8G8B8A8, 1);
            Picture.Smooth(texture);
            return texture;
        }
    }
}
