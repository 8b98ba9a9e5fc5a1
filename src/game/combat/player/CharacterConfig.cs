using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>A playable character: its card, its weapon and what it looks like.</summary>
public sealed class CharacterSpecs : IListItem<CharacterIds>
{
    public Skill CharacterSkill = null!;

    /// <summary>Resource path of the body's template.</summary>
    public string Mesh = "";

    public CharacterAttachment[] CharacterAttachments = [];

    /// <summary>A hat, a mask or hair on which no other hat sits.</summary>
    public bool hasHeadgear;
    public WeaponIds WeaponIds, MeleeWeaponIds = WeaponIds.SCRAP_SWORD;
    public string CharacterName = "";
}

/// <summary>Something worn: the resource path of its template, and the bone or child that it hangs on.</summary>
public readonly record struct CharacterAttachment(string Prefab, string AttachTransformName);

public sealed class CharacterConfig : ListConfig<CharacterSpecs, CharacterIds>;
