namespace Grimsquad.Screens;

/// <summary>Shows at the lower right that a key skips what is running. It leaves at once, as buttons may follow there.</summary>
internal sealed class SkipHint : Component
{
    private const float FadeSeconds = 0.3f;

    /// <summary>Whether a press skips something now.</summary>
    public Func<bool> isDue = null!;

    private Group _group = null!;

    public static void Add(SceneObject canvas, Func<bool> isDue) =>
        canvas.AddRect<SkipHint>("Skip", Place.BottomRight(32, 32, 0, 44), hint => hint.isDue = isDue);

    protected override void Awake()
    {
        _group = sceneObject.Add<Group>(static group => group.alpha = 0);
        sceneObject.LineUp(14);
        sceneObject.AddText(Localizer.text("SKIP"), Lettering.StrongBody, color: Look.Soft);
        sceneObject.AddKeyCap(Key.Enter, Place.Left(0, 0), PadButton.South);
    }

    protected override void Update() => _group.alpha = isDue() ? Motion.Approach(_group.alpha, 1, FadeSeconds) : 0;
}
