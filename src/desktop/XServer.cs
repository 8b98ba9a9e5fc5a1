using System.Runtime.InteropServices;

namespace Grimsquad.Desktop;

/// <summary>The screen of Linux systems. Opening a window without one would end the process, so it is asked for first.</summary>
internal static partial class XServer
{
    public static bool isMissing
    {
        get
        {
            if (!OperatingSystem.IsLinux())
                return false;
            try
            {
                nint display = XOpenDisplay(0);
                if (display == 0)
                    return true;
                XCloseDisplay(display);
                return false;
            }
            catch (DllNotFoundException)
            {
                return true;
            }
        }
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XOpenDisplay(nint name);

    [LibraryImport("libX11.so.6")]
    private static partial int XCloseDisplay(nint display);
}
