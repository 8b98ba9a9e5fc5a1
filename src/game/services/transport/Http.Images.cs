using System.Security.Cryptography;
using StbImageSharp;

namespace Grimsquad.Services;

/// <summary>Downloaded images are kept as files that are named by the MD5 of their content, as the publisher tells it.</summary>
public sealed partial class Http
{
    /// <summary>In pixels.</summary>
    private const int LargestSide = 4096;

    private static string imgCachePath => Path.Combine(Folders.cache, "Imgs");

    /// <summary>Takes the image from the cache if it is there. By any name but its digest it is shown and not kept.</summary>
    public void Load(string path, Action<Bitmap> onSuccess, Action onFailed, string postData, int timeout, string cacheName)
    {
        if (string.IsNullOrEmpty(path))
        {
            Debug.LogError("Address is void!");
            return;
        }
        if (ReadCached(cacheName) is { } cached)
            StartRoutine(Decode(path, cached, onSuccess, onFailed));
        else
            StartRoutine(LoadWebFile(path, bytes => StartRoutine(Decode(path, bytes, image =>
            {
                onSuccess(image);
                Keep(cacheName, bytes);
            }, onFailed)), onFailed, postData, timeout));
    }

    /// <summary>Reads a PNG or JPEG image; gives none for anything else, or for one that is larger than any screen.</summary>
    public static Bitmap? ConvertToImg(byte[] data)
    {
        try
        {
            using var stream = new MemoryStream(data);
            if (ImageInfo.FromStream(stream) is not { } info || info.Width > LargestSide || info.Height > LargestSide)
                return null;
            var image = ImageResult.FromMemory(data, ColorComponents.RedGreenBlueAlpha);
            return new Bitmap(image.Width, image.Height, image.Data);
        }
        catch (Exception exception) when (exception is InvalidOperationException or IndexOutOfRangeException or ArgumentException or EndOfStreamException)
        {
            return null;
        }
    }

    /// <summary>Reads an image beside the game, which doesn't wait for it.</summary>
    private static IEnumerator<Wait?> Decode(string path, byte[] bytes, Action<Bitmap> onSuccess, Action onFailed)
    {
        var image = Task.Run(() => ConvertToImg(bytes));
        do
            yield return null;
        while (!image.IsCompleted);
        if (image.IsCompletedSuccessfully && image.Result is { } read)
        {
            onSuccess(read);
            yield break;
        }
        Debug.LogWarning($"What stands at {path} is no image that can be shown.");
        onFailed();
    }

    private static byte[]? ReadCached(string name)
    {
        if (!IsDigest(name))
            return null;
        string file = Path.Combine(imgCachePath, name);
        byte[] bytes;
        try
        {
            bytes = File.ReadAllBytes(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return null;
        }
        return IsNameOf(bytes, name) ? bytes : null;
    }

    private static void Keep(string name, byte[] bytes)
    {
        if (!IsNameOf(bytes, name))
            return; // it would never be found
        try
        {
            Directory.CreateDirectory(imgCachePath);
            SafeFile.Write(Path.Combine(imgCachePath, name), bytes);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"An image can't be kept, and is loaded again next time: {exception.Message}");
        }
    }

    private static bool IsNameOf(byte[] bytes, string name) => Convert.ToHexStringLower(MD5.HashData(bytes)) == name;

    private static bool IsDigest(string name) => name.Length == 32 && name.All(char.IsAsciiHexDigitLower);
}
