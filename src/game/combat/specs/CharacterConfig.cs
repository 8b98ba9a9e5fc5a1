using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>A playable character: its card, its weapons and its looks.</summary>
public sealed class CharacterSpecs : IListItem<CharacterIds>
{
    public Skill CharacterSkill = null!;

    /// <summary>Resource path of the body.</summary>
    public string Mesh = "";

    public CharacterAttachment[] CharacterAttachments = [];

    public WeaponIds WeaponIds, MeleeWeaponId = WeaponIds.SCRAP_SWORD;
    [ExternalOnly] public string CharacterName = "";

    /// <summary>Whether a woman is heard when it is hurt.</summary>
    public bool isWoman;
}

/// <summary>
/// Something that a character wears: the resource path of its template, and the name of the bone or child to which it is attached.
/// </summary>
public readonly record struct CharacterAttachment(string Prefab, string AttachTransformName);

public sealed class CharacterConfig : ListConfig<CharacterSpecs, CharacterIds>;
