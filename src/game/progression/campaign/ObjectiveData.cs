namespace Grimsquad.Progression;

/// <summary>A kind of objective that missions can ask for.</summary>
/// <param name="describe">
/// Describes the task outside a mission, by its place in the mission's list. Without it, the text with the template's name as its id is used.
/// </param>
public sealed class ObjectiveDataAsset(Template mainPrefab, bool isOptional = false, Func<int, string>? describe = null)
{
    /// <summary>The template of the object with the objective.</summary>
    public readonly Template MainPrefab = mainPrefab;
    public readonly bool IsOptional = isOptional;

    /// <summary>The kind of giant that has to be killed; none for other tasks.</summary>
    public EnemyIds Giant = EnemyIds.ENEMY_NONE;

    /// <summary>Returns what is to be done, in the player's language.</summary>
    /// <param name="place">The task's index in the mission's list, since some are different in each place.</param>
    public string Describe(int place = 0) => describe?.Invoke(place) ?? Localizer.text(MainPrefab.name);

    /// <summary>
    /// What has changed in the city once this is done, as headlines for the mission's results. They are in the text with the template's
    /// name and _WON, separated by "|". Empty if there is no such text.
    /// </summary>
    public string[] GetHeadlines() => Localizer.text($"{MainPrefab.name}_WON").Split('|', StringSplitOptions.RemoveEmptyEntries);
}

/// <summary>The child opens once the parent is completed. Both are indices in the mission's list.</summary>
public readonly record struct ObjectiveDependency(int ParentIndex, int ChildIndex);

/// <summary>An objective of a mission, with its object while the mission is played.</summary>
public sealed class ObjectiveData
{
    public ObjectiveDataAsset ObjectiveDataAsset = null!;
    public SceneObject? ObjectiveGameObject;

    /// <summary>The objective itself, which the mission knows as its "Objective".</summary>
    public Component? component;

    /// <summary>Indices of the objectives in the mission's list that must be completed before this one.</summary>
    public List<int> ParentObjectives = [];

    public ObjectiveData()
    {
    }

    public ObjectiveData(ObjectiveDataAsset asset) => ObjectiveDataAsset = asset;

    /// <summary>Copies the objective for another play of its mission.</summary>
    public ObjectiveData Copy() => new(ObjectiveDataAsset);

    public bool isOptional => ObjectiveDataAsset.IsOptional;
}
