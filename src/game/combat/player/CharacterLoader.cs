namespace Grimsquad.Combat;

/// <summary>Dresses bodies as the selected character: the player's, and those that screens show of him.</summary>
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

    /// <summary>What a character wears over his clothes.</summary>
    public static void PutOn(SceneObject wearer, CharacterAttachment[] attachments, CharacterIds id)
    {
        foreach (var worn in attachments)
            PutOn(wearer, worn, id);
    }

    // Before anything asks where its limbs are
    protected override void Awake() => loadCharacter(CharacterConfig.getSpecs(GameData.Instance.getSelectedCharacterId())!);

    private static void PutOn(SceneObject wearer, CharacterAttachment worn, CharacterIds id)
    {
        if (wearer.transform.FindDeepChildContains(worn.AttachTransformName) is not { } place)
            Debug.LogWarning($"Character {id} has wrong attachment transform name ({worn.Prefab}, {worn.AttachTransformName}.");
        else
            Resources.Load<Template>(worn.Prefab)?.Create(parent: place.sceneObject).SetLayerInChildren(place.sceneObject.layer);
    }
}
