using Raylib_cs;
using Picture = Raylib_cs.Image;

namespace Grimsquad.Desktop;

/// <summary>Gives the window the program's icon.</summary>
internal static class WindowIcon
{
    // An icon file begins with a list of its pictures, each a PNG of another size. These are lengths and offsets in bytes.
    private const int Head = 6, Entry = 16, Length = 8, Start = 12;

    public static unsafe void Set()
    {
        using var stream = typeof(WindowIcon).Assembly.GetManifestResourceStream("icon.ico")!;
        byte[] file = new byte[stream.Length];
        stream.ReadExactly(file);
        var pictures = new Picture[file[4]];
        for (int i = 0; i < pictures.Length; i++)
        {
            int entry = Head + i * Entry, start = BitConverter.ToInt32(file, entry + Start);
            pictures[i] = Raylib.LoadImageFromMemory(".png", file[start..(start + BitConverter.ToInt32(file, entry + Length))]);
        }
        fixed (Picture* first = pictures)
            Raylib.SetWindowIcons(first, pictures.Length);
        Array.ForEach(pictures, Raylib.UnloadImage);
    }
}
