namespace Grimsquad.Combat;

/// <summary>Shows the warmth of a gun that has to warm up, and the shots left, in place of the magazine.</summary>
public sealed class WarmthDisplay : Component
{
    public PlayerShootingHandler gun = null!;

    /// <summary>Explains the bar's current meaning, because an empty one looks like an empty magazine.</summary>
    public Text note = null!;

    /// <summary>The share by which the number of a full clip grows for a moment. It mustn't reach the note.</summary>
    private const float Swell = 0.3f;

    private WeaponSpecs? _shown;
    private Color _warmthColor;
    private int _shownShots;

    private HealthBar bar => gun.machineGunWarmUpBar!;

    protected override void LateUpdate()
    {
        if (gun.warmUp is not { } warmUp || gun.getSpecs() is not { } weapon)
            return;
        if (weapon != _shown)
            Take(weapon);
        var color = gun.isReloading() ? Look.Brick : _warmthColor;
        bar.SetFillColor(color);
        bar.SetTextColor(color);
        bar.fillAmount = Math.Clamp(warmUp.warmth, 0, 1);
        bar.UpdateHealthText(gun.shotsInClip);
        if (gun.shotsInClip == weapon.clipSize && _shownShots < weapon.clipSize)
            bar.GetTextTransform().PunchScale(new Vector3(Swell), 0.25f, 2);
        _shownShots = gun.shotsInClip;
        note.text = Localizer.text(gun.isReloading() ? "GUN_RELOADS"
            : warmUp.warmth >= 1 ? "GUN_IS_WARM"
            : warmUp.isHeld ? "MACHINE_GUN_UPGRADE" : "GUN_IS_COLD");
    }

    private void Take(WeaponSpecs weapon)
    {
        (_shown, _shownShots) = (weapon, weapon.clipSize);
        _warmthColor = weapon.warmthColor != default ? weapon.warmthColor : Look.Lamp;
        bar.displayedHealthValueMultiplier = 1;
        if (weapon.warmthIcon is not { } icon || bar.ammoIconImage?.sprite == icon)
            return;
        bar.SetAmmoIcon(icon);
        bar.OffsetAmmoIcon(new Vector2(0.9f, -0.2f));
        bar.ScaleAmmoIcon(0.8f);
    }
}
