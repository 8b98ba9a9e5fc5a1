/*
 * Checks when local reminders are accepted, refused, stored and shown after a restart. The tests
 * schedule through the PushNotificationsManager singleton and also look at the saved list that
 * ReminderList.Read returns. The constructor fixes the device clock at nine on a Friday morning
 * before it starts the game, so the delays in the tests translate directly into local hours.
 * Reminders are kept only while isWanted is set, and setting it also plans the regular ones.
 */
using Grimsquad.Events;

namespace Grimsquad.Tests.Services;

public sealed class ReminderTests : WholeGameFixture
{
    private static readonly DateTime Morning = new(2027, 3, 5, 9, 0, 0, DateTimeKind.Local);

    /// <summary>
    /// Looks the instance up at each use, because one test resets the world and starts the game
    /// again.
    /// </summary>
    private static PushNotificationsManager manager => PushNotificationsManager.Instance!;

    public ReminderTests()
    {
        SetClock(Morning);
        Start();
    }

    [Fact]
    public void RemindersNeedConsentAndAvoidTheNight()
    {
        Assert.False(PushNotificationsManager.isWanted); // the player hasn't been asked yet
        manager.Plan();
        manager.ScheduleLocalNotification(LocalPushNotificationIds.NOTIFY_CHEST, TimeSpan.FromHours(1), "", "");
        Assert.Empty(manager.reminders);

        PushNotificationsManager.isWanted = true;
        Assert.Contains(manager.reminders, static reminder => reminder.Id == LocalPushNotificationIds.NOTIFY_ONEDAY_ABSENCE);
        // Counted from 9:00, these delays end at 22:59, 23:00, 7:59 and 8:00, so the night runs
        // from 23:00 up to but not including 8:00.
        foreach (var (hours, minutes, isTaken) in ((double, int, bool)[])[(13, 59, true), (14, 0, false), (22, 59, false), (23, 0, true)])
        {
            // A reminder accepted in an earlier pass would otherwise hide that this one was
            // refused.
            manager.CancelNotification(LocalPushNotificationIds.NOTIFY_TEST);
            manager.ScheduleLocalNotification(LocalPushNotificationIds.NOTIFY_TEST, TimeSpan.FromMinutes(hours * 60 + minutes), "", "");
            Assert.Equal(isTaken, manager.reminders.Any(static reminder => reminder.Id == LocalPushNotificationIds.NOTIFY_TEST));
        }
        PushNotificationsManager.isWanted = false;
        Assert.Empty(ReminderList.Read());
    }

    [Theory]
    [InlineData(9)]
    [InlineData(20)]
    public void TheReminderOfALongAbsenceComesWhenItsRewardIsDue(int hour)
    {
        // The clock must be set before consent is given, since consent plans the reminders from
        // the current time.
        SetClock(Morning.Date.AddHours(hour));
        PushNotificationsManager.isWanted = true;
        long due = manager.reminders.Single(static reminder => reminder.Id == LocalPushNotificationIds.NOTIFY_LONG_ABSENCE).ScheduledTime;
        Assert.Equal(72, (due - Utils.getSystemTimestamp()) / 3600.0, 0.01);

        SetClock(Morning.Date.AddHours(23)); // the next one would come at night, and this one before the reward
        // A reminder that would be due at 23:00 is left out, not moved to another hour.
        manager.Plan();
        Assert.DoesNotContain(manager.reminders, static reminder => reminder.Id == LocalPushNotificationIds.NOTIFY_LONG_ABSENCE);
    }

    /// <summary>The week ends on Sunday at midnight.</summary>
    [Fact]
    public void TheEndOfTheWeeksEventsIsAnnouncedEightHoursAhead()
    {
        PushNotificationsManager.isWanted = true;
        long due = manager.reminders.Single(
            static reminder => reminder.Id == LocalPushNotificationIds.NOTIFY_EIGHTHOURS_GLOBALEVENTEND).ScheduledTime;
        // 7 March 2027 is a Sunday, so eight hours before its end is 16:00 UTC. The added 30
        // seconds let the reminder come up to 90 seconds early but only 30 seconds late.
        Assert.Equal(new DateTime(2027, 3, 7, 16, 0, 0), DateTimeOffset.FromUnixTimeSeconds(due + 30).UtcDateTime, TimeSpan.FromMinutes(1));
    }

