using System.Globalization;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Grimsquad.Events;

/// <summary>A scheduled reminder.</summary>
/// <param name="ScheduledTime">Unix seconds of the game clock.</param>
public sealed record AndroidPushNotification(LocalPushNotificationIds Id,
    long ScheduledTime, string Title, string Message, string ChannelName = "");

/// <summary>
/// The scheduled reminders, stored among the preferences as XML in Base64. A file beside them lists those that were
/// shown while the game was closed.
/// </summary>
public static class ReminderList
{
    private const string AndroidNotificationsKey = "GSQANDROIDNOTS", LagKey = "Reminders.ClockLag";

    private static string toldFile => Path.Combine(Folders.data, "reminders-shown.txt");

    private static string watchFile => Path.Combine(Folders.data, "reminders-watched");

    /// <summary>True if another process may show reminders. The game resets it when it starts, because it shows them itself.</summary>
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

    /// <summary>The game clock, for processes that have only the device's clock.</summary>
    public static long gameClock => Utils.deviceSeconds - Preferences.GetInt(LagKey);

    /// <summary>Reads the list. Invalid data is an empty list.</summary>
    public static List<AndroidPushNotification> Read()
    {
        try
        {
            byte[] text = Convert.FromBase64String(Preferences.GetString(AndroidNotificationsKey));
            if (text.Length == 0)
                return [];
            // Document types are forbidden by default, so nothing external is read.
            using var reader = XmlReader.Create(new MemoryStream(text));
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
        var list = new XElement("ArrayOfAndroidPushNotification",
            reminders.Select(static reminder => new XElement("AndroidPushNotification",
                new XElement("ChannelName", reminder.ChannelName), new XElement("Id", reminder.Id),
                new XElement("Message", reminder.Message),
                new XElement("ScheduledTime", reminder.ScheduledTime), new XElement("Title", reminder.Title))));
        Preferences.SetString(AndroidNotificationsKey,
            Convert.ToBase64String(Encoding.UTF8.GetBytes(list.ToString(SaveOptions.DisableFormatting))));
    }

    /// <summary>Notes that a reminder was shown, so that the game doesn't repeat it.</summary>
    public static void MarkShown(AndroidPushNotification reminder) => File.AppendAllText(toldFile, KeyOf(reminder) + "\n");

    /// <summary>Returns a test for reminders that were shown.</summary>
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

    /// <summary>Deletes a file if there is one. A failure is only logged.</summary>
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

    private static string KeyOf(AndroidPushNotification reminder) =>
        string.Create(CultureInfo.InvariantCulture, $"{reminder.Id} {reminder.ScheduledTime}");

    private static AndroidPushNotification? ReadOne(XElement element)
    {
        string Get(string name) => element.Elements().FirstOrDefault(child => child.Name.LocalName == name)?.Value ?? "";

        return Enum.TryParse(Get("Id"), out LocalPushNotificationIds id)
            && long.TryParse(Get("ScheduledTime"), CultureInfo.InvariantCulture, out long time)
            ? new(id, time, Get("Title"), Get("Message"), Get("ChannelName")) : null;
    }
}
