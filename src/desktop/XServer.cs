using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Grimsquad.Desktop;

/// <summary>
/// A line of our own to the screen of Linux systems. It tells whether there is one at all, as opening a window without would end the process.
/// It also hears what the window's library doesn't: clicks that are too short for it, and whether other windows lie over ours.
/// </summary>
internal sealed unsafe partial class XServer : IDisposable
{
    private const int GenericEvent = 35, RawButtonPress = 15, MasterDevices = 1;
    private const int VisibilityNotify = 15, FullyObscured = 2, AnyPropertyType = 0;
    private const nint VisibilityChangeMask = 1 << 16;

    private readonly nint _display;
    private readonly int _inputExtension;

    private XServer(nint display)
    {
        _display = display;
        try
        {
            _inputExtension = ListenForClicks();
        }
        catch (DllNotFoundException)
        {
            // Short clicks are lost then.
        }
    }

    // As laid out by the system's headers.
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

    /// <summary>None when there is no screen.</summary>
    public static XServer? Connect()
    {
        try
        {
            nint display = XOpenDisplay(0);
            // A server whose last program has just gone begins anew, and lets nobody in for a moment.
            for (int attempt = 0; display == 0 && attempt < 10 && !string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY")); attempt++)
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

    /// <summary>Whether other windows hide ours. Desktops that mix all windows into one picture never say so.</summary>
    public bool isCovered { get; private set; }

    /// <summary>Listens to what becomes of this program's window, which has to be open.</summary>
    public void WatchWindow()
    {
        // Other programs' windows may go while we look through them, which would end the program.
        nint handler = XSetErrorHandler((nint)(delegate* unmanaged[Cdecl]<nint, nint, int>)&Ignore);
        nint ownerOf = XInternAtom(_display, "_NET_WM_PID", 0), window = FindOwn(XDefaultRootWindow(_display), ownerOf);
        XSetErrorHandler(handler);
        if (window == 0)
            return;
        XSelectInput(_display, window, VisibilityChangeMask);
        XFlush(_display); // what is only sent when the window is gone would end the program
    }

    /// <summary>The next button pressed, from 1 for the left one: anywhere on the screen, and since the last time asked. 0 when there is none.</summary>
    public int NextClick()
    {
        if (_inputExtension == 0)
            return 0;
        while (XPending(_display) > 0)
        {
            Event next;
            XNextEvent(_display, &next);
            if (next.type == VisibilityNotify)
                isCovered = next.state == FullyObscured;
            if (next.type != GenericEvent || next.extension != _inputExtension || next.kind != RawButtonPress || XGetEventData(_display, &next) == 0)
                continue;
            int button = next.input->button;
            XFreeEventData(_display, &next);
            return button;
        }
        return 0;
    }

    /// <summary>What a key writes, by the code that the hardware gives it. 0 for what isn't Latin: such keyboards have both scripts.</summary>
    public char LabelOf(int code)
    {
        const int CoreKeyboard = 0x100, FirstCode = 8, Unicode = 0x1000000;
        byte* state = stackalloc byte[32]; // begins with the layout that is in use
        XkbGetState(_display, CoreKeyboard, state);
        long symbol = XkbKeycodeToKeysym(_display, (byte)(code + FirstCode), state[0], 0);
        return symbol is > 0 and < 0x100 ? (char)symbol : symbol is > Unicode and < Unicode + 0x250 ? (char)(symbol - Unicode) : '\0';
    }

    /// <summary>To the screen saver it counts as if a key had been pressed now.</summary>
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
        if (XQueryExtension(_display, "XInputExtension", &extension, &firstEvent, &firstError) == 0 || XIQueryVersion(_display, &major, &minor) != 0)
            return 0;
        byte* bits = stackalloc byte[] { 0, 1 << (RawButtonPress - 8), 0, 0 };
        var mask = new EventMask { device = MasterDevices, length = 4, bits = bits };
        XISelectEvents(_display, XDefaultRootWindow(_display), &mask, 1);
        return extension;
    }

    /// <summary>Desktops put windows into frames of their own, so it may lie deeper.</summary>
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
        nint display, nint window, nint name, nint from, nint length, int isDeleted, nint wantedType, nint* type, int* format, nint* count, nint* left, byte** value);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(void* data);

    [LibraryImport("libXi.so.6")]
    private static partial int XIQueryVersion(nint display, int* major, int* minor);

    [LibraryImport("libXi.so.6")]
    private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
