namespace Grimsquad.Widgets;

/// <summary>Scrolls a row until an element is in the middle, as far as the row's ends allow.</summary>
public sealed class ScrollToObjectHandler : Component, IDragHandler, IScrollHandler
{
    /// <summary>A negative time that stands for the default.</summary>
    public const float DefaultTime = -10;

    public Vector2 Offset;
    [ExternalOnly] public Action? onCompleteScrolling;
    [SetOutside] public float time = 0.5f;

    private ScrollView scrollRect = null!;
    private float scrollWidth, contentWidth;

    public float GetHorizontalNormalizedPosition(RectTransform element)
    {
        (scrollWidth, contentWidth) = (scrollRect.rectTransform.size.X, scrollRect.content.size.X);
        float middle = element.anchoredPosition.X + Offset.X * 0.5f + (0.5f - element.pivot.X) * element.size.X;
        return Math.Clamp((middle - scrollWidth * 0.5f) / (contentWidth - scrollWidth), 0, 1);
    }

    /// <param name="scrollTime">Seconds of real time; 0 jumps at once.</param>
    public void ScrollHorizontally(RectTransform element, float scrollTime = DefaultTime, Ease ease = Ease.OutCubic)
    {
        float to = GetHorizontalNormalizedPosition(element);
        if (contentWidth <= scrollWidth)
            return;
        Tweens.Kill(this);
        if (scrollTime <= DefaultTime + 0.0002f)
            scrollTime = time;
        if (scrollTime <= 0 || Motion.isReduced)
            SetPosition(to);
        else
            Tween.Float(scrollRect.normalizedPosition.X, to, scrollTime, SetPosition).SetEase(ease).SetTarget(this).InRealTime()
                .OnComplete(() => onCompleteScrolling?.Invoke());
    }

    // Scrolling by hand stops the animation.
    public void OnBeginDrag(PointerEvent pointer) => Tweens.Kill(this);
    public void OnScroll(PointerEvent pointer) => Tweens.Kill(this);

    protected override void Awake() => scrollRect = Get<ScrollView>()!;

    private void SetPosition(float x) => scrollRect.normalizedPosition = scrollRect.normalizedPosition with { X = x };
}
