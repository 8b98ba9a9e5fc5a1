using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>Cards, the gear slots and the selected character.</summary>
public sealed partial class GameData
{
    // Cards held and card levels

    public void addTokens(string name, int count)
    {
        increasePlayerLevelItemValue(Player.tokens, name, count);
        TokensAdded?.Invoke();
    }

    public int getTokenCount(string name) => getPlayerLevelItemValue(Player.tokens, name);

    public void increaseSkillLevel(string skillId, int addedLevelsAmount)
    {
        increasePlayerLevelItemValue(Player.skills, skillId, addedLevelsAmount);
        SkillUpgraded?.Invoke();
    }

    public int getSkillLevel(string skillId) => getPlayerLevelItemValue(Player.skills, skillId);

    /// <summary>A card's stat, or its first one, at the player's level plus an offset; 0 while the card is locked.</summary>
    public float getSkillValue(string skillId, int levelOffset = 0, SkillUpgradeType? upgradeType = null)
    {
        var card = Skill.All[skillId];
        return card.IsLocked() ? 0
            : card.GetSkillValue(upgradeType ?? card.GetSkillUpgrades()[0].UpgradeType, levelOffset + getSkillLevel(skillId));
    }

    /// <summary>Reports the state of every card to the analytics.</summary>
    public void SendSkillStatusEvent()
    {
        var builder = new SWRVE.EventBuilder();
        foreach (var card in Skill.All.Values)
            builder.AddParam(card.Id, card.IsLocked() ? "empty" : card.CanSkillBeUpgraded() ? "upgradable" : "non_upgradable");
        builder.AddParam("topMission", missionsWon);
        SWRVE.SendEvent("cards.current", builder);
    }

    // Gear slots

    public EquipmentIds[] getActiveSkills() => Player.equippedActiveSkills;

    public void setActiveSkill(int index, EquipmentIds id) => Player.equippedActiveSkills[index] = id;

    /// <summary>The slot that holds the gear, or -1.</summary>
    public int isSkillActive(EquipmentIds id) => Array.IndexOf(Player.equippedActiveSkills, id);

    // Bought cards

    public List<string> GetBoughtSkillsIds() => Player.boughtSkillsIds;

    public void AddBoughtSkillId(string skillId) => AddOnce(Player.boughtSkillsIds, skillId);

    public List<string> GetBoughtBeforeUnlockSkillsIds() => Player.boughtBeforeUnlockSkillsIds;

    public void AddBoughtBeforeUnlockSkillId(string skillId) => AddOnce(Player.boughtBeforeUnlockSkillsIds, skillId);

    public int GetBoughtCardsCount() => Player.BoughtCardsCount;
    public void AddBoughtCardsCount(int count) => Player.BoughtCardsCount += count;

    // The character

    /// <summary>The share of extra health in missions, on top of the card's value.</summary>
    public float playerHPBoost;

    public CharacterIds getSelectedCharacterId() => Player.selectedCharacterId;

    /// <summary>Selects a character. A locked one is added to the player's cards.</summary>
    public void setSelectedCharacterId(CharacterIds characterId)
    {
        if (characterId != Player.selectedCharacterId)
        {
            Player.selectedCharacterId = characterId;
            SelectedCharacterChanged?.Invoke(characterId);
        }
        var card = getSelectedCharacterSkill();
        if (card.IsLocked())
            AddBoughtSkillId(card.Id);
    }

    public Skill getSelectedCharacterSkill() => selectedCharacter.CharacterSkill;

    /// <summary>The selected character's stat at its current level, even if it is locked; 0 if it has no such stat.</summary>
    public float getSelectedCharacterSkillValue(SkillUpgradeType upgradeType)
    {
        var card = getSelectedCharacterSkill();
        return card.HasUpgradeType(upgradeType) ? card.GetSkillValue(upgradeType) : 0;
    }

    public WeaponSpecs getActiveWeapon() => WeaponConfig.getSpecs(selectedCharacter.WeaponIds)!;

    public WeaponSpecs getActiveMeleeWeapon() => WeaponConfig.getSpecs(selectedCharacter.MeleeWeaponIds)!;

    private CharacterSpecs selectedCharacter => CharacterConfig.getSpecs(Player.selectedCharacterId)!;

    public ControlsType getControlsType() => Player.controlsType;

    public void setControlsType(ControlsType controlsType)
    {
        Player.controlsType = controlsType;
        savePlayerData(isSync: true);
    }

    public void countAttackButtonUse() => _sessionData.attackButtonUse++;
    public int getAttackButtonUse() => _sessionData.attackButtonUse;

    // Coins that enemies drop

    /// <summary>How often small, medium and large coins drop at the player's level.</summary>
    public CoinsValueAtPlayerLevel getCoinsValueFrequencies()
    {
        var found = new CoinsValueAtPlayerLevel();
        foreach (var row in CoinDrops.ByPlayerLevel)
        {
            if (row.PlayerLevel > Player.level)
                break;
            found = row;
        }
        return found;
    }

    private static void AddOnce(List<string> ids, string id)
    {
        if (!ids.Contains(id))
            ids.Add(id);
    }
}
