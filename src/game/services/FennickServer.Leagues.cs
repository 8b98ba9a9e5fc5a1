namespace Grimsquad.Services;

/// <summary>The publisher's names for the tournaments. They are sent as written.</summary>
public enum LiveEventType { Groupattack, GetCarter, Quickattack }

/// <summary>The leagues of the live events.</summary>
public sealed partial class FennickServer
{
    public sealed class LiveEventInfo
    {
        public int ret;
        public string msg = "";
        public LiveEventData data = new();
    }

    public sealed class GetLiveEventInfoReq
    {
        public string playerid = "", type = "";
    }

    /// <summary>
    /// The state of the live events, with times in Unix seconds. The index is that of the tournament which can be entered for a film.
    /// </summary>
    public sealed class LiveEventData
    {
        public long curtime, settletime;
        public LevelEventChestReward leaguerewards = new();
        public string randadindex = "";

        /// <summary>The current division, from 0, and the player's last place and its division; -1 if the publisher sends none.</summary>
        public int league = -1, lastplace = -1, lastleague = -1;
    }

    /// <summary>The numbers of league chests that the player can open.</summary>
    public sealed class LevelEventChestReward
    {
        public int bigbox, midbox;
    }

    public sealed class GetLiveEventRewardsReq
    {
        public string playerid = "";
        public int usetime;
        public string leaguetype = "";

        /// <summary>The run's id, so that a repeated or continued run counts once.</summary>
        public string run = "";
    }

    public sealed class GetLiveEventRewardsRet
    {
        public int ret;
        public string msg = "";
        public LiveEventRewards data = new();
    }

    /// <summary>A run's rewards, at a level from 0 to 5.</summary>
    public sealed class LiveEventRewards
    {
        public List<ShopUnit> keys = [], otherreward = [];
        public int cups, explevel;
    }

    public sealed class GetLiveEventChestReq
    {
        public string playerid = "", chesttype = "";

        /// <summary>The order's id. A repeated order returns the same chest.</summary>
        public string order = "";
    }

    public sealed class GetLiveEventChestRet
    {
        public int ret;
        public string msg = "";
        public LiveEventChestReward data = new();
    }

    /// <summary>A "bigbox" or "midbox", its coins, and the frequencies of common, rare and epic cards, such as "62-30-8".</summary>
    public sealed class LiveEventChestReward
    {
        public string chesttype = "";
        public List<ShopUnit> extdrop = [];
        public string drop_rate = "";
    }

    public sealed class GetLeaderboardReq
    {
        public string playerid = "";
        public int firstpos, endpos;
    }

    public sealed class GetLeaderboardRet
    {
        public int ret;
        public string msg = "";
        public LeaderboardData data = new();
    }

    public sealed class LeaderboardData
    {
        public List<LeaderboardItem> leaderboard = [];
        public List<LiveEventChestReward> rewards = [];
    }

    /// <summary>A row of the leaderboard. The rows are ordered by place, from 1.</summary>
    public sealed class LeaderboardItem
    {
        public string playerid = "", playername = "", score = "";
        public int order;
    }

    /// <summary>Asks for the remaining time of the league's week and the waiting chests.</summary>
    public void GetLiveEventInfo(Action<LiveEventInfo>? onGetResult, Action? onFailed) =>
        Post("Leaderboard/getleagueinfo", Json.Write(new GetLiveEventInfoReq { playerid = id }), 30, onGetResult, onFailed);

    /// <summary>Reports a run and asks for its rewards.</summary>
    /// <param name="time">The score: hundredths of a second in a horde, points elsewhere.</param>
    /// <param name="run">
    /// The run's id, the same in all of its requests. Each reply contains all rewards of the run, so callers grant only the new ones.
    /// </param>
    public void GetLiveEventRewards(LiveEventType type, int time, string run,
        Action<GetLiveEventRewardsRet>? onGetResult, Action? onFailed) =>
        Post("Leaderboard/updateleaguerecord",
            Json.Write(new GetLiveEventRewardsReq { playerid = id, usetime = time, leaguetype = type.ToString(), run = run }), 30,
            onGetResult, onFailed);

    /// <summary>Opens one of the waiting chests.</summary>
    public void GetLiveEventChest(bool isMidChest, string order, Action<GetLiveEventChestRet>? onGetResult, Action? onFailed) =>
        Post("Leaderboard/getleaguechest",
            Json.Write(new GetLiveEventChestReq { playerid = id, chesttype = isMidChest ? "midbox" : "bigbox", order = order }), 30,
            onGetResult, onFailed);

    public void GetLeaderboard(int num, Action<GetLeaderboardRet>? onGetResult, Action? onFailed) =>
        Post("Leaderboard/getleagueleaderboard", Json.Write(new GetLeaderboardReq { playerid = id, endpos = num }),
            30, onGetResult, onFailed);
}
