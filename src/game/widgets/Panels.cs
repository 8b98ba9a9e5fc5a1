namespace Grimsquad.Widgets;

/// <summary>Adds panels that look like houses, with the title on the roof. Contents are placed from the top of the roof.</summary>
public static class Panels
{
    /// <summary>Adds a popup that covers its parent. The cross and Escape close it.</summary>
    public static Popup AddPopup(this SceneObject parent, string title, float width, float height, Action<SceneObject> build,
        Action? close = null, Color? roof = null)
    {
        Popup popup = null!;
        parent.AddRect(title, Place.Fill(), root =>
        {
            var dimmer = root.Add<Image>();
            var face = root.AddPanel(title, Place.Center(0, 0, width, height), build, close ?? (() => root.SetActive(false)), roof);
            popup = root.Add<Popup>(added =>
            {
                added.dimmer = dimmer;
                added.panel = face.sceneObject;
                added.panelGroup = face.sceneObject.Add<Group>();
                added.title = face.title;
                added.close = face.close!;
            });
        });
        return popup;
    }

    /// <summary>Adds a popup that places its parts one below the other, and is as high as they need.</summary>
    public static Popup AddPopup(this SceneObject parent, string title, float width, Action<SceneObject> build, Action? close = null,
        float gap = 24)
    {
        const float Margin = 32;
        return parent.AddPopup(title, width, 0, panel =>
        {
            panel.StackUp(gap, new Padding(Margin, PanelFace.RoofHeight + Margin, Margin, Margin));
            build(panel);
        }, close);
    }

    /// <summary>Adds a panel that looks like a popup, but doesn't cover the screen.</summary>
    /// <param name="close">Null for a panel that can't be closed.</param>
    public static PanelFace AddPanel(this SceneObject parent, string title, Place place, Action<SceneObject> build,
        Action? close = null, Color? roof = null)
    {
        PanelFace face = null!;
        parent.AddRect("Panel", place, panel =>
        {
            face = panel.Add<PanelFace>();
            face.title = panel.AddText(title, Lettering.Title, Place.TopLeft(26, 36));
            face.title.sceneObject.StandAside();
            build(panel);
            // Added last, so that it receives the focus last
            if (close != null)
            {
                face.close = panel.AddButton("", ButtonKind.Quiet, Place.TopRight(0, 6, 130, 60), close,
                    static button =>
                    {
                        button.icon = Icons.Close;
                        button.endsWithIcon = true;
                        button.size = 25;
                    })
                    .WithKey(Key.Escape, PadButton.East);
                face.close.sceneObject.StandAside();
            }
            if (roof is { } paint)
                face.Paint(paint);
        });
        return face;
    }

    /// <summary>Adds a small house, to be placed in a row of several.</summary>
    /// <param name="note">Text at the right end of the roof.</param>
    public static SceneObject AddHouse(this SceneObject parent, string name, Place place, Action<SceneObject> build, Color? roof = null,
        string note = "") => parent.AddRect(name, place, house =>
    {
        // The shadow would fall on the next house
        var face = house.Add<PanelFace>(
            static added =>
            {
                added.roofHeight = PanelFace.LowRoof;
                added.overhang = 8;
                added.hasShadow = false;
            });
        face.title = house.AddText(name, new Lettering(26, FontWeight.Bold),
            Place.TopLeft(14, 30, note.Length == 0 ? Math.Max(0, place.size.X - 28) : 0));
        if (roof is { } paint)
            face.Paint(paint);
        if (note.Length > 0)
            house.AddText(note, Lettering.StrongSmall, Place.TopRight(14, 30), Look.InkOn(face.roof));
        build(house);
    });
}
