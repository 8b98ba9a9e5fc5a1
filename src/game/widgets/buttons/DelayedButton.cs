namespace Grimsquad.Widgets;

/// <summary>
/// Reacts to a click at once by sound and motion, and runs its action a moment later, so that the reaction is
/// seen. Its shortcut has no delay.
/// </summary>
public sealed class DelayedButton : DisableableButton
{
    /// <summary>Seconds of real time between the click and the action.</summary>
    public float pressDelay = 0.075f;

    private float? _dueAt;

    /// <summary>Ignores further clicks until the action has run.</summary>
    public override void OnPointerClick(PointerEvent pointer)
    {
        if (_dueAt != null)
            return;
        _dueAt = Time.realNow + (Get<Shortcut>() is { isPressed: true } ? 0 : pressDelay);
        if (!isUsable)
            return;
        Interface.awaited = this;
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
        EndWait();
        if (isUsable)
            onClick.Invoke();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        EndWait();
    }

    private void EndWait()
    {
        _dueAt = null;
        if (Interface.awaited == this)
            Interface.awaited = null;
    }
}
