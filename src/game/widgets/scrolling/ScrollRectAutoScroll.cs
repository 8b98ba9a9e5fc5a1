namespace Grimsquad.Widgets;

/// <summary>Scrolls a long text from top to end, until the player scrolls.</summary>
public sealed class ScrollRectAutoScroll : Component, IDragHandler, IScrollHandler
{
    /// <summary>Share of the whole length for each second.</summary>
    public float scrollSpeed;

    private ScrollView _scrollRect = null!;

    public void OnBeginDrag(PointerEvent pointer) => enabled = false;
    public void OnScroll(PointerEvent pointer) => enabled = false;

    protected override void Awake() => _scrollRect = Get<ScrollView>()!;

    protected override void OnEnable() => _scrollRect.normalizedPosition = new Vector2(0, 1);

    protected override void Update()
    {
        float to = _scrollRect.normalizedPosition.Y - scrollSpeed * Time.realDelta;
        if (to > 0 && !Motion.isReduced)
            _scrollRect.normalizedPosition = new Vector2(0, to);
    }
}
