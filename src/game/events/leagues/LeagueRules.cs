using Grimsquad.Content;
using static Grimsquad.Services.FennickServer;

namespace Grimsquad.Events;

/// <summary>The rewards for runs and places, by the rules of a publisher.</summary>
public static class LeagueRules
{
    /// <summary>Returns the rewards for a run. Coins grow with the player's rank, and the mode of the day gives double keys.</summary>
    public static LiveEventRewards RewardOf(TournamentGameMode mode, int score, long timestamp)
    {
        int level = EventMode.LevelOf(mode, score);
        if (level == 0)
            return new();
        var run = Leagues.Runs[level - 1];
        var reward = new LiveEventRewards { cups = run.cups, explevel = level };
        reward.keys.Add(new() { id = EventMode.Of(mode).league!.key, count =
            run.keys * (EventCalendar.GivesDoubleKeys(mode, timestamp) ? 2 : 1) });
        reward.otherreward.Add(new() { id = "coin", count = CoinsOf(run) });
        if (run.gems > 0)
            reward.otherreward.Add(new() { id = "gem", count = run.gems });
        return reward;
    }

    /// <summary>The coins for a run, in tens. They grow with the player's rank up to the 45th, about as those from missions do.</summary>
    public static int CoinsOf(RunReward run) => run.coins * (5 + Math.Min(45, GameData.Instance.Player.level)) / 100 * 10;

    /// <summary>Returns a chest for a place. It holds what such a chest holds everywhere.</summary>
    public static LiveEventChestReward ChestOf(bool isLarge)
    {
        var chest = isLarge ? Chests.LargeChest : Chests.MediumChest;
        return new()
        {
            chesttype = isLarge ? "bigbox" : "midbox",
            drop_rate = chest.rates,
            extdrop = [new() { id = "coin", count = chest.CoinsAmount }],
        };
    }
}
