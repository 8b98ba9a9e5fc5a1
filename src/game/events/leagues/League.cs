using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;
using static Grimsquad.Services.FennickServer;

namespace Grimsquad.Events;

/// <summary>The player's league as the publisher reports it. Until it answers, or if it doesn't, the last answer stays.</summary>
public static class League
{
    public enum State { Asking, Known, Unreachable }

    private const string OrderKey = "Events.ChestOrder", Large = "large-";

    /// <summary>The most waiting chests of a kind. A larger number is an error.</summary>
    private const int MostChests = 99;

    private static LiveEventData? _info;
    private static LeaderboardData _board = new();
    private static float _askedAt;
    private static int _request;

    /// <summary>The top of the league down to the last place with a chest, if the player is behind it.</summary>
    private static List<LeaderboardItem> _ahead = [];

    private static GameData game => GameData.Instance;

    /// <summary>Raised when the data has changed.</summary>
    public static event Action? changed;

    public static State state { get; private set; }

    /// <summary>True once the publisher has answered in this run of the game.</summary>
    public static bool isKnown => _info != null;

    /// <summary>True if the game itself is the publisher and simulates the other squads.</summary>
    public static bool isPractice => inst is { isBuiltIn: true };

    /// <summary>The player's division, from 0.</summary>
    public static int division => game.events.LeagueIn(EventCalendar.Modes[0]);

    /// <summary>The top of the league, and the player's own row.</summary>
    public static IReadOnlyList<LeaderboardItem> board => _board.leaderboard;

    /// <summary>The chests that the publisher promises to the top of the league. Without any, <see cref="PlaceReward"/> has them.</summary>
    public static IReadOnlyList<LiveEventChestReward> promised => _board.rewards;

    public static LeaderboardItem? own => _board.leaderboard.Find(static row => IsOwn(row));

    /// <summary>True if the player has won cups this week. Without cups he has no place.</summary>
    public static bool hasPlayed => own is { score: not "0" and not "" };

    /// <summary>Seconds until the week is settled; until the end of the calendar's week while the publisher hasn't answered.</summary>
    public static long timeLeft => _info == null ? EventCalendar.EndOf(EventCalendar.week) - Utils.getSystemTimestamp()
        : Math.Max(0, _info.settletime - _info.curtime - (long)(Time.realNow - _askedAt));

    /// <summary>The number of chests that wait for the player.</summary>
    public static int largeChests => Math.Clamp(_info?.leaguerewards.bigbox ?? 0, 0, MostChests);
    public static int mediumChests => Math.Clamp(_info?.leaguerewards.midbox ?? 0, 0, MostChests);

    /// <summary>The place and division in the last week that the player took part in; 0 if there was none.</summary>
    public static (int place, int division) last => (Math.Max(0, _info?.lastplace ?? 0), Math.Max(0, _info?.lastleague ?? 0));

    /// <summary>The tournament that can only be entered by watching a film.</summary>
    public static TournamentGameMode forFilm => EventCalendar.ModeOf(_info?.randadindex)?.id ?? TournamentGameMode.NONE;

    public static bool IsOwn(LeaderboardItem row) => row.playerid == Helvix.Utils.GetUniqueDeviceId();

    /// <summary>Clears the data when the game starts.</summary>
    internal static void Forget() => (_info, _board, _ahead, state) = (null, new(), [], State.Asking);

    /// <summary>Asks the publisher for the current data.</summary>
    public static void Ask()
    {
        int request = ++_request;
        state = State.Asking;
        void Fail() => Tell(request, State.Unreachable);
        if (inst is not { } server)
        {
            Fail();
            return;
        }
        server.GetLiveEventInfo(info =>
        {
            if (request != _request)
                return;
            if (info.ret != 0)
            {
                Fail();
                return;
            }
            (_info, _askedAt) = (info.data, Time.realNow);
            if (last.place is >= 1 and <= 3)
                game.offers.Queue("AchievementOfferEventTop3");
            Enter(info.data.league);
            server.GetLeaderboard(10, ranks =>
            {
                if (request == _request && ranks.ret == 0)
                {
                    _board = ranks.data;
                    _board.rewards.RemoveAll(static chest => !IsChest(chest)); // don't promise what the game can't give
                    AskAhead(server, request);
                }
                Tell(request, ranks.ret == 0 ? State.Known : State.Unreachable);
            }, Fail);
        }, Fail);
    }

    /// <summary>
    /// Returns the next place that brings a chest or the next division, and the cups that are missing for it; null if there is none, or
    /// if it isn't known.
    /// </summary>
    public static (int place, int cups)? FindNextGoal()
    {
        if (own is not { } row)
            return null;
        int[] goals = [firstChestsPlace, lastChestPlace, canRise ? Leagues.Rising : 0];
        int place = goals.Where(goal => goal < row.order).DefaultIfEmpty().Max();
        if (_board.leaderboard.Concat(_ahead).FirstOrDefault(other => other.order == place) is not { } ahead)
            return null;
        int.TryParse(ahead.score, out int theirs);
        int.TryParse(row.score, out int cups);
        return (place, Math.Max(1, theirs - cups));
    }

