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

    public sealed class GetLiveEventInfoReq
    {
        public string playerid = "", type = "";

        /// <summary>The last result that the player has taken. It and those before it needn't be told again.</summary>
        public int taken;
    }

    /// <summary>Times in Unix seconds. The index names the tournament that can be entered for a film.</summary>
    public sealed class LiveEventData
    {
        public long curtime, settletime;
        public LevelEventChestReward leaguerewards = new();
        public string randadindex = "";

        /// <summary>The division, from 0, and where the player stood in which one when it was last settled; -1 if the publisher doesn't say.</summary>
        public int league = -1, lastplace = -1, lastleague = -1;

        /// <summary>What places on the tournaments' boards have brought, in the order of their numbers.</summary>
        public List<BoardResult> results = [];
    }

    /// <summary>A place on a board that was settled.</summary>
    public sealed class BoardResult
    {
        /// <summary>Counts up from 1, whatever the clock does.</summary>
        public int number;

        public string leaguetype = "";
        public bool ofweek;

        /// <summary>When it was settled, in Unix seconds.</summary>
        public long endtime;

        public int place;

        /// <summary>Such as "100 COINS,1 GEMS"; nothing if the place brings nothing.</summary>
        public string rewards = "";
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

    /// <summary>Asks for one of the long boards.</summary>
    public sealed class GetBoardReq
    {
        public string playerid = "";

        /// <summary>"campaign", or "day" or "week" of a tournament.</summary>
        public string board = "";

        public string leaguetype = "";

        /// <summary>How many rows from the top, and how many on each side of the player.</summary>
        public int endpos, around;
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
    /// <param name="taken">The number of the last result that the player has.</param>
    public void GetLiveEventInfo(int taken, Action<LiveEventInfo>? onGetResult, Action? onFailed) =>
        Post("Leaderboard/getleagueinfo", Json.Write(new GetLiveEventInfoReq { playerid = id, taken = taken }), 30, onGetResult, onFailed);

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

    /// <summary>Asks for a board with many rows: the campaign's, or one of a tournament.</summary>
    public void GetBoard(string board, string leaguetype, int num, int around, Action<GetLeaderboardRet>? onGetResult, Action? onFailed) =>
        Post("Leaderboard/getboard", Json.Write(new GetBoardReq { playerid = id, board = board, leaguetype = leaguetype, endpos = num, around = around }), 30, onGetResult, onFailed);
}
