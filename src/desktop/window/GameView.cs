using Grimsquad.Desktop.Drawing;
using Grimsquad.Desktop.UserInterface;

namespace Grimsquad.Desktop;

/// <summary>Draws the game into its window: the world, and the interface on top.</summary>
internal sealed class GameView : IDisposable
{
    /// <summary>An unchanged picture is shown again after this many frames, in case the system has lost it.</summary>
    private const int ShownAgain = 30;

    private readonly Window _window;
    private readonly FrameReport? _report;
    private readonly WorldRenderer _world = new();
    private readonly InterfaceRenderer _interface = new();
    private readonly LoadingFrame _loading;
    private readonly Action _draw, _drawPictures;
    private int _stillFrames;

    /// <param name="report">Measures the drawing, if there is one.</param>
    public GameView(Window window, FrameReport? report)
    {
        (_window, _report) = (window, report);
        window.shown = report == null ? null : report.Show;
        _loading = new LoadingFrame(window, _world, _interface);
        _draw = () => Draw(window.isSeen || isAlwaysDrawn);
        _drawPictures = () => _world.Draw(isWindowSeen: false);
    }

    /// <summary>Draws also while other windows cover the game.</summary>
    public bool isAlwaysDrawn;

    /// <summary>Whether the last frame has changed the picture.</summary>
    public bool isNew { get; private set; } = true;

    /// <summary>Runs a frame and draws it. If it builds a scene, the window shows the progress meanwhile.</summary>
    public void RunFrame(float seconds)
    {
        if (Scenes.isLoadDue && _interface.isAlive)
            _loading.Run(seconds, _draw);
        else
            World.Frame(seconds, _draw);
    }

    /// <summary>Runs a frame without drawing it, except for the pictures in the interface, some of which are drawn only once.</summary>
    public void RunUnseenFrame(float seconds) => World.Frame(seconds, _drawPictures);

    /// <summary>Waits until the scenery is ready to be drawn.</summary>
    public void Prepare()
    {
        while (!_world.Prepare())
        {
            // Each call does a part of the work.
        }
    }

    /// <summary>Shows the picture in the window when its time has come.</summary>
    public void Show()
    {
        if (Screen.wantedPicture is { } file)
        {
            Screen.wantedPicture = null;
            Save(file);
        }
        _stillFrames = isNew ? 0 : _stillFrames + 1;
        if (_stillFrames == ShownAgain && _window.isSeen)
        {
            _interface.CopyToWindow();
            (isNew, _stillFrames) = (true, 0);
        }
        _window.Show(isNew);
    }

    /// <summary>Saves the picture as PNG.</summary>
    public void Save(string file)
    {
        Draw(isSeen: true);
        _interface.CopyToWindow();
        _world.SaveScreenshot(file);
        isNew = true;
    }

    /// <summary>Returns the shortest time, in seconds, in which this system can draw the interface's last picture.</summary>
    public double Measure() => _interface.Measure();

    public void Dispose()
    {
        _interface.Dispose();
        _world.Dispose();
    }

    private void Draw(bool isSeen)
    {
        _report?.BeginDrawing();
        _world.Draw(isSeen);
        isNew = isSeen && _interface.Draw(_world.isWindowEmpty, _world.still);
        _report?.EndDrawing();
    }
}
