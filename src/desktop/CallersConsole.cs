using System.Runtime.InteropServices;
using System.Text;

namespace Grimsquad.Desktop;

/// <summary>On Windows the game has no console of its own. If it was started from one, it writes there.</summary>
internal static partial class CallersConsole
{
    private const int Caller = -1;

    public static void Attach()
    {
        _ = AttachConsole(Caller);
        try
        {
            Console.OutputEncoding = Encoding.UTF8; // what the game writes has names in all scripts
        }
        catch (IOException)
        {
            // The console has just been closed.
        }
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);
}
