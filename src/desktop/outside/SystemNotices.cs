using System.ComponentModel;
using System.Diagnostics;

namespace Grimsquad.Desktop;

/// <summary>
/// Shows notices: through the session bus on Linux, and with a script on macOS. On Windows, <see cref="WindowsNotices"/> schedules them
/// instead.
/// </summary>
internal static class SystemNotices
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    public static bool exist => SessionBus.exists || OperatingSystem.IsMacOS() || WindowsNotices.exist;

    /// <summary>Returns whether the system has accepted the notice.</summary>
    public static Task<bool> Show(string title, string text) => OperatingSystem.IsMacOS()
        ? Run(new ProcessStartInfo("/usr/bin/osascript", ["-e", "on run texts", "-e",
            "display notification (item 2 of texts) with title (item 1 of texts)", "-e", "end run", title, text]))
        : SessionBus.Show(title, text);

    internal static async Task<bool> Run(ProcessStartInfo script)
    {
        script.CreateNoWindow = true;
        try
        {
            using var process = Process.Start(script)!;
            using var patience = new CancellationTokenSource(Patience);
            await process.WaitForExitAsync(patience.Token).ConfigureAwait(false);
            return process.ExitCode == 0;
        }
        catch (Exception exception) when (exception is Win32Exception or InvalidOperationException or OperationCanceledException)
        {
            return false;
        }
    }
}
