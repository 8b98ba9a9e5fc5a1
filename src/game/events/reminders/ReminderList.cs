using System.Globalization;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Grimsquad.Events;

/// <summary>A reminder that is still to come.</summary>
/// <param name="ScheduledTime">In Unix seconds of the game clock.</param>
public sealed record AndroidPushNotification(LocalPushNotificationIds Id, long ScheduledTime, string Title, string Message, string ChannelName = "");

/// <summary>
/// The reminders to come, as they stand among the preferences: a list as XML, in Base64. Of those whose time has come, a file beside them says which
/// were shown while the game was closed.
/// </summary>
public static class ReminderList
{
    private const string AndroidNotificationsKey = "GSQANDROIDNOTS", LagKey = "Reminders.ClockLag";

    private static string toldFile => Path.Combine(Folders.data, "reminders-shown.txt");

    private static string watchFile => Path.Combine(Folders.data, "reminders-watched");

    /// <summary>Somebody may show them. That ends when the game runs, which has its own ways.</summary>
    public static bool isWatched
    {
        get => File.Exists(watchFile);
        set
        {
            if (value)
                File.WriteAllText(watchFile, "");
            else
                Delete(watchFile);
        }
    }

    /// <summary>The game clock, for whoever has only that of the device.</summary>
    public static long gameClock => Utils.deviceSeconds - Preferences.GetInt(LagKey);

    /// <summary>What isn't such a list is an empty one.</summary>
    public static List<AndroidPushNotification> Read()
    {
        try
        {
            byte[] text = Convert.FromBase64String(Preferences.GetString(AndroidNotificationsKey));
            if (text.Length == 0)
                return [];
            using var reader = XmlReader.Create(new MemoryStream(text)); // takes no document type, so nothing in it leads anywhere
            return [.. XDocument.Load(reader).Root!.Elements().Select(ReadOne).OfType<AndroidPushNotification>()];
        }
        catch (Exception exception) when (exception is FormatException or XmlException)
        {
            return [];
        }
    }

    public static void Write(IReadOnlyCollection<AndroidPushNotification> reminders)
    {
        Preferences.SetInt(LagKey, (int)Math.Clamp(Utils.deviceSeconds - Utils.getSystemTimestamp(), int.MinValue, int.MaxValue));
        if (reminders.Count == 0)
        {
            Preferences.Delete(AndroidNotificationsKey);
            return;
        }
        var list = new XElement("ArrayOfAndroidPushNotification", reminders.Select(static reminder => new XElement("AndroidPushNotification",
            new XElement("ChannelName", reminder.ChannelName), new XElement("Id", reminder.Id), new XElement("Message", reminder.Message),
            new XElement("ScheduledTime", reminder.ScheduledTime), new XElement("Title", reminder.Title))));
        Preferences.SetString(AndroidNotificationsKey, Convert.ToBase64String(Encoding.UTF8.GetBytes(list.ToString(SaveOptions.DisableFormatting))));
    }

    /// <summary>Notes that one was shown, so that the game doesn't tell it again.</summary>
    public static void MarkShown(AndroidPushNotification reminder) => File.AppendAllText(toldFile, KeyOf(reminder) + "\n");

    /// <summary>Which were shown.</summary>
    public static Func<AndroidPushNotification, bool> ReadShown()
    {
        HashSet<string> shown = [];
        try
        {
            if (File.Exists(toldFile))
                shown.UnionWith(File.ReadLines(toldFile));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"{toldFile} can't be read, so reminders may be told twice: {exception.Message}");
        }
        return reminder => shown.Contains(KeyOf(reminder));
    }

    public static void ForgetShown() => Delete(toldFile);

    /// <summary>Where nothing can be written, nothing is there to go.</summary>
    private static void Delete(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Debug.LogWarning($"{file} can't be deleted: {exception.Message}");
        }
    }

    private static string KeyOf(AndroidPushNotification reminder) => string.Create(CultureInfo.InvariantCulture, $"{reminder.Id} {reminder.ScheduledTime}");

    private static AndroidPushNotification? ReadOne(XElement element)
    {
        string Get(string name) => element.Elements().FirstOrDefault(child => child.Name.LocalName == name)?.Value ?? "";

        return Enum.TryParse(Get("Id"), out LocalPushNotificationIds id) && long.TryParse(Get("ScheduledTime"), CultureInfo.InvariantCulture, out long time)
            ? new(id, time, Get("Title"), Get("Message"), Get("ChannelName")) : null;
    }
}
