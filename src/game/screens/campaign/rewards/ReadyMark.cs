namespace Grimsquad.Screens;

/// <summary>Says that a reward is there to be opened. It breathes, so that one looks at it.</summary>
public sealed class ReadyMark : Graphic
{
    private const float Seconds = 1.6f;

    private readonly string _text = Localizer.text("OPEN");

    public ReadyMark() => takesPointer = false;

    protected override void Draw(Painter painter)
    {
        float breath = Motion.isReduced ? 0 : 0.5f - 0.5f * MathF.Cos(Motion.idleClock * MathF.Tau / Seconds);
        var rect = rectTransform.rect;
        painter.Box(rect with { width = TextLayout.Measure(_text, 22, FontWeight.Bold) + 36 }, Color.Mix(Look.Lamp, Look.LitLamp, breath), 8);
        painter.Text(_text, rect.left + 18, rect.center.Y, 22, FontWeight.Bold, Look.LampInk);
    }
}

internal static class ReadyMarks
{
    /// <summary>Adds the progress towards a reward. The mark takes its place once that is reached.</summary>
    public static OnOffToggleHandler AddProgress(this SceneObject parent, Place mark, Action<SceneObject> buildProgress) => parent.Add<OnOffToggleHandler>(reward =>
        (reward.ToggleOff, reward.ToggleOn) = (parent.AddRect("Progress", Place.Fill(), buildProgress), parent.AddRect<ReadyMark>("Ready", mark).sceneObject));
}
