namespace Grimsquad.Widgets;

/// <summary>Lets a picture swing a little, as if it hung there.</summary>
public sealed class Swing : Component
{
    private const float Degrees = 7, Pace = 1.6f;

    /// <summary>How far ahead of others it is, so that they don't swing as one.</summary>
    public float ahead;

    protected override void Update()
    {
        if (!Motion.isReduced)
            transform.localRotation = Headings.ToRotation(0, 0, MathF.Sin(Motion.idleClock * Pace + ahead) * Degrees);
    }
}
