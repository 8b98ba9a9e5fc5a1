using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Lights the ground behind the player's health red while little health is left, so that it is found at a glance.</summary>
public sealed class HealthAlarm : Component
{
    private const float LowHealth = 0.3f, PulsesPerSecond = 1.2f;
    private static readonly Color Alarm = Color.Hex("C4302A");

    public HealthBar bar = null!;
    public Graphic light = null!;

    protected override void Update()
    {
        float strength = bar.fillAmount is > 0 and < LowHealth ? 0.75f + 0.25f * MathF.Sin(MathF.Tau * PulsesPerSecond * Time.now) : 0;
        light.color = Alarm.WithAlpha(strength);
    }
}
