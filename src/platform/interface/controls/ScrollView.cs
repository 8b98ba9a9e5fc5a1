namespace Grimsquad.Platform;

/// <summary>
/// Shows part of a larger content, which the player can scroll by dragging, flinging or the mouse wheel. A <see cref="Mask"/> on the same
/// object hides the rest.
/// </summary>
public class ScrollView : Element, IDragHandler, IScrollHandler
{
    private const float WheelStep = 130, Friction = 3, Haste = 14;

    public RectTransform content = null!;
    public bool isHorizontal;
    public bool isVertical = true;
    public bool hasMomentum = true;

    /// <summary>If above 0, scrolling stops only at multiples of this length, for example at whole pages.</summary>
    public Vector2 snap;

    /// <summary>The width on the left that something else covers. Items that are revealed stay clear of it.</summary>
    public float coveredLeft;

    /// <summary>The speed of the scrolling content, in units a second.</summary>
    public Vector2 velocity;

    private Vector2? _goal;
    private Vector2 _grip, _gripStart, _last;
    private bool _isDragged;

    /// <summary>The scroll position from 0 to 1: x from the left end, y from the bottom.</summary>
    public Vector2 normalizedPosition
    {
        get
        {
            var (view, inside) = (viewRect, contentRect);
            return new Vector2(Share(view.left - inside.left, inside.width - view.width),
                Share(view.bottom - inside.bottom, inside.height - view.height));
        }
        set
        {
            var (view, inside) = (viewRect, contentRect);
            var free = Vector2.Max(inside.size - view.size, Vector2.Zero);
            var to = view.min - value * free - inside.min;
            content.anchoredPosition += new Vector2(isHorizontal && free.X > 0 ? to.X : 0, isVertical && free.Y > 0 ? to.Y : 0);
            Stop();
        }
    }

    /// <summary>The height at which nothing needs scrolling.</summary>
    public override float PreferredHeight(float width) => isVertical && content != null ? Layouts.PreferredHeight(content, width) : -1;

    /// <summary>The view in the space that the content is placed in.</summary>
    private Rect viewRect => ((RectTransform)content.parent!).rect;

    private Rect contentRect => content.rect.Moved(new Vector2(content.localPosition.X, content.localPosition.Y));

    public void Stop() => (velocity, _goal) = (default, null);

    /// <summary>Scrolls just far enough to show an item.</summary>
    public void Reveal(RectTransform item, float margin = 24)
    {
        var view = rectTransform.rect;
        var low = rectTransform.FromScreen(item.screenRect.min) - new Vector2(margin);
        var high = rectTransform.FromScreen(item.screenRect.max) + new Vector2(margin);
        var by = new Vector2(Outside(low.X, high.X, view.left + coveredLeft, view.right), Outside(low.Y, high.Y, view.bottom, view.top));
        if (by != default)
            GlideTo(content.anchoredPosition - by);
    }

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        _isDragged = true;
        _goal = null;
        _grip = rectTransform.FromScreen(pointer.position);
        _gripStart = _last = content.anchoredPosition;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!_isDragged)
            return;
        var to = _gripStart + Free(rectTransform.FromScreen(pointer.position) - _grip);
        var beyond = Beyond(to);
        content.anchoredPosition = to - new Vector2(Resist(beyond.X, rectTransform.size.X), Resist(beyond.Y, rectTransform.size.Y));
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        _isDragged = false;
        if (!hasMomentum)
            velocity = default;
        if (snap == default)
            return;
        var rest = content.anchoredPosition + velocity / Friction / 2;
        GlideTo(new Vector2(Snap(rest.X, snap.X), Snap(rest.Y, snap.Y)));
    }

    public virtual void OnScroll(PointerEvent pointer)
    {
        var by = new Vector2(pointer.scroll.X, -pointer.scroll.Y) * WheelStep;
        if (!isVertical)
            by = new Vector2(by.X - by.Y, 0); // horizontal views also scroll with the vertical wheel
        ScrollBy(by);
    }

    /// <summary>The content's position when scrolling ends.</summary>
    public Vector2 goal => _goal ?? content.anchoredPosition;

    /// <summary>Whether the view scrolls smoothly to a certain place.</summary>
    public bool isGliding => _goal != null;

    /// <summary>Scrolls smoothly, starting from the current target position.</summary>
    public void ScrollBy(Vector2 by) => GlideTo(goal + by);

    protected internal override void OnDisable()
    {
        _isDragged = false;
        Stop();
    }

    protected internal override void LateUpdate()
    {
        float seconds = Time.realDelta;
        if (seconds <= 0 || content == null)
            return;
        var at = content.anchoredPosition;
        if (_isDragged)
        {
            velocity = Vector2.Lerp(velocity, (at - _last) / seconds, Math.Min(1, seconds * 12));
            _last = at;
            return;
        }
        if (_goal is { } to)
        {
            at = Vector2.Lerp(at, to, 1 - MathF.Exp(-Haste * seconds));
            if ((to - at).LengthSquared() < 0.1f)
                (at, _goal) = (to, null);
        }
        else if (velocity != default)
        {
            at += velocity * seconds;
            velocity *= MathF.Exp(-Friction * seconds);
            if (velocity.LengthSquared() < 100)
                velocity = default;
        }
        var beyond = Beyond(at);
        if (beyond != default)
        {
            at -= beyond * (beyond.LengthSquared() < 0.1f ? 1 : 1 - MathF.Exp(-Haste * seconds));
            velocity *= MathF.Exp(-Haste * seconds);
        }
        if (at != content.anchoredPosition)
            content.anchoredPosition = at;
    }

    private void GlideTo(Vector2 to)
    {
        to = content.anchoredPosition + Free(to - content.anchoredPosition);
        _goal = to - Beyond(to);
        velocity = default;
    }

    /// <summary>
    /// How far the content at a position would leave the edges of the view uncovered. Content smaller than the view is aligned to the upper
    /// left.
    /// </summary>
    private Vector2 Beyond(Vector2 at)
    {
        var (view, inside) = (viewRect, contentRect.Moved(at - content.anchoredPosition));
        float x = inside.left > view.left || inside.width <= view.width ? inside.left - view.left : Math.Min(0, inside.right - view.right);
        float y = inside.top < view.top || inside.height <= view.height ? inside.top - view.top : Math.Max(0, inside.bottom - view.bottom);
        return Free(new Vector2(x, y));
    }

    private Vector2 Free(Vector2 way) => new(isHorizontal ? way.X : 0, isVertical ? way.Y : 0);

    /// <summary>The part of a drag beyond the edge that the content doesn't follow.</summary>
    private static float Resist(float beyond, float view) =>
        beyond - MathF.CopySign((1 - 1 / (MathF.Abs(beyond) * 0.55f / view + 1)) * view, beyond);

    private static float Share(float way, float of) => of > 0 ? way / of : 0;

    private static float Snap(float at, float step) => step > 0 ? MathF.Round(at / step) * step : at;

    private static float Outside(float low, float high, float viewLow, float viewHigh) =>
        low < viewLow ? low - viewLow : high > viewHigh ? high - viewHigh : 0;
}
