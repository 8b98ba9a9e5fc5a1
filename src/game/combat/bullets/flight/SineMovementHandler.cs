namespace Grimsquad.Combat;

/// <summary>Weaves from side to side along its way.</summary>
public sealed class SineMovementHandler : LinearMovementHandler
{
    /// <summary>Largest angle to each side in degrees, and seconds of a full swing.</summary>
    [SetOutside] public float Amplitude = 60, Interval = 0.5f;

    protected override void Update()
    {
        float angle = Amplitude > 0 ? Math.Clamp(MathF.Sin(Time.now * MathF.Tau / Interval) * Amplitude, -90, 90) : 0;
        transform.position += Vector3.Transform(_direction, Headings.ToRotation(angle)) * (speed * Time.delta);
    }
}
