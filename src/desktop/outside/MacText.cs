using System.Runtime.InteropServices;

namespace Grimsquad.Desktop;

/// <summary>Converts texts to those of macOS and back.</summary>
internal static unsafe partial class MacText
{
    public const string Library = "/System/Library/Frameworks/CoreFoundation.framework/CoreFoundation";

    private const uint Utf8 = 0x08000100;

    /// <summary>In bytes.</summary>
    private const int LongestText = 256;

    /// <summary>Creates a text of the system, which the caller owns.</summary>
    public static nint Create(string text) => CFStringCreateWithCString(0, text, Utf8);

    /// <summary>Reads a short text, or an empty one if it is too long.</summary>
    public static string Read(nint text)
    {
        byte* buffer = stackalloc byte[LongestText];
        return CFStringGetCString(text, buffer, LongestText, Utf8) != 0 ? Marshal.PtrToStringUTF8((nint)buffer)! : "";
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint CFStringCreateWithCString(nint allocator, string text, uint encoding);

    [LibraryImport(Library)]
    private static partial byte CFStringGetCString(nint text, byte* buffer, nint size, uint encoding);
}
