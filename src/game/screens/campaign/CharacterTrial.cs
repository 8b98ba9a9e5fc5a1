using Grimsquad.Combat;

namespace Grimsquad.Screens;

/// <summary>Now and then offers a character that the player doesn't own as leader for one mission, in return for a film.</summary>
public static class CharacterTrial
{
    private static readonly CharacterIds[] Volunteers =
        [CharacterIds.CHARACTER_SHOTGUN_SHERIFF, CharacterIds.CHARACTER_GRENADE_LAUNCHER, CharacterIds.CHARACTER_SANTA,
            CharacterIds.CHARACTER_BLACK_MALE];

    private const string LastMissionKey = "Trial.Mission", DeclinedKey = "Trial.Declined.";

    /// <summary>
    /// Shows the offer to a player who has pressed Play, if a character is available, a film is ready, the last offer is enough missions
    /// ago and a coin toss succeeds.
    /// </summary>
    /// <param name="start">Starts the mission, whether the player accepts or declines.</param>
    public static bool Offer(int mission, Action start)
    {
        var game = GameData.Instance;
        var chance = Chance.Sparkle; // leaves the mission's own generator alone
        int apart = SWRVE.GetResourceAttribute("Trial", "MissionsApart", 10);
        bool isTooSoon = mission - Preferences.GetInt(LastMissionKey, int.MinValue / 2) < apart;
        if (isTooSoon || !game.lessons.areBasicsDone || chance.value < 0.5f || !AdsManager.inst.IsAdsReady(AdsPos.Trial))
            return false;
        var owned = game.Player.boughtSkillsIds;
        var candidates = Array.FindAll(Volunteers, id =>
            CharacterConfig.getSpecs(id) is { CharacterSkill: var card } && !owned.Contains(card.Id) && !Preferences.Has(DeclinedKey + id));
        if (candidates.Length == 0)
            return false;
        TrialPopup.Show(candidates[Pick(candidates, chance.value, chance.value, chance.value)], start);
        Preferences.SetInt(LastMissionKey, mission);
        return true;
    }

    /// <summary>Remembers that the player has declined a character, which isn't offered again.</summary>
    public static void Decline(CharacterIds who) => Preferences.SetInt(DeclinedKey + who, 1);

    /// <summary>Picks a candidate's index by three draws from 0 to 1. The sheriff is the most likely.</summary>
    private static int Pick(CharacterIds[] candidates, float first, float second, float third)
    {
        bool isSheriffKeen = candidates[0] == CharacterIds.CHARACTER_SHOTGUN_SHERIFF;
        return candidates.Length switch
        {
            1 => 0,
            2 => first < (isSheriffKeen ? 0.75f : 0.5f) ? 0 : 1,
            3 => first < (isSheriffKeen ? 0.6f : 0.333f) ? 0 : second < 0.5f ? 1 : 2,
            _ => first < 0.5f ? 0 : second < 0.333f ? 1 : third < 0.5f ? 2 : 3,
        };
    }
}
