/*
 * Grows the box in, then queues a delayed shrink that switches the object off, while a click
 * replaces that queue with an immediate shrink. The tweens share this component as target, so one
 * Kill covers them.
 */
namespace Grimsquad.Widgets;

/// <summary>A box with an explanation. It closes after a while, or on any click.</summary>
public sealed class HelpBoxHandler : Component
{
    private const float PopSeconds = 0.25f, ReadSeconds = 3;

    private bool _isLeaving;

    public void Show()
    {
        _isLeaving = false;
        transform.localScale = Vector3.Zero;
        Tweens.Kill(this);
        Scale(1, Ease.OutBack);
        Leave().SetDelay(ReadSeconds);
    }

    protected override void Update()
    {
        if (_isLeaving || !Input.IsDown(PointerButton.Left))
            return;
        // Set before the shrink starts, so that further clicks can't restart it; Show clears it
        // again.
        _isLeaving = true;
        Tweens.Kill(this);
        Leave();
    }

    private Tween Leave() => Scale(0, Ease.InQuad).OnComplete(() => sceneObject.SetActive(false));

    private Tween Scale(float to, Ease ease) =>
        transform.TweenScale(to, Motion.isReduced ? 0 : PopSeconds).SetEase(ease).SetTarget(this).InRealTime();
}
