namespace Grimsquad.Missions;

/// <summary>A kind of objective that missions can ask for.</summary>
/// <param name="describe">Says, outside a mission, what is to be done; without it, the text whose id is the template's name does.</param>
public sealed class ObjectiveDataAsset(Template mainPrefab, bool isOptional = false, Func<string>? describe = null)
{
    /// <summary>Its object carries the <see cref="Missions.Objective"/>.</summary>
    public readonly Template MainPrefab = mainPrefab;
    public readonly bool IsOptional = isOptional;

    /// <summary>What is to be done, in the player's language.</summary>
    public string Describe() => describe?.Invoke() ?? Localizer.text(MainPrefab.name);
}

/// <summary>The child can be done once the parent is complete. Both are places in the mission's list.</summary>
public readonly record struct ObjectiveDependency(int ParentIndex, int ChildIndex);

/// <summary>An objective of a mission, and its object while the mission is played.</summary>
public sealed class ObjectiveData
{
    public ObjectiveDataAsset ObjectiveDataAsset = null!;
    public Objective Objective = null!;
    public SceneObject? ObjectiveGameObject;

    /// <summary>Those in the mission's list that must be done before this one.</summary>
    public List<int> ParentObjectives = [];

    public ObjectiveData()
    {
    }

    public ObjectiveData(ObjectiveDataAsset asset) => ObjectiveDataAsset = asset;

    /// <summary>The same objective for another play of its mission.</summary>
    public ObjectiveData Copy() => new(ObjectiveDataAsset);

    public bool isOptional => ObjectiveDataAsset.IsOptional;

    /// <summary>Brings it into play, from its template or as an object that is there already. It wakes before this returns.</summary>
    public void CreateObjective(SceneObject? existing = null)
    {
        ParentObjectives = [];
        // Where no list of objectives is kept, its object is off.
        var keeper = GameData.Instance.MissionKind.endsByObjectives ? MissionController.Instance?.sceneObject : LevelController.Instance?.sceneObject;
        ObjectiveGameObject = existing ?? ObjectiveDataAsset.MainPrefab.Create(parent: keeper);
        Objective = ObjectiveGameObject.Get<Objective>()
            ?? throw new InvalidOperationException($"The template \"{ObjectiveDataAsset.MainPrefab}\" has no objective.");
        ObjectiveGameObject.name = Objective.LocalizedObjectiveName;
        Objective.PassObjectiveGameObjectOnCreation(ObjectiveGameObject);
        if (LevelController.Instance is not { } level || ObjectiveGameObject.GetInChildren<ActivateObjectOnTrigger>(includeInactive: true) is not { } trigger)
            return;
        trigger.AdditionalOnTriggerEnterEvent.Bind(level.ScaleSignsOnTriggerEnter);
        trigger.AdditionalOnTriggerExitEvent.Bind(level.ScaleSignsOnTriggerExit);
        trigger.AdditionOnDisableEvent.Bind(level.RestartSignsScale);
    }
}
