using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Lights the ground behind somebody's health, so that changes are seen from the corner of the eye: red for a moment after a hit, green
/// while much is healed, and a red pulse while little is left.
/// </summary>
public sealed class HealthAlarm : Component
{
    private const float LowHealth = 0.3f, PulsesPerSecond = 1.2f;

    /// <summary>
    /// The share of full health whose loss or gain lights the ground fully, and the seconds in which that light fades. Health that comes
    /// back slowly by itself makes no light.
    /// </summary>
    private const float Full = 0.04f, HurtSeconds = 0.5f, HealedSeconds = 0.7f;

    private static readonly Color Alarm = Color.Hex("C4302A");

    public HealthHandler health = null!;
    public Graphic light = null!;

    private float _share, _hurt, _healed;

    protected override void Start() => _share = health.getHealthPercentage();

    protected override void Update()
    {
        float share = health.getHealthPercentage(), gain = (share - _share) / Full;
        _share = share;
        _hurt = Math.Clamp(_hurt - gain - Time.delta / HurtSeconds, 0, 1);
        _healed = Math.Clamp(_healed + gain - Time.delta / HealedSeconds, 0, 1);
        float low = share is > 0 and < LowHealth ? 0.75f + 0.25f * MathF.Sin(MathF.Tau * PulsesPerSecond * Time.now) : 0;
        light.color = _healed > _hurt ? Look.Mint.WithAlpha(0.6f * _healed) : Alarm.WithAlpha(MathF.Max(low, _hurt));
    }
}
