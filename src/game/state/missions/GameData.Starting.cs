using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>The ways into a mission: the first one, one by its number, one of the city map, and the same once more.</summary>
public sealed partial class GameData
{
    /// <summary>A new player begins in the mission, everybody else in the menu.</summary>
    public string getStartingSceneName() =>
        Player != null && getHighestCompletedLevel() < 0 && !isTutorialCompleted() ? SceneNames.Game : SceneNames.Menu;

    /// <summary>Sets up the first mission, hands out the first gear and starts.</summary>
    public void startFirstLevel()
    {
        // The hand-made first mission, if there is one
        if (GetHandMadeMission(1) is { } first)
            setCampaignSession(first, 0);
        else
            setSessionDataForLevel(0, getCampaign().getDefinedMission(1), null);

        AddBoughtSkillId(VantorSkills.CharacterAssaultRifle.Id);
        HandOutFirstGear();
        if (swrveSkipBasicTutorial)
            skipBasicTutorial();
        if (swrveSkipExtraTutorial)
            skipExtraTutorial();
        savePlayerData(isSync: true);
        SceneChange.Ask(SceneNames.Game);
    }

    /// <summary>Sets up a mission by its number, from 1, and starts it, as a hand-made level if it has one.</summary>
    public void startMission(int number)
    {
        int level = number - 1;
        if (GetHandMadeMission(number) is { } handMade)
            setCampaignSession(handMade, level);
        else
            setSessionDataForLevel(level, GetNumberedMission(number), null);
        LastMissionNumberPlayedThisSession = number;
        EnterMission();
    }

    /// <summary>Starts a mission of the city map: as its number says, if the way shares it, else as one of the city's own.</summary>
    public void startMission(Mission mission)
    {
        if (GetSharedLevel(mission) is >= 0 and var level)
        {
            startMission(level + 1);
            return;
        }
        setSessionDataForLevel(mission, null);
        EnterMission();
    }

    /// <summary>The campaign's mission of a number. Its seed fixes its drop boxes.</summary>
    public Mission GetNumberedMission(int number)
    {
        var campaign = getCampaign();
        int chapter = campaign.GetMissionChapterNumber(number);
        var mission = campaign.GetChapter(chapter).Missions[number - campaign.GetChapterFirstPlanetNumber(chapter)];
        mission.MissionSeed = number - 1;
        return mission;
    }

    /// <summary>The hand-made level that is played as a mission, if there is one.</summary>
    public CampaignMissionConfig? GetHandMadeMission(int number) =>
        SWRVE.GetResourceAttribute("Features", "NewCampaignOn", true) ? campaignConfig.GetMissionConfig(number - 1) : null;

    /// <summary>What a mission of the way is about: the name of its hand-made level, if it has one.</summary>
    public string GetMissionTitle(Mission mission, int number) =>
        GetHandMadeMission(number) is { TitleId: { Length: > 0 } id } ? Localizer.text(id) : mission.GetTitle();

    /// <summary>Begins the mission that was just played anew, with nothing left of the last try.</summary>
    public void RestartMission()
    {
        var (mission, level, file) = (_sessionData.mission!, _sessionData.activeLevel, _sessionData.levelFilePath);
        if (_sessionData.startedByCityMap)
            setSessionDataForLevel(mission, null);
        else
            setSessionDataForLevel(level, mission, null);
        _sessionData.levelFilePath = file;
        SceneChange.Ask(SceneNames.Game);
    }

    public void HandOutFirstGear()
    {
        setActiveSkill(0, EquipmentIds.GRENADE);
        setActiveSkill(1, EquipmentIds.TURRET);
        setActiveSkill(2, EquipmentIds.HEALTH_PACK);
        AddBoughtSkillId(VantorSkills.Grenade.Id);
        AddBoughtSkillId(VantorSkills.HealthPack.Id);
        AddBoughtSkillId(VantorSkills.Turret.Id);
    }

    private void EnterMission()
    {
        SceneChange.Ask(SceneNames.Game);
        setTotalMissionNo();
        savePlayerData(isSync: true);
    }
}
