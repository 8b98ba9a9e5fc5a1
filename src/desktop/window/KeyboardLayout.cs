using System.Runtime.InteropServices;

namespace Grimsquad.Desktop;

/// <summary>Reads the keys' labels in the current keyboard layout. On macOS, an English layout is assumed.</summary>
internal static partial class KeyboardLayout
{
    private const uint ToVirtualKey = 1, ToCharacter = 2;

    /// <summary>The scan code of each row's first key, and the row's keys on an English keyboard.</summary>
    private static readonly (int code, string keys)[] Rows = [(0x0C, "-="),
        (0x10, "QWERTYUIOP[]"), (0x1E, "ASDFGHJKL;'`"), (0x2B, "\\ZXCVBNM,./")];

    public static void Read(XServer? server)
    {
        if (OperatingSystem.IsWindows())
            KeyLabels.Read(static key => (char)(MapVirtualKey(MapVirtualKey((uint)CodeOf(key), ToVirtualKey), ToCharacter) & 0xFFFF));
        else if (server != null)
            KeyLabels.Read(key => server.LabelOf(CodeOf(key)));
    }

    private static int CodeOf(char key)
    {
        var row = Array.Find(Rows, row => row.keys.Contains(key));
        return row.code + row.keys.IndexOf(key);
    }

    [LibraryImport("user32", EntryPoint = "MapVirtualKeyW")]
    private static partial uint MapVirtualKey(uint code, uint kind);
}
