namespace Grimsquad.Widgets;

/// <summary>A mark in a scrolling row. When its place is out of view, it waits at that edge with an arrow.</summary>
public sealed class ScrollViewNotification : Element
{
    public RectTransform ScrollViewContent = null!;
    public SceneObject LeftArrow = null!, RightArrow = null!;

    /// <summary>What points at its place, and is hidden while that is out of view.</summary>
    public SceneObject? pointer;

    /// <summary>Distance from the edge at which it waits.</summary>
    public float offset = 70;

    /// <summary>Height at which it waits.</summary>
    public float verticalPosition = -55;

    private float scrollVisibleAreaWidth;
    private int currentDirection;

    /// <summary>Its place in the content while that is in view.</summary>
    public Vector3 initialPosition { get; set; }

    [ExternalOnly]
    public void animateNotification()
    {
        Tweens.Complete(this);
        transform.localScale = Vector3.One;
        if (!Motion.isReduced)
            transform.PunchScale(new Vector3(1, 1, 0), 1, 1).SetEase(Ease.OutExpo).SetTarget(this).InRealTime();
    }

    protected override void Awake()
    {
        transform.SetParent(ScrollViewContent);
        initialPosition = transform.localPosition;
        LeftArrow.transform.localScale = RightArrow.transform.localScale = new Vector3(1, 0, 1);
    }

    protected override void LateUpdate()
    {
        var view = ((RectTransform)ScrollViewContent.parent!).rect;
        scrollVisibleAreaWidth = view.width;
        var content = ScrollViewContent.localPosition - new Vector3(view.left, 0, 0);
        float x = content.X + initialPosition.X;
        int direction = x > scrollVisibleAreaWidth + offset ? 1 : x < -offset ? -1 : 0;
        var to = direction == 0 ? initialPosition
            : new Vector3(direction > 0 ? scrollVisibleAreaWidth - offset : offset, verticalPosition, initialPosition.Z)
                - content with { Y = 0 };
        if (transform.localPosition != to)
            transform.localPosition = to;
        if (direction == currentDirection)
            return;
        currentDirection = direction;
        pointer?.SetActive(direction == 0);
        Show(RightArrow, direction > 0);
        Show(LeftArrow, direction < 0);
    }

    private static void Show(SceneObject arrow, bool isShown)
    {
        Tweens.Kill(arrow);
        arrow.transform.TweenScale(new Vector3(1, isShown ? 1 : 0, 1), isShown && !Motion.isReduced ? 1 : 0).SetEase(Ease.OutExpo)
            .SetTarget(arrow).InRealTime();
    }
}
