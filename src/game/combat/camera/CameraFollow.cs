namespace Grimsquad.Combat;

/// <summary>Jolts the camera on its object, on top of where its rig puts it.</summary>
public sealed class CameraFollow : Component
{
    /// <summary>Squared metres from which on a shake isn't felt.</summary>
    private const float Reach = 625;

    /// <summary>How hard it shakes now, in metres to each side.</summary>
    public float shaking;
    public Transform? player;

    private Vector3? _shakeOrigin;
    private double _ends = double.MaxValue;

    /// <param name="time">In real seconds.</param>
    /// <param name="shakeOrigin">Who is further from it feels less.</param>
    public void shake(float time, float amount, Vector3? shakeOrigin = null) =>
        (shaking, _shakeOrigin, _ends) = (amount, shakeOrigin, Time.realNow + time);

    public void stopShake(float delay) => _ends = Math.Min(_ends, Time.realNow + delay);

    protected override void LateUpdate()
    {
        if (Time.realNow >= _ends)
            (shaking, _ends) = (0, double.MaxValue);
        float strength = Time.scale <= 0.1f ? 0 : shaking;
        if (_shakeOrigin is { } origin && player.IsAlive())
            strength *= MathF.Max(0, 1 - Vector3.DistanceSquared(player.position, origin) / Reach);
        if (strength > 0)
            transform.position += new Vector3(Chance.Sparkle.Range(-strength, strength), 0, Chance.Sparkle.Range(-strength, strength));
    }
}
