namespace Grimsquad.Missions;

/// <summary>A kind of objective that missions can ask for.</summary>
/// <param name="describe">Describes the task outside a mission. Without it, the text with the template's name as its id is used.</param>
public sealed class ObjectiveDataAsset(Template mainPrefab, bool isOptional = false, Func<string>? describe = null)
{
    /// <summary>The template of the object with the <see cref="Missions.Objective"/>.</summary>
    public readonly Template MainPrefab = mainPrefab;
    public readonly bool IsOptional = isOptional;

    /// <summary>Returns what is to be done, in the player's language.</summary>
    public string Describe() => describe?.Invoke() ?? Localizer.text(MainPrefab.name);
}

/// <summary>The child opens once the parent is completed. Both are indices in the mission's list.</summary>
public readonly record struct ObjectiveDependency(int ParentIndex, int ChildIndex);

/// <summary>An objective of a mission, with its object while the mission is played.</summary>
public sealed class ObjectiveData
{
    public ObjectiveDataAsset ObjectiveDataAsset = null!;
    public Objective Objective = null!;
    public SceneObject? ObjectiveGameObject;

    /// <summary>Indices of the objectives in the mission's list that must be completed before this one.</summary>
    public List<int> ParentObjectives = [];

    public ObjectiveData()
    {
    }

    public ObjectiveData(ObjectiveDataAsset asset) => ObjectiveDataAsset = asset;

    /// <summary>Copies the objective for another play of its mission.</summary>
    public ObjectiveData Copy() => new(ObjectiveDataAsset);

    public bool isOptional => ObjectiveDataAsset.IsOptional;

    /// <summary>
    /// Creates the objective's object from its template, or takes an existing one. The objective is awake when this returns.
    /// </summary>
    public void CreateObjective(LevelController level, SceneObject? existing = null)
    {
        ParentObjectives = [];
        // In live events the list of objectives is inactive.
        var keeper = level.run!.kind.endsByObjectives ? MissionController.Instance?.sceneObject : level.sceneObject;
        ObjectiveGameObject = existing ?? ObjectiveDataAsset.MainPrefab.Create(parent: keeper);
        Objective = ObjectiveGameObject.Get<Objective>()
            ?? throw new InvalidOperationException($"The template \"{ObjectiveDataAsset.MainPrefab}\" has no objective.");
        ObjectiveGameObject.name = Objective.LocalizedObjectiveName;
        Objective.PassObjectiveGameObjectOnCreation(ObjectiveGameObject);
        if (ObjectiveGameObject.GetInChildren<ActivateObjectOnTrigger>(includeInactive: true) is not { } trigger)
            return;
        trigger.AdditionalOnTriggerEnterEvent.Bind(level.ScaleSignsOnTriggerEnter);
        trigger.AdditionalOnTriggerExitEvent.Bind(level.ScaleSignsOnTriggerExit);
        trigger.AdditionOnDisableEvent.Bind(level.RestartSignsScale);
    }
}
