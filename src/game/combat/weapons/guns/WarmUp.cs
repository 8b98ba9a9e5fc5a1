namespace Grimsquad.Combat;

/// <summary>
/// The warmth of a machine or lightning gun. It grows while the trigger is held, and the gun only fires when it is warm.
/// </summary>
/// <param name="seconds">Seconds from cold to warm. In the hands of most squad-mates it is 0: it warms up and cools down at once.</param>
/// <param name="machineGunRotator">Part that rotates, if the gun has one.</param>
internal sealed class WarmUp(WeaponSpecs gun, float seconds, Transform? machineGunRotator, WeaponAudioHandler? sounds)
{
    private const float MACHINE_GUN_ROTATION_SPEED = 540;

    private readonly float _machineGunWarmUpTime = MathF.Max(seconds, 0.001f); // a mate may have 0
    private float _machineGunWarmUpProgress, _machineGunRotationAngle, _machineGunStartTime;

    /// <summary>From 0 to 1.</summary>
    public float warmth => _machineGunWarmUpProgress;
    public bool machineGunIsFiring { get; private set; }

    /// <summary>Whether it was warm in the last frame, and is still held.</summary>
    public bool isWarm { get; private set; }

    public void Reset()
    {
        machineGunIsFiring = isWarm = false;
        _machineGunWarmUpProgress = 0;
        sounds?.StopHum(hasTurningBarrels: false);
    }

    public void Hold()
    {
        if (!machineGunIsFiring)
            _machineGunStartTime = Time.now;
        machineGunIsFiring = true;
        isWarm = _machineGunWarmUpProgress >= 1;
        Turn(1);
        if (!isWarm)
            _machineGunWarmUpProgress = MathF.Min(1, _machineGunWarmUpProgress + Time.delta / _machineGunWarmUpTime);
        sounds?.PlayHum(gun.hasTurningBarrels, _machineGunWarmUpProgress, (Time.now - _machineGunStartTime) / _machineGunWarmUpTime);
    }

    public void Release()
    {
        if (machineGunIsFiring)
            sounds?.StopHum(gun.hasTurningBarrels);
        machineGunIsFiring = isWarm = false;
    }

    /// <param name="reload">Seconds of the reload meanwhile, if there is one.</param>
    /// <returns>Whether it has just become cold.</returns>
    public bool Cool(float? reload)
    {
        if (_machineGunWarmUpProgress <= 0)
            return false;
        Turn(-1);
        _machineGunWarmUpProgress -= Time.delta / (reload ?? _machineGunWarmUpTime);
        if (_machineGunWarmUpProgress > 0)
            return false;
        _machineGunWarmUpProgress = 0;
        return true;
    }

    private void Turn(float way)
    {
        float speed = (1 - MathF.Cos(MathF.Min(_machineGunWarmUpProgress, 1) * MathF.PI / 2)) * MACHINE_GUN_ROTATION_SPEED;
        _machineGunRotationAngle += way * speed * Time.delta;
        machineGunRotator?.localRotation = Headings.ToRotation(0, 0, _machineGunRotationAngle);
    }
}
