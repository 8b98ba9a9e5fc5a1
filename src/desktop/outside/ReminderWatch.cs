using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Grimsquad.Core;
using Grimsquad.Events;

namespace Grimsquad.Desktop;

/// <summary>
/// Sees to reminders while the game is closed. Windows shows them by itself. Elsewhere the game starts this as a process of its own when it ends, if the
/// player wants reminders. It ends by itself: after the last one, or when the game runs again.
/// </summary>
internal static class ReminderWatch
{
    public const string Command = "remind";

    private const int FirstHour = 8, LastHour = 22;

    /// <summary>In seconds. Windows takes nothing for a time that is over when it hears of it.</summary>
    private const int Soon = 30;

    private static readonly TimeSpan Step = TimeSpan.FromSeconds(30);

    public static void Start()
    {
        var reminders = ReminderList.Read();
        if (!SystemNotices.exist || reminders.Count == 0)
            return;
        ReminderList.isWatched = true;
        if (OperatingSystem.IsWindows())
        {
            Plan(reminders);
            return;
        }
        string program = Environment.ProcessPath!;
        bool isHost = Path.GetFileNameWithoutExtension(program) == "dotnet";
        var start = new ProcessStartInfo(program, [.. isHost ? [typeof(ReminderWatch).Assembly.Location] : Array.Empty<string>(), Command, "--data", Folders.data])
        {
            // Whoever waits for the game's output doesn't wait for this.
            RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true, CreateNoWindow = true, WorkingDirectory = Folders.data,
        };
        try
        {
            Process.Start(start)?.Dispose();
        }
        catch (Exception exception) when (exception is Win32Exception or InvalidOperationException)
        {
            Log.Info($"There will be no reminders: {exception.Message}");
        }
    }

    /// <summary>Whoever plays needs no reminders. Call it before the game's first scene.</summary>
    public static void Stop()
    {
        if (OperatingSystem.IsWindows() && ReminderList.isWatched)
            _ = WindowsNotices.Plan([]);
    }

    private static void Plan(List<AndroidPushNotification> reminders)
    {
        long now = ReminderList.gameClock, lag = Utils.deviceSeconds - now;
        reminders.RemoveAll(reminder => reminder.ScheduledTime < now + Soon);
        if (WindowsNotices.Plan(reminders.Select(reminder => (reminder.ScheduledTime + lag, reminder.Title, reminder.Message))).Result)
            reminders.ForEach(ReminderList.MarkShown);
    }

    /// <summary>Waits for each reminder in turn.</summary>
    public static int Run(string[] arguments)
    {
        Folders.UseDefaults(Play.ProgramName);
        new OptionList { { "--data", "DIR", "the folder of the game", Folders.Use } }.Read(arguments);
        // The terminal that the game was started from may be closed.
        using var staysAlive = OperatingSystem.IsWindows() ? null : PosixSignalRegistration.Create(PosixSignal.SIGHUP, static signal => signal.Cancel = true);
        using var claim = Claim();
        if (claim == null)
            return 0; // another one does it, and notices the new list
        List<AndroidPushNotification> reminders;
        do
        {
            // The game may have run and ended since.
            var read = LastSave();
            Preferences.Reload();
            reminders = ReminderList.Read();
            var wasShown = ReminderList.ReadShown();
            reminders.RemoveAll(reminder => wasShown(reminder));
            while (reminders.Count > 0 && ReminderList.isWatched && LastSave() == read)
            {
                reminders.RemoveAll(ShowIfDue);
                if (reminders.Count > 0)
                    Thread.Sleep(Step);
            }
        }
        while (reminders.Count > 0 && ReminderList.isWatched);
        return 0;
    }

    private static DateTime LastSave() => File.GetLastWriteTimeUtc(Path.Combine(Folders.data, "preferences.json"));

    private static bool ShowIfDue(AndroidPushNotification reminder)
    {
        // One that came due while the computer slept may have to wait for the morning.
        if (reminder.ScheduledTime > ReminderList.gameClock || DateTime.Now.Hour is < FirstHour or > LastHour)
            return false;
        if (SystemNotices.Show(reminder.Title, reminder.Message).Result)
            ReminderList.MarkShown(reminder);
        return true;
    }

    private static FileStream? Claim()
    {
        try
        {
            return new FileStream(Path.Combine(Folders.data, "reminding"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException)
        {
            return null;
        }
    }
}
