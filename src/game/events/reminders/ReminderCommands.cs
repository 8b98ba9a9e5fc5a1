/*
 * Offers commands that turn reminders on and schedule test ones. The test commands go through
 * Remind, which hands a reminder to the manager and then searches the manager's list for it. The
 * answer thus rests on what the list holds, and a missing manager or reminder ends in a
 * CommandFault.
 */
namespace Grimsquad.Events;

/// <summary>Commands for trying out reminders.</summary>
internal sealed class ReminderCommands : CommandSet
{
    /// <summary>The shortest delay in seconds. Reminders with a shorter one aren't scheduled.</summary>
    private const int Soonest = 30;

    private const string Title = "Orbisk", Message = "This is a test notification";

    public override Command[] commands =>
    [
        new("PushEnable", "The player wants reminders", [], static _ =>
        {
            PushNotificationsManager.isWanted = true;
            return "Reminders are on";
        }) { savesProfile = true, present = static () => PushNotificationsManager.isWanted ? "on" : "off" },
        new("sendExamplePushCmd", "A reminder to try out, for when the game is closed",
            [new("seconds", $"{Soonest} or more")], static args =>
            {
                int seconds = ConsoleManager.getIntFromArgs(args);
                // Below 1, the shortest delay is used and the message names no time. Otherwise the
                // delay is raised if need be: 10 becomes 30, 45 stays 45.
                return seconds < 1 ? Remind(LocalPushNotificationIds.NOTIFY_TEST, Soonest, Message)
                    : Remind(LocalPushNotificationIds.NOTIFY_TEST, Math.Max(seconds, Soonest), $"{Message} - after {seconds} sec.");
            }) { present = static () => $"{PushNotificationsManager.Instance?.reminders.Count ?? 0} reminders wait" },
        new("sendExampleMultiPushCmd", "Three in a row, of which the last remains", [], static _ =>
        {
            string answer = "";
            // All three share an id and differ in the message's number. A fault from Remind for
            // one of them ends the loop.
            for (int i = 0; i < 3; i++)
                answer = Remind(LocalPushNotificationIds.NOTIFY_BASE_ATTACK, Soonest, $"{Message} ({i})");
            return answer;
        }),
    ];

    private static string Remind(LocalPushNotificationIds id, int seconds, string message)
    {
        if (PushNotificationsManager.Instance is not { } reminders)
            throw new CommandFault("There are no reminders yet.");
        reminders.ScheduleLocalNotification(id, TimeSpan.FromSeconds(seconds), Title, message);
        // The id alone wouldn't do, as an earlier reminder with the same id could pass for this
        // one.
        return reminders.reminders.Any(reminder => reminder.Id == id && reminder.Message == message)
            ? $"It comes in {seconds} seconds, if the game is closed by then"
            : throw new CommandFault("It wasn't taken: reminders are off, or people sleep at that hour.");
    }
}
