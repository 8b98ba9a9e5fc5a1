using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Grimsquad.Desktop;

/// <summary>Reads the messages that Windows sends to our window, as its library forgets a click that has ended.</summary>
internal static unsafe partial class WindowsMouse
{
    private const int WindowProcedure = -4, LeftDown = 0x201, RightDown = 0x204, MiddleDown = 0x207;

    private static readonly Queue<int> Clicks = new();

    private static nint _next;

    /// <summary>Listens to this program's window, which has to be open.</summary>
    public static void WatchWindow() => _next = SetWindowLongPtr((nint)Raylib.GetWindowHandle(), WindowProcedure, &Receive);

    /// <summary>The next button pressed, from 1 for the left one. 0 when there is none.</summary>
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
