/*
 * Reads and writes the event progress held in the player's profile, and the tournament of the
 * running session. Per-tournament values sit in a list of entries by id: getters look an entry up
 * and fall back to -1, while setters create it on first use. Leagues are kept by game mode and
 * battle pass data by index. A few setters also raise events once the value is stored. Nothing
 * here calls savePlayerData, so a change lasts beyond this run only if the profile is saved
 * afterwards.
 */
using Grimsquad.Events;

namespace Grimsquad.State;

/// <summary>Progress in tournaments, leagues and the battle pass, and winning streaks.</summary>
public sealed partial class GameData
{
    public long getTournamentEndTimestamp() => Player.tournamentEndTimestamp;
    public void setTournamentEndTimestamp(long timestamp) => Player.tournamentEndTimestamp = timestamp;
    public long getLiveEventEndTimestamp() => Player.liveEventEndTimestamp;
    public void setLiveEventEndTimestamp(long timestamp) => Player.liveEventEndTimestamp = timestamp;
    public long getLiveEventNotificationTimestamp() => Player.liveEventNotificationTimestamp;
    public void setLiveEventNotificationTimestamp(long timestamp) => Player.liveEventNotificationTimestamp = timestamp;
    public TournamentMapLayout getTournamentMapLayout() => Player.tournamentMapLayout;
    public void setTournamentMapLayout(TournamentMapLayout layout) => Player.tournamentMapLayout = layout;
    public int getLiveEventChestLevel() => Player.liveEventChestLevel;
    public void increaseLiveEventChestLevel() => Player.liveEventChestLevel++;
    public void resetLiveEventChestLevel() => Player.liveEventChestLevel = 0;

    /// <summary>The current tournament; null in the campaign.</summary>
    public Tournament? getSessionTournament() => _sessionData.tournament;
    /// <summary>
    /// Swaps only the tournament. The seed and difficulty worked out when the mission was chosen
    /// are not computed again.
    /// </summary>
    public void setSessionLiveEvent(Tournament? tournament) => _sessionData.tournament = tournament;
    public bool isLiveEventSession() => _sessionData.tournament != null;

    // Saved tournament values; -1 if there is none
    public int getTournamentProgress(int tournamentId) => Find(tournamentId)?.progress ?? -1;
    public int getTournamentHighScore(int tournamentId) => Find(tournamentId)?.highscore ?? -1;
    public int getTournamentLeaderboardPosition(int tournamentId) => Find(tournamentId)?.leaderboardPosition ?? -1;
    public void setTournamentProgress(int tournamentId, int progress) => FindOrAdd(tournamentId).progress = progress;
    public void setTournamentHighScore(int tournamentId, int highscore) => FindOrAdd(tournamentId).highscore = highscore;
    public void setTournamentLeaderboardPosition(int tournamentId, int leaderboardPosition) =>
        FindOrAdd(tournamentId).leaderboardPosition = leaderboardPosition;
    /// <summary>
    /// Afterwards the getters above return -1 for every id. The leagues are stored separately and
    /// stay.
    /// </summary>
    public void clearTournamentsProgress() => Player.tournamentProgress.Clear();

    /// <summary>
    /// A mode without an entry gives 0. The key is the mode's text, so renaming a mode would lose
    /// its saved league.
    /// </summary>
    public int getTournamentLeagueIndex(TournamentGameMode gameMode) => Player.currentLeagues.GetValueOrDefault(gameMode.ToString());
    /// <summary>
    /// The appended 0 keeps Max from throwing when no league is stored: leagues 2 and 4 give 4,
    /// none gives 0.
    /// </summary>
    public int getHighestTournamentLeagueIndex() => Player.currentLeagues.Values.Append(0).Max();

    public void setTournamentLeagueIndex(TournamentGameMode gameMode, int leagueIndex)
    {
        Player.currentLeagues[gameMode.ToString()] = leagueIndex;
        // Raised on each call, even if the index is the same or lower.
        TournamentLeagueReached?.Invoke(leagueIndex);
    }

    public Dictionary<int, SavedBattlePassData> GetBattlePassData() => Player.BattlePassData;
    /// <summary>
    /// Adds or replaces the entry without raising an event; listeners hear of it only through
    /// TellOfBattlePass.
    /// </summary>
    public void SetBattlePassData(int idx, SavedBattlePassData battlePassDataToSave) => Player.BattlePassData[idx] = battlePassDataToSave;
    /// <summary>
    /// The index and the VIP flag keep their values.
    /// </summary>
    public void ClearBattlePassData() => Player.BattlePassData.Clear();
    public int GetBattlePassDataIndex() => Player.BattlePassDataIndex;
    public void SetBattlePassDataIndex(int index) => Player.BattlePassDataIndex = index;
    public bool GetBattlePassVip() => Player.BattlePassVip;

    public void SetBattlePassVip(bool isVip)
    {
        Player.BattlePassVip = isVip;
        TellOfBattlePass();
    }

    public void TellOfBattlePass() => BattlePassDataRefreshed?.Invoke();

    public int GetCurrentHunterGoalIndex() => Player.currentHunterGoalIndex;

    public void SetCurrentHunterGoalIndex(int value)
    {
        Player.currentHunterGoalIndex = value;
        // Comes after the assignment, so a listener that reads the index back gets the new one.
        onHunterPointsGoalChanged?.Invoke(value);
    }

    public int GetConsequentThreeStarsMissionsCount() => Player.consequentThreeStarsMissionsCount;
    public void IncreaseConsequentThreeStarsMissionsCount() => Player.consequentThreeStarsMissionsCount++;
    public void ResetConsequentThreeStarsMissionsCount() => Player.consequentThreeStarsMissionsCount = 0;
    public int GetConsequentDailyEventWinCount() => Player.consequentDailyEventWinCount;
    /// <summary>
    /// Leaves the date of the last check alone; callers must keep the two in step.
    /// </summary>
    public void SetConsequentDailyEventWinCount(int count) => Player.consequentDailyEventWinCount = count;
    public long GetConsequentDailyEventWinLastDateCheck() => Player.consequentDailyEventWinLastDateCheck;
    public long SetConsequentDailyEventWinLastDateCheck(long valueToSet) => Player.consequentDailyEventWinLastDateCheck = valueToSet;

    private TournamentProgress? Find(int tournamentId) => Player.tournamentProgress.Find(kept => kept.tournamentId == tournamentId);

    /// <summary>
    /// Returns the entry in the list itself, so what a setter assigns lands in the profile. Looking
    /// first keeps one entry per id.
    /// </summary>
    private TournamentProgress FindOrAdd(int tournamentId)
    {
        if (Find(tournamentId) is { } known)
            return known;
        // Position starts at -1 because another setter may create the entry: after a first high
        // score for tournament 7, its position still reads as none, not 0.
        var added = new TournamentProgress { tournamentId = tournamentId, leaderboardPosition = -1 };
        Player.tournamentProgress.Add(added);
        return added;
    }
}
