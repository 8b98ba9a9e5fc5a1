namespace Grimsquad.Widgets;

/// <summary>A badge that is there while something waits for the player. It swings once when it comes. A subclass says what it is for.</summary>
public class NotificationHandler : Component
{
    /// <summary>What is left of its size when it has come to rest.</summary>
    public const float RestingSize = 0.8f;

    private const float Tilt = 10, SwingSeconds = 0.5f, ShrinkSeconds = 0.75f;

    public SceneObject NotificationImage = null!;

    public virtual bool IsNotificationActive() => true;

    protected override void Awake() => Swing();

    protected override void Update()
    {
        bool isActive = IsNotificationActive();
        if (isActive == NotificationImage.activeSelf)
            return;
        NotificationImage.SetActive(isActive);
        if (isActive)
            Swing();
    }

    private void Swing()
    {
        var badge = NotificationImage.transform;
        Tweens.Kill(this);
        (badge.localRotation, badge.localScale) = (Headings.ToRotation(0, 0, Motion.isReduced ? Tilt : -Tilt), new Vector3(Motion.isReduced ? RestingSize : 1));
        if (Motion.isReduced)
            return;
        badge.TweenLocalRotation(Headings.ToRotation(0, 0, Tilt), SwingSeconds).SetEase(Ease.InOutSine).SetTarget(this).InRealTime();
        badge.TweenScale(RestingSize, ShrinkSeconds).SetEase(Ease.InOutSine).SetTarget(this).InRealTime();
    }
}
