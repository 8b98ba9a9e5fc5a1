using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>Keeps what the player takes into missions: the character, and gear in three slots.</summary>
public sealed class Loadout(ProfileStore profile, CardBook cards)
{
    public event Action<CharacterIds>? CharacterChanged;

    public CharacterSpecs character => CharacterConfig.getSpecs(profile.Player.selectedCharacterId)!;
    public WeaponSpecs gun => WeaponConfig.getSpecs(character.WeaponIds)!;
    public WeaponSpecs blade => WeaponConfig.getSpecs(character.MeleeWeaponIds)!;

    /// <summary>Selects a character. A locked one is added to the player's cards.</summary>
    public void Select(CharacterIds id)
    {
        if (id != profile.Player.selectedCharacterId)
        {
            profile.Edit().selectedCharacterId = id;
            CharacterChanged?.Invoke(id);
        }
        if (character.CharacterSkill is var card && card.IsLocked())
            cards.Buy(card.Id);
    }

    /// <summary>The character's stat at its current level, even if it is locked; 0 if it has no such stat.</summary>
    public float ValueOf(SkillUpgradeType stat) =>
        character.CharacterSkill is var card && card.HasUpgradeType(stat) ? card.GetSkillValue(stat) : 0;

    public void Equip(int slot, EquipmentIds gear) => profile.Edit().equippedActiveSkills[slot] = gear;

    /// <summary>The slot that holds the gear, or -1.</summary>
    public int SlotOf(EquipmentIds gear) => Array.IndexOf(profile.Player.equippedActiveSkills, gear);
}
