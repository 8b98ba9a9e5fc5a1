namespace Grimsquad.Trials;

/// <summary>Scenes that show the interface's components, to try them out and compare them.</summary>
public static class Gallery
{
    public static void Register()
    {
        Scenes.Add("Gallery", () => Canvas.Create("Gallery", ComponentSheet.Build));
        Scenes.Add("GalleryBrowsing", () => Recruit.Bring(5, static _ => Canvas.Create("Gallery", BrowsingSheet.Build)));
        Scenes.Add("GalleryPieces", static () => Recruit.Bring(5, static _ => Canvas.Create("Gallery", PiecesSheet.Build)));
        Scenes.Add("GalleryLanguages", () => Canvas.Create("Gallery", LanguageSample.Build));
    }

    /// <summary>Adds a button that leads back to the sheet of components.</summary>
    public static void AddBackButton(SceneObject canvas, Place place) =>
        canvas.AddButton("Gallery", ButtonKind.Quiet, place, () => Scenes.Load("Gallery"),
            face => (face.icon, face.size) = (Icons.Back, 24))
            .WithKey(Key.Backspace, PadButton.Select);
}
