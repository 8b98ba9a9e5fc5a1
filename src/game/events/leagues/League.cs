using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;
using static Grimsquad.Services.FennickServer;

namespace Grimsquad.Events;

/// <summary>
/// What the game knows of the player's league. The publisher tells it; until it answers, and when it doesn't, the last answer stays.
/// </summary>
public static class League
{
    public enum State { Asking, Known, Unreachable }

    private const string OrderKey = "Events.ChestOrder", Large = "large-";

    /// <summary>Nobody has more of a kind waiting; a larger number is a mistake.</summary>
    private const int MostChests = 99;

    private static LiveEventData? _info;
    private static LeaderboardData _board = new();
    private static float _askedAt;
    private static int _request;

    /// <summary>Something else is known now.</summary>
    public static event Action? changed;

    public static State state { get; private set; }

    /// <summary>It was told in this run of the game, maybe a while ago.</summary>
    public static bool isKnown => _info != null;

    /// <summary>The publisher is the game itself, and so are the other squads.</summary>
    public static bool isPractice => inst is { isBuiltIn: true };

    /// <summary>From 0.</summary>
    public static int division => GameData.Instance.getTournamentLeagueIndex(EventCalendar.Modes[0]);

    /// <summary>The first of the league, and the player.</summary>
    public static IReadOnlyList<LeaderboardItem> board => _board.leaderboard;

    /// <summary>The chests that the publisher promises to the first of the league, if he says so. Otherwise they are those of <see cref="PlaceReward"/>.</summary>
    public static IReadOnlyList<LiveEventChestReward> promised => _board.rewards;

    public static LeaderboardItem? own => _board.leaderboard.Find(static row => IsOwn(row));

    /// <summary>Whether the player has won cups this week, without which there is no place.</summary>
    public static bool hasPlayed => own is { score: not "0" and not "" };

    /// <summary>Until the week is settled, in seconds; the week's own end while nothing is known.</summary>
    public static long timeLeft => _info == null ? EventCalendar.EndOf(EventCalendar.week) - Utils.getSystemTimestamp()
        : Math.Max(0, _info.settletime - _info.curtime - (long)(Time.realNow - _askedAt));

    /// <summary>Chests that wait to be taken.</summary>
    public static int largeChests => Math.Clamp(_info?.leaguerewards.bigbox ?? 0, 0, MostChests);
    public static int mediumChests => Math.Clamp(_info?.leaguerewards.midbox ?? 0, 0, MostChests);

    /// <summary>The place in the last week that was played, and the division then; 0 if there was none.</summary>
    public static (int place, int division) last => (Math.Max(0, _info?.lastplace ?? 0), Math.Max(0, _info?.lastleague ?? 0));

    /// <summary>What places on the tournaments' boards have brought and the player hasn't taken.</summary>
    public static List<BoardResult> results => _info?.results.FindAll(static result => result.number > GameData.Instance.Player.takenBoardResults) ?? [];

    /// <summary>The tournament that can only be entered for a film.</summary>
    public static TournamentGameMode forFilm => EventCalendar.ModeOf(_info?.randadindex)?.id ?? TournamentGameMode.NONE;

    public static bool IsOwn(LeaderboardItem row) => row.playerid == Helvix.Utils.GetUniqueDeviceId();

    /// <summary>As the game starts.</summary>
    internal static void Forget() => (_info, _board, state) = (null, new(), State.Asking);