    /// <summary>Whether there is a higher division than the player's.</summary>
    public static bool canRise => division + 1 < Leagues.Divisions.Length;

    /// <summary>The last place that brings a chest.</summary>
    public static int lastChestPlace =>
        promised.Count > 0 ? Math.Max(3, promised.Count) : PlaceReward.All(Leagues.PlaceRewards).Last().lastPlace;

    /// <summary>The last place that brings the best chests.</summary>
    private static int firstChestsPlace => promised.Count > 0 ? lastChestPlace : PlaceReward.Find(Leagues.PlaceRewards, 1).lastPlace;

    /// <summary>Asks for the places down to the last one with a chest, if the player is behind it.</summary>
    private static void AskAhead(Services.FennickServer server, int request)
    {
        if (own?.order > lastChestPlace)
            server.GetLeaderboard(lastChestPlace + 1, ranks =>
            {
                if (request != _request || ranks.ret != 0)
                    return;
                _ahead = ranks.data.leaderboard;
                changed?.Invoke();
            }, onFailed: null);
    }

    /// <summary>True if a requested chest hasn't arrived, because the game ended or the publisher didn't answer.</summary>
    public static bool isChestDue => Preferences.GetString(OrderKey) != "";

    /// <summary>
    /// Takes a waiting chest, or first the one that was requested before. The request is stored until the chest has arrived, so its content
    /// must be granted within <paramref name="onDone"/>: then both go into one save.
    /// </summary>
    /// <param name="onDone">Receives the content; null if there is no chest.</param>
    public static void TakeChest(bool isLarge, Action<LiveEventChestReward?> onDone)
    {
        if (inst is not { } server)
        {
            onDone(null);
            return;
        }
        bool isNew = !isChestDue;
        if (isNew)
        {
            Preferences.SetString(OrderKey, (isLarge ? Large : "") + Guid.NewGuid().ToString("N"));
            Preferences.Save();
        }
        string order = Preferences.GetString(OrderKey);
        server.GetLiveEventChest(!order.StartsWith(Large, StringComparison.Ordinal), order, answer =>
        {
            if (Preferences.GetString(OrderKey) != order)
                return; // the answer to an earlier request has arrived already
            Preferences.Delete(OrderKey);
            if (isNew && answer.ret == 0 && _info != null)
            {
                if (answer.data.chesttype == "bigbox")
                    _info.leaguerewards.bigbox--;
                else if (answer.data.chesttype == "midbox")
                    _info.leaguerewards.midbox--;
            }
            onDone(answer.ret == 0 && IsChest(answer.data) && game.EditPlayer().Settle(order) ? answer.data : null);
            changed?.Invoke();
        }, () => onDone(null));
    }

    private static bool IsChest(LiveEventChestReward contents) => contents.chesttype is "bigbox" or "midbox";

    /// <summary>Creates a league chest with the publisher's content. Anything missing is as in the shop.</summary>
    public static TokenCurrencyChest ToChest(LiveEventChestReward contents)
    {
        var chest = (contents.chesttype == "bigbox" ? Chests.LargeChest : Chests.MediumChest).Copy();
        chest.ChestOpenSound = SoundIds.SOUND_TOURNAMENT_CHEST_OPEN;
        float[] rates = [.. contents.drop_rate.Split('-')
            .Select(static text => float.TryParse(text, CultureInfo.InvariantCulture, out float rate) ? rate : 0)];
        if (rates.Length >= 3 && rates.Sum() > 0)
            (chest.CommonTokenFrequency, chest.RareTokenFrequency, chest.EpicTokenFrequency, chest.GalacticTokenFrequency) =
                (rates[0], rates[1], rates[2], 0);
        if (contents.extdrop.Count > 0)
            chest.CoinsAmount = Math.Max(0, contents.extdrop[0].count);
        return chest;
    }

    /// <summary>Sets the division, which all tournaments share.</summary>
    private static void Enter(int league)
    {
        league = Math.Min(league, Leagues.Divisions.Length - 1);
        if (league >= 0 && EventCalendar.Modes.Any(mode => game.events.LeagueIn(mode) != league))
        {
            foreach (var mode in EventCalendar.Modes)
                game.events.SetLeague(mode, league);
            if (league > 0)
                game.offers.Queue($"AchievementOfferEventRank{league + 1}");
        }
    }

    private static void Tell(int request, State found)
    {
        if (request != _request)
            return;
        state = found;
        changed?.Invoke();
    }
}
