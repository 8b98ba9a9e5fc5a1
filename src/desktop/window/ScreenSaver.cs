using System.Runtime.InteropServices;
using Tmds.DBus.Protocol;

namespace Grimsquad.Desktop;

/// <summary>
/// Keeps the screen awake while a gamepad is in use, and for a minute after. Systems count keys and the mouse as activity, but not a
/// gamepad.
/// </summary>
internal sealed partial class ScreenSaver(XServer? server) : IDisposable
{
    // In seconds: how long the screen is kept awake after the last use, and the time between two requests.
    private const float Patience = 60, Interval = 20;

    private const uint SystemRequired = 1, DisplayRequired = 2;

    private float _lastTouch = float.MinValue, _lastSign = float.MinValue;

    // On macOS
    private nint _name;
    private uint _assertion;

    /// <summary>The connection through which current Linux desktops are asked. The request holds until it is closed.</summary>
    private DBusConnection? _desktop;

    /// <summary>Call this in each frame.</summary>
    /// <param name="isTouched">Whether the gamepad is in use and the game has the focus.</param>
    public void Follow(bool isTouched)
    {
        float now = Time.realNow;
        if (isTouched)
            _lastTouch = now;
        if (now > _lastTouch + Patience)
            Release();
        else if (now > _lastSign + Interval)
        {
            _lastSign = now;
            HoldOff();
        }
    }

    public void Dispose() => Release();

    private void HoldOff()
    {
        if (OperatingSystem.IsWindows())
            _ = SetThreadExecutionState(SystemRequired | DisplayRequired);
        if (OperatingSystem.IsMacOS())
            _ = IOPMAssertionDeclareUserActivity(_name != 0 ? _name : _name = MacText.Create(Play.ProgramName), 0, ref _assertion);
        server?.ShowPresence();
        if (OperatingSystem.IsLinux() && _desktop == null && DBusAddress.Session is { } address)
            _ = Ask(_desktop = new DBusConnection(address));
    }

    private void Release()
    {
        _desktop?.Dispose();
        _desktop = null;
    }

    private static async Task Ask(DBusConnection desktop)
    {
        try
        {
            await desktop.ConnectAsync().ConfigureAwait(false);
            await desktop.CallMethodAsync(Write(desktop)).ConfigureAwait(false);
        }
        catch (Exception exception) when (exception is DBusExceptionBase or ObjectDisposedException or IOException)
        {
            // This desktop has no such service. It uses the timer that ShowPresence resets.
        }
    }

    private static MessageBuffer Write(DBusConnection desktop)
    {
        using var writer = desktop.GetMessageWriter();
        writer.WriteMethodCallHeader("org.freedesktop.ScreenSaver", "/org/freedesktop/ScreenSaver",
            "org.freedesktop.ScreenSaver", "Inhibit", "ss");
        writer.WriteString(Play.ProgramName);
        writer.WriteString("Played with a gamepad");
        return writer.CreateMessage();
    }

    [LibraryImport("kernel32.dll")]
    private static partial uint SetThreadExecutionState(uint flags);

    [LibraryImport("/System/Library/Frameworks/IOKit.framework/IOKit")]
    private static partial int IOPMAssertionDeclareUserActivity(nint name, int kind, ref uint assertion);
}
