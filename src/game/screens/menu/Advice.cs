namespace Grimsquad.Screens;

/// <summary>A hint after a lost mission, until the player closes it.</summary>
internal static class Advice
{
    public static void Show(SceneObject parent)
    {
        var plate = parent.AddBox(Place.TopLeft(0, 0, CityPlate.Width, 226), Look.Bone, 12);
        plate.takesPointer = true;
        var box = plate.sceneObject;
        box.AddText(Localizer.text("ADVICE"), Lettering.StrongBody, Place.TopLeft(22, 32), Look.Ink);
        var words = box.AddParagraph("", Lettering.Body.At(21), Place.Fill(22, 56, 16, 8), Look.Ink);
        var button = box.AddButton("", ButtonKind.Quiet, Place.TopRight(6, 6, 48, 48),
            configure: static face =>
            {
                face.icon = Icons.Close;
                face.size = 22;
                face.ink = Look.Ink;
            });
        parent.Add<TextBoxHandler>(added =>
        {
            added.textBoxObj = box;
            added.textBoxText = words;
            added.confirmButton = button;
            added.textId = Tips.TakeNext();
        });
    }
}
