/*
 * Checks which mission the campaign gives for a number, how it changes when it returns, and what
 * surrounds it, such as victory headlines and the first start. Some tests use the small config
 * below, with three missions in two zones, while the others go through the game's own campaign.
 * Missions are counted from 1 by GetHandMadeMission and GetMission, but from 0 by GetMissionConfig
 * and ChooseLevel.
 */
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Mapgen;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Screens;
using Grimsquad.Setup;

namespace Grimsquad.Tests.Progression;

public sealed class CampaignConfigTests : GameFixture
{
    private readonly CampaignConfig config = new()
    {
        zones = [new() { missions = [Made("a", 3), Made("b", 7)] }, new() { missions = [Made("c", 1)] }],
    };

    [Fact]
    public void MissionsAreFoundThroughAllZones()
    {
        Assert.Equal(["a", "b", "c"], Enumerable.Range(0, 3).Select(index => config.GetMissionConfig(index)!.levelFilename));
        // The second zone starts after the two missions of the first. A mission beyond the end of
        // its zone gives -1 and does not run over into the next one.
        Assert.Equal([1, 2, -1, -1],
            from place in ((int zone, int mission)[])[(0, 1), (1, 0), (0, 2), (5, 0)]
            select config.GetGlobalMissionIndex(place.zone, place.mission));
    }

    [Fact]
    public void AfterTheLastMissionEarlierOnesReturnWithHarderStars()
    {
        // Index 107 leads to the mission whose CampaignLoopableIndex is 7. No mission has an 8, so
        // 108 finds nothing.
        var again = config.GetMissionConfig(107)!;
        Assert.Equal("b", again.levelFilename);
        Assert.Equal(["", "120", "0.75"], again.starConditions.Select(star => star.StarConditionParam));
        // This is the same mission on its first visit. It is asked for after the return, so the
        // harder conditions must not have been written into the config.
        Assert.Equal(["", "300", "0.5"], config.GetMissionConfig(1)!.starConditions.Select(star => star.StarConditionParam));
        Assert.Null(config.GetMissionConfig(108));
    }

    /// <summary>
    /// Mission 41 is a return of a hand-made level, where mission 4 is a first visit.
    /// </summary>
    [Fact]
    public void ThePlayerHasToStayUnhurtOnlyInTheFirstVisit() =>
        Assert.Equal([typeof(AvoidGettingHitStarCondition), typeof(LifeMaintainStarCondition)],
            new[] { 4, 41 }.Select(number => game.GetHandMadeMission(number)!.starConditions[2].StarConditionScript.GetType()));

    [Fact]
    public void HandMadeLevelsReturnAmongGeneratedMissionsWithOtherEnemies()
    {
        // The range covers the missions 6 to 100.
        var returns = Enumerable.Range(6, 95).Where(number => game.GetHandMadeMission(number) != null).ToList();
        Assert.Equal([18, 26, 33, 41, 49, 68, 76, 83, 91, 99], returns);
        var again = game.GetHandMadeMission(18)!;
        Assert.Equal(Localizer.text("MISSION_MARKET_DAY_AGAIN"), game.GetMissionTitle(game.getCampaign().GetMission(18), 18));

        // Mission 18 has the index 17.
        game.ChooseLevel(again, 17);
        var played = game.run.mission;
        // The level is hand-made, but its mix of enemies is that of the generated mission with the
        // same number.
        Assert.Equal(game.getCampaign().GetMission(18).EasyModeWeights, played.EasyModeWeights);
        var door = new CustomMapSpawnerData
        {
            CustomWaves = [new([new(EnemyIds.ENEMY_ZOMBIE_PLAIN, 16), new(EnemyIds.ENEMY_ZOMBIE_RUNNER, 1, EnemyMode.EliteChase)], 5)]
        }.MadeOf(played.EasyModeWeights);
        var wave = door.CustomWaves[0].CustomWaveEnemies;
        // The 16 plain enemies become 32, shared among the kinds in the weights, and the elite
        // enemy is added to them unchanged, as the last group.
        Assert.Equal(33, wave.Sum(static group => group.EnemyCount));
        Assert.Equal(new CustomWaveEnemy(EnemyIds.ENEMY_ZOMBIE_RUNNER, 1, EnemyMode.EliteChase), wave[^1]);
        Assert.Equal(played.EasyModeWeights.Select(static kind => kind.EnemyId).Order(),
            wave[..^1].Select(static group => group.EnemyId).Order());
    }

