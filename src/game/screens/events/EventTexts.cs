using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Writes the live events' times, places and scores.</summary>
internal static class EventTexts
{
    private static GameData game => GameData.Instance;

    /// <summary>Writes a time span in days, hours or minutes, such as "2 d 14 h", without seconds.</summary>
    public static string Write(long seconds)
    {
        long minutes = Math.Max(0, seconds) / 60, hours = minutes / 60;
        return hours >= 24 ? string.Format(Localizer.text("TIME_DAYS"), hours / 24, hours % 24)
            : hours > 0 ? string.Format(Localizer.text("TIME_HOURS"), hours, minutes % 60)
            : string.Format(Localizer.text("TIME_MINUTES"), Math.Max(1, minutes));
    }

    public static string NameOf(TournamentGameMode mode) => Localizer.text(EventMode.Of(mode).nameId);

    /// <summary>Coins for a run at a reward level.</summary>
    public static string CoinsOf(int level) => Utils.FormatCount(LeagueRules.CoinsOf(Leagues.Runs[level - 1]));

    /// <summary>Writes a score, such as "02:42" or "143", or "02:42.50" with hundredths of a second.</summary>
    public static string Write(TournamentGameMode mode, int score, bool showFraction = false) =>
        LiveEventModeController.GetProgressRepresentation(mode, score, showFraction);

    /// <summary>
    /// Returns how much of a goal a missed score is, for a bar. The bar never looks full, however close the score is.
    /// </summary>
    public static float ShareOf(EventMode mode, int score, int goal)
    {
        const float AlmostFull = 0.94f;
        return Math.Min(AlmostFull, mode.isTimed ? (float)goal / Math.Max(1, score) : (float)score / Math.Max(1, goal));
    }

    /// <summary>
    /// Names the last stage's reward and the special event's end. Players who have finished the event once only see the end.
    /// </summary>
    public static string WriteRibbon()
    {
        bool yearFirst = Localizer.Instance.language is "ja" or "ko" or "zhCN" or "zhHK";
        string end = Utils.getDateTimeFromTimestamp(SpecialEvent.end)
            .ToString(yearFirst ? "yyyy.MM.dd" : "dd.MM.yyyy", CultureInfo.InvariantCulture);
        return game.Player.currentEventDoneAlreadyOnce ? string.Format(Localizer.text("SPECIAL_EVENT_ALTERNATIVE_RIBBON_TEXT"), end)
            : string.Format(Localizer.text("SPECIAL_EVENT_RIBBON_TEXT"), SpecialEvent.rewards[^1].ToReward()?.GetName(), end);
    }

    /// <summary>Adds an arrow that says whether a higher or a lower score is better.</summary>
    public static RectTransform AddBetterArrow(SceneObject parent, EventMode mode, Place place)
    {
        var way = parent.AddRect("Way", place);
        way.AddIcon((mode.isTimed ? Icons.Down : Icons.Up).line, Place.Fill(), Look.Mint)
            .sceneObject.Add<SineMovement>(static bob => (bob.MaxPositionOffset, bob.SinePeroid) = (new Vector3(0, 3, 0), 2));
        return (RectTransform)way.transform;
    }

    public static string NameOf(Division division) => Localizer.name(division.nameId);

    /// <summary>The division's name next to the word "league".</summary>
    public static string NameInLeague(Division division) => Localizer.nameOfGroup(division.nameId);

    /// <summary>Writes the player's place, such as "Place 12 in Quarter", or only the division if there is no place yet.</summary>
    public static string Standing() => League.hasPlayed
        ? string.Format(Localizer.text("LEAGUE_PLACE_IN"), League.own!.order, NameInLeague(Leagues.Of(League.division)))
        : NameLeague();

    public static string NameLeague() => string.Format(Localizer.text("LEAGUE_NAME"), NameInLeague(Leagues.Of(League.division)));

    /// <summary>Names the requirement that the player doesn't meet; empty if all are met.</summary>
    public static string TellMissing(TournamentRequirement asked) =>
        !asked.IsPlayerLevelRequirementFulfilled() ? string.Format(Localizer.text("RANK_NUMBER"),
            game.GetMinimumLevelForEvents())
        : !asked.IsRequirementFulfilled()
            ? string.Format(Localizer.text("EVENT_NEEDS_CARD"), asked.skill!.GetName(), asked.RequiredLevel)
            : "";

    /// <summary>Writes the result of the last week in which the player took part; empty if there was none.</summary>
    public static string LastWeek()
    {
        var (place, division) = League.last;
        string outcome = League.division > division ? "LEAGUE_ROSE" : League.division < division ? "LEAGUE_FELL" : "LEAGUE_LAST_WEEK";
        return place == 0
            ? ""
            : string.Format(Localizer.text(outcome), place, NameInLeague(Leagues.Of(division)), NameInLeague(Leagues.Of(League.division)));
    }

    public static string Settled() => string.Format(Localizer.text("LEADERBOARD_REWARD_REMAINING"), Write(League.timeLeft));

    /// <summary>Says how many cups are missing for the next chest or division; empty if there is none.</summary>
    public static string TellNextGoal()
    {
        if (League.FindNextGoal() is not { } goal)
            return League.hasPlayed ? "" : Localizer.text("LEAGUE_NOT_PLAYED");
        string textId = goal.place == League.lastChestPlace ? "LEAGUE_TO_CHEST"
            : goal.place == Leagues.Rising && League.canRise ? "LEAGUE_BEHIND" : "LEAGUE_TO_LARGE_CHEST";
        return string.Format(Localizer.text(textId), goal.cups, goal.place);
    }

    /// <summary>Says that the keys open a chest or, if they are enough for several, how many.</summary>
    public static string TellKeyChests() => KeyChest.CountReady() is > 1 and var chests
        ? string.Format(Localizer.text("CHESTS_TO_OPEN"), chests) : Localizer.text("KEYS_ALL");

    /// <summary>Says how many places are promoted and how many relegated.</summary>
    public static string Moves()
    {
        int division = League.division;
        string up = League.canRise
            ? string.Format(Localizer.text("LEAGUE_UP"), Leagues.Rising, NameInLeague(Leagues.Divisions[division + 1])) : "";
        string down = division > 0
            ? string.Format(Localizer.text("LEAGUE_DOWN"), Leagues.Falling, NameInLeague(Leagues.Divisions[division - 1]))
            : "";
        return Localizer.Join(up, down);
    }
}
