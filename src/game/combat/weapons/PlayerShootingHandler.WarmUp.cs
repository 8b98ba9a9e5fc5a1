/*
 * Runs the warm-up of guns whose specs name an upgrade for it. LateUpdate calls UpdateWarmUp,
 * which reads the trigger, raises or lowers _machineGunWarmUpProgress, turns the barrels and
 * refreshes the bar and the hum. Until _isWarm is set, isTargetingAllowed refuses. Cooling down to
 * zero refills the magazine. Start and ShowExchange call MachineGunInit first, because the warm-up
 * time has to fit the gun in hand.
 */
namespace Grimsquad.Combat;

/// <summary>Guns that warm up while the trigger is held: the machine gun and the lightning gun. They reload as they cool down.</summary>
public sealed partial class PlayerShootingHandler
{
    private const float MACHINE_GUN_ROTATION_SPEED = 540;

    /// <summary>Shows the warmth and the shots left, instead of the magazine.</summary>
    public HealthBar? machineGunWarmUpBar;

    /// <summary>Explains the bar's current meaning, because an empty one looks like an empty magazine.</summary>
    public Text? warmthNote;

    private Transform? machineGunRotator;
    /// <summary>
    /// True as soon as the trigger is held and the gun is able to fire, even while it is too cold
    /// to shoot.
    /// </summary>
    private bool machineGunIsFiring;

    /// <summary>Whether it is warm and the trigger is still held.</summary>
    private bool _isWarm;
    private float _machineGunStartTime, _machineGunWarmUpTime = 1, _machineGunWarmUpProgress, _machineGunRotationAngle;
    private Color _machineGunFillColor;
    /// <summary>
    /// Starts at the highest value, so that the first full magazine shown doesn't count as a
    /// refill.
    /// </summary>
    private int _shownAmmo = int.MaxValue;

    /// <summary>Whether the gun in hand has to warm up.</summary>
    private bool isWarmingUp => _specs?.warmUpUpgrade != null;

    /// <summary>
    /// _isWarm is set in LateUpdate, so Update sees a change only in the next frame.
    /// </summary>
    public override bool isTargetingAllowed() => base.isTargetingAllowed() && (_isWarm || !isWarmingUp);

    /// <summary>Shows the warmth instead of the magazine.</summary>
    public void MachineGunInit()
    {
        AmmoHandler?.GetRootObject()?.SetActive(false);
        machineGunWarmUpBar?.sceneObject.SetActive(true);
        _machineGunWarmUpTime = game.loadout.ValueOf(_specs!.warmUpUpgrade!);
        // Skipped if the bar already has this icon, so that a repeated call doesn't shift and
        // scale it again.
        if (_specs.warmthIcon is { } icon && machineGunWarmUpBar is { } bar && bar.ammoIconImage?.sprite != icon)
        {
            bar.SetAmmoIcon(icon);
            bar.OffsetAmmoIcon(new Vector2(0.9f, -0.2f));
            bar.ScaleAmmoIcon(0.8f);
        }
        if (_specs.warmthColor != default)
            machineGunWarmUpBar?.SetFillColor(_specs.warmthColor);
        if (_machineGunFillColor == default)
            _machineGunFillColor = machineGunWarmUpBar?.GetFillColor() ?? Color.White;
    }

    /// <summary>Shows the magazine, or hides it while the player holds his blade.</summary>
    public void ShowMagazine(bool isShown)
    {
        if (isWarmingUp)
            machineGunWarmUpBar?.sceneObject.SetActive(isShown);
        else
            AmmoHandler?.ShowBar(isShown);
    }

    private void ResetWarmUp()
    {
        // A trigger that is still held then counts as a new pull, with a new start time.
        machineGunIsFiring = _isWarm = false;
        _machineGunWarmUpProgress = 0;
    }

