using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>What the player has reached: missions, stars, and results in live events. The classes in "progress" keep most of it.</summary>
public sealed partial class GameData
{
    // Missions of the campaign by their index, from 0, and missions of the city map

    /// <summary>The number of campaign missions won.</summary>
    public int missionsWon => missions.highest + 1;

    public bool isLevelAvailable(int levelIndex) => getCampaign().GetPlayerCurrentMissionNumber() - 1 >= levelIndex;

    public int GetMissionHunterPointsReward(Mission mission) => GetMissionHunterPointsReward(mission, missions.wonOnCityMaps);
    public int GetMissionHunterPointsReward(Mission mission, int difficulty) =>
        (int)MathF.Round(mission.hunterPoints * getCampaign().EasyModeMultipliers.HunterPointsMultiplier.Evaluate(difficulty));

    // The end of the current mission

    public void IncrementFailureCountInCurrentMission() => missions.Lose(run.lossesKey);

    public void incrementFailuresForPopupOfferCount()
    {
        if (SWRVE.GetResourceAttribute("Shop", "FailuresToPopupOffer", 3) > 0)
            EditPlayer().failuresForPopupOfferCount++;
    }

    /// <summary>Abandons the mission and returns to the menu.</summary>
    public void exitToMenu()
    {
        run.levelReturnState = LevelEndState.STATE_CANCELLED;
        EditPlayer().RestoreTrial();
        SceneChange.Ask(SceneNames.Menu);
    }

    // Chapters. Their numbers count from 1; 0 stands for none.

    public int GetChapterNumber(Chapter chapter) => getCampaign().Chapters.IndexOf(chapter) + 1;

    // Stars and supply boxes

    /// <summary>The stars that the last mission won.</summary>
    public int LastMissionStarsObtained;

    /// <summary>Whether the player has ever opened a supply box.</summary>
    public bool hasFoundBoxes => run.boxesFound > 0 || Player.collectedBoxes.Exists(static boxes => boxes != 0);

    // Live events

    public HunterPointsSettings hunterPointsSettings = null!;

    // These are -1 before the first result.
    public int getTournamentProgress(int tournamentId) => events.Find(tournamentId)?.progress ?? -1;
    public int getTournamentHighScore(int tournamentId) => events.Find(tournamentId)?.highscore ?? -1;

    public void SetBattlePassData(int idx, SavedBattlePassData battlePassDataToSave) =>
        EditPlayer().BattlePassData[idx] = battlePassDataToSave;

    // The special event. SpecialEvent has its rules, and further operations of this class.

    public List<SpecialLiveEventScheme> specialLiveEventSchemes = [];
    public SpecialLiveEventStagesLookupHelper SpecialLiveEventStagesLookupHelper = new();
}
