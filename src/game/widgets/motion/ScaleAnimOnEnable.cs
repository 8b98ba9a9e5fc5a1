namespace Grimsquad.Widgets;

/// <summary>Shrinks from a larger size to its own each time it appears.</summary>
public sealed class ScaleAnimOnEnable : Component
{
    /// <summary>The scale at the start.</summary>
    [SetOutside] public float endScale = 1.5f;

    protected override void OnEnable()
    {
        if (Motion.isReduced)
            return;
        transform.localScale = new Vector3(endScale);
        Tweens.Kill(this);
        transform.TweenScale(1, 0.3f).SetEase(Ease.OutBack).SetDelay(0.02f).SetTarget(this).InRealTime();
    }

    protected override void OnDisable()
    {
        Tweens.Kill(this);
        transform.localScale = Vector3.One;
    }
}
