/*
 * Hands an address to the platform's opener and reduces the outcome to true or false: on Windows a
 * start without an exception is enough, elsewhere the helper must exit with 0 or outlast the wait.
 */
using System.ComponentModel;
using System.Diagnostics;

namespace Grimsquad.Desktop;

/// <summary>Opens addresses with the system's program for them, without a shell.</summary>
public static class SystemOpener
{
    /// <summary>A helper program that still runs after this time has succeeded.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(4);

    public static async Task<bool> Open(Uri address)
    {
        var start = OperatingSystem.IsWindows()
            ? new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true }
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open",
                [address.AbsoluteUri]) { RedirectStandardOutput = true, RedirectStandardError = true };
        try
        {
            using var helper = Process.Start(start);
            // With the shell, Start returns null when no new process was needed, for example
            // because a running program took the address, so null counts as success.
            if (helper == null || OperatingSystem.IsWindows())
                return true;
            using var patience = new CancellationTokenSource(Patience);
            await helper.WaitForExitAsync(patience.Token);
            return helper.ExitCode == 0;
        }
        catch (OperationCanceledException)
        {
            // Only the wait was cancelled; disposing the Process object doesn't end the helper.
            return true;
        }
        catch (Exception exception) when (exception is Win32Exception or InvalidOperationException)
        {
            return false;
        }
    }
}
