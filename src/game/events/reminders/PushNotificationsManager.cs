using Grimsquad.Shop;

namespace Grimsquad.Events;

/// <summary>
/// Schedules reminders for when the game is closed: a chest is ready, an event ends, days have passed. They are scheduled anew when the
/// player enters the menu or leaves the game, if he allows them, and only for hours at which people are awake.
/// </summary>
public sealed class PushNotificationsManager : Component
{
    private const string Title = "Grimsquad", AskedKey = "Reminders.Asked";
    private const int FirstHour = 8, LastHour = 22, NotificationsCheckInterval = 10, Soon = NotificationsCheckInterval + 10, Hour = 3600;

    private static PushNotificationsManager? instance;

    private List<AndroidPushNotification> _reminders = [];

    private static GameData game => GameData.Instance;

    public static PushNotificationsManager? Instance => instance.IsAlive() ? instance : null;

    /// <summary>The length of an absence that gives a reward.</summary>
    public static TimeSpan LongAbsence => TimeSpan.FromMinutes(SWRVE.GetResourceAttribute("LongAbsenceReward", "TimeRequired", 4320));

    /// <summary>True if the player allows reminders. He is asked before the first one.</summary>
    public static bool isWanted
    {
        get => GameData.FindLoaded() is { Player: { allowedNotifications: true, iosLocalPushNotificationsPopupApproved: true } };
        set
        {
            var player = game.EditPlayer();
            player.allowedNotifications = player.iosLocalPushNotificationsPopupApproved = value;
            Preferences.SetInt(AskedKey, 1);
            if (value)
                Instance?.Plan();
            else
                Instance?.Cancel();
        }
    }

    /// <summary>True if the player hasn't been asked on this computer.</summary>
    public static bool isUndecided => !isWanted && !Preferences.Has(AskedKey);

    public IReadOnlyList<AndroidPushNotification> reminders => _reminders;

    /// <summary>Schedules a reminder, unless it would come at night or within seconds.</summary>
    public void ScheduleLocalNotification(LocalPushNotificationIds id, TimeSpan delay, string title, string message)
    {
        int hour = (Utils.deviceClock() + delay).ToLocalTime().Hour;
        if (!isWanted || hour is < FirstHour or > LastHour)
            return;
        _reminders.RemoveAll(reminder => reminder.Id == id);
        if ((long)delay.TotalSeconds is > Soon and var seconds)
            _reminders.Add(new(id, Utils.getSystemTimestamp() + seconds, title, message));
        ReminderList.Write(_reminders);
    }

    public void CancelNotification(LocalPushNotificationIds id)
    {
        _reminders.RemoveAll(reminder => reminder.Id == id);
        ReminderList.Write(_reminders);
    }

    /// <summary>
    /// Returns the text of the last reminder that was due while the game was closed and nothing could show it. It is returned only once.
    /// </summary>
    public string? TakeMissed()
    {
        long now = Utils.getSystemTimestamp();
        var wasShown = ReminderList.ReadShown();
        var missed = _reminders.FindLast(reminder => reminder.ScheduledTime <= now && IsNews(reminder.Id) && !wasShown(reminder));
        if (_reminders.RemoveAll(reminder => reminder.ScheduledTime <= now) > 0)
            ReminderList.Write(_reminders);
        ReminderList.ForgetShown();
        return missed?.Message;
    }

