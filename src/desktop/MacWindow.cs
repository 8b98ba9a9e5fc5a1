using System.Runtime.InteropServices;
using Raylib_cs;

namespace Grimsquad.Desktop;

/// <summary>What a Mac does with a window by itself.</summary>
internal static unsafe partial class MacWindow
{
    private const string Objects = "/usr/lib/libobjc.dylib";

    /// <summary>Into full screen, on a desktop of its own and without the menu bar, or back.</summary>
    public static void SwitchFullScreen() => Send((nint)Raylib.GetWindowHandle(), FindMessage("toggleFullScreen:"), 0);

    [LibraryImport(Objects, EntryPoint = "objc_msgSend")]
    private static partial void Send(nint receiver, nint message, nint sender);

    [LibraryImport(Objects, EntryPoint = "sel_registerName", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FindMessage(string name);
}
