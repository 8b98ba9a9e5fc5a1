/*
 * Tests what the game asks of the system around it: opening pages, asking questions and showing
 * reminders. Shell scripts in the test's folder take the place of xdg-open and kdialog, and PATH
 * leads to them. For reminders, a private session bus runs with a small notification service on
 * it, and the real program is started as a watcher. PATH and the page opener belong to the whole
 * process, so each test that changes them puts them back in a finally block.
 */
using System.Diagnostics;
using Grimsquad.Desktop;
using Grimsquad.Events;
using Tmds.DBus.Protocol;

namespace Grimsquad.Tests.Desktop;

/// <summary>Web pages, dialogs and reminders, with scripts in place of the system's programs.</summary>
public sealed class OutsideTests : IDisposable
{
    /// <summary>
    /// Creating the folder also makes it this process's data folder. What the reminder test saves
    /// is therefore what the watcher finds through --data.
    /// </summary>
    private readonly DataFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    [LinuxFact]
    public async Task WebAddressesReachTheSystemsOpenerUnchangedAndWithoutAShell()
    {
        string record = _folder.File("record"), path = Environment.GetEnvironmentVariable("PATH")!;
        // The script records how many arguments it got and the first of them. It ends with status
        // 3 if the address ends in "lost".
        File.WriteAllText(_folder.File("xdg-open"),
            $"#!/bin/sh\nprintf '%s\\n' \"$#\" \"$1\" > '{record}'\ncase \"$1\" in *lost) exit 3;; esac\n");
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(_folder.File("xdg-open"), UnixFileMode.UserRead | UnixFileMode.UserExecute);
        // The test's folder comes first, so its xdg-open is found before one that is installed.
        Environment.SetEnvironmentVariable("PATH", $"{_folder.path}:{path}");
        Outside.open = SystemOpener.Open;
        try
        {
            Assert.True(await Outside.OpenPage("https://example.org/?a=$(touch%20x)&b=';reboot;'"));
            // A count of 1 shows that the address arrived in one piece. A shell would have run the
            // part in $(...) and cut the address at the semicolon or the ampersand.
            Assert.Equal(["1", "https://example.org/?a=$(touch%20x)&b=';reboot;'"], File.ReadAllLines(record));
            // Without the old record, a new one could only come from the next call. Its absence
            // shows that the opener wasn't started for a file address.
            File.Delete(record);
            Assert.False(await Outside.OpenPage("file:///etc/passwd"));
            Assert.False(File.Exists(record));
            Assert.False(await Outside.OpenPage("https://example.org/lost")); // the opener fails, as it does without a browser
        }
        finally
        {
            Outside.open = static _ => Task.FromResult(false);
            Environment.SetEnvironmentVariable("PATH", path);
        }
    }

    [LinuxFact]
    public async Task QuestionsAreAskedInADialogOfTheSystemIfItHasOne()
    {
        string record = _folder.File("record"), path = Environment.GetEnvironmentVariable("PATH")!;
        File.WriteAllText(_folder.File("kdialog"), $"#!/bin/sh\nprintf '%s\\n' \"$@\" > '{record}'\nexit 1\n");
        // PATH holds nothing but the test's folder, so an installed dialog program can't be found
        // and open a real dialog.
        Environment.SetEnvironmentVariable("PATH", _folder.path);
        try
        {
            Assert.Null(await SystemDialogs.Ask("Title", "Text", "Yes", "No")); // there is no program for dialogs yet
            // Until now the script lacked the right to be executed, which is why the first
            // question got null.
            if (!OperatingSystem.IsWindows())
                File.SetUnixFileMode(_folder.File("kdialog"), UnixFileMode.UserRead | UnixFileMode.UserExecute);
            // The script ends with status 1, kdialog's answer for the second button, and Ask
            // passes it on as 1.
            Assert.Equal(1, await SystemDialogs.Ask("Title", "$(touch x); \"Text\"", "Yes", "No"));
            Assert.Equal(["--title", "Title", "--yes-label", "Yes", "--no-label", "No", "--yesno", "$(touch x); \"Text\""],
                File.ReadAllLines(record));
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", path);
        }
    }

