namespace Grimsquad.Screens;

/// <summary>A pulsing mark that says that a reward can be opened.</summary>
public sealed class ReadyMark : Element
{
    private const float Seconds = 1.6f;

    private static readonly Lettering Lettering = new(22, FontWeight.Bold);

    protected override void Awake()
    {
        string text = Localizer.text("OPEN");
        rectTransform.SetSize(new Vector2(TextLayout.Measure(text, Lettering.size, Lettering.weight) + 36, rectTransform.rect.height));
        sceneObject.AddBox(Place.Fill(), Look.Lamp, 8);
        sceneObject.AddBox(Place.Fill(), Look.LitLamp, 8).sceneObject.Add<AlphaAnimator>(static breath =>
            (breath.Frequency, breath.MinAlpha, breath.MaxAlpha) = (1 / Seconds, 0, 1));
        sceneObject.AddText(text, Lettering, Place.Center(0, 0), Look.LampInk);
        sceneObject.Add<ScaleAnimOnEnable>();
    }
}

internal static class ReadyMarks
{
    /// <summary>Adds the progress towards a reward, and the mark that replaces it once the reward is reached.</summary>
    public static OnOffToggleHandler AddProgress(this SceneObject parent, Place mark, Action<SceneObject> buildProgress)
    {
        var progress = parent.AddRect("Progress", Place.Fill(), buildProgress);
        var ready = parent.AddRect<ReadyMark>("Ready", mark).sceneObject;
        return parent.Add<OnOffToggleHandler>(reward => (reward.ToggleOff, reward.ToggleOn) = (progress, ready));
    }
}
