using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.State;

/// <summary>What a new player sees first.</summary>
public sealed partial class GameData
{
    /// <summary>A new player begins in the mission, everybody else in the menu.</summary>
    public string getStartingSceneName() =>
        Player != null && getHighestCompletedLevel() < 0 && !isTutorialCompleted() ? SceneNames.Game : SceneNames.Menu;

    /// <summary>Sets up the first mission, hands out the first gear and starts.</summary>
    public void startFirstLevel()
    {
        // The hand-made first mission, if there is one
        if (SWRVE.GetResourceAttribute("Features", "NewCampaignOn", true) && campaignConfig.GetMissionConfig(0) is { } first)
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
        TransitionManager.Instance?.transitionTo(SceneNames.Game);
    }

    /// <summary>Sets up a mission by its number, from 1, and starts it.</summary>
    public void startMission(int number)
    {
        var campaign = getCampaign();
        int chapter = campaign.GetMissionChapterNumber(number);
        var mission = campaign.GetChapter(chapter).Missions[number - campaign.GetChapterFirstPlanetNumber(chapter)];
        mission.MissionSeed = number - 1;
        setSessionDataForLevel(number - 1, mission, null);
        LastMissionNumberPlayedThisSession = number;
        setTotalMissionNo();
        savePlayerData(isSync: true);
        TransitionManager.Instance?.transitionTo(SceneNames.Game);
    }

    private void HandOutFirstGear()
    {
        setActiveSkill(0, EquipmentIds.GRENADE);
        setActiveSkill(1, EquipmentIds.TURRET);
        setActiveSkill(2, EquipmentIds.HEALTH_PACK);
        AddBoughtSkillId(VantorSkills.Grenade.Id);
        AddBoughtSkillId(VantorSkills.HealthPack.Id);
        AddBoughtSkillId(VantorSkills.Turret.Id);
    }
}
