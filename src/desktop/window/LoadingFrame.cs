using System.Runtime.ExceptionServices;
using Grimsquad.Desktop.Drawing;
using Grimsquad.Desktop.UserInterface;

namespace Grimsquad.Desktop;

/// <summary>
/// Runs a frame that builds a scene. Such a frame is slow, so the world runs on a second thread while the window keeps showing the
/// progress. The result is the same as that of an ordinary frame.
/// </summary>
internal sealed class LoadingFrame(Window window, WorldRenderer renderer, InterfaceRenderer interfaceRenderer)
{
    // Milliseconds between two pictures of the progress. More pictures would slow the loading down.
    private const int SignPause = 20;
    private const int StackSize = 16 << 20;

    private readonly System.Diagnostics.Stopwatch _clock = new();

    /// <param name="draw">Called on the window's thread when the world is ready to be drawn.</param>
    public void Run(float seconds, Action draw)
    {
        _clock.Restart();
        using var isBuilt = new ManualResetEventSlim();
        using var isDrawn = new ManualResetEventSlim();
        ExceptionDispatchInfo? fault = null;
        var world = new Thread(() =>
        {
            try
            {
                World.Frame(seconds, () =>
                {
                    isBuilt.Set();
                    isDrawn.Wait();
                });
            }
            catch (Exception exception)
            {
                fault = ExceptionDispatchInfo.Capture(exception);
                isBuilt.Set();
            }
        }, StackSize) { Name = "World", IsBackground = true };
        world.Start();

        while (!isBuilt.Wait(SignPause))
            ShowSign();
        while (fault == null && !renderer.Prepare())
            ShowSign();
        if (fault == null)
            draw();
        isDrawn.Set();
        world.Join();
        window.ForgetPresses();
        fault?.Throw();
    }

    private void ShowSign()
    {
        interfaceRenderer.DrawAgain((float)_clock.Elapsed.TotalSeconds);
        window.Show();
    }
}
