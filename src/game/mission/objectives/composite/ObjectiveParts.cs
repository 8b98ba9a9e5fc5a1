namespace Grimsquad.Missions;

/// <summary>Objectives within an objective, to be done one after the other. The mission knows only the whole.</summary>
internal sealed class ObjectiveParts
{
    private readonly Objective _whole;
    private readonly Objective[] objectives;
    private int currentObjectiveIndex;

    /// <summary>Makes them while the whole wakes; the first opens with it.</summary>
    /// <param name="endsHere">The last one is done where the whole is, not in a place of its own.</param>
    public ObjectiveParts(Objective whole, ObjectiveDataAsset[] assets, bool endsHere = false)
    {
        _whole = whole;
        objectives = Array.ConvertAll(assets, asset =>
        {
            bool isHere = endsHere && asset == assets[^1];
            var part = asset.MainPrefab.Create(parent: isHere ? whole.sceneObject : MissionController.Instance?.sceneObject);
            if (!isHere)
                whole.PassObjectiveGameObjectOnCreation(part);
            return part.Get<Objective>()!;
        });
        foreach (var part in objectives)
        {
            part.ObjectiveCompletedEvent += Next;
            part.TrackerStatusChangedEvent += name =>
            {
                if (part == current && !part.IsObjectiveCompleted)
                    whole.TellName(name);
            };
        }
        whole.ObjectiveActivatedEvent += Open;
    }

    /// <summary>The one under way; none when all are done.</summary>
    public Objective? current => currentObjectiveIndex < objectives.Length ? objectives[currentObjectiveIndex] : null;

    /// <summary>All but the last are done.</summary>
    public bool isAtLast => currentObjectiveIndex >= objectives.Length - 1;

    /// <summary>The name of what is to be done now; none if the whole's own stands for it.</summary>
    public string? name => (current ?? objectives.LastOrDefault())?.LocalizedObjectiveName;

    public float progress => objectives.Length == 0 ? 1 : (currentObjectiveIndex + Math.Clamp(current?.ObjectiveProgress ?? 0, 0, 1)) / objectives.Length;

    public void SetColor(Color color) => Array.ForEach(objectives, part => part.SetColor(color));

    private void Open()
    {
        if (current is not { } part)
            return;
        _whole.objectiveGeneralData.ObjectiveName = part.ObjectiveName;
        _whole.TellName(part.LocalizedObjectiveName);
        part.IsObjectiveActive = true; // it may first ask for the way there
    }

    private void Next()
    {
        currentObjectiveIndex++;
        if (current == null)
            _whole.ObjectiveProgress = 1;
        else
            Open();
    }
}

/// <summary>Several things to do in turn, which count as one.</summary>
public sealed class MultipleObjective : Objective
{
    public ObjectiveDataAsset[] objectivesDataAssets = [];

    private ObjectiveParts _parts = null!;

    public override Objective underWay => _parts.current?.underWay ?? this;
    public override string LocalizedObjectiveName => _parts?.name ?? base.LocalizedObjectiveName; // the menu asks before it wakes
    public override int GetRequiredPlacesCount() => objectivesDataAssets.Length + 1;
    public override Vector3 GetIndicatorDestinationPosition() => _parts.current?.GetIndicatorDestinationPosition() ?? transform.position;
    public override float GetIndicatorRange() => _parts.current?.GetIndicatorRange() ?? 0;

    public override void SetColor(Color color)
    {
        base.SetColor(color);
        _parts.SetColor(color);
    }

    protected override void objectiveAwake() => _parts = new ObjectiveParts(this, objectivesDataAssets);
    protected override void objectiveUpdate() => ShouldShowIndicator = _parts.current?.ShouldShowIndicator == true;
    protected override float updateObjectiveProgress() => _parts.progress;
}

/// <summary>Several things to do in turn for one place, which has a circle of its own.</summary>
public sealed class MultipleAreaObjective : AreaObjective
{
    public ObjectiveDataAsset[] objectivesDataAssets = [];

    /// <summary>The last of them is to be done in that place.</summary>
    public bool endsHere;

    private ObjectiveParts _parts = null!;

    public override Objective underWay => _parts.current?.underWay ?? this;
    public override string LocalizedObjectiveName => _parts?.name ?? base.LocalizedObjectiveName; // the menu asks before it wakes
    public override int GetRequiredPlacesCount() => objectivesDataAssets.Length + (endsHere ? 0 : 1);
    public override Vector3 GetIndicatorDestinationPosition() => _parts.current?.GetIndicatorDestinationPosition() ?? base.GetIndicatorDestinationPosition();
    public override float GetIndicatorRange() => _parts.current?.GetIndicatorRange() ?? base.GetIndicatorRange();

    public override void SetColor(Color color)
    {
        base.SetColor(color);
        _parts.SetColor(color);
    }

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        _parts = new ObjectiveParts(this, objectivesDataAssets, endsHere);
    }

    protected override void updateIndicatorStatus()
    {
        ShouldShowIndicator = _parts.current?.ShouldShowIndicator == true;
        lineRenderer.enabled = !endsHere || !_parts.isAtLast; // that one has a circle of its own
    }

    protected override bool isAnyPlayerInCircle() => IsObjectiveActive;
    protected override float updateObjectiveProgress() => _parts.progress;
}
