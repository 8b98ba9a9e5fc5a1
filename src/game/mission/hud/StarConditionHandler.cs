namespace Grimsquad.Missions;

/// <summary>
/// A row about a star of the mission: its condition, its state, and whether it is won or lost. The star is full or empty; a bar below the
/// state shows the progress.
/// </summary>
public sealed class StarConditionHandler : Component
{
    private const float Height = 36, Line = 24;

    /// <summary>The space between the condition and its state, which may grow by a figure.</summary>
    private const float Gap = 24, SmallestText = 15, BarHeight = 4;

    private MissionStar _star = null!;
    private Image starIcon = null!, starIconBg = null!;
    private Bar starProgressFill = null!;
    private Text description = null!, _state = null!;
    private int _watched = -1;

    /// <summary>Returns the height of a row. A card that the player lacks has a line of its own.</summary>
    public static float HeightOf(MissionStar star) => IsLacking(star) ? Height + Line : Height;

    private static bool IsLacking(MissionStar star) => !star.wasObtained && star.condition.lack != "";

    public static StarConditionHandler Create(SceneObject parent, Place place, MissionStar star) =>
        parent.AddRect("Star", place).Add<StarConditionHandler>(row => row.Build(star));

    private void Build(MissionStar star)
    {
        _star = star;
        float below = IsLacking(star) ? Line : 0;
        starIconBg = sceneObject.AddIcon(Icons.Star.line, Place.Left(-4, -below / 2, 28, 28), Look.Lamp);
        starIcon = sceneObject.AddIcon(Icons.Star.solid, Place.Left(-4, -below / 2, 28, 28));
        _state = sceneObject.AddText("", Lettering.StrongSmall, Place.Right(0, -2));
        if (below > 0)
            sceneObject.AddText(star.condition.lack, Lettering.Small, Place.Left(32, Line / 2), Look.Soft);
        string state = below > 0 ? "" : star.condition.getState();
        float width = state == "" ? 0 : TextLayout.Measure(state, Lettering.StrongSmall.size, Lettering.StrongSmall.weight),
            room = state == "" ? 0 : width + Gap;
        starProgressFill = sceneObject.AddBar(star.condition.getProgress(), Look.Lamp, Place.Right(0, 13, width, BarHeight), Look.Unlit);
        starProgressFill.pale = Look.Lamp;
        description = sceneObject.AddText(star.condition.getDescription(), Lettering.Small, Place.Fill(32, 0, room, below), Look.Soft);
        (description.minSize, description.align) = (SmallestText, TextAlign.Left);
    }

    protected override void OnEnable() => Update();

    protected override void Update()
    {
        var condition = _star.condition;
        bool isMine = _star.wasObtained || condition.getIsSuccess(), isLost = !isMine && condition.getIsFailure();
        starIcon.enabled = isMine;
        starIconBg.enabled = !isMine;
        starProgressFill.value = condition.getProgress();
        starIconBg.color = isLost ? Look.Line : Look.Lamp;
        description.color = !_star.wasObtained && condition.getIsFailure() ? Look.Faint : Look.Soft;
        int watched = isMine || isLost ? int.MinValue : condition.watched;
        if (watched == _watched)
            return;
        _watched = watched;
        if (isLost && condition.lack == "")
        {
            description.text = _star.loss;
            description.rectTransform.Set(Place.Fill(32, 0, 0, 0));
        }
        _state.text = isMine || isLost ? "" : condition.getState();
        starProgressFill.sceneObject.SetActive(_state.text != "");
    }
}