    /// <summary>Asks the publisher anew.</summary>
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
        server.GetLiveEventInfo(GameData.Instance.Player.takenBoardResults, info =>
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
                GameData.Instance.RegisterAchievementForOffer("AchievementOfferEventTop3");
            Enter(info.data.league);
            server.GetLeaderboard(10, ranks =>
            {
                if (request == _request && ranks.ret == 0)
                {
                    _board = ranks.data;
                    _board.rewards.RemoveAll(static chest => !IsChest(chest)); // nobody is promised what the game can't give
                }
                Tell(request, ranks.ret == 0 ? State.Known : State.Unreachable);
            }, Fail);
        }, Fail);
    }

    /// <summary>A chest was asked for and hasn't come: the game may have ended, or the publisher fallen silent, in between.</summary>
    public static bool isChestDue => Preferences.GetString(OrderKey) != "";

    /// <summary>
    /// Takes a chest that waits, or first the one that is due. The order is kept until the chest has come, so what it holds must be given
    /// in <paramref name="onDone"/>: then both go into one save.
    /// </summary>
    /// <param name="onDone">Gets what is in it, or nothing if there is none to be had.</param>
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
                return; // it was asked for twice, and has come
            Preferences.Delete(OrderKey);
            if (isNew && answer.ret == 0 && _info != null)
            {
                if (answer.data.chesttype == "bigbox")
                    _info.leaguerewards.bigbox--;
                else if (answer.data.chesttype == "midbox")
                    _info.leaguerewards.midbox--;
            }
            onDone(answer.ret == 0 && IsChest(answer.data) ? answer.data : null);
            changed?.Invoke();
        }, () => onDone(null));
    }

    /// <summary>
    /// Gives what is in <see cref="results"/>, counts it for the pass and notes that it was taken, all in one save. Answers with the chests that have to
    /// be opened now.
    /// </summary>
    public static List<TokenCurrencyChest> TakeResults()
    {
        var taken = results;
        if (taken.Count == 0)
            return [];
        GameData.Instance.Player.takenBoardResults = taken.Max(static result => result.number);
        LeagueChallenges.Count(taken);
        var chests = PlayerReward.GrantAll(taken.SelectMany(RewardsOf), "BoardPlaces");
        changed?.Invoke();
        return chests;
    }

    public static IEnumerable<PlayerReward> RewardsOf(BoardResult result) => CustomReward.ToRewards(result.rewards, EventCalendar.ModeOf(result.leaguetype) is { } mode ? EventCalendar.NumberOf(mode.id) : 0);

    /// <summary>Asks for one of the long boards. The answer is none if it can't be had.</summary>
    /// <param name="around">How many rows on each side of the player are wanted besides the first ones.</param>
    public static void AskBoard(string board, TournamentGameMode mode, int rows, int around, Action<List<LeaderboardItem>?> onAnswer)
    {
        if (inst is not { } server)
        {
            onAnswer(null);
            return;
        }
        string league = mode == TournamentGameMode.NONE ? "" : EventMode.Of(mode).league!.name;
        server.GetBoard(board, league, rows, around, answer => onAnswer(answer.ret == 0 ? answer.data.leaderboard : null), () => onAnswer(null));
    }

    private static bool IsChest(LiveEventChestReward contents) => contents.chesttype is "bigbox" or "midbox";

    /// <summary>A league chest with what the publisher says is in it. What it leaves out is as in the shop.</summary>
    public static TokenCurrencyChest ToChest(LiveEventChestReward contents)
    {
        var chest = (contents.chesttype == "bigbox" ? Chests.LargeChest : Chests.MediumChest).Copy();
        chest.ChestOpenSound = SoundIds.SOUND_TOURNAMENT_CHEST_OPEN;
        float[] rates = [.. contents.drop_rate.Split('-').Select(static text => float.TryParse(text, CultureInfo.InvariantCulture, out float rate) ? rate : 0)];
        if (rates.Length >= 3 && rates.Sum() > 0)
            (chest.CommonTokenFrequency, chest.RareTokenFrequency, chest.EpicTokenFrequency, chest.GalacticTokenFrequency) = (rates[0], rates[1], rates[2], 0);
        if (contents.extdrop.Count > 0)
            chest.CoinsAmount = Math.Max(0, contents.extdrop[0].count);
        return chest;
    }

    /// <summary>All tournaments share one division.</summary>
    private static void Enter(int league)
    {
        var game = GameData.Instance;
        league = Math.Min(league, Leagues.Divisions.Length - 1);
        if (league >= 0 && EventCalendar.Modes.Any(mode => game.getTournamentLeagueIndex(mode) != league))
        {
            foreach (var mode in EventCalendar.Modes)
                game.setTournamentLeagueIndex(mode, league);
            if (league > 0)
                game.RegisterAchievementForOffer($"AchievementOfferEventRank{league + 1}");
            game.savePlayerData(isSync: false);
        }
        LeagueChallenges.CountLeagues();
    }

    private static void Tell(int request, State found)
    {
        if (request != _request)
            return;
        state = found;
        changed?.Invoke();
    }
}
