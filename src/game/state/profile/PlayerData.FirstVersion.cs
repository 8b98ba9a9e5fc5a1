/*
 * Turns old weapon entries into owned characters, drops the old passive skills without a
 * replacement, then grants the cards of the ranks reached. migrateSaveData runs
 * ConvertFirstVersion while the version is still 1, after RemoveGaps has taken out null entries
 * and ids. Characters and rank cards both end in Own, which enters a card in both lists of bought
 * cards.
 */
namespace Grimsquad.State;

/// <summary>
/// Converts profiles of version 1, which had weapons and passive skills instead of characters, and ranks that gave cards automatically.
/// </summary>
public sealed partial class PlayerData
{
    private static readonly Dictionary<string, CharacterIds> OldWeapons = new()
    {
        ["ASSAULT_RIFLE"] = CharacterIds.CHARACTER_ASSAULT_RIFLE,
        ["SHOTGUN"] = CharacterIds.CHARACTER_SHOTGUN,
        ["GRENADE_LAUNCHER"] = CharacterIds.CHARACTER_GRENADE_LAUNCHER,
        ["FLAMETHROWER"] = CharacterIds.CHARACTER_FLAMETHROWER,
        ["MACHINE_GUN"] = CharacterIds.CHARACTER_MACHINE_GUN,
    };

    private static readonly string[] OldPassiveSkills =
    [
        "LIFE_LEECH", "HEALTH_REGENERATION", "MELEE_DAMAGE_RETURN", "FASTER_OBJECTIVE_COMPLETION",
        "LOW_HEALTH_DAMAGE_INCREASE", "DECREASE_ITEMS_COOLDOWN", "INCREASED_HEALTH",
    ];

    private static readonly (int rank, string card)[] OldRankRewards =
    [
        (3, "MINEFIELD"), (4, "CHARACTER_FLAMETHROWER"), (7, "ORBITAL_STRIKE"), (10, "CHARACTER_SHOTGUN"),
        (12, "DECOY"), (13, "CHARACTER_MACHINE_GUN"), (14, "STIMPACK"), (20, "CHARACTER_GRENADE_LAUNCHER"),
    ];

    private void ConvertFirstVersion()
    {
        currentLeagues = [];
        eventTrophies = 0;
        ConvertOldSkills();
        if (progressionRankNumber < 2)
            return;
        foreach (var (rank, card) in OldRankRewards)
        {
            // Rank 10, for example, gives the cards of ranks 3, 4, 7 and 10.
            if (progressionRankNumber >= rank)
                giveSlReward(card);
        }
        // With the rank at 0, converting this profile again would stop at the check above and
        // grant no rank rewards.
        progressionRankNumber = 0;
        progressionClaimedRankNumber = 1;
        GameData.Instance.savePlayerData(true);
    }

    private void ConvertOldSkills()
    {
        // Backwards, since characters' cards are added at the end
        for (int i = skills.Count - 1; i >= 0; i--)
        {
            var skill = skills[i];
            if (OldWeapons.TryGetValue(skill.id, out var character))
                unlockCharacterSkill(character, skill.value);
            else if (!OldPassiveSkills.Contains(skill.id))
                continue;
            // Weapons and old passive skills get here, while other ids were skipped and stay.
            // SHOTGUN with value 3 goes, and CHARACTER_SHOTGUN is owned and raised by 3.
            skills.RemoveAt(i);
        }
        for (int i = boughtSkillsIds.Count - 1; i >= 0; i--)
        {
            // This list holds no levels, so 0 grants ownership alone; levels come from the loop
            // above.
            if (OldWeapons.TryGetValue(boughtSkillsIds[i], out var character))
                unlockCharacterSkill(character, 0);
            else if (!OldPassiveSkills.Contains(boughtSkillsIds[i]))
                continue;
            boughtSkillsIds.RemoveAt(i);
        }
    }

    private void unlockCharacterSkill(CharacterIds character, int level)
    {
        // The enum member's name is the saved card id, so renaming a member would change what is
        // stored.
        string card = character.ToString();
        Own(card);
        if (level > 0)
            skills.Increase(card, level);
    }

    private void giveSlReward(string card)
    {
        if (!boughtBeforeUnlockSkillsIds.Contains(card))
            Own(card);
    }

    private void Own(string card)
    {
        boughtSkillsIds.AddOnce(card);
        boughtBeforeUnlockSkillsIds.AddOnce(card);
    }
}
