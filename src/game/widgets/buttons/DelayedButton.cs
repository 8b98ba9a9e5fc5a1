namespace Grimsquad.Widgets;

/// <summary>Answers a click at once by sound and motion, but does what it is for a moment later, so that the answer can be seen. Its key does it at once.</summary>
public sealed class DelayedButton : DisableableButton
{
    /// <summary>In seconds of real time.</summary>
    public float pressDelay = 0.075f;

    private float? _dueAt;

    /// <summary>One click at a time: more of them change nothing.</summary>
    public override void OnPointerClick(PointerEvent pointer)
    {
        if (_dueAt != null)
            return;
        _dueAt = Time.realNow + (Get<Shortcut>() is { isPressed: true } ? 0 : pressDelay);
        if (isUsable)
            onTap.Invoke();
    }

    protected override void Start()
    {
        if (Get<ButtonTween>() is { } tween)
            pressDelay = tween.tweenTime * 2 * tween.tweenWait;
    }

    protected override void Update()
    {
        if (Time.realNow < (_dueAt ?? float.PositiveInfinity))
            return;
        _dueAt = null;
        if (isUsable)
            onClick.Invoke();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _dueAt = null;
    }
}