    [Fact]
    public void EachVictoryHasAHeadlineThatFitsAndThatTheLastMissionsDidNotHave()
    {
        // Collects the objectives of each mission from 1 to 100, from the hand-made level if the
        // number has one and otherwise from the generated mission.
        List<ObjectiveData>[] tasks = [.. Enumerable.Range(1, 100).Select(number => game.GetHandMadeMission(number) is { } level
            ? [.. Level.FindObjectives(level.levelFilename).Select(static objective => new ObjectiveData(objective))]
            : game.getCampaign().GetMission(number).ObjectivesData)];
        var lettering = VictoryScreen.TitleLettering;
        foreach (string language in LanguageName.supportedLocales.Values.Select(static name => name.ShortName).Distinct())
        {
            Localizer.Instance.loadStrings(language);
            string[] headlines = [.. tasks.Select(static (own, index) => new Mission { ObjectivesData = own }.GetHeadline(index))];
            // A text may hold several headlines divided by a bar, and the first visit takes the
            // first of them.
            Assert.Equal(new[] { "MEDICINE", "TRAM_LOOP", "WEST_GENERATOR" }.Select(static first =>
                Localizer.text($"OBJECTIVE_{first}_WON").Split('|')[0]), headlines[..3]);
            Assert.Empty(headlines.Intersect(Localizer.text("SUMMARY_WON").Split('|'))); // those are for missions without their own
            // Each headline is compared with up to five before it, fewer at the start of the
            // campaign.
            for (int i = 1; i < headlines.Length; i++)
                Assert.DoesNotContain(headlines[i], headlines[Math.Max(i - 5, 0)..i]);
            // Every variant is measured, including those that no mission happened to show.
            Assert.All(tasks.SelectMany(static own => own).SelectMany(static entry => entry.ObjectiveDataAsset.GetHeadlines()), headline =>
                Assert.True(TextLayout.Measure(headline, lettering.size, lettering.weight) <= VictoryScreen.Width, headline));
        }
        // The localizer is shared, so the language goes back to English.
        Localizer.Instance.loadStrings("en");
    }

    [Fact]
    public void ANewPlayerStartsInTheMissionWithGearInHand()
    {
        // An empty scene is enough for the transition to arrive in.
        Scenes.Add(SceneNames.Game, () => { });
        Assert.Equal(SceneNames.Game, game.getStartingSceneName());
        game.campaignConfig = config;
        StartScenes.AddTransition();
        RunFrames(1);
        TransitionManager.Instance!.SetFirstTimeSceneLoading();
        game.startFirstLevel();
        // The change of scene takes some frames, so the mission is checked once it is over.
        PlayUntil(static () => Scenes.active.name == SceneNames.Game);

        Assert.Equal("a", game.run.levelFilePath);
        Assert.Equal([EquipmentIds.GRENADE, EquipmentIds.TURRET, EquipmentIds.HEALTH_PACK], player.equippedActiveSkills);
        Assert.Equal(["CHARACTER_ASSAULT_RIFLE", "GRENADE", "HEALTH_PACK", "TURRET"], player.boughtSkillsIds);

        game.setLevelAsCompleted(0);
        // One completed level is enough for the next start to lead to the menu.
        Assert.Equal(SceneNames.Menu, game.getStartingSceneName());
    }

    /// <summary>
    /// The order of the conditions matters, as the tests above compare their parameters by
    /// position. Winning has none, hence the empty text.
    /// </summary>
    private static CampaignMissionConfig Made(string level, int loopIndex) => new()
    {
        levelFilename = level, CampaignLoopableIndex = loopIndex,
        starConditions = [Stars.Win(), Stars.WinWithin(seconds: 300), Stars.KeepHealth(0.5f)],
    };
}
