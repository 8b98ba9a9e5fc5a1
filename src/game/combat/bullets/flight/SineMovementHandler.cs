namespace Grimsquad.Combat;

/// <summary>Weaves about its way while it flies along it.</summary>
public sealed class SineMovementHandler : LinearMovementHandler
{
    /// <summary>How far it turns aside, in degrees, and the seconds of a whole swing.</summary>
    public float Amplitude = 60, Interval = 0.5f;

    protected override void Update()
    {
        float angle = Amplitude > 0 ? Math.Clamp(MathF.Sin(Time.now * MathF.Tau / Interval) * Amplitude, -90, 90) : 0;
        transform.position += Vector3.Transform(_direction, Headings.ToRotation(angle)) * (speed * Time.delta);
    }
}
