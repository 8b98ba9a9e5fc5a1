using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>Chooses and starts missions: the first one, a numbered one, one of the city map, or the same one again.</summary>
public sealed partial class GameData
{
    /// <summary>New players start in the first mission, all others in the menu.</summary>
    public string getStartingSceneName() =>
        Player != null && missions.highest < 0 && !lessons.areBasicsDone ? SceneNames.Game : SceneNames.Menu;

    /// <summary>Equips the player and starts the first mission.</summary>
    public void startFirstLevel()
    {
        ChooseByNumber(1);
        cards.Buy(nameof(CharacterIds.CHARACTER_ASSAULT_RIFLE));
        HandOutFirstGear();
        if (swrveSkipBasicTutorial)
            lessons.SkipBasics();
        if (swrveSkipExtraTutorial)
            lessons.SkipExtras();
        savePlayerData(isSync: true);
        SceneChange.Ask(SceneNames.Game);
    }

    // Starting a mission does nothing while the scene is already changing: the mission that is being built keeps its run.

    /// <summary>Starts the mission with a number, from 1.</summary>
    public void startMission(int number)
    {
        if (SceneChange.isTransitioning)
            return;
        ChooseByNumber(number);
        LastMissionNumberPlayedThisSession = number;
        EnterMission();
    }

    /// <summary>Starts a mission of the city map. If the campaign has it too, it starts as the campaign's mission.</summary>
    public void startMission(Mission mission)
    {
        if (missions.IndexOf(mission) is >= 0 and var index)
        {
            startMission(index + 1);
            return;
        }
        if (SceneChange.isTransitioning)
            return;
        ChooseOnCityMap(mission);
        EnterMission();
    }

    /// <summary>Restarts the current mission without anything from the last attempt.</summary>
    public void RestartMission()
    {
        if (SceneChange.isTransitioning)
            return;
        var last = run;
        if (last.startedByCityMap)
            ChooseOnCityMap(last.mission);
        else
            ChooseMission(last.activeLevel, last.mission, last.tournament);
        SceneChange.Ask(SceneNames.Game);
    }

    // The choice of a mission, which makes its run

    /// <summary>Chooses the mission with a number, from 1: its hand-made level if there is one, else its generated city.</summary>
    private void ChooseByNumber(int number)
    {
        if (GetHandMadeMission(number) is { } handMade)
            ChooseLevel(handMade, number - 1);
        else
            ChooseMission(number - 1, galaxyCampaign.GetMission(number));
    }

    /// <inheritdoc cref="MissionRun.Choose"/>
    public void ChooseMission(int missionIndex, Mission mission, Tournament? tournament = null)
    {
        ForgetMission();
        run.Choose(missionIndex, mission, tournament);
    }

    /// <inheritdoc cref="MissionRun.ChooseOnCityMap"/>
    public void ChooseOnCityMap(Mission mission, Tournament? tournament = null)
    {
        ForgetMission();
        run.ChooseOnCityMap(mission, tournament);
    }

    /// <summary>Chooses a hand-made level, which replaces the campaign's mission with this index.</summary>
    public void ChooseLevel(CampaignMissionConfig level, int missionIndex) =>
        ChooseMission(missionIndex, level.ToMission(replaced: galaxyCampaign.GetMission(missionIndex + 1)));

    /// <summary>Starts a new run, in which no mission is chosen yet.</summary>
    public void ForgetMission()
    {
        int attacks = run.attackButtonUse; // counts on from mission to mission
        run = new(this) { attackButtonUse = attacks };
        Pools.Clear();
    }

    /// <summary>Returns the mission's hand-made level, if there is one.</summary>
    public CampaignMissionConfig? GetHandMadeMission(int number) =>
        SWRVE.GetResourceAttribute("Features", "NewCampaignOn", true) ? campaignConfig.GetMissionConfig(number - 1) : null;

    /// <summary>The mission's title: the name of its hand-made level, if it has one.</summary>
    public string GetMissionTitle(Mission mission, int number) =>
        GetHandMadeMission(number) is { TitleId: { Length: > 0 } id } ? Localizer.text(id) : mission.GetTitle();

    public void HandOutFirstGear()
    {
        loadout.Equip(0, EquipmentIds.GRENADE);
        loadout.Equip(1, EquipmentIds.TURRET);
        loadout.Equip(2, EquipmentIds.HEALTH_PACK);
        cards.Buy(nameof(EquipmentIds.GRENADE));
        cards.Buy(nameof(EquipmentIds.HEALTH_PACK));
        cards.Buy(nameof(EquipmentIds.TURRET));
    }

    /// <summary>Asks for the mission's scene: the TransitionManager covers the screen, then GameScene builds it and begins play.</summary>
    private void EnterMission()
    {
        SceneChange.Ask(SceneNames.Game);
        EditPlayer().totalMissionNo++;
        savePlayerData(isSync: true);
    }
}
