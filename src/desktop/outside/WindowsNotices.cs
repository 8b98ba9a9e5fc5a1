using System.Diagnostics;
using System.Text.Json;

namespace Grimsquad.Desktop;

/// <summary>Schedules reminders in Windows, which then shows them by itself.</summary>
internal static class WindowsNotices
{
    /// <summary>
    /// The notices are passed in an environment variable, so that nothing in them runs as a script. They replace all earlier ones.
    /// </summary>
    private const string Script = """
        $ErrorActionPreference = 'Stop'
        $null = [Windows.UI.Notifications.ToastNotificationManager, Windows.UI.Notifications, ContentType = WindowsRuntime]
        $program = '{1AC14E77-02E7-4E5D-B744-2EB1AE5198B7}\WindowsPowerShell\v1.0\powershell.exe'
        $notifier = [Windows.UI.Notifications.ToastNotificationManager]::CreateToastNotifier($program)
        foreach ($old in @($notifier.GetScheduledToastNotifications())) {
            if ($old.Group -eq 'Grimsquad') { $notifier.RemoveFromSchedule($old) }
        }
        foreach ($notice in (ConvertFrom-Json $env:NOTICES)) {
            $toast = [Windows.UI.Notifications.ToastNotificationManager]::GetTemplateContent([Windows.UI.Notifications.ToastTemplateType]::ToastText02)
            $lines = $toast.GetElementsByTagName('text')
            $null = $lines.Item(0).AppendChild($toast.CreateTextNode($notice.title))
            $null = $lines.Item(1).AppendChild($toast.CreateTextNode($notice.text))
            $planned = [Windows.UI.Notifications.ScheduledToastNotification]::new($toast, [DateTimeOffset]::FromUnixTimeSeconds($notice.time))
            $planned.Group = 'Grimsquad'
            $notifier.AddToSchedule($planned)
        }
        """;

    private static string powerShell => Path.Combine(Environment.SystemDirectory, "WindowsPowerShell", "v1.0", "powershell.exe");

    public static bool exist => OperatingSystem.IsWindows() && File.Exists(powerShell);

    /// <summary>Returns whether Windows has accepted them.</summary>
    /// <param name="notices">Their times are in Unix seconds and have to be in the future.</param>
    public static Task<bool> Plan(IEnumerable<(long time, string title, string text)> notices)
    {
        var script = new ProcessStartInfo(powerShell,
            ["-NoProfile", "-NonInteractive", "-Command", Script]) { WorkingDirectory = Environment.SystemDirectory };
        script.Environment["NOTICES"] =
            JsonSerializer.Serialize(notices.Select(static notice => new { notice.time, notice.title, notice.text }));
        return SystemNotices.Run(script);
    }
}
