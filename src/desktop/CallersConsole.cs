using System.Runtime.InteropServices;

namespace Grimsquad.Desktop;

/// <summary>On Windows the game has no console of its own. If it was started from one, it writes there.</summary>
internal static partial class CallersConsole
{
    private const int Caller = -1;

    public static void Attach() => AttachConsole(Caller);

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);
}
