namespace Grimsquad.Screens;

/// <summary>Who and what made the game, rolling by.</summary>
public sealed class CreditsPanel : GameScreen
{
    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("CREDITS"), 760, 420, panel =>
        panel.AddScroll(Place.Fill(32, PanelFace.RoofHeight + 24, 20, 24), 0, static text =>
            text.AddParagraph(Localizer.text("CREDITS_TEXT"), Lettering.Label, default).align = TextAlign.Center).sceneObject.Add<ScrollRectAutoScroll>(static credits => credits.scrollSpeed = 0.1f), Close);
}
