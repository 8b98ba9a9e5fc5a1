using Tmds.DBus.Protocol;

namespace Grimsquad.Desktop;

/// <summary>Shows notices on desktops that take them over the session bus.</summary>
internal static class SessionBus
{
    private const string Service = "org.freedesktop.Notifications", Path = "/org/freedesktop/Notifications";

    /// <summary>Lets the desktop decide how long it stays.</summary>
    private const int UsualTime = -1;

    public static bool exists => OperatingSystem.IsLinux() && DBusAddress.Session != null;

    /// <summary>Says whether the desktop has taken it.</summary>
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
        writer.WriteUInt32(0); // replaces no other
        writer.WriteString("applications-games");
        writer.WriteString(title);
        writer.WriteString(text);
        writer.WriteArray(Array.Empty<string>());
        writer.WriteDictionary(new Dictionary<string, VariantValue>());
        writer.WriteInt32(UsualTime);
        return writer.CreateMessage();
    }
}
