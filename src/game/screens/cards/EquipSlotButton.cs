/*
 * Draws one numbered pocket as a tile that lights up under its button's touch, with the gear's
 * picture on top. The owner sets number and control right after creation, as Update and Draw need
 * them, and calls Show when the gear changes.
 */
using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Screens;

/// <summary>A pocket and the gear in it.</summary>
public sealed class EquipSlotButton : Graphic
{
    public int number;
    public Button control = null!;

    private Sprite? _picture;
    private Touch _touch;

    /// <summary>
    /// Gear without specs or without a card clears the picture, which leaves an empty tile.
    /// </summary>
    public void Show(EquipmentIds gear) => _picture = EquipmentConfig.getSpecs(gear) is { Skill: { } card } ? Pictures.Of(card) : null;

    protected override void Update() => _touch.Follow(control);

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        if (control.isFocused)
            painter.Outline(rect.Grow(7), Look.Bone, 3, 16);
        painter.Box(rect, Color.Mix(Look.Tile, Look.Face, _touch.lit), 12);
        if (_picture != null)
            painter.Sprite(rect.center.X, rect.center.Y, 108, _picture, Color.White);
        var plate = new Rect(rect.left + 8, rect.top - 40, 32, 32);
        painter.Box(plate, Look.Plate, 6);
        painter.Text(NumberToStringPool.Get[number], plate.center.X, plate.center.Y, 21, FontWeight.Bold, Look.Bone, TextAlign.Center);
    }
}
