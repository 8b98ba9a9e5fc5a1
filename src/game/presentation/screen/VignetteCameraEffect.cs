namespace Grimsquad.Presentation;

/// <summary>Tints the edges of the screen with a pulse.</summary>
public sealed class VignetteCameraEffect : Graphic
{
    /// <summary>Lowest strength of the pulse.</summary>
    private const float Rest = 0.7f, BeatsPerSecond = 10;

    /// <summary>Strength from 0 to 1.</summary>
    public float intensity;

    /// <summary>Share of the screen that is tinted from each side. More would cover the fight.</summary>
    [SetOutside] public float maskSize = 0.12f;
    public Color colorOfTheScreen = new(1, 0, 0);

    public VignetteCameraEffect() => takesPointer = false;

    protected override void Draw(Painter painter)
    {
        if (intensity <= 0)
            return;
        float beat = PictureSettings.isMotionReduced ? 1 : MathF.Max(Rest, MathF.Sin(intensity + Time.now * BeatsPerSecond));
        var rect = rectTransform.rect;
        // The corners are painted twice.
        var paint = colorOfTheScreen.WithAlpha(colorOfTheScreen.a * intensity * beat * 0.75f);
        var clear = colorOfTheScreen.WithAlpha(0);
        float width = rect.width * maskSize, height = rect.height * maskSize;
        painter.Box(rect with { width = width }, paint, clear, isSideways: true);
        painter.Box(new Rect(rect.right - width, rect.y, width, rect.height), clear, paint, isSideways: true);
        painter.Box(rect.FromTop(0, height), paint, clear);
        painter.Box(rect with { height = height }, clear, paint);
    }
}
