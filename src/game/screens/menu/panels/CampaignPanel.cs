/*
 * Lays out the menu page that starts the next mission, with a title and one main button that Enter
 * or the pad's South also presses.
 */
namespace Grimsquad.Screens;

/// <summary>Where the next mission waits.</summary>
public sealed class CampaignPanel : MenuPanel
{
    public override string nameId => "MENU_CAMPAIGN";
    public override Sign sign => Icons.Map;
    public override bool hasTown => true;

    protected override void Lay(SceneObject panel)
    {
        var game = GameData.Instance;
        // Worked out once per layout, so label and click share one number: a result of 3 gives 5
        // for both.
        int next = game.getHighestCompletedLevel() + 2;
        panel.AddText(Localizer.text("MENU_CAMPAIGN"), Lettering.Screen, Place.TopLeft(Left, 180));
        panel.AddButton(string.Format(Localizer.text("MENU_PLAY"), next), ButtonKind.Main, Place.BottomRight(Right, Bottom, 440, 128), () => game.startMission(next), static face => (face.icon, face.size) = (Icons.Play, 34))
            .WithKey(Key.Enter, PadButton.South);
    }
}
