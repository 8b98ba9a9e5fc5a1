using System.ComponentModel;
using System.Diagnostics;

namespace Grimsquad.Desktop;

/// <summary>Hands addresses to the program that the system has for them. No shell reads them on the way.</summary>
public static class SystemOpener
{
    /// <summary>A helper that still runs after this time has found a program.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(4);

    public static async Task<bool> Open(Uri address)
    {
        var start = OperatingSystem.IsWindows()
            ? new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true }
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open", [address.AbsoluteUri]) { RedirectStandardOutput = true, RedirectStandardError = true };
        try
        {
            using var helper = Process.Start(start);
            if (helper == null || OperatingSystem.IsWindows())
                return true;
            using var patience = new CancellationTokenSource(Patience);
            await helper.WaitForExitAsync(patience.Token);
            return helper.ExitCode == 0;
        }
        catch (OperationCanceledException)
        {
            return true;
        }
        catch (Exception exception) when (exception is Win32Exception or InvalidOperationException)
        {
            return false;
        }
    }
}
