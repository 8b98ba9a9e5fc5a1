namespace Grimsquad.Desktop.Drawing;

/// <summary>The last picture of the world while the game is paused, so that the world needn't be drawn again in each frame.</summary>
internal sealed class StillPicture : IDisposable
{
    /// <summary>Frames that are still drawn in a pause, for what is coming to rest.</summary>
    private const int SettlingFrames = 30;

    private (Matrix4x4 toPicture, int width, int height, int screenWidth, int screenHeight) _view;
    private int _stillFrames;
    private Picture? _kept;

    /// <summary>The kept picture, if it shows the current view.</summary>
    public Picture? current { get; private set; }

    /// <summary>Call this in each frame, before the window's first view is drawn. Returns whether the kept picture shows it.</summary>
    public bool Covers(in CameraView view)
    {
        var now = (view.toPicture, view.width, view.height, Screen.width, Screen.height);
        if (Time.scale == 0 && now == _view)
            _stillFrames++;
        else
        {
            _view = now;
            _stillFrames = 0;
            _kept?.Dispose();
            _kept = null;
        }
        current = _kept;
        return current != null;
    }

    /// <summary>Keeps what has been drawn into the window, once everything has come to rest.</summary>
    public void KeepIfSettled()
    {
        if (_stillFrames < SettlingFrames)
            return;
        _kept = new Picture(Screen.width, Screen.height, hasDepth: false);
        Frames.Copy(0, _kept.frame, Screen.width, Screen.height, Frames.Color);
    }

    /// <summary>Call this in frames in which no camera draws into the window.</summary>
    public void Forget() => current = null;

    public void Dispose() => _kept?.Dispose();
}
