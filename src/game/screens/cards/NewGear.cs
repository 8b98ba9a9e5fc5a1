using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Finds the latest gear that the player has won, until he carries it or has looked at it.</summary>
public static class NewGear
{
    private static GameData game => GameData.Instance;

    public static Skill? Find() => game.unlocks.Has(Unlock.Gear)
        && Skill.All.Values.Where(static card => card.Category == SkillCategory.ActiveSkill && !card.IsLocked())
            .MaxBy(static card => (WinOf(card), card.GetRequiredRankNumber())) is { } latest
        && !game.loadout.Uses(latest) && !game.lessons.WasShown(latest.Id) ? latest : null;

    /// <summary>Returns a higher number for cards that the player has won later, and -1 for those that he has always had.</summary>
    public static int WinOf(Skill card) => game.Player.boughtSkillsIds.IndexOf(card.Id);

    /// <summary>Remembers that the player has looked at it.</summary>
    public static void Consider(Skill card)
    {
        game.lessons.Learn(card.Id);
        game.savePlayerData(isSync: false);
    }
}
