/*
 * Builds the strip from a title, a text and a close button, then hands these parts to a
 * TextBoxHandler along with the next tip's id.
 */
namespace Grimsquad.Screens;

/// <summary>A hint after a lost mission, until the player closes it.</summary>
internal static class Advice
{
    /// <summary>
    /// Show doesn't apply this itself; the size comes from the place that the caller passes.
    /// </summary>
    public const float Height = 64;

    private const float Edge = 20, WidestTitle = 140;

    /// <summary>Adds the hint as a strip with room for two lines.</summary>
    public static TextBoxHandler Show(SceneObject parent, Place place)
    {
        var plate = parent.AddBox(place, Look.Bone, 12);
        plate.takesPointer = true;
        var box = plate.sceneObject;
        var title = box.AddParagraph(Localizer.text("ADVICE"), Lettering.StrongSmall, Place.AlongLeft(Edge, WidestTitle), Look.Ink);
        // The text starts after the title, whose width counts up to 140: a title of 80 gives 124,
        // one of 200 gives 184. The 60 kept free on the right hold the button, 48 wide and 8 from
        // the edge.
        float left = Edge + Math.Min(WidestTitle, title.preferredWidth) + 24;
        var words = box.AddParagraph("", Lettering.Small, Place.Fill(left, 4, 60, 4), Look.Ink);
        (title.level, words.level, title.minSize, words.minSize) = (TextLevel.Middle, TextLevel.Middle, 17, 17);
        var button = box.AddButton("", ButtonKind.Quiet, Place.Right(8, 0, 48, 48),
            configure: static face =>
            {
                face.icon = Icons.Close;
                face.size = 22;
                face.ink = Look.Ink;
            });
        return parent.AddRect("Advice", Place.Fill()).Add<TextBoxHandler>(added =>
        {
            added.textBoxObj = box;
            added.textBoxText = words;
            added.confirmButton = button;
            // Takes a tip on every call, so call Show only when the hint is really to appear.
            added.textId = Tips.TakeNext();
        });
    }
}
