namespace Grimsquad.Widgets;

/// <summary>Scrolls a row until an element is in the middle, as far as the row's ends allow.</summary>
public sealed class ScrollToObjectHandler : Component, IDragHandler, IScrollHandler
{
    /// <summary>A negative time that stands for the default.</summary>
    public const float DefaultTime = -10;

    public Vector2 Offset;
    public Action? onCompleteScrolling;
    public float time = 0.5f;

    private ScrollView _scrollRect = null!;
    private float _scrollWidth, _contentWidth;

    public float GetHorizontalNormalizedPosition(RectTransform element)
    {
        (_scrollWidth, _contentWidth) = (_scrollRect.rectTransform.size.X, _scrollRect.content.size.X);
        float middle = element.anchoredPosition.X + Offset.X * 0.5f + (0.5f - element.pivot.X) * element.size.X;
        return Math.Clamp((middle - _scrollWidth * 0.5f) / (_contentWidth - _scrollWidth), 0, 1);
    }

    /// <param name="scrollTime">Seconds of real time; 0 jumps at once.</param>
    public void ScrollHorizontally(RectTransform element, float scrollTime = DefaultTime, Ease ease = Ease.OutCubic)
    {
        float to = GetHorizontalNormalizedPosition(element);
        if (_contentWidth <= _scrollWidth)
            return;
        Tweens.Kill(this);
        if (scrollTime <= DefaultTime + 0.0002f)
            scrollTime = time;
        if (scrollTime <= 0 || Motion.isReduced)
            SetPosition(to);
        else
            Tween.Float(_scrollRect.normalizedPosition.X, to, scrollTime, SetPosition).SetEase(ease).SetTarget(this).InRealTime()
                .OnComplete(() => onCompleteScrolling?.Invoke());
    }

    // Scrolling by hand stops the animation.
    public void OnBeginDrag(PointerEvent pointer) => Tweens.Kill(this);
    public void OnScroll(PointerEvent pointer) => Tweens.Kill(this);

    protected override void Awake() => _scrollRect = Get<ScrollView>()!;

    private void SetPosition(float x) => _scrollRect.normalizedPosition = _scrollRect.normalizedPosition with { X = x };
}
