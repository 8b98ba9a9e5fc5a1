using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

/// <summary>A test in the menu of a player who has finished the lessons.</summary>
public abstract class MenuFixture : WholeGameFixture
{
    protected static MenuPanelsManager panels => MenuPanelsManager.inst!;

    protected static void OpenMenu(int missionsWon = 4)
    {
        StartProgram();
        player.highestCompletedLevelIndex = missionsWon - 1;
        SkipLessons();
        PlayerReward.GrantAll([new PlayerRewardSkill(VantorSkills.Minefield) { isAheadOfRank = true }], "test");
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
        Scenes.Find<FilmScreen>()?.Close(); // after a restart, the menu begins with one
    }

    /// <summary>Opens the menu with all its panels, for a player who has claimed his rank.</summary>
    protected static void OpenWholeMenu()
    {
        OpenMenu(missionsWon: 8);
        game.experience.SetLevel(game.GetMinimumLevelForEvents());
        game.EditPlayer().progressionClaimedRankNumber = player.level;
        MenuNavigationBar.inst!.UpdateNotificationsStatus();
        RunSeconds(0.5f); // keys of new buttons rest at first
    }

    protected static void Type(string text)
    {
        foreach (char letter in text)
            Input.Type(letter);
        RunFrames(1);
    }
}
