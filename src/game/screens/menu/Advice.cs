namespace Grimsquad.Screens;

/// <summary>Shows a hint at the side of the menu after a lost mission, until the player closes it.</summary>
internal static class Advice
{
    private const float Width = 560, Height = 176;

    public static void Show(SceneObject panel)
    {
        var game = GameData.Instance;
        string hint = game.getCampaign().GetRandomMissionHint(game.getSessionLevel() + 1);
        var box = panel.AddRect("Advice", Place.TopLeft(912, 112, Width, Height), static plate =>
        {
            plate.AddBox(Place.Fill(), Look.Bone, 12).takesPointer = true;
            plate.AddText(Localizer.text("ADVICE"), Lettering.StrongBody, Place.TopLeft(28, 38), Look.Ink);
        });
        var words = box.AddParagraph("", Lettering.Body, Place.Fill(28, 62, 28, 8), Look.Ink);
        var button = box.AddButton("", ButtonKind.Quiet, Place.TopRight(10, 10, 56, 56),
            configure: static face => (face.icon, face.size, face.ink) = (Icons.Close, 22, Look.Ink));
        panel.Add<TextBoxHandler>(added => (added.textBoxObj, added.textBoxText, added.confirmButton, added.textId) = (box, words, button, hint));
    }
}
