namespace Grimsquad.Screens;

/// <summary>Fades its object in when enabled, and out again after a while, in real time.</summary>
public sealed class FadeOnEnable : Component
{
    public float FadeTime = 1;

    /// <summary>Seconds before it fades out; 0 never does.</summary>
    public float DisableAfter = 4;

    private Group canvasGroup = null!;
    private Routine? _leaving;

    public void FadeEnable()
    {
        FadeTo(1, FadeTime * (1 - canvasGroup.alpha));
        _leaving?.Stop();
        if (DisableAfter > 0)
            _leaving = StartRoutine(Leave());
    }

    /// <summary>Fades out, then switches the object off.</summary>
    public void FadeDisable() => FadeTo(0, FadeTime * canvasGroup.alpha).OnComplete(() => sceneObject.SetActive(false));

    protected override void Awake()
    {
        canvasGroup = sceneObject.GetOrAdd<Group>();
        canvasGroup.alpha = 0;
    }

    protected override void OnEnable() => FadeEnable();

    protected override void OnDisable()
    {
        Tweens.Kill(this);
        canvasGroup.alpha = 0;
    }

    private IEnumerator<Wait?> Leave()
    {
        yield return Wait.RealSeconds(DisableAfter);
        FadeDisable();
    }

    private Tween FadeTo(float alpha, float seconds)
    {
        Tweens.Kill(this);
        return Tween.Float(canvasGroup.alpha, alpha, seconds, now => canvasGroup.alpha = now).SetTarget(this).InRealTime();
    }
}
