/*
 * Console commands that win missions, light stars and set the special event's stage in the
 * player's profile, or report the star totals. Both commands that give stars go through
 * LightStars, which lights only those still missing, and then save. Missions count from 0 inside
 * the code, while setStarsOnMissionCmd takes numbers from 1.
 */
namespace Grimsquad.Progression;

/// <summary>Commands for the campaign's progress.</summary>
internal sealed class CampaignCommands : CommandSet
{
    private const int StarsOfMission = 3;

    /// <summary>The number of missions after some years. The profile's lists grow with each mission.</summary>
    private const int MostMissions = 2000;

    private static GameData game => GameData.Instance;
    private static string stars => $"You have {game.stars.count} stars";

    public override Command[] commands =>
    [
        new("unlockLevelsCmd", "Wins the next missions on paper", [Argument.Count], static args =>
        {
            int count = ConsoleManager.getIntFromArgs(args);
            return count < 1 ? "Nothing was won" : UnlockLevels(count);
        }) { savesProfile = true, present = static () => $"{game.missionsWon} missions are won" },
        new("addStarsCmd", "Stars, from the first mission on", [Argument.Count], static args =>
        {
            AddStars(ConsoleManager.getIntFromArgs(args));
            return stars;
        }) { savesProfile = true, present = static () => $"{game.stars.count}" },
        new("setStarsOnMissionCmd", "Stars for one mission", [new("stars", "1 to 3"), new("mission", "its number")], SetStars)
        {
            savesProfile = true,
        },
        new("sumAllObtainedStars", "How many stars the missions add up to", [],
            static _ => $"The missions hold {game.stars.sum} stars, the profile counts {game.stars.count}"),
        new("changeStage", "The stage of the special event", [Argument.Count], static args =>
        {
            // A negative number sets stage 0.
            game.EditPlayer().specialEventCurrentStage = Math.Max(0, ConsoleManager.getStrictIntFromArgs(args));
            return $"The special event is at stage {game.Player.specialEventCurrentStage}";
        }) { savesProfile = true, present = static () => $"{game.Player.specialEventCurrentStage}" },
    ];

    internal static string UnlockLevels(int count)
    {
        // Capping count first keeps a huge number from overflowing the sum, and the outer Min
        // holds the total to MostMissions. With highest at 4, a count of 3 passes 8 to WinFirst.
        game.missions.WinFirst(Math.Min(game.missions.highest + Math.Min(count, MostMissions) + 1, MostMissions));
        if (game.missionsWon > 2 && !game.lessons.areBasicsDone)
            game.completeTutorialWithoutUltraBossAnimation(); // the first three missions are tutorials
        game.EditPlayer().RestoreTrial();
        SceneChange.Ask(SceneNames.Menu);
        return $"{game.missionsWon} missions are won";
    }

    /// <summary>Adds stars, mission by mission.</summary>
    internal static void AddStars(int count)
    {
        // Stars already held don't use up count. If the first mission has two stars and the next
        // ones none, a count of 5 lights one, then three, then one. Whatever is left after the
        // last mission is dropped.
        for (int mission = 0; mission < MostMissions && count > 0; mission++)
            count -= LightStars(mission, StarsOfMission, most: count);
        game.savePlayerData(isSync: true);
    }

    private static string SetStars(string args)
    {
        string[] words = args.Split(' ');
        if (words.Length < 2)
            throw new CommandFault("This takes two numbers: stars, and the mission they are for.");
        int mission = ConsoleManager.getIntFromArgs(words[1]);
        if (mission is < 1 or > MostMissions)
            throw new CommandFault($"Missions are numbered from 1 to {MostMissions}.");
        // This only adds stars: a mission with three keeps them when asked for one. A number above
        // 3 counts as 3.
        LightStars(mission - 1, Math.Min(ConsoleManager.getIntFromArgs(words[0]), StarsOfMission), most: StarsOfMission);
        game.savePlayerData(isSync: true);
        return stars;
    }

    /// <returns>The number of new stars.</returns>
    private static int LightStars(int mission, int upTo, int most)
    {
        int lit = 0;
        // The star's index stays below upTo, while most limits the new stars. With star 0 held,
        // upTo 3 and most 1, only star 1 is lit.
        for (int star = 0; star < upTo && lit < most; star++)
        {
            if (game.stars.Has(mission, star))
                continue;
            game.stars.Win(mission, star);
            lit++;
        }
        return lit;
    }
}
