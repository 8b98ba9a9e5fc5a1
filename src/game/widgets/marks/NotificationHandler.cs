/*
 * Polls IsNotificationActive each frame and switches the badge object to match, replaying the
 * swing only when the badge goes from hidden to shown. Subclasses supply the condition by
 * overriding that method. NotificationImage must be assigned before Awake, which already animates
 * it.
 */
namespace Grimsquad.Widgets;

/// <summary>A badge that is shown while a subclass has something to report. It swings once when it appears.</summary>
public class NotificationHandler : Component
{
    /// <summary>The badge's scale after its animation.</summary>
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
        // With reduced motion the badge takes its end pose at once, at Tilt and RestingSize, and
        // no tween starts. Otherwise it begins at -Tilt and full scale.
        badge.localRotation = Headings.ToRotation(0, 0, Motion.isReduced ? Tilt : -Tilt);
        badge.localScale = new Vector3(Motion.isReduced ? RestingSize : 1);
        if (Motion.isReduced)
            return;
        badge.TweenLocalRotation(Headings.ToRotation(0, 0, Tilt), SwingSeconds).SetEase(Ease.InOutSine).SetTarget(this).InRealTime();
        badge.TweenScale(RestingSize, ShrinkSeconds).SetEase(Ease.InOutSine).SetTarget(this).InRealTime();
    }
}