    private void UpdateWarmUp()
    {
        // The trigger order is the player's way to fire; allowAttack is the way for a mate's gun,
        // which gets no orders.
        bool isHeld = order.isPulled || allowAttack && isInAttackRange();
        bool canFire = !isReloading() && _healthHandler?.isDead() != true && _playerController is not { isFrozen: true };
        bool wasFiring = machineGunIsFiring;
        machineGunIsFiring = isHeld && canFire;
        if (machineGunIsFiring && !wasFiring)
            _machineGunStartTime = Time.now;
        else if (wasFiring && !machineGunIsFiring)
            Stop();
        // Tested before Warm adds this frame's share, so a gun that reaches 1 now is warm one
        // frame later.
        _isWarm = machineGunIsFiring && _machineGunWarmUpProgress >= 1;
        if (machineGunIsFiring)
            Warm();
        else if (_machineGunWarmUpProgress > 0)
            Cool();
        if (machineGunRotator != null)
            machineGunRotator.localRotation = Headings.ToRotation(0, 0, _machineGunRotationAngle);
        ShowWarmth();
        // Warmth and time held can differ: after a new pull at half warmth, they start at 0.5 and
        // 0.
        if (machineGunIsFiring)
            _sounds?.PlayHum(_specs!.hasTurningBarrels, _machineGunWarmUpProgress,
                (Time.now - _machineGunStartTime) / _machineGunWarmUpTime);
    }

    private void Stop()
    {
        if (isInBurst)
            FireBurstHasEnded();
        _attackStamp = -1;
        _sounds?.StopHum(_specs!.hasTurningBarrels);
    }

    private void Warm()
    {
        _machineGunRotationAngle += Pace * MACHINE_GUN_ROTATION_SPEED * Time.delta;
        // The last step may pass 1, as from 0.99 to 1.01, so Pace and the bar clamp the value.
        if (_machineGunWarmUpProgress < 1)
            _machineGunWarmUpProgress += Time.delta / _machineGunWarmUpTime;
    }

    private void Cool()
    {
        _machineGunRotationAngle -= Pace * MACHINE_GUN_ROTATION_SPEED * Time.delta;
        // During a reload of 2 seconds, full warmth lasts 2 seconds and half warmth lasts 1.
        _machineGunWarmUpProgress -= Time.delta / (isReloading() ? getReloadTime() : _machineGunWarmUpTime);
        if (_machineGunWarmUpProgress > 0)
            return;
        _machineGunWarmUpProgress = 0;
        // Reached once per cooling, because UpdateWarmUp stops calling at zero. A running reload
        // gets no refill here.
        if (_clip.pelletsLeft < _specs!.clipSize && !isReloading())
        {
            _clip.Fill(_specs.clipSize);
            _sounds?.PlayReady();
        }
    }

    /// <summary>
    /// Eases the turning in: warmth 0 gives 0, 0.5 gives about 0.29, and 1 gives full speed.
    /// </summary>
    private float Pace => 1 - MathF.Cos(Math.Clamp(_machineGunWarmUpProgress, 0, 1) * MathF.PI / 2);

    private void ShowWarmth()
    {
        if (machineGunWarmUpBar is not { } bar)
            return;
        var color = isReloading() ? Look.Brick : _machineGunFillColor;
        bar.SetFillColor(color);
        bar.SetTextColor(color);
        bar.fillAmount = Math.Clamp(_machineGunWarmUpProgress, 0, 1);
        bar.displayedHealthValueMultiplier = 1;
        int left = _clip.pelletsLeft;
        bar.UpdateHealthText(left);
        // Only a rise to a full magazine makes the number jump, such as from 40 to 100 with a clip
        // of 100.
        if (left == _specs!.clipSize && _shownAmmo < left)
            bar.GetTextTransform().PunchScale(new Vector3(1.5f), 0.25f, 2);
        _shownAmmo = left;
        warmthNote?.text = Localizer.text(isReloading() ? "GUN_RELOADS"
            : _machineGunWarmUpProgress >= 1 ? "GUN_IS_WARM"
            : machineGunIsFiring ? "MACHINE_GUN_UPGRADE" : "GUN_IS_COLD");
    }
}
