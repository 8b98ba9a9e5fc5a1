/*
 * Builds a popup whose text scrolls by itself, with a button below it for each of two pages that
 * has an address in the server's settings.
 */
namespace Grimsquad.Screens;

/// <summary>The credits, which scroll by themselves.</summary>
public sealed class CreditsPanel : GameScreen
{
    private static ServerSettings pages => FennickServer.inst?.settings ?? new ServerSettings();

    private static bool hasLinks => pages.facebookPage + pages.twitterPage != "";

    public override void Close() => SceneObject.Destroy(sceneObject);

    /// <summary>
    /// With links, the popup grows by 64 and so does the margin below the list, from 24 to 88. The
    /// text keeps its height and ends above the buttons, which reach up to 16 + 64 = 80.
    /// </summary>
    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("CREDITS"), 760, 420 + (hasLinks ? 64 : 0), panel =>
    {
        panel.AddScroll(Place.Fill(32, PanelFace.RoofHeight + 24, 20, hasLinks ? 88 : 24), 0, static list =>
        {
            var text = list.AddParagraph(Localizer.text("CREDITS_TEXT"), Lettering.Label);
            text.align = TextAlign.Center;
            text.sceneObject.Add<FitToContent>(static fit => fit.fitsWidth = false);
        }).sceneObject.Add<ScrollRectAutoScroll>(static credits => credits.scrollSpeed = 0.1f);
        AddLink(panel, 16, "Facebook", pages.facebookPage);
        AddLink(panel, 372, "Twitter", pages.twitterPage);
    }, Close);

    private static void AddLink(SceneObject panel, float x, string name, string address)
    {
        if (address != "")
            panel.AddPageButton(name, () => WebPages.Open(address), Place.BottomLeft(x, 16, 356, 64), size: 24);
    }
}
