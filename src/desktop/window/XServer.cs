using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Grimsquad.Desktop;

/// <summary>
/// A connection to the X server of Linux systems. It shows whether there is a display, as opening a window without one would end the
/// process. It also reports what the window's library doesn't: very short clicks, and whether other windows cover the game.
/// </summary>
internal sealed unsafe partial class XServer : IDisposable
{
    private const int GenericEvent = 35, RawButtonPress = 15, MasterDevices = 1;
    private const int VisibilityNotify = 15, FullyObscured = 2, AnyPropertyType = 0;
    private const nint VisibilityChangeMask = 1 << 16;

    private readonly nint _display;
    private readonly int _inputExtension;
    private readonly Queue<int> _clicks = new();

    private XServer(nint display)
    {
        _display = display;
        try
        {
            _inputExtension = ListenForClicks();
        }
        catch (DllNotFoundException)
        {
            // Without this library, very short clicks are missed.
        }
    }

    // The layouts come from the system's headers.
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Event
    {
        [FieldOffset(0)] public int type;
        [FieldOffset(32)] public int extension;
        [FieldOffset(36)] public int kind;
        [FieldOffset(40)] public int state;
        [FieldOffset(48)] public RawInput* input;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct RawInput
    {
        [FieldOffset(56)] public int button;
    }

    private struct EventMask
    {
        public int device;
        public int length;
        public byte* bits;
    }

    /// <summary>Returns null if there is no display.</summary>
    public static XServer? Connect()
    {
        try
        {
            nint display = XOpenDisplay(0);
            // When its last program has ended, a server restarts and refuses connections for a moment.
            for (int attempt = 0; display == 0 && attempt < 10
                && !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")); attempt++)
            {
                Thread.Sleep(50);
                display = XOpenDisplay(0);
            }
            return display == 0 ? null : new XServer(display);
        }
        catch (DllNotFoundException)
        {
            return null;
        }
    }

    /// <summary>Whether other windows cover the game completely. Desktops with a compositor never report it.</summary>
    public bool isCovered { get; private set; }

    /// <summary>Starts listening to the program's window, which has to be open.</summary>
    public void WatchWindow()
    {
        // Other programs may close their windows during the search. By default, that error would end the process.
        nint handler = XSetErrorHandler((nint)(delegate* unmanaged[Cdecl]<nint, nint, int>)&Ignore);
        nint ownerOf = XInternAtom(_display, "_NET_WM_PID", 0), window = FindOwn(XDefaultRootWindow(_display), ownerOf);
        XSetErrorHandler(handler);
        if (window == 0)
            return;
        XSelectInput(_display, window, VisibilityChangeMask);
        XFlush(_display); // sent after the window has closed, this would end the process
    }

    /// <summary>Returns the next button pressed, anywhere on the screen. 1 is the left button, 0 means none.</summary>
    public int NextClick() => _clicks.TryDequeue(out int button) ? button : 0;

    /// <summary>Receives what has happened since the last call.</summary>
    public void ReadEvents()
    {
        while (XPending(_display) > 0)
        {
            Event next;
            XNextEvent(_display, &next);
            if (next.type == VisibilityNotify)
                isCovered = next.state == FullyObscured;
            if (next.type != GenericEvent || next.extension != _inputExtension
                || next.kind != RawButtonPress || XGetEventData(_display, &next) == 0)
                continue;
            _clicks.Enqueue(next.input->button);
            XFreeEventData(_display, &next);
        }
    }

    /// <summary>
    /// Returns the label of the key with this scan code, or 0 if it isn't Latin. Keyboards for other scripts have Latin letters as well.
    /// </summary>
    public char LabelOf(int code)
    {
        const int CoreKeyboard = 0x100, FirstCode = 8, Unicode = 0x1000000;
        byte* state = stackalloc byte[32]; // the first byte is the current layout
        XkbGetState(_display, CoreKeyboard, state);
        long symbol = XkbKeycodeToKeysym(_display, (byte)(code + FirstCode), state[0], 0);
        return symbol is > 0 and < 0x100 ? (char)symbol : symbol is > Unicode and < Unicode + 0x250 ? (char)(symbol - Unicode) : '\0';
    }

    /// <summary>Resets the screen saver's timer, as a key press does.</summary>
    public void ShowPresence()
    {
        XResetScreenSaver(_display);
        XFlush(_display);
    }

    public void Dispose() => XCloseDisplay(_display);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Ignore(nint display, nint error) => 0;

    private int ListenForClicks()
    {
        int extension, firstEvent, firstError, major = 2, minor = 2;
        if (XQueryExtension(_display, "XInputExtension", &extension, &firstEvent, &firstError) == 0
            || XIQueryVersion(_display, &major, &minor) != 0)
            return 0;
        byte* bits = stackalloc byte[] { 0, 1 << (RawButtonPress - 8), 0, 0 };
        var mask = new EventMask { device = MasterDevices, length = 4, bits = bits };
        XISelectEvents(_display, XDefaultRootWindow(_display), &mask, 1);
        return extension;
    }

    /// <summary>Finds the program's window. It may be nested, because desktops put windows into frames.</summary>
    private nint FindOwn(nint window, nint ownerOf)
    {
        nint type, root, parent, found = 0;
        nint* children = null;
        nint count, left;
        int format;
        uint childCount;
        byte* value = null;
        XGetWindowProperty(_display, window, ownerOf, 0, 1, 0, AnyPropertyType, &type, &format, &count, &left, &value);
        bool isOwn = count == 1 && *(int*)value == Environment.ProcessId;
        if (value != null)
            XFree(value);
        if (isOwn)
            return window;
        if (XQueryTree(_display, window, &root, &parent, &children, &childCount) == 0 || children == null)
            return 0;
        for (int i = 0; i < childCount && found == 0; i++)
            found = FindOwn(children[i], ownerOf);
        XFree(children);
        return found;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, int* code, int* firstEvent, int* firstError);

    [LibraryImport("libX11.so.6")]
    private static partial int XPending(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XNextEvent(nint display, Event* next);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetEventData(nint display, Event* of);

    [LibraryImport("libX11.so.6")]
    private static partial void XFreeEventData(nint display, Event* of);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int mustExist);

    [LibraryImport("libX11.so.6")]
    private static partial int XSelectInput(nint display, nint window, nint mask);

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(nint handler);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XkbGetState(nint display, uint device, byte* state);

    [LibraryImport("libX11.so.6")]
    private static partial nint XkbKeycodeToKeysym(nint display, byte code, int group, int level);

    [LibraryImport("libX11.so.6")]
    private static partial int XResetScreenSaver(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XQueryTree(nint display, nint window, nint* root, nint* parent, nint** children, uint* count);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetWindowProperty(
        nint display, nint window, nint name, nint from, nint length, int isDeleted,
        nint wantedType, nint* type, int* format, nint* count, nint* left, byte** value);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(void* data);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, int* major, int* minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
