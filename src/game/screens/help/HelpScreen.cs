/*
 * Lays out a help popup from the server settings and the error code handed to Show. Without an
 * error it also offers the list of keys, and the copy button puts a report with the code on the
 * clipboard. Closing by any route shown here goes through Close, which runs the caller's callback.
 */
namespace Grimsquad.Screens;

/// <summary>Tells where help is, copies the report that the support needs, and leads to the list of keys.</summary>
public sealed class HelpScreen : GameScreen
{
    private const int Order = 50;
    /// <summary>
    /// Stands for "no error" in the layout, but is still passed on as the code when a report is
    /// copied.
    /// </summary>
    private const string NoError = "0";

    private string _errorCode = "";
    private Action _onClosed = static () => { };

    /// <summary>
    /// Read anew at each use. Without a server instance, default settings take its place, so the
    /// layout needs no null checks.
    /// </summary>
    private static ServerSettings settings => FennickServer.inst?.settings ?? new ServerSettings();

    /// <param name="errorCode">The code of the error that led here.</param>
    public static void Show(string errorCode = NoError, Action? onClosed = null) =>
        Open<HelpScreen>(Order, help => (help._errorCode, help._onClosed) = (errorCode, onClosed ?? help._onClosed));

    /// <summary>
    /// Destroys the screen before the callback, so the callback can open another screen in its
    /// place.
    /// </summary>
    public override void Close()
    {
        SceneObject.Destroy(sceneObject);
        _onClosed();
    }

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("HELP"), 860, panel =>
    {
        // Without a support address the text changes and the address line is left out, but the
        // report can still be copied.
        bool hasAddress = settings.supportMail != "";
        panel.AddParagraph(Localizer.text(hasAddress ? "HELP_REPORT" : "HELP_TO_NOBODY"), Lettering.Body);
        if (hasAddress)
            panel.AddLine(Place.AlongTop(0, 0), 12, static line =>
            {
                line.AddText(Localizer.text("HELP_TO"), Lettering.Body, color: Look.Soft);
                line.AddText(settings.supportMail, Lettering.StrongBody).Grow();
            });
        AddLinks(panel);
        panel.AddLine(Place.AlongTop(0, 88), 16, buttons =>
        {
            if (_errorCode == NoError)
                buttons.AddButton(Localizer.text("SETTINGS_CONTROLS"), ButtonKind.Ordinary, Place.Left(0, 0, 300, 88), ShowKeys);
            buttons.AddButton(Localizer.text("COPY"), ButtonKind.Main, Place.Left(0, 0, 0, 88), CopyReport,
                static face => (face.icon, face.size) = (Icons.Copy, 30)).WithKey(Key.Enter, PadButton.South).Grow();
        });
    }, Close, gap: 28);

    /// <summary>
    /// Closes first, so the caller's callback has already run when the controls open.
    /// </summary>
    private void ShowKeys()
    {
        Close();
        SettingsScreenHandler.ShowControls();
    }

    /// <summary>
    /// An empty support page stays empty instead of being turned into an address, so it counts as
    /// missing. The row is left out only if all three addresses are empty; otherwise the whole list
    /// is passed on, empty ones included.
    /// </summary>
    private static void AddLinks(SceneObject panel)
    {
        (string nameId, string address)[] links =
            [("HELP_QUESTIONS", settings.supportPage == "" ? "" : ErrorReporting.SupportSite(settings.supportPage)),
                ("PRIVACY", settings.privacyPage), ("HELP_TERMS", settings.termsPage)];
        if (links.Any(static link => link.address != ""))
            panel.AddPages(Place.AlongTop(0, 52), links);
    }

    private void CopyReport()
    {
        Clipboard.text = ErrorReporting.BuildReportData(_errorCode);
        Toast.Show(Localizer.text("COPIED"));
    }
}
