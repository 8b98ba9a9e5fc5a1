namespace Grimsquad.Combat;

/// <summary>
/// The warmth of a machine or lightning gun. It grows while the trigger is held, and the gun only fires when it is warm.
/// </summary>
/// <param name="seconds">Seconds from cold to warm. In the hands of most squad-mates it is 0: it warms up and cools down at once.</param>
/// <param name="barrels">Part that rotates, if the gun has one.</param>
internal sealed class WarmUp(WeaponSpecs gun, float seconds, Transform? barrels, WeaponAudioHandler? sounds)
{
    private const float DegreesPerSecond = 540;

    private float _angle, _heldSince;

    /// <summary>From 0 to 1.</summary>
    public float warmth { get; private set; }
    public bool isHeld { get; private set; }

    /// <summary>Whether it was warm in the last frame, and is still held.</summary>
    public bool isWarm { get; private set; }

    public void Reset()
    {
        isHeld = isWarm = false;
        warmth = 0;
        sounds?.StopHum(hasTurningBarrels: false);
    }

    public void Hold()
    {
        if (!isHeld)
            _heldSince = Time.now;
        isHeld = true;
        isWarm = warmth >= 1;
        Turn(1);
        if (!isWarm)
            warmth += Time.delta / seconds;
        sounds?.PlayHum(gun.hasTurningBarrels, warmth, (Time.now - _heldSince) / seconds);
    }

    public void Release()
    {
        if (isHeld)
            sounds?.StopHum(gun.hasTurningBarrels);
        isHeld = isWarm = false;
    }

    /// <param name="reload">Seconds of the reload meanwhile, if there is one.</param>
    /// <returns>Whether it has just become cold.</returns>
    public bool Cool(float? reload)
    {
        if (warmth <= 0)
            return false;
        Turn(-1);
        warmth -= Time.delta / (reload ?? seconds);
        if (warmth > 0)
            return false;
        warmth = 0;
        return true;
    }

    private void Turn(float way)
    {
        _angle += way * (1 - MathF.Cos(MathF.Min(warmth, 1) * MathF.PI / 2)) * DegreesPerSecond * Time.delta;
        barrels?.localRotation = Headings.ToRotation(0, 0, _angle);
    }
}
