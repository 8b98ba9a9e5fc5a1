namespace Grimsquad.Widgets;

/// <summary>Shakes the picture of a chest from time to time, to show that it can be opened.</summary>
public sealed class Rattle : Component
{
    private const float Pause = 3.5f, Seconds = 0.5f, Degrees = 5, Pace = 40;

    /// <summary>Offset in seconds, so that several chests don't shake together.</summary>
    public float ahead;

    protected override void Update()
    {
        float since = (Time.realNow + ahead) % Pause;
        transform.localRotation = since < Seconds && !Motion.isReduced
            ? Headings.ToRotation(0, 0, Degrees * MathF.Sin(since * Pace) * (1 - since / Seconds)) : Quaternion.Identity;
    }
}