    [LinuxFact("dbus-daemon")]
    public async Task AReminderIsShownOnTheSessionBusWhileTheGameIsClosed()
    {
        using var bus = Start("dbus-daemon", "--session", "--nofork", "--print-address");
        try
        {
            // The daemon prints its address as its first line, so this read also waits until the
            // bus can be reached.
            string address = bus.StandardOutput.ReadLine()!;
            var desktop = new NoticeBoard();
            using var connection = new DBusConnection(address);
            await connection.ConnectAsync();
            connection.AddMethodHandler(desktop);
            // The handler and the name must be in place before the watcher starts, or its call
            // would find nobody.
            await connection.RequestNameAsync("org.freedesktop.Notifications", RequestNameOptions.None);

            long now = DateTimeOffset.UtcNow.ToUnixTimeSeconds();
            Preferences.SetString("GSQANDROIDNOTS", "");
            // The reminder was due five seconds ago, so the watcher needn't wait for it.
            ReminderList.Write([new(LocalPushNotificationIds.NOTIFY_CHEST, now - 5, "Grimsquad", "A chest is ready.")]);
            Preferences.SetInt("Reminders.ClockLag", 0);
            Preferences.Save();
            ReminderList.isWatched = true;
            // Reminders aren't shown at night, so the test sets the time to noon.
            var watch = new ProcessStartInfo("dotnet", [typeof(Window).Assembly.Location, "remind", "--data", _folder.path]);
            (watch.Environment["DBUS_SESSION_BUS_ADDRESS"], watch.Environment["TZ"]) =
                (address, $"Etc/GMT{DateTime.UtcNow.Hour - 12:+0;-0;+0}");
            // The signs of Etc/GMT zones are reversed. At 15:00 UTC the zone is Etc/GMT+3, three
            // hours behind, and at 9:00 it is Etc/GMT-3, three hours ahead; both give noon.
            using var watcher = Process.Start(watch)!;
            // A watcher that doesn't end within 20 seconds cancels the wait, and the exception
            // fails the test.
            await watcher.WaitForExitAsync(new CancellationTokenSource(20_000).Token);
            Assert.Equal(("Grimsquad", "A chest is ready."), Assert.Single(desktop.shown));
            Assert.True(ReminderList.ReadShown()(Assert.Single(ReminderList.Read())));
        }
        finally
        {
            // Disposing of a Process only releases its handle, so the daemon has to be killed.
            bus.Kill();
        }
    }

    private static Process Start(string program, params string[] arguments) =>
        Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true })!;

    /// <summary>Stands in for the desktop's notification service.</summary>
    private sealed class NoticeBoard : IPathMethodHandler
    {
        public readonly List<(string title, string text)> shown = [];

        public string Path => "/org/freedesktop/Notifications";
        public bool HandlesChildPaths => false;

        public ValueTask HandleMethodAsync(MethodContext context)
        {
            var reader = context.Request.GetBodyReader();
            // These are the types of a Notify call. Its values must be read in order, so the
            // program's name, the replaced id and the icon are read and dropped to get to the
            // title and the text.
            Assert.Equal("susssasa{sv}i", context.Request.SignatureAsString);
            reader.ReadString();
            reader.ReadUInt32();
            reader.ReadString();
            shown.Add((reader.ReadString(), reader.ReadString()));
            using var writer = context.CreateReplyWriter("u");
            // The caller expects the new notification's id in reply.
            writer.WriteUInt32(1);
            context.Reply(writer.CreateMessage());
            return default;
        }
    }
}

/// <summary>A test for Linux only. It is skipped if a program that it needs is missing.</summary>
public sealed class LinuxFactAttribute : FactAttribute
{
    public LinuxFactAttribute(string program = "sh")
    {
        if (!OperatingSystem.IsLinux()
            || !Environment.GetEnvironmentVariable("PATH")!.Split(':').Any(folder => File.Exists(Path.Combine(folder, program))))
            Skip = $"This needs Linux with {program}.";
    }
}
