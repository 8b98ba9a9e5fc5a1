using System.Runtime.InteropServices;
using System.Text;

namespace Grimsquad.Desktop;

/// <summary>On Windows, connects the game's output to the console that it was started from, if there is one.</summary>
internal static partial class CallersConsole
{
    private const int Caller = -1;

    public static void Attach()
    {
        _ = AttachConsole(Caller);
        try
        {
            Console.OutputEncoding = Encoding.UTF8; // names in the output can be in any script
        }
        catch (IOException)
        {
            // The console has just been closed.
        }
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);
}
