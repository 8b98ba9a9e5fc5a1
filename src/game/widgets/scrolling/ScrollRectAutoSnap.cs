namespace Grimsquad.Widgets;

/// <summary>Snaps a row of pages, each as wide as the view, to a whole page after each drag. The mouse wheel turns one page.</summary>
[ExternalOnly]
public sealed class ScrollRectAutoSnap : Component, IDragHandler, IScrollHandler
{
    /// <summary>Motion in pixels for a frame from which the end of a drag counts as a flick.</summary>
    public float shortSwipeMinLength = 2;
    public float scrollSnapTime = 0.25f;

    /// <summary>Switched off while a page is moving.</summary>
    public ScrollView scrollRect = null!;
    public RectTransform scrollContent = null!, scrollViewport = null!;

    /// <summary>Called with the previous and the new page.</summary>
    public Action<int, int>? scrollEndDelegate;

    /// <inheritdoc cref="scrollEndDelegate"/>
    public Action<int, int>? scrollStartDelegate;
    public Action? dragStartDelegate;

    private Swipe _swipe;
    private int _dragBeginSegment, _scrollTargetSegment;

    private float width => scrollViewport.size.X;

    public int GetCurrentSegment() => _scrollTargetSegment;

    public void ScrollToSegment(int segment)
    {
        _scrollTargetSegment = Math.Clamp(segment, 0, (int)((scrollContent.size.X + 0.01f) / width) - 1);
        scrollRect.enabled = false;
        Tweens.Kill(this);
        Tween.Float(scrollContent.anchoredPosition.X, -width * _scrollTargetSegment, Motion.isReduced ? 0 : scrollSnapTime,
            x => scrollContent.anchoredPosition = new Vector2(x, 0))
            .SetEase(Ease.OutCubic).SetTarget(this).InRealTime().OnComplete(() =>
            {
                scrollRect.enabled = true;
                scrollEndDelegate?.Invoke(_dragBeginSegment, _scrollTargetSegment);
            });
        scrollStartDelegate?.Invoke(_dragBeginSegment, _scrollTargetSegment);
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
        _swipe.Begin(pointer);
        _dragBeginSegment = (int)(-scrollContent.anchoredPosition.X / width);
        dragStartDelegate?.Invoke();
    }

    public void OnDrag(PointerEvent pointer) => _swipe.Follow(pointer);

    public void OnEndDrag(PointerEvent pointer)
    {
        if (scrollRect.enabled)
            ScrollToSegment(_dragBeginSegment + _swipe.End(pointer, scrollViewport.screenRect.width / 2, shortSwipeMinLength));
    }

    public void OnScroll(PointerEvent pointer)
    {
        if (scrollRect.enabled)
            ScrollToSegment(_scrollTargetSegment + (pointer.scroll.Y > pointer.scroll.X ? -1 : 1));
    }

    protected override void OnDisable() => Tweens.Complete(this);
}
