using Tmds.DBus.Protocol;

namespace Grimsquad.Desktop;

/// <summary>Shows notices through the session bus of Linux desktops.</summary>
internal static class SessionBus
{
    private const string Service = "org.freedesktop.Notifications", Path = "/org/freedesktop/Notifications";

    /// <summary>Lets the desktop decide how long the notice stays.</summary>
    private const int UsualTime = -1;

    public static bool exists => OperatingSystem.IsLinux() && DBusAddress.Session != null;

    /// <summary>Returns whether the desktop has accepted the notice.</summary>
    public static async Task<bool> Show(string title, string text)
    {
        if (DBusAddress.Session is not { } address)
            return false;
        using var bus = new DBusConnection(address);
        try
        {
            await bus.ConnectAsync().ConfigureAwait(false);
            await bus.CallMethodAsync(Write(bus, title, text)).ConfigureAwait(false);
            return true;
        }
        catch (Exception exception) when (exception is DBusExceptionBase or IOException)
        {
            return false;
        }
    }

    private static MessageBuffer Write(DBusConnection bus, string title, string text)
    {
        using var writer = bus.GetMessageWriter();
        writer.WriteMethodCallHeader(Service, Path, Service, "Notify", "susssasa{sv}i");
        writer.WriteString(Play.ProgramName);
        writer.WriteUInt32(0); // the id of a notice to replace: none
        writer.WriteString("applications-games");
        writer.WriteString(title);
        writer.WriteString(text);
        writer.WriteArray(Array.Empty<string>());
        writer.WriteDictionary(new Dictionary<string, VariantValue>());
        writer.WriteInt32(UsualTime);
        return writer.CreateMessage();
    }
}
