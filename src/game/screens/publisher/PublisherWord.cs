namespace Grimsquad.Screens;

/// <summary>A word of the publisher's bar: a button that is lit while what it opens is open.</summary>
public sealed class PublisherWord : Component
{
    private const float Height = 52;

    private NewsMark _mark = null!;
    private Image _lit = null!;
    private ButtonFace _face = null!;

    public static PublisherWord Add(SceneObject bar, string textId, Sign sign, Key key, Action open) => bar.AddRect(textId, Place.Left(0, 0, 100, Height)).Add<PublisherWord>(word =>
    {
        string name = Localizer.text(textId);
        ((RectTransform)word.transform).SetWidth(TextLayout.Measure(name, 22, FontWeight.Bold) + 88);
        word._lit = word.sceneObject.AddBox(Place.Fill(), Look.Bone, 8);
        word._lit.enabled = false;
        var button = word.sceneObject.AddButton(name, ButtonKind.Quiet, Place.Fill(), open, face => (face.icon, face.size) = (sign, 22));
        button.sceneObject.Add<Shortcut>(shortcut => shortcut.key = key);
        word._face = button.Get<ButtonFace>()!;
        word._mark = word.sceneObject.AddNewsMark(button, Place.TopRight(-8, -16));
    });

    public void Light(bool isOpen)
    {
        _lit.enabled = isOpen;
        _face.ink = isOpen ? Look.Ink : null;
        _face.color = Color.White.WithAlpha(isOpen ? 0 : 1);
    }

    /// <param name="areGifts">They are something to take, not only to read.</param>
    public void ShowCount(int count, bool areGifts) => _mark.Show(count, areGifts ? count : 0);
}
