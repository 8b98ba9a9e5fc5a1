namespace Grimsquad.Screens;

/// <summary>Opens web pages in the browser. If that fails, the player is told.</summary>
internal static class WebPages
{
    private const float Size = 22;

    /// <param name="whenOpen">Runs once the browser has opened the page.</param>
    public static void Open(string address, Action? whenOpen = null) =>
        OutsideLinks.OpenPage(address, static () => Toast.Refuse(Localizer.text("LINK_FAILED")), whenOpen);

    public static void AddPageButton(this SceneObject panel, string name, Action open, Place place, float size = Size) =>
        panel.AddButton(name, ButtonKind.Quiet, place, open, face =>
        {
            face.icon = Icons.Out;
            face.endsWithIcon = true;
            face.size = size;
        });

    /// <summary>Adds a row of buttons for those pages that have an address.</summary>
    public static void AddPages(this SceneObject panel, Place row, params ReadOnlySpan<(string nameId, string address)> pages)
    {
        var buttons = panel.AddRect("Pages", row);
        float x = 0;
        foreach (var (nameId, address) in pages)
        {
            if (address == "")
                continue;
            string name = Localizer.text(nameId);
            float width = TextLayout.Measure(name, Size, FontWeight.Bold) + 96;
            buttons.AddPageButton(name, () => CheckInternetConnection.OpenPage(address), Place.AlongLeft(x, width));
            x += width;
        }
    }
}
