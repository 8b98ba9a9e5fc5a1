using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>Keeps what the player takes into missions: the character, and gear in three slots.</summary>
public sealed class Loadout(ProfileStore profile, CardBook cards)
{
    public event Action<CharacterIds>? CharacterChanged;

    private (CharacterIds id, Skill? card) _last;

    /// <summary>The selected character's card. It is kept, because this is called in fights, and finding it allocates.</summary>
    public Skill character
    {
        get
        {
            var id = profile.Player.selectedCharacterId;
            if (_last.card == null || _last.id != id)
                _last = (id, Skill.All[id.ToString()]);
            return _last.card!;
        }
    }

    /// <summary>Selects a character. A locked one is added to the player's cards.</summary>
    public void Select(CharacterIds id)
    {
        if (id != profile.Player.selectedCharacterId)
        {
            profile.Edit().selectedCharacterId = id;
            CharacterChanged?.Invoke(id);
        }
        if (character.IsLocked())
            cards.Buy(character.Id);
    }

    /// <summary>The character's stat at its current level, even if it is locked; 0 if it has no such stat.</summary>
    public float ValueOf(SkillUpgradeType stat) => character.HasUpgradeType(stat) ? character.GetSkillValue(stat) : 0;

    /// <summary>Whether the card is the leader's, or that of gear in one of the slots.</summary>
    public bool Uses(Skill card) =>
        card == character || Array.Exists(profile.Player.equippedActiveSkills, gear => gear.ToString() == card.Id);

    public void Equip(int slot, EquipmentIds gear) => profile.Edit().equippedActiveSkills[slot] = gear;

    /// <summary>The slot that holds the gear, or -1.</summary>
    public int SlotOf(EquipmentIds gear) => Array.IndexOf(profile.Player.equippedActiveSkills, gear);
}
