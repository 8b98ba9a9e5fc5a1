using System.Diagnostics;
using System.Text.Json;

namespace Grimsquad.Desktop;

/// <summary>Leaves reminders with Windows, which shows them when their time comes. No program has to wait for that.</summary>
internal static class WindowsNotices
{
    /// <summary>The notices come as a variable, so that nothing in them is read as a part of the script. They replace what is left of earlier ones.</summary>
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

    /// <summary>Says whether Windows has taken them.</summary>
    /// <param name="notices">Their times are in Unix seconds, and still to come.</param>
    public static Task<bool> Plan(IEnumerable<(long time, string title, string text)> notices)
    {
        var script = new ProcessStartInfo(powerShell, ["-NoProfile", "-NonInteractive", "-Command", Script]) { WorkingDirectory = Environment.SystemDirectory };
        script.Environment["NOTICES"] = JsonSerializer.Serialize(notices.Select(static notice => new { notice.time, notice.title, notice.text }));
        return SystemNotices.Run(script);
    }
}
