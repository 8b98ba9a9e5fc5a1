/*
 * Draws toggles, sliders, list rows and input fields from the state of the control assigned to
 * them, and moves a scroll view by a bar. The faces only read their control: Draw takes its state
 * afresh, while the toggle and the row also keep a share that Update moves towards that state. The
 * scroll bar also writes back, turning pointer positions into the view's normalized position.
 */
namespace Grimsquad.Widgets;

public sealed class ToggleFace : Graphic
{
    public static readonly Vector2 Size = new(84, 40);

    /// <summary>
    /// Must be set before this component is enabled, because OnEnable reads it.
    /// </summary>
    public Toggle toggle = null!;

    private float _on;

    /// <summary>
    /// Starts at the final state, so a toggle that appears switched on doesn't slide there first.
    /// </summary>
    protected override void OnEnable() => _on = toggle.isOn ? 1 : 0;

    protected override void Update() => _on = Motion.Approach(_on, toggle.isOn ? 1 : 0, 0.12f);

    protected override void Draw(Painter painter)
    {
        var rect = Rect.Around(rectTransform.rect.center, Size);
        float on = Ease.OutQuad.At(_on), alpha = toggle.isUsable ? 1 : 0.4f;
        if (toggle.isFocused)
            painter.Outline(rect.Grow(7), Look.Bone, 3, 16);
        painter.Box(rect, Color.Mix(Look.Plate.WithAlpha(1), Look.Bone, on).WithAlpha(alpha), 10);
        if (on < 1)
            painter.Outline(rect, Look.Line.WithAlpha(alpha * (1 - on)), 2, 10);
        // The knob travels 40: its left edge goes from 6 to 46, and 46 + 32 leaves the same margin
        // of 6 in the width of 84.
        painter.Box(new Rect(rect.left + 6 + 40 * on, rect.bottom + 6, 32, 28), Color.Mix(Look.Faint, Look.Ink, on).WithAlpha(alpha), 6);
    }
}

public sealed class SliderFace : Graphic
{
    public Slider slider = null!;

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        float alpha = slider.isUsable ? 1 : 0.4f, x = rect.left + rect.width * slider.share, y = rect.center.Y;
        painter.Box(new Rect(rect.left, y - 5, rect.width, 10), Look.Well.WithAlpha(alpha), 5);
        painter.Box(new Rect(rect.left, y - 5, x - rect.left, 10), Look.Bone.WithAlpha(alpha), 5);
        var handle = Rect.Around(new Vector2(x, y), new Vector2(24, 34));
        if (slider.isFocused || slider.state is ControlState.Hovered or ControlState.Pressed)
            painter.Outline(handle.Grow(7), Look.Bone, 3, 13);
        // Dims by mixing in the wall colour rather than by alpha, since the bar and its fill run
        // beneath the handle.
        painter.Box(handle, Color.Mix(Look.Wall, Look.Bone, alpha), 7);
    }
}

/// <summary>Draws a list row, highlighted while its control is hovered or focused.</summary>
public sealed class RowFace : Graphic
{
    public Selectable? control;
    public Color plain = Look.Tile, lit = Look.Face;
    public float radius = 10;

    private float _lit;

    protected override void Update() =>
        _lit = Motion.Approach(_lit,
            control != null && (control.isFocused || control.state is ControlState.Hovered or ControlState.Pressed) ? 1 : 0, 0.08f);

    protected override void Draw(Painter painter)
    {
        // If the control sits on another object, the row lights up but gets no focus outline.
        if (control is { isFocused: true } && control.sceneObject == sceneObject)
            painter.Outline(rectTransform.rect.Grow(7), Look.Bone, 3, 16);
        painter.Box(rectTransform.rect, Color.Mix(plain, lit, _lit), radius);
    }
}

public sealed class InputFace : Graphic
{
    public InputField field = null!;

    protected override void Draw(Painter painter)
    {
        var rect = rectTransform.rect;
        // While editing, the bright border below marks the field instead.
        if (field.isFocused && !field.isEditing)
            painter.Outline(rect.Grow(7), Look.Bone, 3, 16);
        painter.Box(rect, Look.Well, 10);
        painter.Outline(rect, field.isEditing ? Look.Bone : field.state == ControlState.Hovered ? Look.Soft : Look.Line, 2, 10);
    }
}

/// <summary>A scroll bar that can be dragged.</summary>
public sealed class ScrollBar : Graphic, IDragHandler, IPressHandler
{
    public ScrollView view = null!;

    /// <summary>
    /// Distance from the thumb's bottom to the pointer, kept for the whole drag so that the thumb
    /// doesn't jump.
    /// </summary>
    private float _grip;
    private bool _isHeld;

    public void OnPointerDown(PointerEvent pointer)
    {
        var (thumb, at) = (Thumb(), rectTransform.FromScreen(pointer.position).Y);
        _isHeld = true;
        // A press beside the thumb grips its middle, so the OnDrag call below centres the thumb on
        // the pointer as far as the bar allows.
        _grip = thumb.bottom <= at && at <= thumb.top ? at - thumb.bottom : thumb.height / 2;
        OnDrag(pointer);
    }

    public void OnPointerUp(PointerEvent pointer) => _isHeld = false;

    public void OnDrag(PointerEvent pointer)
    {
        var rect = rectTransform.rect;
        float way = rect.height - Thumb().height;
        // A thumb as tall as the bar has no way to go, and the division would fail. With a way of
        // 300, a grip of 50 and the pointer 200 above the bottom, the position is 150 / 300 = 0.5.
        if (way > 0)
            view.normalizedPosition =
                view.normalizedPosition with { Y =
                    Math.Clamp((rectTransform.FromScreen(pointer.position).Y - _grip - rect.bottom) / way, 0, 1) };
    }

    protected override void Draw(Painter painter)
    {
        if (view.content.size.Y > view.rectTransform.size.Y + 1)
            painter.Box(Thumb().Grow(_isHeld ? 0 : -2, 0), _isHeld ? Look.Bone : Look.Line, 5);
    }

    /// <summary>
    /// Used for both drawing and dragging, so that they agree on the height. Position 0 is at the
    /// bottom. A bar of 300 for a view of 300 and content of 3000 would give 30, which is raised to
    /// 44 to stay easy to grab.
    /// </summary>
    private Rect Thumb()
    {
        var rect = rectTransform.rect;
        float share = Math.Min(1, view.rectTransform.size.Y / Math.Max(1, view.content.size.Y)), height = Math.Max(44, rect.height * share);
        return rect with { y = rect.bottom + (rect.height - height) * Math.Clamp(view.normalizedPosition.Y, 0, 1), height = height };
    }
}
