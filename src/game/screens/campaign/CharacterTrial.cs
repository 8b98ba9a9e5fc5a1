using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Now and then a character that the player doesn't own offers to lead one mission, in return for a film.</summary>
public static class CharacterTrial
{
    private static readonly CharacterIds[] Volunteers =
        [CharacterIds.CHARACTER_SHOTGUN_SHERIFF, CharacterIds.CHARACTER_GRENADE_LAUNCHER, CharacterIds.CHARACTER_SANTA,
            CharacterIds.CHARACTER_BLACK_MALE];

    /// <summary>Returns the character that offers to lead the next mission, or none. It takes a coin toss and a ready film.</summary>
    public static CharacterIds FindVolunteer()
    {
        if (!GameData.Instance.lessons.areBasicsDone || Chance.value < 0.5f || !AdsManager.HasFilm(AdsPos.Trial))
            return CharacterIds.CHARACTER_NONE;
        var candidates = Array.FindAll(Volunteers, static who => Skill.All[who.ToString()].IsLocked());
        return candidates.Length == 0 ? CharacterIds.CHARACTER_NONE
            : candidates[Pick(candidates, Chance.value, Chance.value, Chance.value)];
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
