namespace Grimsquad.Screens;

/// <summary>Shows that the game looks for its server anew, and goes on with what needs it when that is settled.</summary>
public sealed class ConnectionSearch : GameScreen
{
    /// <summary>As long as it takes to see that something is done.</summary>
    private const float LeastSeconds = 1.2f;

    private Action _goOn = null!;

    public static void Begin(Action goOn) => Open<ConnectionSearch>(order: 1000)._goOn = goOn;

    /// <summary>It ends by itself.</summary>
    public override void Back() { }

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("SYS_NO_CONNECTION_TITLE"), 760, 240, static panel =>
    {
        panel.AddText(Localizer.text("SYS_NO_CONNECTION_TRYING"), Lettering.Body, Place.Top(0, 126));
        panel.AddWindows(5, 0, Place.Bottom(0, 40, 180, 20), Look.Well).isWaiting = true;
    }, Close).close.sceneObject.SetActive(false);

    protected override void Start() => StartRoutine(Search());

    private IEnumerator<Wait?> Search()
    {
        InternetConnectionManager.Instance?.checkConnection();
        yield return Wait.RealSeconds(LeastSeconds);
        while (InternetConnectionManager.Instance is { isChecking: true })
            yield return null;
        Close();
        _goOn();
    }
}
