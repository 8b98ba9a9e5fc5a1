using System.ComponentModel;
using System.Diagnostics;

namespace Grimsquad.Desktop;

/// <summary>Shows notices by what each system brings: the session bus on Linux, a script's own toast on Windows, and a script's notification on macOS.</summary>
internal static class SystemNotices
{
    /// <summary>The texts come as variables, so that nothing in them is read as a part of the script.</summary>
    private const string Toast = """
        $null = [Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
        $toast = [Windows.UI.Notifications.ToastNotificationManager]::GetTemplateContent([Windows.UI.Notifications.ToastTemplateType]::ToastText02)
        $lines = $toast.GetElementsByTagName('text')
        $null = $lines.Item(0).AppendChild($toast.CreateTextNode($env:NOTICE_TITLE))
        $null = $lines.Item(1).AppendChild($toast.CreateTextNode($env:NOTICE_TEXT))
        $program = '{1AC14E77-02E7-4E5D-B744-2EB1AE5198B7}\WindowsPowerShell\v1.0\powershell.exe'
        [Windows.UI.Notifications.ToastNotificationManager]::CreateToastNotifier($program).Show([Windows.UI.Notifications.ToastNotification]::new($toast))
        """;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    private static string powerShell => Path.Combine(Environment.SystemDirectory, "WindowsPowerShell", "v1.0", "powershell.exe");

    public static bool exist => SessionBus.exists || OperatingSystem.IsMacOS() || OperatingSystem.IsWindows() && File.Exists(powerShell);

    /// <summary>Says whether the system has taken it.</summary>
    public static Task<bool> Show(string title, string text)
    {
        if (OperatingSystem.IsMacOS())
            return Run(new ProcessStartInfo("/usr/bin/osascript", ["-e", "on run texts", "-e", "display notification (item 2 of texts) with title (item 1 of texts)", "-e", "end run", title, text]));
        if (!OperatingSystem.IsWindows())
            return SessionBus.Show(title, text);
        var script = new ProcessStartInfo(powerShell, ["-NoProfile", "-NonInteractive", "-Command", Toast]);
        (script.Environment["NOTICE_TITLE"], script.Environment["NOTICE_TEXT"]) = (title, text);
        return Run(script);
    }

    private static async Task<bool> Run(ProcessStartInfo script)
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
