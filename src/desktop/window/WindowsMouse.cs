using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Grimsquad.Desktop;

/// <summary>Finds clicks in the window's messages, because the window's library misses short ones.</summary>
internal static unsafe partial class WindowsMouse
{
    private const int WindowProcedure = -4, LeftDown = 0x201, RightDown = 0x204, MiddleDown = 0x207;

    private static readonly Queue<int> Clicks = new();

    private static nint _next;

    /// <summary>Starts listening to the program's window, which has to be open.</summary>
    public static void WatchWindow() => _next = SetWindowLongPtr((nint)Raylib.GetWindowHandle(), WindowProcedure, &Receive);

    /// <summary>Returns the next button pressed since the last call. 1 is the left button, 0 means none.</summary>
    public static int NextClick() => Clicks.TryDequeue(out int button) ? button : 0;

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    private static nint Receive(nint window, uint message, nint word, nint data)
    {
        if (message is LeftDown or RightDown or MiddleDown)
            Clicks.Enqueue(message == LeftDown ? 1 : message == MiddleDown ? 2 : 3);
        return CallWindowProc(_next, window, message, word, data);
    }

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int index, delegate* unmanaged[Stdcall]<nint, uint, nint, nint, nint> value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProc(nint procedure, nint window, uint message, nint word, nint data);
}
