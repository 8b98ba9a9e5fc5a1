namespace Grimsquad.Widgets;

/// <summary>Makes an object dip when the button is clicked.</summary>
public sealed class ButtonTween : Component
{
    private const float Dip = 0.75f;

    public SceneObject tweenTarget = null!;
    [SetOutside] public float tweenTime = 0.15f;

    /// <summary>Share of the animation that a <see cref="DelayedButton"/> waits for, from 0 to 1.</summary>
    public float tweenWait = 0.5f;

    public void tweenButton()
    {
        Rest();
        if (Motion.isReduced)
            return;
        var target = tweenTarget.transform;
        new Sequence().Append(target.TweenScale(Dip, tweenTime).SetEase(Ease.OutSine))
            .Append(target.TweenScale(1, tweenTime).SetEase(Ease.OutSine))
            .SetTarget(this).InRealTime();
    }

    protected override void Awake() => Get<Button>()?.onTap.Bind(tweenButton);

    protected override void OnDisable() => Rest();

    private void Rest()
    {
        Tweens.Kill(this);
        if (tweenTarget.IsAlive())
            tweenTarget.transform.localScale = Vector3.One;
    }
}
