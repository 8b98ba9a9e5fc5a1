namespace Grimsquad.Missions;

/// <summary>The list of what the mission asks for. After a moment it folds to what can be done now; the player can unfold it.</summary>
public sealed class ObjectivesTracker : Component
{
    private const float FoldDelay = 3;

    /// <summary>A row, with an <see cref="ObjectiveDisplay"/>.</summary>
    public Template TemplateDisplay = null!;

    /// <summary>Where the rows stand, behind the header.</summary>
    public SceneObject rows = null!;

    /// <summary>On the button that folds and unfolds; points up while there is something to fold.</summary>
    public SceneObject HideArrow = null!;

    private readonly List<ObjectiveDisplay> _objectivesDisplays = [];
    private bool _objectivesHidden;
    private int _toggleCalledCount;

    public void ToggleHidingObjectives()
    {
        if (Time.scale <= 0.95f)
            return;
        if (_objectivesHidden)
        {
            SWRVE.SendEvent("mission.objectiveList");
            SWRVE.SendUserAttributes(false);
        }
        _objectivesHidden = !_objectivesHidden;
        Tweens.Kill(HideArrow.transform);
        HideArrow.transform.TweenLocalRotation(Headings.ToRotation(0, 0, _objectivesHidden ? 0 : 180), 0.5f).SetEase(Ease.OutExpo);
        foreach (var row in _objectivesDisplays)
            row.ChangeState(_objectivesHidden, false, false);
        _toggleCalledCount++;
    }

    public void updateObjectivesStatus()
    {
        foreach (var row in _objectivesDisplays)
        {
            row.UpdateObjectiveStatus();
            row.ChangeState(_objectivesHidden && row.canBeHidden(), _objectivesHidden, _objectivesHidden);
        }
        HideArrow.SetActive(_objectivesDisplays.Count > 1);
    }

    protected override void Start()
    {
        if (GameData.Instance.GetCurrentMission() is not { } mission || !GameData.Instance.MissionKind.endsByObjectives)
        {
            sceneObject.SetActive(false);
            return;
        }
        foreach (var entry in mission.ObjectivesData)
        {
            if (entry.isOptional)
                continue;
            var row = TemplateDisplay.Create(parent: rows).Get<ObjectiveDisplay>()!;
            row.SetObjective(entry);
            _objectivesDisplays.Add(row);
        }
        if (LevelController.Instance?.Get<MissionStars>()?.stars is { Count: > 0 } stars && !stars.All(static star => star.wasObtained))
        {
            rows.AddBox(Place.TopLeft(0, 0, 0, 2), Look.Line.WithAlpha(0.6f), 0);
            foreach (var star in stars.Where(static star => !star.wasObtained))
                StarConditionHandler.Create(rows, Place.TopLeft(0, 0, 0, StarConditionHandler.HeightOf(star)), star);
        }
        StartRoutine(FoldLater());
        MissionController.Instance!.ObjectivesStatusChanged += updateObjectivesStatus;
        updateObjectivesStatus();
    }

    protected override void OnDestroy() => MissionController.Instance?.ObjectivesStatusChanged -= updateObjectivesStatus;

    private IEnumerator<Wait?> FoldLater()
    {
        yield return Wait.Seconds(FoldDelay);
        if (_toggleCalledCount == 0)
            ToggleHidingObjectives();
    }
}
