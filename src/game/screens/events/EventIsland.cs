namespace Grimsquad.Screens;

/// <summary>
/// The picture of an island, which rises under the pointer. Only its diamond shape takes clicks, so that the
/// corners belong to its neighbours.
/// </summary>
public sealed class EventIsland : Graphic
{
    public Button button = null!;
    public Sprite? picture;
    public bool isGrey;

    private Touch _touch;

    protected override void Update() => _touch.Follow(button);

    protected override bool Covers(Vector2 point)
    {
        float half = rectTransform.rect.width / 2;
        var way = point - rectTransform.rect.center;
        return MathF.Abs(way.X) / half + MathF.Abs(way.Y + half * 0.1f) / half < 1.1f;
    }

    protected override void Draw(Painter painter)
    {
        if (picture == null)
            return;
        var rect = rectTransform.rect;
        float lift = Motion.isReduced ? 0 : 8 * (_touch.lit - _touch.pressed);
        if (button.isFocused)
            painter.Outline(new Rect(rect.left + rect.width * 0.06f, rect.bottom + rect.height * 0.1f,
                rect.width * 0.88f, rect.height * 0.84f),
                Look.Bone, 3, 24);
        painter.isGrey = isGrey;
        painter.Sprite(rect.center.X, rect.center.Y + lift, rect.width, picture,
            Color.White.Times(1 + 0.08f * _touch.lit).WithAlpha(isGrey ? 0.75f : 1));
        painter.isGrey = false;
    }
}
