using System.Security.Cryptography;
using StbImageSharp;

namespace Grimsquad.Services;

/// <summary>Caches downloaded images as files, named by the MD5 of their content.</summary>
public sealed partial class Http
{
    /// <summary>The longest side in pixels.</summary>
    private const int LargestSide = 4096;

    private static string imgCachePath => Path.Combine(Folders.cache, "Imgs");

    /// <summary>Loads an image from the cache or the network. Only images whose name is their checksum are cached.</summary>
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

    /// <summary>Reads a PNG or JPEG image. Returns null for other data and for images that are too large.</summary>
    public static Bitmap? ConvertToImg(byte[] data)
    {
        try
        {
            using var stream = new ImageStream(data);
            if (ImageInfo.FromStream(stream) is not { } info || info.Width > LargestSide || info.Height > LargestSide)
                return null;
            stream.Position = 0;
            var image = ImageResult.FromStream(stream, ColorComponents.RedGreenBlueAlpha);
            return new Bitmap(image.Width, image.Height, image.Data);
        }
        catch (Exception exception) when (exception is InvalidOperationException
            or IndexOutOfRangeException or ArgumentException or IOException
            or TimeoutException)
        {
            return null;
        }
    }

    /// <summary>Reads an image in the background.</summary>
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

    /// <summary>
    /// Ends the reading of a cut or endless image. The decoder itself would read zeros after the end for ever.
    /// </summary>
    private sealed class ImageStream(byte[] data) : MemoryStream(data)
    {
        private const int LongestMilliseconds = 5000;

        private readonly long _end = Environment.TickCount64 + LongestMilliseconds;

        public override int ReadByte()
        {
            Check(1);
            return base.ReadByte();
        }

        public override int Read(byte[] buffer, int offset, int count)
        {
            Check(count);
            return base.Read(buffer, offset, count);
        }

        private void Check(int count)
        {
            if (Position + count > Length)
                throw new EndOfStreamException();
            if (Environment.TickCount64 > _end)
                throw new TimeoutException();
        }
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
            return; // it would never be found in the cache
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
