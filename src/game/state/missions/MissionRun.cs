using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>
/// A mission that is played, from the press on "Play" to its results: what it is, how hard it is, and what has happened in it.
/// Rewards reach the profile only with the results.
/// </summary>
public sealed class MissionRun(GameData game) : SessionData
{
    public readonly DifficultyFactors difficulty = new(game);

    /// <summary>Whether the map has already shown the victory. The menu may open again before the next mission.</summary>
    public bool isShownOnMap;

    /// <summary>Returns the experience for a kill. The table of enemies sets it.</summary>
    public static Func<EnemyIds, int>? experienceOf { private get; set; }

    public RunKind kind => tournament != null ? RunKind.LiveEvent : startedByCityMap ? RunKind.CityMap : RunKind.Campaign;

    /// <summary>The seed of the map and of the fight.</summary>
    public int seed { get; private set; }

    /// <summary>
    /// The seed of a live event's fight. It is new in each run, while the city of a tournament stays the same for a week.
    /// </summary>
    public int fightSeed { get; private set; }

    /// <summary>The name of the event, the number of the mission, or the name of its block on the city map.</summary>
    public string title =>
        tournament is { } played ? Localizer.text($"{played.gameMode}")
        : startedByCityMap && game.getCampaign().GetTile(mission)?.tileType is { } block ? Localizer.name(block.nameId)
        : string.Format(Localizer.text("MISSION_NUMBER"), activeLevel + 1);

    /// <summary>
    /// The mission's number in the campaign, from 1. On the city map, it is one more than the number of missions won before. Everything
    /// that grows or changes from mission to mission follows it.
    /// </summary>
    public int number => difficultyLevel + 1;

    /// <summary>The number, from 1, of the mission's chapter.</summary>
    public int chapter => startedByCityMap
        ? game.getCampaign().GetMissionChapterNumber(mission) : game.getCampaign().GetMissionChapterNumber(activeLevel + 1);

    public float giantsHitShare => mission?.GiantsHitShare ?? Mission.UsualGiantsHitShare;

    /// <summary>The experience earned so far, with the player's boosts.</summary>
    public int experience
    {
        get
        {
            float Factor(string attribute) => kind.hasCampaignBalance ? SWRVE.GetResourceAttribute("Gameplay", attribute, 1f) : 1;
            return (int)((Factor("XpMultiplierForObjectives") * (mandatoryObjectivesXpAmount + optionalObjectivesXpAmount)
                + Factor("XpMultiplierForEnemies") * tally.experience) * (1 + game.playerXPBoost));
        }
    }

    /// <summary>Seconds since play began.</summary>
    public float seconds => Time.now - startTimestamp;

    /// <summary>Chooses a mission by its index in the campaign, from 0, which also sets its difficulty. Live events use 0.</summary>
    public void Choose(int missionIndex, Mission chosen, Tournament? tournament)
    {
        activeLevel = missionIndex;
        Choose(chosen, tournament, missionsBefore: missionIndex);
    }

    /// <summary>Chooses a mission of the city map. Its difficulty follows the number of missions won.</summary>
    public void ChooseOnCityMap(Mission chosen, Tournament? tournament)
    {
        startedByCityMap = true;
        Choose(chosen, tournament, missionsBefore: game.missions.wonOnCityMaps);
    }

    /// <summary>Starts the clock and the counters.</summary>
    public void BeginPlay()
    {
        startTimestamp = Time.now;
        clearCounts();
    }

    /// <summary>The experience for a kill. Giants of the campaign bring theirs as an objective.</summary>
    public int GetKillExperience(EnemyIds id, bool isGiant) => isGiant && tournament == null ? 0
        : (int)MathF.Round(killExperienceFactor * (experienceOf?.Invoke(id) ?? 0));

    /// <summary>Counts what was collected.</summary>
    public void Collect(GameCurrency currency, int amount, CoinsSources source)
    {
        switch (currency)
        {
            case GameCurrency.COINS:
                tally.AddCoins(amount, source);
                break;
            case GameCurrency.GEMS:
                tally.gems += amount;
                break;
            case GameCurrency.EVENT_TICKETS:
                tally.tickets += amount;
                break;
            case GameCurrency.CARDS:
                tally.AddCards(amount);
                break;
        }
    }

