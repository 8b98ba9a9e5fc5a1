using Grimsquad.Content;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using static Grimsquad.Progression.GalaxyCampaign.MissionType;

namespace Grimsquad.Tests.Progression;

public sealed class GeneratedMissionTests : GameFixture
{
    [Theory]
    [InlineData(5, ELIMINATE_ELITES, ELIMINATE_ENEMIES, PICK_UP, DESTROY_SWARM, SURVIVE_2)]
    [InlineData(10, ELIMINATE_ENEMIES, PICK_UP, SURVIVE_1, ELIMINATE_ELITES, SURVIVE_2)]
    [InlineData(11, PICK_UP, SURVIVE_1, DESTROY_SWARM, ELIMINATE_ELITES, SURVIVE_2)]
    public void EachChapterHasItsOwnKindsOfMissions(int chapter, params GalaxyCampaign.MissionType[] kinds) =>
        Assert.Equal(kinds, Enumerable.Range(0, 5).Select(index => GalaxyCampaign.GetMissionType(chapter, index)));

    [Fact]
    public void TheSameNumbersGiveTheSameMissions()
    {
        for (int chapter = 4; chapter < 40; chapter++)
        {
            var first = Campaign.Galaxy.GetChapter(chapter).Missions;
            var second = Campaign.Galaxy.GetChapter(chapter).Missions;
            Assert.Equal(first.Select(Describe), second.Select(Describe));
            Assert.All(first, mission => Assert.InRange(mission.EasyModeWeights.Select(entry => entry.EnemyId).Distinct().Count(), 3, 5));
        }
    }

    [Fact]
    public void NoMissionRepeatsAnObjectiveOrBeginsLikeTheLastOne()
    {
        var missions = Enumerable.Range(4, 60).SelectMany(chapter => Campaign.Galaxy.GetChapter(chapter).Missions).ToList();
        Assert.All(missions, mission => Assert.Distinct(mission.ObjectivesData.Select(entry => entry.ObjectiveDataAsset)));
        Assert.All(missions, mission => Assert.Distinct(mission.ObjectivesData.Select(entry => entry.ObjectiveDataAsset.MainPrefab.name)));
        Assert.All(missions.Zip(missions.Skip(1)), static pair => Assert.NotSame(pair.First.ObjectivesData[0].ObjectiveDataAsset,
            pair.Second.ObjectivesData[0].ObjectiveDataAsset));
        Assert.Equal(DayTimes.All.ToHashSet(), missions.Select(static mission => mission.DayTimeConfig).ToHashSet());
    }

    [Fact]
    public void MissionsInARowDifferInObjectivesTimeOfDayAndEnemies()
    {
        var missions = Enumerable.Range(4, 60).SelectMany(chapter => Campaign.Galaxy.GetChapter(chapter).Missions).ToList();
        Assert.All(missions.Zip(missions.Skip(1)), static pair =>
        {
            Assert.NotSame(pair.First.DayTimeConfig, pair.Second.DayTimeConfig);
            Assert.NotEqual(pair.First.EasyModeWeights.MaxBy(static entry => entry.Weight).EnemyId,
                pair.Second.EasyModeWeights.MaxBy(static entry => entry.Weight).EnemyId);
        });
        string[] tasks = [.. missions.Select(static mission =>
            string.Join(",", mission.ObjectivesData.Select(static entry => entry.ObjectiveDataAsset.MainPrefab.name).Order()))];
        for (int i = 5; i < tasks.Length; i++)
            Assert.DoesNotContain(tasks[i], tasks[(i - 5)..i]);
    }

    [Fact]
    public void EachMissionHasATitleAndDescribesItsObjectives() =>
        Assert.All(Enumerable.Range(1, 40).SelectMany(chapter => Campaign.Galaxy.GetChapter(chapter).GetAllMissions()), mission =>
        {
            Assert.NotEqual("", mission.GetTitle());
            Assert.All(mission.ObjectivesData, entry => Assert.NotEqual("", entry.ObjectiveDataAsset.Describe()));
        });

    [Fact]
    public void TwoChaptersInARowHaveDifferentGiants()
    {
        var chapters = Enumerable.Range(4, 60).Select(static chapter => Enumerable.Range(0, 5)
            .Where(index => GalaxyCampaign.GetMissionType(chapter, index) == ELIMINATE_ELITES)
            .SelectMany(index => Campaign.Galaxy.GenerateMission(chapter, index).ObjectivesData)
            .Select(static entry => entry.ObjectiveDataAsset).ToList()).ToList();
        int pairs = 0;
        for (int i = 0; i + 1 < chapters.Count; i += 2)
        {
            Assert.Empty(chapters[i].Intersect(chapters[i + 1]));
            pairs += chapters[i].Count > 0 && chapters[i + 1].Count > 0 ? 1 : 0;
        }
        Assert.True(pairs > 5);
    }

    /// <summary>Apart from the star for winning, the conditions of a mission's stars don't overlap.</summary>
    [Fact]
    public void NoStarIncludesAnother() =>
        Assert.All(Enumerable.Range(1, 20).SelectMany(chapter => Campaign.Galaxy.GetChapter(chapter).Missions), mission =>
            Assert.Distinct(mission.StarsConditionsList.Skip(1)
                .Select(static star => star.StarConditionScript is AvoidGettingHitStarCondition
                    ? typeof(LifeMaintainStarCondition) : star.StarConditionScript.GetType())));

    private static string Describe(Mission mission) => string.Join(" ",
        mission.id, string.Join(",", mission.ObjectivesData.Select(entry => entry.ObjectiveDataAsset.MainPrefab)),
        string.Join(",", mission.ObjectivesDependencies),
        string.Join(",", mission.StarsConditionsList.Select(star => star.StarConditionParam)),
        string.Join(",", mission.EasyModeWeights), DayTimes.All.ToList().IndexOf(mission.DayTimeConfig));
}
