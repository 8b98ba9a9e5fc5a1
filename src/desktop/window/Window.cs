using Grimsquad.State;
using Raylib_cs;

namespace Grimsquad.Desktop;

/// <summary>
/// The program's window. In each frame, call <see cref="ReadInput"/>, then run the world's frame, then call <see cref="Show"/>.
/// </summary>
public sealed class Window : IDisposable
{
    private const int SmallestWidth = 640, SmallestHeight = 360;

    /// <summary>The share of the screen that a new window takes. The rest is for its frame and the system's bars.</summary>
    private const float LargestPart = 0.85f;

    // Frames per second while the window can't be seen.
    private const int UnseenRate = 10;

    private readonly XServer? _server = OperatingSystem.IsLinux() ? XServer.Connect() : null;
    private readonly ShortClicks _shortClicks;
    private readonly InputFeed _input = new();
    private readonly FramePace _pace = new();
    private readonly ScreenSaver _screenSaver;
    private bool _hasFocus = true;
    private bool _isMinimized, _isFullScreen;

    /// <param name="fitsScreen">Whether to adapt the size to the screen's scale and size.</param>
    /// <exception cref="NoDisplayException">There is no display.</exception>
    public Window(int width, int height, string title, bool fitsScreen = false)
    {
        if (_server == null && OperatingSystem.IsLinux())
            throw new NoDisplayException();
        _shortClicks = new ShortClicks(_server);
        _screenSaver = new ScreenSaver(_server);
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow
            | (OperatingSystem.IsMacOS() ? ConfigFlags.HighDpiWindow : 0)); // the other systems measure windows in pixels anyway
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
            throw new NoDisplayException();
        WindowIcon.Set();
        Raylib.SetWindowMinSize(SmallestWidth, SmallestHeight);
        if (fitsScreen)
            FitScreen(new Vector2(width, height));
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        Raylib.SetExitKey(KeyboardKey.Null);
        MeasureScreen();
        if (OperatingSystem.IsWindows())
            WindowsMouse.WatchWindow();
        _server?.WatchWindow();
        KeyboardLayout.Read(_server);
    }

    /// <summary>Called after each picture.</summary>
    public Action? shown;

    /// <summary>Whether any part of the window can be seen.</summary>
    public bool isSeen => !_isMinimized && _server is not { isCovered: true };

    /// <summary>Whether the game waits until the window has the focus again.</summary>
    public bool isResting => !_hasFocus && !Screen.runsInBackground;

    /// <summary>Whether the player has closed the window.</summary>
    public bool shouldClose => Raylib.WindowShouldClose();

    /// <summary>Brings the window before all others.</summary>
    public void Raise()
    {
        if (_isMinimized)
            Raylib.RestoreWindow();
        Raylib.SetWindowFocused();
    }

    /// <summary>Tells <see cref="Input"/>, <see cref="Screen"/> and the world what has happened since the last frame.</summary>
    /// <param name="takesControls">Whether the game receives keys, mouse and gamepad. Otherwise only the window reacts.</param>
    public void ReadInput(bool takesControls = true)
    {
        Raylib.PollInputEvents();
        _server?.ReadEvents();
        MeasureScreen();
        NoticeFocus();
        ShowPointer(!Input.hidesPointer);
        if (takesControls)
            _shortClicks.Listen();
        else
            _shortClicks.Forget();
        _input.Read(takesControls, Interface.awaited != null || _shortClicks.isClicking && Interface.isPointerOver);
        if (_input.wantsFullScreen)
            PictureSettings.isFullScreen = !PictureSettings.isFullScreen;
        if (_isFullScreen != Screen.isFullScreen)
        {
            _isFullScreen = Screen.isFullScreen;
            if (OperatingSystem.IsMacOS())
                MacWindow.SwitchFullScreen();
            else
                Raylib.ToggleBorderlessWindowed();
            StayAbove();
        }
        if (takesControls)
            _shortClicks.Read();
        _screenSaver.Follow(_hasFocus && _input.isGamepadInUse);
    }

    /// <summary>Discards input that arrived while a scene was loading, as it was meant for the previous one.</summary>
    public void ForgetPresses()
    {
        Raylib.PollInputEvents(); // the next call discards what this one reads
        _server?.ReadEvents();
        _shortClicks.Forget();
    }

    /// <summary>Waits until the next picture is due, then shows it.</summary>
    /// <param name="isNew">Whether the picture has changed. Otherwise this only waits.</param>
    public void Show(bool isNew = true)
    {
        Rlgl.DrawRenderBatchActive();
        _pace.Wait(isSeen ? Screen.frameRate : UnseenRate, Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()), isNew);
        if (isNew)
            Raylib.SwapScreenBuffer();
        _pace.Begin();
        shown?.Invoke();
    }

    public void Dispose()
    {
        if (Raylib.IsWindowReady())
            Raylib.CloseWindow();
        _screenSaver.Dispose();
        _server?.Dispose();
    }

    private static void FitScreen(Vector2 size)
    {
        int monitor = Raylib.GetCurrentMonitor();
        var screen = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        size *= LargestPart * Math.Min(screen.X / size.X, screen.Y / size.Y);
        var corner = Raylib.GetMonitorPosition(monitor) + (screen - size) / 2;
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    private static void MeasureScreen() =>
        Screen.Set(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());

    private static void ShowPointer(bool isShown)
    {
        if (Raylib.IsCursorHidden() != isShown)
            return;
        if (isShown)
            Raylib.ShowCursor();
        else
            Raylib.HideCursor();
    }

    /// <summary>
    /// Keeps a full-screen window above the desktop's bars, but not above other windows that the player switches to. Only Linux needs this.
    /// </summary>
    private void StayAbove()
    {
        if (_isFullScreen && _hasFocus && OperatingSystem.IsLinux())
            Raylib.SetWindowState(ConfigFlags.TopmostWindow);
        else
            Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
    }

    private void NoticeFocus()
    {
        bool hasFocus = Raylib.IsWindowFocused(), isMinimized = Raylib.IsWindowMinimized();
        if (hasFocus != _hasFocus)
        {
            _hasFocus = hasFocus;
            StayAbove();
            if (hasFocus)
                KeyboardLayout.Read(_server); // players may have switched it in the meantime
            else
                Input.ReleaseAll();
            World.SetFocus(hasFocus);
        }
        if (isMinimized != _isMinimized)
        {
            _isMinimized = isMinimized;
            World.SetPaused(isMinimized);
        }
    }
}

public sealed class NoDisplayException() : Exception("There is no display to open a window on.");
