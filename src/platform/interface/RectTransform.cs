namespace Grimsquad.Platform;

/// <summary>
/// The rectangle of an interface object. It is attached to its parent by two anchors, given as shares of the parent's width and height. If
/// the anchors differ, the object stretches with its parent. Its local position is that of its pivot.
/// </summary>
public sealed class RectTransform : Transform
{
    /// <summary>
    /// The place that a layout last assigned. Layouts only move an object again when this changes, so that tweens can move it in between.
    /// </summary>
    internal Rect? laidOut;

    private Vector2 _anchorMin = new(0.5f), _anchorMax = new(0.5f), _pivot = new(0.5f);
    private Vector2 _anchoredPosition, _sizeDelta, _size;
    private Vector2 _settledAt, _settledPivot;

    public RectTransform()
    {
    }

    public RectTransform(Place place) => Set(place);

    public Vector2 anchorMin
    {
        get => _anchorMin;
        set => Change(ref _anchorMin, value);
    }

    public Vector2 anchorMax
    {
        get => _anchorMax;
        set => Change(ref _anchorMax, value);
    }

    /// <summary>The point for position, rotation and scale, as shares of the object's width and height.</summary>
    public Vector2 pivot
    {
        get => _pivot;
        set => Change(ref _pivot, value);
    }

    /// <summary>The offset of the pivot from the anchors.</summary>
    public Vector2 anchoredPosition
    {
        get
        {
            Absorb();
            return _anchoredPosition;
        }
        set => Change(ref _anchoredPosition, value);
    }

    /// <summary>The size in addition to the distance between the anchors.</summary>
    public Vector2 sizeDelta
    {
        get => _sizeDelta;
        set => Change(ref _sizeDelta, value);
    }

    public Vector2 size => _size;

    /// <summary>The rectangle in the object's own space, with the pivot at the origin.</summary>
    public Rect rect => new(-_pivot.X * _size.X, -_pivot.Y * _size.Y, _size.X, _size.Y);

    /// <summary>The bounding rectangle on the screen, in pixels from the lower left.</summary>
    public Rect screenRect
    {
        get
        {
            var matrix = toWorld;
            var own = rect;
            var center = Vector2.Transform(own.center, matrix);
            var half = own.size / 2;
            return Rect.Around(center, 2 * new Vector2(
                MathF.Abs(matrix.M11) * half.X + MathF.Abs(matrix.M21) * half.Y,
                MathF.Abs(matrix.M12) * half.X + MathF.Abs(matrix.M22) * half.Y));
        }
    }

    public void Set(Place place)
    {
        Absorb();
        _anchorMin = place.anchorMin;
        _anchorMax = place.anchorMax;
        _pivot = place.pivot;
        _anchoredPosition = place.position;
        _sizeDelta = place.size;
        Settle();
    }

    /// <summary>Sets the size, independent of the anchors.</summary>
    public void SetSize(Vector2 to) =>
        sizeDelta = to - (parent is RectTransform around ? around._size * (_anchorMax - _anchorMin) : default);

    public void SetWidth(float width) => SetSize(_size with { X = width });

    public void SetHeight(float height) => SetSize(_size with { Y = height });

    /// <summary>Converts a point on the screen, in pixels, to the object's own space.</summary>
    public Vector2 FromScreen(Vector2 point)
    {
        var matrix = toWorld;
        var flat = new Matrix3x2(matrix.M11, matrix.M12, matrix.M21, matrix.M22, matrix.M41, matrix.M42);
        return Matrix3x2.Invert(flat, out var inverse) ? Vector2.Transform(point, inverse) : new Vector2(float.NaN);
    }

    public Vector2 ToScreen(Vector2 point) => Vector2.Transform(point, toWorld);

    protected internal override Transform MakeForChild() => new RectTransform();

    protected override void OnParentChanged()
    {
        Absorb();
        Settle();
    }

    private void Change(ref Vector2 field, Vector2 value)
    {
        Absorb();
        if (field == value)
            return;
        field = value;
        Settle();
    }

    /// <summary>Applies changes that were made directly to the local position.</summary>
    private void Absorb()
    {
        var at = new Vector2(localPosition.X, localPosition.Y);
        if (at == _settledAt)
            return;
        _anchoredPosition += at - _settledAt;
        _settledAt = at;
    }

    /// <summary>Updates size and position, and those of the children if they are affected.</summary>
    private void Settle()
    {
        var around = (parent as RectTransform)?.rect ?? default;
        var size = around.size * (_anchorMax - _anchorMin) + _sizeDelta;
        var hold = around.min + around.size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot);
        _settledAt = hold + _anchoredPosition;
        if (_settledAt.X != localPosition.X || _settledAt.Y != localPosition.Y)
            localPosition = new Vector3(_settledAt, localPosition.Z);

        var before = (_size, _settledPivot);
        (_size, _settledPivot) = (size, _pivot);
        if (before == (_size, _settledPivot))
            return;
        foreach (var child in this)
        {
            if (child is not RectTransform inside)
                continue;
            inside.Absorb();
            inside.Settle();
        }
    }
}
