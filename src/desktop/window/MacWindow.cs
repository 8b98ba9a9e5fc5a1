using System.Runtime.InteropServices;
using Raylib_cs;

namespace Grimsquad.Desktop;

/// <summary>Switches to the full screen of macOS.</summary>
internal static unsafe partial class MacWindow
{
    private const string Objects = "/usr/lib/libobjc.dylib";

    /// <summary>Enters or leaves full screen, in which the window has a desktop of its own and no menu bar.</summary>
    public static void SwitchFullScreen() => Send((nint)Raylib.GetWindowHandle(), FindMessage("toggleFullScreen:"), 0);

    [LibraryImport(Objects, EntryPoint = "objc_msgSend")]
    private static partial void Send(nint receiver, nint message, nint sender);

    [LibraryImport(Objects, EntryPoint = "sel_registerName", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint FindMessage(string name);
}
