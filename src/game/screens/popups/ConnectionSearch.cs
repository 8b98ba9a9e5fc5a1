/*
 * Covers the game with a panel while the connection is checked, then runs the caller's action
 * whatever the result, so that action has to look at the result itself.
 */
namespace Grimsquad.Screens;

/// <summary>Shows that the game is looking for its server, and continues when the search is over.</summary>
public sealed class ConnectionSearch : GameScreen
{
    /// <summary>Least seconds that the search is shown.</summary>
    private const float MinSeconds = 1.2f;

    private Action _goOn = null!;

    public static void Begin(Action goOn) => Open<ConnectionSearch>(order: 1000)._goOn = goOn;

    /// <summary>
    /// Going back does nothing, and Lay hides the close button, so the player can't cut the search
    /// short.
    /// </summary>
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
        yield return Wait.RealSeconds(MinSeconds);
        while (InternetConnectionManager.Instance is { isChecking: true })
            yield return null;
        // Closes first, so that a notice opened by _goOn doesn't appear together with this panel.
        Close();
        _goOn();
    }
}
