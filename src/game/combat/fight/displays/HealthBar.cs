namespace Grimsquad.Combat;

/// <summary>A bar with a number. After a hit, a paler bar shrinks more slowly and shows what was lost.</summary>
public sealed class HealthBar : Component
{
    public Image? fillImage, decreasedHealthImage;
    public Text? healthText;
    public Image? ammoIconImage;
    [SetOutside] public Ease textTweenEase = Ease.OutExpo, fillTweenEase = Ease.OutExpo, decreaseTweenEase = Ease.OutExpo;
    [SetOutside] public float textTweenDuration = 0.2f, fillTweenDuration = 0.2f, decreaseTweenDuration = 0.2f;
    [SetOutside] public float decreaseTweenDelay = 0.5f;

    /// <summary>Factor from health to the number that players see.</summary>
    public float displayedHealthValueMultiplier = 10;

    /// <summary>Runs with the health lost and the share that is left.</summary>
    [ExternalOnly] public event Action<float, float>? onHealthChange;

    private float maxHealth, actualHealth;
    private float fillImageWidth, decreasedHealthImageWidth;
    private int _shownNumber = -1;
    private bool _hasChanged;
    private Glide _fill, _trail, _number;

    /// <summary>Targets of the paler bar. Each hit sets one after a delay.</summary>
    private readonly DueList<float> _trailGoals = new();

    private float share => maxHealth > 0 ? actualHealth / maxHealth : 0;

    /// <summary>The share of the full width that is filled.</summary>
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

    /// <summary>Takes the current widths as those of full bars, once.</summary>
    public void InitializeStartWidths()
    {
        if (fillImageWidth > 0 || decreasedHealthImageWidth > 0)
            return;
        fillImageWidth = fillImage?.rectTransform.size.X ?? 0;
        decreasedHealthImageWidth = decreasedHealthImage?.rectTransform.size.X ?? 0;
    }

    public void SetMaxHealth(float value) => maxHealth = value;

    /// <summary>Shows a value without an animation.</summary>
    public void SetActualHealth(float value)
    {
        actualHealth = value;
        _fill.Stop();
        _trail.Stop();
        _number.Stop();
        _trailGoals.Clear();
        _hasChanged = false;
        fillAmount = decreasedAmount = share;
        UpdateHealthText(value);
    }

    /// <summary>Animates the bar after a loss, or after a gain if the value is below 0.</summary>
    public void ChangeHealth(float delta)
    {
        actualHealth = Math.Clamp(actualHealth - delta, 0, maxHealth);
        _hasChanged = true;
        _trailGoals.Add(decreaseTweenDelay, share);
        onHealthChange?.Invoke(delta, share);
    }

    public void UpdateHealthText(float value)
    {
        int shown = Math.Max(0, (int)MathF.Ceiling(displayedHealthValueMultiplier * value));
        if (healthText == null || shown == _shownNumber)
            return;
        _shownNumber = shown;
        healthText.text = NumberToStringPool.Counts[shown];
    }

    public void SetFillColor(Color color) => fillImage!.color = color;
    [ExternalOnly] public Color GetFillColor() => fillImage!.color;
    public void SetTextColor(Color color) => healthText!.color = color;
    public Transform GetTextTransform() => healthText!.transform;

    public void SetAmmoIcon(Sprite picture) => ammoIconImage?.sprite = picture;
    public void OffsetAmmoIcon(Vector2 offset) => ammoIconImage?.rectTransform.anchoredPosition += offset;
    public void ScaleAmmoIcon(float factor) => ammoIconImage?.rectTransform.SetSize(ammoIconImage.rectTransform.size * factor);

    protected override void Awake() => InitializeStartWidths();

    protected override void Update()
    {
        if (_fill.TryMove(out float now))
            fillAmount = now;
        if (_trail.TryMove(out now))
            decreasedAmount = now;
        if (_number.TryMove(out now))
            UpdateHealthText(now);
        // New targets come last: gas hurts in each frame, and a bar that started anew before it moved would stand still.
        while (_trailGoals.TryTake(out float left))
            _trail.Start(decreasedAmount, left, decreaseTweenDuration, decreaseTweenEase);
        if (!_hasChanged)
            return;
        _hasChanged = false;
        _fill.Start(fillAmount, share, fillTweenDuration, fillTweenEase);
        _number.Start(_shownNumber / displayedHealthValueMultiplier, actualHealth, textTweenDuration, textTweenEase);
    }
}
