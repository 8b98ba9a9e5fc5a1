using System.Runtime.InteropServices;

namespace Grimsquad.Desktop;

/// <summary>Finds clicks by the number of presses that macOS counts for each button.</summary>
internal static partial class MacMouse
{
    private const int Session = 0;

    /// <summary>The system's events for the left, the middle and the right button.</summary>
    private static readonly uint[] Presses = [1, 25, 3];

    private static readonly uint[] Counted = [.. Presses.Select(static press => CountEvents(Session, press))];

    /// <summary>Returns the next button pressed since the last call, anywhere on the screen. 1 is the left button, 0 means none.</summary>
    public static int NextClick()
    {
        for (int i = 0; i < Presses.Length; i++)
        {
            uint count = CountEvents(Session, Presses[i]);
            if (count == Counted[i])
                continue;
            Counted[i] = count;
            return i + 1;
        }
        return 0;
    }

    [LibraryImport("/System/Library/Frameworks/CoreGraphics.framework/CoreGraphics", EntryPoint = "CGEventSourceCounterForEventType")]
    private static partial uint CountEvents(int source, uint kind);
}
