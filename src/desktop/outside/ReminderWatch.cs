using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Grimsquad.Core;
using Grimsquad.Events;

namespace Grimsquad.Desktop;

/// <summary>
/// Shows reminders while the game is closed. Windows does that by itself. On other systems, the game starts this as a separate process when
/// it ends, if the player wants reminders. The process ends after the last reminder, or when the game runs again.
/// </summary>
internal static class ReminderWatch
{
    public const string Command = "remind";

    private const int FirstHour = 8, LastHour = 22;

    /// <summary>In seconds. Windows refuses reminders that are already due when they reach it.</summary>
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
        var start = new ProcessStartInfo(program,
            [.. isHost ? [typeof(ReminderWatch).Assembly.Location] : Array.Empty<string>(), Command, "--data", Folders.data])
        {
            // Otherwise programs that read the game's output would also wait for this process.
            RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = true,
            CreateNoWindow = true, WorkingDirectory = Folders.data,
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

    /// <summary>Cancels the reminders, as the player is back. Call this before the first scene.</summary>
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

    /// <summary>Shows each reminder when it is due.</summary>
    public static int Run(string[] arguments)
    {
        Folders.UseDefaults(Play.ProgramName);
        new OptionList(Command) { { "--data", "DIR", "the folder of the game", Folders.Use } }.Read(arguments);
        // The process has to survive when the game's terminal is closed.
        using var staysAlive = OperatingSystem.IsWindows() ? null
            : PosixSignalRegistration.Create(PosixSignal.SIGHUP, static signal => signal.Cancel = true);
        using var claim = Claim();
        if (claim == null)
            return 0; // another process is already running, and will notice the new list
        List<AndroidPushNotification> reminders;
        do
        {
            // The game may have changed the list.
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
        // A reminder that became due while the computer slept may have to wait for the morning.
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
