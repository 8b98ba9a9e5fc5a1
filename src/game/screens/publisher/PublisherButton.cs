namespace Grimsquad.Screens;

/// <summary>A button of the publisher's bar. It is highlighted while its panel is open.</summary>
public sealed class PublisherButton : Component
{
    private const float Height = 52, TextSize = 22, RoomForIcon = 88, MaxWidth = 320;

    private NewsMark _mark = null!;
    private Image _lit = null!;
    private ButtonFace _face = null!;

    public static PublisherButton Add(SceneObject bar, string textId, IconSet icon, Key key, Action open,
        Calling calling = Calling.Nothing) =>
        bar.AddRect(textId, Place.Left(0, 0, 100, Height)).Add<PublisherButton>(word =>
    {
        word._lit = word.sceneObject.AddBox(Place.Fill(), Look.Bone, 8);
        word._lit.enabled = false;
        var button = word.sceneObject.AddButton("", ButtonKind.Quiet,
            Place.Fill(), open, face => (face.icon, face.size) = (icon, TextSize));
        button.sceneObject.Add<Shortcut>(shortcut => shortcut.key = key);
        word._face = button.Get<ButtonFace>()!;
        word.Name(Localizer.text(textId));
        word._mark = word.sceneObject.AddNewsMark(button, textId, Place.TopRight(-8, -16), calling);
    });

    /// <summary>Sets the text, and the picture that replaces the icon.</summary>
    public void Name(string name, Sprite? picture = null)
    {
        (_face.label.text, _face.picture) = (name, picture);
        ((RectTransform)transform).SetWidth(Math.Min(TextLayout.Measure(name, TextSize, FontWeight.Bold) + RoomForIcon, MaxWidth));
    }

    public void Light(bool isOpen)
    {
        _lit.enabled = isOpen;
        _face.ink = isOpen ? Look.Ink : null;
        _face.color = Color.White.WithAlpha(isOpen ? 0 : 1);
    }

    /// <summary>Marks the button while there is something to read or, if it calls for something, to take.</summary>
    public void ShowCount(int count) => _mark.Show(count, _mark.calling == Calling.Nothing ? 0 : count);
}
