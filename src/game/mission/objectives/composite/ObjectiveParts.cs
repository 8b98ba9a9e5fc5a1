using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>
/// Objectives within an objective, which are done one after the other. The mission knows only the whole. If all are the same task at
/// different places, the nearest one is next.
/// </summary>
internal sealed class ObjectiveParts
{
    private readonly Objective _whole;
    private readonly Objective[] _parts;

    /// <summary>The id of the whole's own name. While a part is under way, the whole is called like that part.</summary>
    private readonly string _wholeId;
    private int _current;

    /// <summary>Creates the parts while the whole wakes. The first one opens together with the whole.</summary>
    /// <param name="endsHere">The last part is done at the place of the whole instead of a place of its own.</param>
    public ObjectiveParts(Objective whole, ObjectiveDataAsset[] assets, bool endsHere = false)
    {
        (_whole, _wholeId) = (whole, whole.ObjectiveName);
        _parts = Array.ConvertAll(assets, asset =>
        {
            bool isHere = endsHere && asset == assets[^1];
            var part = asset.MainPrefab.Create(parent: isHere ? whole.sceneObject : MissionController.Instance?.sceneObject);
            if (!isHere)
                whole.PassObjectiveGameObjectOnCreation(part);
            return part.Get<Objective>()!;
        });
        foreach (var part in _parts)
        {
            part.ObjectiveCompletedEvent += OpenNext;
            part.TrackerStatusChangedEvent += name =>
            {
                if (part == current && !part.IsObjectiveCompleted)
                    whole.TellName(Number(name));
            };
        }
        whole.ObjectiveActivatedEvent += Open;
    }

    /// <summary>The part under way; null when all are done.</summary>
    public Objective? current => _current < _parts.Length ? _parts[_current] : null;

    /// <summary>True when all parts but the last are done.</summary>
    public bool isAtLast => _current >= _parts.Length - 1;

    /// <summary>The name of the part under way, or else of the whole.</summary>
    public string name =>
        current is { } part && _whole.IsObjectiveActive ? Number(part.LocalizedObjectiveName) : Localizer.text(_wholeId);

    public float progress => _parts.Length == 0 ? 1
        : (_current + Math.Clamp(current?.ObjectiveProgress ?? 0, 0, 1)) / _parts.Length;

    public void SetColor(Color color) => Array.ForEach(_parts, part => part.SetColor(color));

    private void Open()
    {
        if (areAlike && Fight.leader is { } leader)
            BringNearest(leader.transform.position);
        if (current is not { } part)
            return;
        _whole.objectiveGeneralData.ObjectiveName = part.ObjectiveName;
        _whole.TellName(Number(part.LocalizedObjectiveName));
        part.Open(); // the part may first name the way there
    }

    /// <summary>Makes the nearest of the parts that are left the next one.</summary>
    private void BringNearest(Vector3 from)
    {
        for (int i = _current + 1; i < _parts.Length; i++)
        {
            if (Vector3.DistanceSquared(_parts[i].transform.position, from)
                < Vector3.DistanceSquared(_parts[_current].transform.position, from))
                (_parts[_current], _parts[i]) = (_parts[i], _parts[_current]);
        }
    }

    /// <summary>Adds which one it is, if all parts are the same task at different places.</summary>
    private string Number(string partName) =>
        areAlike && current is not AreaObjective { isLeft: true }
        ? string.Format(Localizer.text("PART_OF_ALL"), partName, _current + 1, _parts.Length) : partName;

    private bool areAlike => _parts.Length > 1 && Array.TrueForAll(_parts, part => part.ObjectiveName == _parts[0].ObjectiveName);

    private void OpenNext()
    {
        _current++;
        if (current == null)
            _whole.Complete();
        else
            Open();
    }
}

/// <summary>Several tasks in a row that count as one objective.</summary>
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

/// <summary>Several tasks in a row for one place, which has a circle of its own.</summary>
public sealed class MultipleAreaObjective : AreaObjective
{
    public ObjectiveDataAsset[] objectivesDataAssets = [];

    /// <summary>The last task is done at that place.</summary>
    public bool endsHere;

    private ObjectiveParts _parts = null!;

    public override Objective underWay => _parts.current?.underWay ?? this;
    public override string LocalizedObjectiveName => _parts?.name ?? base.LocalizedObjectiveName; // the menu asks before it wakes
    public override int GetRequiredPlacesCount() => objectivesDataAssets.Length + (endsHere ? 0 : 1);
    public override Vector3 GetIndicatorDestinationPosition() =>
        _parts.current?.GetIndicatorDestinationPosition() ?? base.GetIndicatorDestinationPosition();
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
        lineRenderer.enabled = !endsHere || !_parts.isAtLast; // the last part has a circle of its own
    }

    protected override bool isAnyPlayerInCircle() => IsObjectiveActive;
    protected override float updateObjectiveProgress() => _parts.progress;
}
