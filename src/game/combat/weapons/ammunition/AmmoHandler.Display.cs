namespace Grimsquad.Combat;

/// <summary>The magazine's bar and number.</summary>
public sealed partial class AmmoHandler
{
    private static readonly Color SheriffRed = new(0.94f, 0.2f, 0.16f);

    public AmmoBar? ammoBar;
    public Text? ammoText;
    public Image? ammoIcon;
    public Color reloadBlinkColor;
    [SetOutside] public float reloadBlinkDuration = 0.75f;
    [SetOutside] public Ease reloadBlinkEase = Ease.OutExpo, reloadFillEase = Ease.Linear;

    /// <summary>Pixels by which the number grows when the player pulls the trigger without any ammunition.</summary>
    private const float EmptySwell = 1;

    private float _blinkStart = -1, _warnStart = -1, _textSize;
    private Color _textColor;

    /// <summary>The root of the magazine's display.</summary>
    public SceneObject? GetRootObject() => ammoBar?.transform.parent?.sceneObject;

    public void ShowBar(bool isShown)
    {
        if (!isShown)
        {
            interruptReloading();
            TakeBack();
        }
        GetRootObject()?.SetActive(isShown);
        enabled = isShown;
    }

    /// <summary>Turns the number red for a moment, because there is no ammunition left.</summary>
    public void AnimateZeroAmmo() => _warnStart = Time.now;

    private void Blink()
    {
        if (_blinkStart < 0)
            return;
        float share = (Time.now - _blinkStart) / reloadBlinkDuration;
        ammoBar?.Blink(reloadBlinkColor, 1 - reloadBlinkEase.At(share));
        if (share >= 1)
            _blinkStart = -1;
    }

    private void Warn()
    {
        if (_warnStart < 0 || ammoText == null)
            return;
        float passed = Time.now - _warnStart;
        ammoText.color = Color.Mix(_textColor, Look.Brick, Swing(1));
        ammoText.size = _textSize + EmptySwell * Swing(0.5f);
        if (passed >= 1)
            _warnStart = -1;

        float Swing(float seconds) => MathF.Sin(MathF.PI * MathF.Min(passed / seconds, 1));
    }

    private void EndWarning()
    {
        _warnStart = -1;
        if (ammoText != null)
            (ammoText.color, ammoText.size) = (_textColor, _textSize);
    }

    /// <summary>
    /// Shows the segments, of which one may be partly used or refilled, and the number left. A segment counts until it is half used.
    /// </summary>
    private void ShowSegments()
    {
        for (int i = 0; i < weaponSpecs.maxSegmentsAtATime && ammoBar != null; i++)
            ammoBar[i] = i < segmentsLeft ? 1 : i == segmentsLeft ? partOfSegment : 0;
        ammoBar?.isRefilled = !isFound;
        ammoIcon?.sprite = (isFound ? Icons.Shell : Icons.Ammo).line;
        int burning = !IsReloading && partOfSegment > 0.5f ? 1 : 0;
        ammoText?.text = NumberToStringPool.Get[(weaponSpecs.unlimitedAmmo ? segmentsLeft : totalSegmentsLeft) + burning];
    }

    private float partOfSegment
    {
        get
        {
            if (IsReloading)
                return reloadFillEase.At(refilledSegment);
            if (!isBurning || weaponSpecs.immediateSegmentBurn)
                return 0;
            return 1 - weaponSpecs.segmentBurnEaseType.At(1 - (burnSegmentTime - Time.now) / weaponSpecs.fireBurstTime);
        }
    }
}
