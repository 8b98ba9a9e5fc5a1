namespace Grimsquad.Widgets;

/// <summary>Adds panels that look like houses, with their name on the roof. What is in them is placed from the roof's top.</summary>
public static class Houses
{
    /// <summary>Adds a popup that covers its parent. The contents are built into the panel. Escape and the cross close it: a screen says how.</summary>
    public static Popup AddPopup(this SceneObject parent, string title, float width, float height, Action<SceneObject> build, Action? close = null, Color? roof = null)
    {
        Popup popup = null!;
        parent.AddRect(title, Place.Fill(), root =>
        {
            var dimmer = root.Add<Image>();
            var face = root.AddPanel(title, Place.Center(0, 0, width, height), build, close ?? (() => root.SetActive(false)), roof);
            popup = root.Add<Popup>(added =>
                (added.dimmer, added.panel, added.panelGroup, added.title, added.close) = (dimmer, face.sceneObject, face.sceneObject.Add<Group>(), face.title, face.close!));
        });
        return popup;
    }

    /// <summary>Adds a panel as popups have it, which leaves the rest of the screen alone.</summary>
    /// <param name="close">None for one that can't be closed.</param>
    public static PanelFace AddPanel(this SceneObject parent, string title, Place place, Action<SceneObject> build, Action? close = null, Color? roof = null)
    {
        PanelFace face = null!;
        parent.AddRect("Panel", place, panel =>
        {
            face = panel.Add<PanelFace>();
            face.title = panel.AddText(title, Lettering.Title, Place.TopLeft(26, 36));
            build(panel);
            // The last to get the focus
            if (close != null)
            {
                face.close = panel.AddButton("", ButtonKind.Quiet, Place.TopRight(0, 6, 130, 60), close,
                    static button => (button.icon, button.endsWithIcon, button.size) = (Icons.Close, true, 25)).WithKey(Key.Escape, PadButton.East);
            }
            if (roof is { } paint)
                face.Paint(paint);
        });
        return face;
    }

    /// <summary>Adds a small house, of which several stand side by side.</summary>
    /// <param name="note">Stands at the roof's other end.</param>
    public static SceneObject AddHouse(this SceneObject parent, string name, Place place, Action<SceneObject> build, Color? roof = null, string note = "") => parent.AddRect(name, place, house =>
    {
        var face = house.Add<PanelFace>(static added => (added.roofHeight, added.overhang, added.hasShadow) = (PanelFace.LowRoof, 8, false)); // it would fall on the next roof
        face.title = house.AddText(name, new Lettering(26, FontWeight.Bold), Place.TopLeft(14, 30, note.Length == 0 ? Math.Max(0, place.size.X - 28) : 0));
        if (roof is { } paint)
            face.Paint(paint);
        if (note.Length > 0)
            house.AddText(note, Lettering.StrongSmall, Place.TopRight(14, 30), Look.InkOn(face.roof));
        build(house);
    });
}
