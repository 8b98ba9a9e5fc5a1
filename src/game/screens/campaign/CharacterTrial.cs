using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Now and then a character that the player doesn't own offers to lead one mission, in return for a film.</summary>
public static class CharacterTrial
{
    private static readonly CharacterIds[] Volunteers =
        [CharacterIds.CHARACTER_SHOTGUN_SHERIFF, CharacterIds.CHARACTER_GRENADE_LAUNCHER, CharacterIds.CHARACTER_SANTA,
            CharacterIds.CHARACTER_BLACK_MALE];

    private const string LastMissionKey = "Trial.Mission", LastVolunteerKey = "Trial.Volunteer";

    /// <summary>
    /// Returns the character that offers to lead a mission, or none. There is a new offer if a film is ready, the last one is enough
    /// missions ago and a coin toss succeeds, which has the same result for a mission during a whole visit to the menu. For the mission of
    /// the last offer, it is the same character again.
    /// </summary>
    public static CharacterIds FindVolunteer(int mission)
    {
        var game = GameData.Instance;
        if (!game.lessons.areBasicsDone || !AdsManager.HasFilm(AdsPos.Trial))
            return CharacterIds.CHARACTER_NONE;
        var candidates = Array.FindAll(Volunteers, static who => Skill.All[who.ToString()].IsLocked());
        int last = Preferences.GetInt(LastMissionKey, int.MinValue / 2);
        var volunteer = (CharacterIds)Preferences.GetInt(LastVolunteerKey, (int)CharacterIds.CHARACTER_NONE);
        if (mission == last && candidates.Contains(volunteer))
            return volunteer;
        var chance = new Generator(game.Player.MenuEntrancesCounterOffer1 * 1000 + mission);
        if (candidates.Length == 0 || mission - last < SWRVE.GetResourceAttribute("Trial", "MissionsApart", 10) || chance.value < 0.5f)
            return CharacterIds.CHARACTER_NONE;
        volunteer = candidates[Pick(candidates, chance.value, chance.value, chance.value)];
        Preferences.SetInt(LastMissionKey, mission);
        Preferences.SetInt(LastVolunteerKey, (int)volunteer);
        return volunteer;
    }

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
