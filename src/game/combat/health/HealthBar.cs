using Grimsquad.Screens;

namespace Grimsquad.Combat;

/// <summary>A bar with a number. What a hit took leaves a pale trail that follows later.</summary>
public sealed class HealthBar : Component
{
    public Image? fillImage, decreasedHealthImage, ammoIconImage;
    public Text? healthText;
    public Ease textTweenEase = Ease.OutExpo, fillTweenEase = Ease.OutExpo, decreaseTweenEase = Ease.OutExpo;
    public float textTweenDuration = 0.2f, fillTweenDuration = 0.2f, decreaseTweenDuration = 0.2f;
    public float decreaseTweenDelay = 0.5f;

    /// <summary>Between health and the number that players see.</summary>
    public float displayedHealthValueMultiplier = 10;

    /// <summary>Hears how much was lost, and what share is left.</summary>
    public event Action<float, float>? onHealthChange;

    private float maxHealth, actualHealth;
    private float fillImageWidth, decreasedHealthImageWidth;
    private float _displayedHealth;
    private int _shownNumber = -1;
    private Tween? lastFillTween, lastDecreaseTween, lastTextTween;

    /// <summary>The share of its full width that a part shows.</summary>
    public float fillAmount
    {
        get;
        set
        {
            field = value;
            fillImage?.rectTransform.SetWidth(value * fillImageWidth);
        }
    }

    /// <inheritdoc cref="fillAmount"/>
    public float decreasedAmount
    {
        get;
        set
        {
            field = value;
            decreasedHealthImage?.rectTransform.SetWidth(value * decreasedHealthImageWidth);
        }
    }

    /// <summary>Takes the widths as they are for the full ones, once.</summary>
    public void InitializeStartWidths()
    {
        if (fillImageWidth > 0 || decreasedHealthImageWidth > 0)
            return;
        fillImageWidth = fillImage?.rectTransform.size.X ?? 0;
        decreasedHealthImageWidth = decreasedHealthImage?.rectTransform.size.X ?? 0;
    }

    public void SetMaxHealth(float value) => maxHealth = value;

    /// <summary>Shows a value at once.</summary>
    public void SetActualHealth(float value)
    {
        actualHealth = value;
        Tweens.Kill(this);
        fillAmount = decreasedAmount = maxHealth > 0 ? value / maxHealth : 0;
        UpdateHealthText(value);
    }

    /// <summary>Goes over to what is left; below 0 it is a gain.</summary>
    public void ChangeHealth(float delta)
    {
        actualHealth = Math.Clamp(actualHealth - delta, 0, maxHealth);
        onHealthChange?.Invoke(delta, actualHealth / maxHealth);
    }

    public void UpdateHealthText(float value)
    {
        _displayedHealth = value;
        int shown = Math.Max(0, (int)MathF.Ceiling(displayedHealthValueMultiplier * value));
        if (healthText == null || shown == _shownNumber)
            return;
        _shownNumber = shown;
        healthText.text = Utils.FormatCount(shown);
    }

    public void SetAmmoIcon(Sprite picture) => ammoIconImage!.sprite = picture;
    public void OffsetAmmoIcon(Vector2 by) => ammoIconImage!.rectTransform.anchoredPosition += by;
    public void ScaleAmmoIcon(float factor) => ammoIconImage!.rectTransform.sizeDelta *= factor;
    public void SetFillColor(Color color) => fillImage!.color = color;
    public Color GetFillColor() => fillImage!.color;
    public void SetTextColor(Color color) => healthText!.color = color;
    public Transform GetTextTransform() => healthText!.transform;

    protected override void Awake()
    {
        InitializeStartWidths();
        if (fillImage != null)
            onHealthChange += (_, share) => Follow(ref lastFillTween, fillAmount, share, fillTweenDuration, fillTweenEase, 0, value => fillAmount = value);
        if (decreasedHealthImage != null)
            onHealthChange += (_, share) => Follow(ref lastDecreaseTween, decreasedAmount, share, decreaseTweenDuration, decreaseTweenEase, decreaseTweenDelay, value => decreasedAmount = value);
        if (healthText != null)
            onHealthChange += (_, _) => Follow(ref lastTextTween, _displayedHealth, actualHealth, textTweenDuration, textTweenEase, 0, UpdateHealthText);
    }

    /// <summary>Starts a change that ends the one before when it begins, so that a trail which still waits isn't cut off.</summary>
    private void Follow(ref Tween? last, float from, float to, float seconds, Ease ease, float delay, Action<float> set)
    {
        var previous = last;
        last = Tween.From(() => delay > 0 ? decreasedAmount : from, to, seconds, set, float.Lerp)
            .SetEase(ease).SetDelay(delay).SetTarget(this).OnStart(() => previous?.Kill());
    }
}
