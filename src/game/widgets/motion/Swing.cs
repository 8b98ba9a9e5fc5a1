namespace Grimsquad.Widgets;

/// <summary>Lets a picture swing a little, as if it hung there.</summary>
public sealed class Swing : Component
{
    /// <summary>To either side.</summary>
    public float degrees = 7;

    /// <summary>From one side to the other.</summary>
    public float seconds = 2;

    /// <summary>How far ahead of others it is, so that they don't swing as one.</summary>
    public float ahead;

    protected override void Update()
    {
        if (!Motion.isReduced)
            transform.localRotation = Headings.ToRotation(0, 0, MathF.Sin(Motion.idleClock * MathF.PI / seconds + ahead) * degrees);
    }
}
