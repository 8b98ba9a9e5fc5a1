namespace Grimsquad.Screens;

/// <summary>A mark that says how many rewards can be opened. It is lit and pulses while nothing more valuable calls.</summary>
public sealed class ReadyMark : Element
{
    private const float Seconds = 1.6f;

    private static readonly Lettering Lettering = new(22, FontWeight.Bold);

    /// <summary>What the mark calls for.</summary>
    public Calling calling;

    private SceneObject _light = null!;
    private Text _text = null!;

    /// <summary>Shows the number of waiting rewards, if there are several.</summary>
    public void SetCount(int rewards)
    {
        string text = Localizer.text("OPEN");
        _text.text = rewards > 1 ? $"{text} {SkillCardHandler.WriteAmount(rewards)}" : text;
        rectTransform.SetWidth(TextLayout.Measure(_text.text, Lettering.size, Lettering.weight) + 36);
    }

    protected override void Awake()
    {
        sceneObject.AddBox(Place.Fill(), Look.LitFace, 8); // its plate is as light as a face under the pointer
        _light = sceneObject.AddBox(Place.Fill(), Look.Lamp, 8).sceneObject;
        _light.AddBox(Place.Fill(), Look.LitLamp, 8).sceneObject.Add<AlphaAnimator>(static breath =>
        {
            breath.Frequency = 1 / Seconds;
            breath.MinAlpha = 0;
            breath.MaxAlpha = 1;
        });
        _text = sceneObject.AddText("", Lettering, Place.Center(0, 0));
        SetCount(1);
        sceneObject.Add<ScaleAnimOnEnable>();
    }

    protected override void OnEnable() => Attention.Ask(this, calling);

    protected override void Update()
    {
        bool isCalling = Attention.IsFirst(this);
        _light.SetActive(isCalling);
        _text.color = isCalling ? Look.LampInk : Look.Bone;
    }

    protected override void OnDisable() => Attention.Drop(this);
}

internal static class ReadyMarks
{
    /// <summary>Adds the progress towards a reward, and the mark that replaces it once the reward is reached.</summary>
    public static OnOffToggleHandler AddProgress(this SceneObject parent, Place mark, Calling calling, Action<SceneObject> buildProgress)
    {
        var progress = parent.AddRect("Progress", Place.Fill(), buildProgress);
        var shown = parent.AddRect<ReadyMark>("Ready", mark, ready => ready.calling = calling).sceneObject;
        return parent.Add<OnOffToggleHandler>(reward => (reward.ToggleOff, reward.ToggleOn) = (progress, shown));
    }
}
