using System.Security.Cryptography;
using StbImageSharp;

namespace Grimsquad.Services;

/// <summary>Downloaded images are kept as files that are named by the MD5 of their content, as the publisher tells it.</summary>
public sealed partial class Http
{
    private static string imgCachePath => Path.Combine(Folders.cache, "Imgs");

    /// <summary>Takes the image from the cache if it is there. Without a proper name it is not kept.</summary>
    public void Load(string path, Action<Bitmap> onSuccess, Action onFailed, string postData, int timeout, string cacheName)
    {
        if (string.IsNullOrEmpty(path))
        {
            Debug.LogError("Address is void!");
            return;
        }
        StartRoutine(ReadCached(cacheName) is { } cached
            ? Later(() => onSuccess(cached))
            : LoadWebFile(path, bytes =>
            {
                if (ConvertToImg(bytes) is not { } image)
                {
                    Debug.LogWarning($"What stands at {path} is no image.");
                    onFailed();
                    return;
                }
                Keep(cacheName, bytes);
                onSuccess(image);
            }, onFailed, postData, timeout));
    }

    /// <summary>Reads a PNG or JPEG image; gives none for anything else.</summary>
    public static Bitmap? ConvertToImg(byte[] data)
    {
        try
        {
            var image = ImageResult.FromMemory(data, ColorComponents.RedGreenBlueAlpha);
            return new Bitmap(image.Width, image.Height, image.Data);
        }
        catch (Exception exception) when (exception is InvalidOperationException or IndexOutOfRangeException or ArgumentException or EndOfStreamException)
        {
            return null;
        }
    }

    private static IEnumerator<Wait?> Later(Action action)
    {
        yield return null;
        action();
    }

    private static Bitmap? ReadCached(string name)
    {
        if (!IsDigest(name))
            return null;
        string file = Path.Combine(imgCachePath, name);
        if (!File.Exists(file))
            return null;
        var bytes = File.ReadAllBytes(file);
        return IsNameOf(bytes, name) ? ConvertToImg(bytes) : null;
    }

    private static void Keep(string name, byte[] bytes)
    {
        if (!IsDigest(name) || !IsNameOf(bytes, name))
            return;
        Directory.CreateDirectory(imgCachePath);
        SafeFile.Write(Path.Combine(imgCachePath, name), bytes);
    }

    private static bool IsNameOf(byte[] bytes, string name) => Convert.ToHexStringLower(MD5.HashData(bytes)) == name;

    private static bool IsDigest(string name) => name.Length == 32 && name.All(char.IsAsciiHexDigitLower);
}
