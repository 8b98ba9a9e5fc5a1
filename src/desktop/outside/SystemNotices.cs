using System.ComponentModel;
using System.Diagnostics;

namespace Grimsquad.Desktop;

/// <summary>Shows notices by what the system brings: the session bus on Linux, and a script's notification on macOS. Windows is told of them beforehand.</summary>
internal static class SystemNotices
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    public static bool exist => SessionBus.exists || OperatingSystem.IsMacOS() || WindowsNotices.exist;

    /// <summary>Says whether the system has taken it.</summary>
    public static Task<bool> Show(string title, string text) => OperatingSystem.IsMacOS()
        ? Run(new ProcessStartInfo("/usr/bin/osascript", ["-e", "on run texts", "-e", "display notification (item 2 of texts) with title (item 1 of texts)", "-e", "end run", title, text]))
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
