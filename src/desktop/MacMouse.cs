using System.Runtime.InteropServices;

namespace Grimsquad.Desktop;

/// <summary>Reads how often each button was pressed, which macOS counts for the whole session.</summary>
internal static partial class MacMouse
{
    private const int Session = 0;

    /// <summary>The system's events for the left, the middle and the right button.</summary>
    private static readonly uint[] Presses = [1, 25, 3];

    private static readonly uint[] Counted = [.. Presses.Select(static press => CountEvents(Session, press))];

    /// <summary>The next button pressed, from 1 for the left one: anywhere on the screen, and since the last time asked. 0 when there is none.</summary>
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
