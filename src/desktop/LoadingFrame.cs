using System.Runtime.ExceptionServices;
using Grimsquad.Desktop.Drawing;
using Grimsquad.Desktop.UserInterface;

namespace Grimsquad.Desktop;

/// <summary>
/// A frame that builds a scene takes long. It runs beside the window, on a thread of its own, while the last picture's progress sign goes on.
/// The world notices nothing: it runs no faster, no slower and in the same order.
/// </summary>
internal sealed class LoadingFrame(Window window, WorldRenderer renderer, InterfaceRenderer interfaceRenderer)
{
    // In milliseconds between two pictures of the sign, which leaves the processor to the world.
    private const int SignPause = 20;
    private const int StackSize = 16 << 20;

    private readonly System.Diagnostics.Stopwatch _clock = new();

    /// <param name="draw">Is called here, on the window's thread, when the world is ready for it.</param>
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
