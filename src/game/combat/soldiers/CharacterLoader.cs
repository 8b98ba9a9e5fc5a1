namespace Grimsquad.Combat;

/// <summary>Gives bodies the looks of the selected character, in missions and on screens.</summary>
public sealed class CharacterLoader : Component
{
    public Figure[] models = [];

    public void loadCharacter(CharacterSpecs specs)
    {
        foreach (var figure in models)
        {
            if (Resources.Load<FigureModel>(specs.Mesh) is { } body)
                figure.model = body;
            PutOn(figure.sceneObject, specs.CharacterAttachments, specs.id);
        }
    }

    /// <summary>Adds a character's attachments to a body.</summary>
    public static void PutOn(SceneObject wearer, CharacterAttachment[] attachments, CharacterIds id)
    {
        foreach (var worn in attachments)
            PutOn(wearer, worn, id);
    }

    // Runs before other components look up the limbs.
    protected override void Awake() => loadCharacter(CharacterConfig.getSpecs(GameData.Instance.Player.selectedCharacterId)!);

    private static void PutOn(SceneObject wearer, CharacterAttachment worn, CharacterIds id)
    {
        if (wearer.transform.FindDeepChildContains(worn.AttachTransformName) is not { } place)
            Debug.LogWarning($"Character {id} has wrong attachment transform name ({worn.Prefab}, {worn.AttachTransformName}.");
        else
            Resources.Load<Template>(worn.Prefab)?.Create(parent: place.sceneObject).SetLayerInChildren(place.sceneObject.layer);
    }
}