    /// <summary>Schedules all reminders.</summary>
    public void Plan()
    {
        if (!isWanted)
            return;
        Remind(LocalPushNotificationIds.NOTIFY_CHEST, game.GetClosestFreeChestInSeconds(), "MESSAGE_24");
        if (CoinsDoublerController.IsFeatureEnabled())
            Remind(LocalPushNotificationIds.NOTIFY_COINS_DOUBLER_STARTED,
                CoinsDoublerController.SecondsUntilNext(), "NOTIFACTION_COINS_BOOST",
                CoinsDoublerController.minutes, CoinsDoublerController.GetMultiplier());
        Remind(LocalPushNotificationIds.NOTIFY_EVENTS, League.timeLeft, "TOURNAMENT_NOTIFICATION");
        Remind(LocalPushNotificationIds.NOTIFY_EVENTS_END, League.timeLeft - Hour, "TOURNAMENT_END_NOTIFICATION");
        Remind(LocalPushNotificationIds.NOTIFY_EIGHTHOURS_GLOBALEVENTEND,
            (LiveEventsController.Instance?.GetRemainingTimeOfCurrentEvent() ?? 0) - 8 * Hour, "NOTIFACTION_EVENT_ENDS");
        RemindOfAbsence(LocalPushNotificationIds.NOTIFY_TWODAYS_EVENTSABSENCE, 2, "NOTIFICATION_EVENTS_1");
        RemindOfAbsence(LocalPushNotificationIds.NOTIFY_THREEDAYS_EVENTSABSENCE, 3, "NOTIFICATION_EVENTS_2");
        RemindOfAbsence(LocalPushNotificationIds.NOTIFY_ONEDAY_ABSENCE, 1, "NOTIFICATION_DAY_1");
        RemindOfAbsence(LocalPushNotificationIds.NOTIFY_FIVEDAYS_ABSENCE, 5, "NOTIFICATION_DAY_5");
        RemindOfAbsence(LocalPushNotificationIds.NOTIFY_THREEDAYS_ABSENCE, 3, "NOTIFICATION_DAY_3");
        // If the new reminder would come at night, the earlier one must not stay: it would come before the reward that it promises.
        CancelNotification(LocalPushNotificationIds.NOTIFY_LONG_ABSENCE);
        ScheduleLocalNotification(LocalPushNotificationIds.NOTIFY_LONG_ABSENCE, LongAbsence, Title,
            Localizer.text("NOTIFICATION_THREE_DAYS"));
    }

    protected override void Awake()
    {
        if (!this.StaysUnless(instance))
            return;
        instance = this;
        ReminderList.isWatched = false;
        _reminders = ReminderList.Read();
    }

    protected override void Start() => StartRoutine(ClearIncomingNotifications());

    protected override void OnApplicationQuit()
    {
        if (GameData.FindLoaded() != null)
            Plan();
    }

    private static bool IsNews(LocalPushNotificationIds id) =>
        id is LocalPushNotificationIds.NOTIFY_CHEST or LocalPushNotificationIds.NOTIFY_COINS_DOUBLER_STARTED;

    /// <summary>Removes reminders that become due while the game runs.</summary>
    private IEnumerator<Wait?> ClearIncomingNotifications()
    {
        long cameAt = Utils.getSystemTimestamp();
        while (true)
        {
            yield return Wait.RealSeconds(NotificationsCheckInterval);
            long soon = Utils.getSystemTimestamp() + NotificationsCheckInterval;
            if (_reminders.RemoveAll(reminder => reminder.ScheduledTime > cameAt && reminder.ScheduledTime < soon) > 0)
                ReminderList.Write(_reminders);
        }
    }

    private void Cancel()
    {
        _reminders.Clear();
        ReminderList.Write(_reminders);
    }

    private void Remind(LocalPushNotificationIds id, long seconds, string textId, params object[] values)
    {
        if (seconds > 0)
            ScheduleLocalNotification(id, TimeSpan.FromSeconds(seconds), Title, string.Format(Localizer.text(textId), values));
    }

    /// <summary>Schedules a reminder for the evening after a number of days.</summary>
    public void RemindOfAbsence(LocalPushNotificationIds id, int days, string textId) =>
        ScheduleLocalNotification(id, TimeUntilEvening(days), Title, Localizer.text(textId));

    private static TimeSpan TimeUntilEvening(int days)
    {
        var now = Utils.deviceClock().ToLocalTime();
        return now.Date.AddDays(days).AddHours(SWRVE.GetResourceAttribute("Notifications", "AbsenceNotificationHour", 18)) - now;
    }
}