    [Fact]
    public void AMissedReminderIsShownOnceAtTheNextStart()
    {
        PushNotificationsManager.isWanted = true;
        manager.ScheduleLocalNotification(LocalPushNotificationIds.NOTIFY_CHEST, TimeSpan.FromHours(1), "Old", "<old> & \"");
        manager.ScheduleLocalNotification(LocalPushNotificationIds.NOTIFY_CHEST, TimeSpan.FromHours(2), "New", "<new> & \"");
        // Single fails if the second call with the same id adds a reminder instead of replacing
        // the first.
        var saved = ReminderList.Read().Single(static reminder => reminder.Id == LocalPushNotificationIds.NOTIFY_CHEST);
        Assert.Equal(("New", "<new> & \""), (saved.Title, saved.Message));
        game.finalSavePlayerData();
        World.Reset(); // killed
        // The reminder was due at 11:00 and the game starts again at 12:00, so it was missed.
        // TakeMissed hands it out once and then returns null.
        SetClock(Morning.AddHours(3));
        Preferences.Reload();
        Start();
        Assert.Equal("<new> & \"", manager.TakeMissed());
        Assert.Null(manager.TakeMissed());

        manager.ScheduleLocalNotification(LocalPushNotificationIds.NOTIFY_CHEST, TimeSpan.FromHours(1), "", "Shown");
        ReminderList.MarkShown(manager.reminders.Single(static reminder => reminder.Id == LocalPushNotificationIds.NOTIFY_CHEST));
        // The server's time is in milliseconds. Two hours take it past the reminder's one, yet a
        // reminder marked as shown doesn't count as missed.
        FennickServer.inst!.serverTime += 2 * 3_600_000;
        Assert.Null(manager.TakeMissed());
    }

    [Fact]
    public void NoReminderIsSentWhileTheGameRuns()
    {
        PushNotificationsManager.isWanted = true;
        // A delay of 20 seconds is refused and one of 21 is kept. The kept one has left the saved
        // list once its time passes in the running game.
        manager.ScheduleLocalNotification(LocalPushNotificationIds.NOTIFY_TEST, TimeSpan.FromSeconds(20), "", "at once");
        manager.ScheduleLocalNotification(LocalPushNotificationIds.NOTIFY_BASE_ATTACK, TimeSpan.FromSeconds(21), "", "soon");
        Assert.DoesNotContain(manager.reminders, static reminder => reminder.Message == "at once");
        Assert.Contains(manager.reminders, static reminder => reminder.Message == "soon");
        RunSeconds(22);
        Assert.DoesNotContain(ReminderList.Read(), static reminder => reminder.Message == "soon");
        Assert.Contains(ReminderList.Read(), static reminder => reminder.Id == LocalPushNotificationIds.NOTIFY_ONEDAY_ABSENCE);
    }

    [Theory]
    [InlineData("")]
    [InlineData("not Base64!")]
    [InlineData("PCFET0NUWVBFIGE+PGEvPg==")] // <!DOCTYPE a><a/>
    [InlineData("PGE+PGI+PElkPjk5PC9JZD48L2I+PC9hPg==")] // something else in XML
    public void ADamagedListOfRemindersReadsAsEmpty(string text)
    {
        // This must be the key that ReminderList reads, or the test could pass without looking at
        // the text.
        Preferences.SetString("GSQANDROIDNOTS", text);
        Assert.Empty(ReminderList.Read());
    }

    /// <summary>
    /// The clock stands still at the given local time until it is set again.
    /// </summary>
    private static void SetClock(DateTime local) => Utils.deviceClock = () => local.ToUniversalTime();
}
