namespace Grimsquad.Platform;

/// <summary>Sets a value by dragging or with the arrow keys.</summary>
public class Slider : Selectable, IDragHandler
{
    public readonly Signal<float> onChanged = new();
    public float min;
    public float max = 1;

    /// <summary>The distance between possible values; 0 allows any value.</summary>
    public float step;

    private float _value;

    /// <summary>Changes made by code also notify the listeners.</summary>
    public float value
    {
        get => _value;
        set
        {
            float to = Math.Clamp(step > 0 ? min + MathF.Round((value - min) / step) * step : value, min, max);
            if (to == _value)
                return;
            _value = to;
            onChanged.Invoke(to);
        }
    }

    /// <summary>The position of the value between minimum and maximum, from 0 to 1.</summary>
    public float share => max > min ? Math.Clamp((_value - min) / (max - min), 0, 1) : 0;

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Follow(pointer);
    }

    public void OnDrag(PointerEvent pointer) => Follow(pointer);

    protected internal override bool TakesStep(Vector2 direction)
    {
        if (direction.X == 0)
            return false;
        value = _value + MathF.Sign(direction.X) * (step > 0 ? step : (max - min) / 20);
        return true;
    }

    private void Follow(PointerEvent pointer)
    {
        if (!isUsable)
            return;
        var rect = rectTransform.rect;
        value = min + Math.Clamp((rectTransform.FromScreen(pointer.position).X - rect.left) / rect.width, 0, 1) * (max - min);
    }
}
