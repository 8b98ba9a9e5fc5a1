using Raylib_cs;

namespace Grimsquad.Desktop.UserInterface;

/// <summary>Brings pictures that came from elsewhere to the graphics card when they are first seen.</summary>
internal sealed class PhotoTextures : IDisposable
{
    private readonly List<(WeakReference<RenderTarget> picture, uint texture)> _loaded = [];

    /// <summary>0 for one that isn't there yet.</summary>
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

    /// <summary>Lets go of pictures that nobody holds any more.</summary>
    private void Sweep() => _loaded.RemoveAll(static entry =>
    {
        bool isGone = !entry.picture.TryGetTarget(out _);
        if (isGone)
            Rlgl.UnloadTexture(entry.texture);
        return isGone;
    });

    /// <summary>Stores it as cameras do: colours times their alpha, rows from the bottom up.</summary>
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
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            return texture;
        }
    }
}
