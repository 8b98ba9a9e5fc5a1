using Grimsquad.Shop;

namespace Grimsquad.Events;

/// <summary>
/// Reminders for the time when the game is closed: a chest is ready, an event ends, days have passed. They are planned anew whenever the player comes
/// to the menu and when he leaves, unless he has said no, and only for hours at which nobody sleeps.
/// </summary>
public sealed class PushNotificationsManager : Component
{
    private const string Title = "Grimsquad", AskedKey = "Reminders.Asked";
    private const int FirstHour = 8, LastHour = 22, NotificationsCheckInterval = 10, Soon = NotificationsCheckInterval + 10, Hour = 3600;

    /// <summary>For whoever was away for long, unless a setting names a text in his language.</summary>
    private const string OfReward = "DON'T LET THEM TAKE CONTROL OVER THE CITY, TAP AND CLAIM YOUR REWARDS!";

    private static PushNotificationsManager? instance;

    private List<AndroidPushNotification> _reminders = [];

    public static PushNotificationsManager? Instance => instance.IsAlive() ? instance : null;

    /// <summary>Whoever was away for longer gets a reward.</summary>
    public static TimeSpan LongAbsence => TimeSpan.FromMinutes(SWRVE.GetResourceAttribute("LongAbsenceReward", "TimeRequired", 4320));

    /// <summary>Whether the player wants them. If a setting says so, he is asked first, and until then he gets none.</summary>
    public static bool isWanted
    {
        get => GameData.Instance is { Player: { } player } && player is { allowedNotifications: true, iosLocalPushNotificationsPopupApproved: true };
        set
        {
            var game = GameData.Instance;
            (game.allowedNotifications, game.iosLocalPushNotificationsPopupApproved) = (value, value);
            game.savePlayerData(isSync: true);
            Preferences.SetInt(AskedKey, 1);
            if (value)
                Instance?.Plan();
            else
                Instance?.Cancel();
        }
    }

    /// <summary>He hasn't been asked on this computer.</summary>
    public static bool isUndecided => !isWanted && !Preferences.Has(AskedKey);

    public IReadOnlyList<AndroidPushNotification> reminders => _reminders;

    /// <summary>One for a time of day at which people sleep isn't taken, nor one that comes at once.</summary>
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

    /// <summary>What the player should have been told while he was away and nobody could tell him. It is told once.</summary>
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

    /// <summary>Looks at all that is to come.</summary>
    public void Plan()
    {
        if (!isWanted)
            return;
        Remind(LocalPushNotificationIds.NOTIFY_CHEST, GameData.Instance.GetClosestFreeChestInSeconds(), "MESSAGE_24");
        if (CoinsDoublerController.IsFeatureEnabled())
            Remind(LocalPushNotificationIds.NOTIFY_COINS_DOUBLER_STARTED, CoinsDoublerController.SecondsUntilNext(), "NOTIFACTION_COINS_BOOST", CoinsDoublerController.minutes, CoinsDoublerController.GetMultiplier());
        Remind(LocalPushNotificationIds.NOTIFY_EVENTS, League.timeLeft, "TOURNAMENT_NOTIFICATION");
        Remind(LocalPushNotificationIds.NOTIFY_EVENTS_END, League.timeLeft - Hour, "TOURNAMENT_END_NOTIFICATION");
        PlanEventEnd();
        RemindOfAbsence(LocalPushNotificationIds.NOTIFY_TWODAYS_EVENTSABSENCE, 2, "NOTIFICATION_EVENTS_1");
        RemindOfAbsence(LocalPushNotificationIds.NOTIFY_THREEDAYS_EVENTSABSENCE, 3, "NOTIFICATION_EVENTS_2");
        RemindOfAbsence(LocalPushNotificationIds.NOTIFY_ONEDAY_ABSENCE, 1, "NOTIFICATION_DAY_1");
        RemindOfAbsence(LocalPushNotificationIds.NOTIFY_FIVEDAYS_ABSENCE, 5, "NOTIFICATION_DAY_5");
        PlanLongAbsence();
    }

    /// <summary>Of the week's events, or of the month's special one.</summary>
    private void PlanEventEnd()
    {
        var (left, textId) = (LiveEventsController.Instance?.GetRemainingTimeOfCurrentEvent() ?? 0, "NOTIFACTION_EVENT_ENDS");
        Remind(LocalPushNotificationIds.NOTIFY_EIGHTHOURS_GLOBALEVENTEND, left - 8 * Hour, textId);
    }

    /// <summary>A reward waits for who was away for long. That is told when it is due, or on the evening after that, when nobody sleeps and nothing else is told.</summary>
    private void PlanLongAbsence()
    {
        string promise = Localizer.textOrOwn(SWRVE.GetResourceAttribute("LongAbsenceReward", "Reminder", OfReward));
        RemindOfAbsence(LocalPushNotificationIds.NOTIFY_THREEDAYS_ABSENCE, 3, "NOTIFICATION_DAY_3");
        ScheduleLocalNotification(LocalPushNotificationIds.NOTIFY_LONG_ABSENCE, LongAbsence, Title, promise);
        return;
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
        if (GameData.Instance is { Player: not null })
            Plan();
    }

    private static bool IsNews(LocalPushNotificationIds id) => id is LocalPushNotificationIds.NOTIFY_CHEST or LocalPushNotificationIds.NOTIFY_COINS_DOUBLER_STARTED;

    /// <summary>Whoever plays needs no reminder of what comes now.</summary>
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

    /// <summary>At an hour when people come home.</summary>
    public void RemindOfAbsence(LocalPushNotificationIds id, int days, string textId) => ScheduleLocalNotification(id, TimeUntilEvening(days), Title, Localizer.text(textId));

    private static TimeSpan TimeUntilEvening(int days)
    {
        var now = Utils.deviceClock().ToLocalTime();
        return now.Date.AddDays(days).AddHours(SWRVE.GetResourceAttribute("Notifications", "AbsenceNotificationHour", 18)) - now;
    }

    /// <summary>It promises what waits for who was away for long, so it must not come before that is due.</summary>
    private static int DaysUntilReward() => (int)Math.Ceiling((LongAbsence - TimeUntilEvening(0)).TotalDays);
}
