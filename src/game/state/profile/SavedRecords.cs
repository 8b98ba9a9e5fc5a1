using System.Globalization;

namespace Grimsquad.State;

/// <summary>A number stored for an enemy or a card.</summary>
public sealed class SavedLevel<T>
{
    public T id = default!;
    public int value;
}

/// <summary>The record of a city map mission. Bit i of the objectives stands for optional objective i.</summary>
public sealed class SavedMissionData
{
    public bool isFinished;
    public byte completedObjectives;
}

public sealed class SavedBattlePassData
{
    public int CurrentLevelValue;
    public bool Completed, Claimed, ClaimedVip;

    public SavedBattlePassData copy() => (SavedBattlePassData)MemberwiseClone();
}

/// <summary>A free chest and the time at which it opens.</summary>
public sealed class FreeChestData
{
    private const string DefaultMinutes = "5,15,30,60,240";

    public long openTimestamp;
    public bool isOpened;

    /// <summary>Seconds until the chest is ready; 0 or less when it is.</summary>
    public long GetRemainingTime() => openTimestamp - Utils.getSystemTimestamp();

    /// <summary>The waiting time in seconds after a number of earlier chests.</summary>
    public static int GetTimeInterval(int before)
    {
        int[] minutes = [.. SWRVE.GetResourceAttribute("FreeChests", "SpawnTimes", DefaultMinutes).Split(',').Select(Parse)
            .Where(static parsed => parsed >= 0)];
        if (minutes.Length == 0)
            minutes = [.. DefaultMinutes.Split(',').Select(Parse)];
        return minutes[Math.Min(before, minutes.Length - 1)] * 60;

        static int Parse(string text) =>
            int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int parsed) ? parsed : -1;
    }
}

/// <summary>The subscription's daily claim and the time of the next one.</summary>
public sealed class SubscriptionData
{
    public long claimTimestamp;
    public bool isOpened = true;

    /// <summary>
    /// The end of the paid time in Unix seconds, as far as the game knows. It is used with publishers that don't keep track of it.
    /// </summary>
    public long paidUntil;
}

public sealed class TournamentProgress
{
    public int tournamentId, progress, highscore, leaderboardPosition;
}

/// <summary>The progress in a special event, which is known by its end.</summary>
public sealed class SpecialEventProgress
{
    public long end;
    public int stage, score;
    public bool isDone;

    /// <summary>The tickets that it has given.</summary>
    public int tickets;
}

/// <summary>The tiles of the events map at the start of a tournament.</summary>
public sealed class TournamentMapLayout
{
    [ExternalOnly] public long startTimestamp;
    public List<TournamentTileLayout> tiles = [];

    public sealed class TournamentTileLayout
    {
        [ExternalOnly] public int tournamentId, globalTournamentId;
        [ExternalOnly] public TournamentGameMode gameMode;
        [ExternalOnly] public int eventId, leagueIndex, tileOrderValue;
    }
}

public enum TournamentGameMode { NONE, HORDE, KILLING_FEAST, CHALLENGE_RUSH, GATHER_PRESENTS, GATHER_LANTERNS }

public enum ControlsType { CONTROLS_TAP, CONTROLS_STICK_ATTACK_BUTTON, CONTROLS_STICK_AUTO_ATTACK }
