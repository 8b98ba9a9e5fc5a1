namespace Grimsquad.Services;

/// <summary>What the publisher calls the tournaments. The names are sent as they stand.</summary>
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

    /// <summary>Times in Unix seconds. The index names the tournament that can be entered for a film.</summary>
    public sealed class LiveEventData
    {
        public long curtime, settletime;
        public LevelEventChestReward leaguerewards = new();
        public string randadindex = "";

        /// <summary>The division, from 0, and where the player stood in which one when it was last settled; -1 if the publisher doesn't say.</summary>
        public int league = -1, lastplace = -1, lastleague = -1;
    }

    /// <summary>How many league chests wait for the player.</summary>
    public sealed class LevelEventChestReward
    {
        public int bigbox, midbox;
    }

    public sealed class GetLiveEventRewardsReq
    {
        public string playerid = "";
        public int usetime;
        public string leaguetype = "";

        /// <summary>Names the run, so that one that is handed in again, or goes on after a fall, counts once.</summary>
        public string run = "";
    }

    public sealed class GetLiveEventRewardsRet
    {
        public int ret;
        public string msg = "";
        public LiveEventRewards data = new();
    }

    /// <summary>What a run brings, at a level from 0 to 5.</summary>
    public sealed class LiveEventRewards
    {
        public List<ShopUnit> keys = [], otherreward = [];
        public int cups, explevel;
    }

    public sealed class GetLiveEventChestReq
    {
        public string playerid = "", chesttype = "";

        /// <summary>Whoever asks again by the same name gets the same chest, not another.</summary>
        public string order = "";
    }

    public sealed class GetLiveEventChestRet
    {
        public int ret;
        public string msg = "";
        public LiveEventChestReward data = new();
    }

    /// <summary>A "bigbox" or "midbox", its coins, and how often its cards are common, rare and epic, as in "62-30-8".</summary>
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

    /// <summary>A row of the board; the order is the place, from 1.</summary>
    public sealed class LeaderboardItem
    {
        public string playerid = "", playername = "", score = "";
        public int order;
    }

    /// <summary>How long the league's week still runs, and which chests wait.</summary>
    public void GetLiveEventInfo(Action<LiveEventInfo>? onGetResult, Action? onFailed) =>
        Post("Leaderboard/getleagueinfo", Json.Write(new SyncDataReq { playerid = id }), 30, onGetResult, onFailed);

    /// <summary>Hands a run in and asks what it brings.</summary>
    /// <param name="time">The score: hundredths of a second in a horde, points elsewhere.</param>
    /// <param name="run">One name for all requests of the same run: it counts once. Each reply has all that the run brings, so whoever asks again grants what is new in it.</param>
    public void GetLiveEventRewards(LiveEventType type, int time, string run, Action<GetLiveEventRewardsRet>? onGetResult, Action? onFailed) =>
        Post("Leaderboard/updateleaguerecord", Json.Write(new GetLiveEventRewardsReq { playerid = id, usetime = time, leaguetype = type.ToString(), run = run }), 30, onGetResult, onFailed);

    /// <summary>Takes one of the chests that wait.</summary>
    public void GetLiveEventChest(bool isMidChest, string order, Action<GetLiveEventChestRet>? onGetResult, Action? onFailed) =>
        Post("Leaderboard/getleaguechest", Json.Write(new GetLiveEventChestReq { playerid = id, chesttype = isMidChest ? "midbox" : "bigbox", order = order }), 30, onGetResult, onFailed);

    public void GetLeaderboard(int num, Action<GetLeaderboardRet>? onGetResult, Action? onFailed) =>
        Post("Leaderboard/getleagueleaderboard", Json.Write(new GetLeaderboardReq { playerid = id, endpos = num }), 30, onGetResult, onFailed);
}
