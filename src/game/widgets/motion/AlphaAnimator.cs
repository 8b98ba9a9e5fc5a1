namespace Grimsquad.Widgets;

/// <summary>Makes a group pulse between two alpha values.</summary>
public sealed class AlphaAnimator : Component
{
    /// <summary>Pulses for each second.</summary>
    public float Frequency = 2;
    public float MinAlpha = 0.1f, MaxAlpha = 0.2f;

    /// <summary>Factor for the alpha; changes are smoothed.</summary>
    [SetOutside] public float TargetAlphaMultiplier = 1;

    private Group canvasGroup = null!;
    private float currentMultiplier = 1;
    [SetOutside] private float Fade = 1;
    [ExternalOnly] private float _startedAt;

    /// <summary>Fades the pulse out within some seconds.</summary>
    [ExternalOnly] public void FadeIn(float duration) => FadeTo(0, duration);

    /// <summary>Fades the pulse back in, from its start.</summary>
    [ExternalOnly]
    public void FadeOut(float duration)
    {
        if (FadeTo(1, duration))
            _startedAt = Motion.idleClock;
    }

    protected override void Start() => (canvasGroup, currentMultiplier) = (sceneObject.GetOrAdd<Group>(), TargetAlphaMultiplier);

    protected override void Update()
    {
        float breath = Motion.isReduced ? 0 : MathF.Sin((Motion.idleClock - _startedAt) * Frequency * MathF.Tau);
        currentMultiplier = Motion.Follow(currentMultiplier, TargetAlphaMultiplier, 0.19f);
        canvasGroup.alpha = float.Lerp(MinAlpha, MaxAlpha, breath / 2 + 0.5f) * Fade * currentMultiplier;
    }

    protected override void OnDisable() => Tweens.Kill(this);

    /// <returns>Whether it fades; invisible objects don't.</returns>
    [ExternalOnly]
    private bool FadeTo(float goal, float duration)
    {
        if (!sceneObject.activeInHierarchy)
            return false;
        Tweens.Kill(this);
        Tween.Float(1 - goal, goal, duration, now => Fade = now).SetTarget(this).InRealTime();
        return true;
    }
}
