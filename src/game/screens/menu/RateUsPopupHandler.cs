namespace Grimsquad.Screens;

/// <summary>Asks once for a rating on the game's page. The game never opens it.</summary>
[ExternalOnly]
public sealed class RateUsPopupHandler : GameScreen
{
    private static GameData game => GameData.Instance;

    /// <summary>Closes the popup for good: players are asked only once.</summary>
    public override void Close()
    {
        game.EditPlayer().SawRateUsPopup = true;
        game.savePlayerData(true);
        SceneObject.Destroy(sceneObject);
    }

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("RATE_US_TITLE"), 760, 420, panel =>
    {
        panel.AddParagraph(Localizer.text("RATE_US_MESSAGE"), Lettering.Body, Place.AlongTop(PanelFace.RoofHeight + 28, 80, 32, 32));
        var stars = panel.AddLine(Place.Top(0, PanelFace.RoofHeight + 150), 12);
        for (int i = 0; i < 5; i++)
            stars.AddIcon(Icons.Star.line, 60, Look.Lamp);
        // The other variant asks for a number of stars.
        bool asksPlainly = SWRVE.GetPlatformSpecificResourceAttribute("RateUs", "GuidlineReadyLookAndFeel", true);
        panel.AddButton(Localizer.text(asksPlainly ? "RATE_US_LATER" : "RATE_US_FEWER"), ButtonKind.Ordinary,
            Place.BottomLeft(32, 32, 340, 80), Close);
        panel.AddButton(Localizer.text(asksPlainly ? "RATE_US_GO" : "RATE_US_FIVE"), ButtonKind.Main, Place.BottomRight(32, 32, 340, 80),
            RateUsButtonClicked).WithKey(Key.Enter, PadButton.South);
    }, Close);

    private void RateUsButtonClicked()
    {
        StorePage.Open();
        Close();
    }
}