    /// <summary>Counts an objective's experience. Returns false if an earlier run already brought it.</summary>
    /// <param name="optionalIndex">Its index among the optional objectives; -1 for a mandatory one.</param>
    public bool CompleteObjective(int experience, int optionalIndex)
    {
        // In the campaign, all experience of the first run counts as the mission's own.
        bool isOptional = optionalIndex >= 0 && (startedByCityMap || wasWonBefore);
        if (isOptional ? WasFinishedBefore(optionalIndex) : wasWonBefore)
            return false;
        if (isOptional)
            optionalObjectivesXpAmount += experience;
        else
            mandatoryObjectivesXpAmount += experience;
        return true;
    }

    // What the profile knows of the mission. It keeps those of the campaign by their index, and those of the city map by their id.

    /// <summary>Whether this run has brought the mission's first victory.</summary>
    public bool isFirstVictory { get; internal set; }

    /// <summary>The mission's name in the count of defeats; empty for live events, which aren't counted.</summary>
    public string lossesKey => kind == RunKind.LiveEvent ? ""
        : startedByCityMap ? mission.id : MissionRecord.KeyOf(activeLevel);

    private bool wasWonBefore => startedByCityMap ? game.missions.IsWon(mission) : game.missions.IsWon(activeLevel);

    private bool WasFinishedBefore(int optionalObjective) => startedByCityMap
        ? game.missions.IsDone(mission, optionalObjective) : game.missions.IsDone(activeLevel, optionalObjective);

    /// <summary>Records the victory, which ends a row of defeats.</summary>
    public void Win()
    {
        isFirstVictory = startedByCityMap ? game.missions.Win(mission) : game.missions.Win(activeLevel);
        EndAsSuccess();
    }

    internal void EndAsSuccess()
    {
        levelReturnState = LevelEndState.STATE_SUCCESS;
        game.missions.ForgetLosses(lossesKey);
    }

    /// <summary>Records a completed optional objective.</summary>
    public void Finish(int optionalObjective)
    {
        if (startedByCityMap)
            game.missions.Finish(mission, optionalObjective);
        else
            game.missions.Finish(activeLevel, optionalObjective);
    }

    private void Choose(Mission chosen, Tournament? tournament, int missionsBefore)
    {
        mission = chosen.ForPlay();
        this.tournament = tournament;
        difficultyLevel = missionsBefore;
        levelReturnState = LevelEndState.STATE_FAILED;
        seed = ChooseSeed();
        fightSeed = Launch.seed ?? (int)Utils.getSystemTimestamp();
        switch (chosen.MissionType)
        {
            case MissionType.Campaign:
                difficulty.SetMission(game.getCampaign().EasyModeMultipliers, missionsBefore, isTuned: !startedByCityMap);
                break;
            case MissionType.LiveEvent:
                difficulty.SetMission(tournament!);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(chosen), chosen.MissionType,
                    "A mission belongs to the campaign or to a live event.");
        }
    }

    /// <summary>Special events get a new seed for each run. A program that was started with a seed uses its own.</summary>
    private int ChooseSeed()
    {
        if (Launch.seed is { } asked)
            return asked + activeLevel;
        if (tournament == null)
            return startedByCityMap ? Utils.getStableHash(mission.id) : activeLevel;
        return tournament.isSpecialTournament ? (int)Utils.getSystemTimestamp()
            : unchecked(tournament.tournamentId + (int)tournament.startTimestamp);
    }

    private float killExperienceFactor
    {
        get
        {
            var campaign = game.getCampaign();
            return tournament != null
                ? campaign.LiveEventLeagueExpMultiplier.Evaluate(game.events.LeagueIn(tournament.gameMode))
                    * SWRVE.GetResourceAttribute("Campaign", "LiveEventsEnemyXpMultiplier", 1f)
                : campaign.EasyModeMultipliers.EnemyExpMultiplier.Evaluate(difficultyLevel)
                    * SWRVE.GetResourceAttribute("Campaign", "EnemyXpMultiplier", 1f);
        }
    }
}
