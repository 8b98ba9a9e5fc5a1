namespace Grimsquad.Widgets;

/// <summary>Swings a picture slightly, as if it were hanging.</summary>
public sealed class Swing : Component
{
    /// <summary>The largest angle to either side.</summary>
    public float degrees = 7;

    /// <summary>Seconds from one side to the other.</summary>
    public float seconds = 2;

    /// <summary>Phase offset, so that several pictures don't swing together.</summary>
    public float ahead;

    protected override void Update()
    {
        if (!Motion.isReduced)
            transform.localRotation = Headings.ToRotation(0, 0, MathF.Sin(Motion.idleClock * MathF.PI / seconds + ahead) * degrees);
    }
}
