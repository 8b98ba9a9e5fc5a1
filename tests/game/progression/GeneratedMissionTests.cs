/*
 * Checks the missions that the galaxy campaign makes up from a chapter and an index.
 * GetMissionType decides the kind, and GenerateMission draws objectives, stars and enemies that
 * must come out the same on each call. Some tests pin exact draws, others go through many chapters
 * and look for rules that must hold whatever was drawn: titles, descriptions, different giants and
 * stars that don't overlap. Describe turns a mission into text for comparing.
 */
using Grimsquad.Content;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using static Grimsquad.Progression.GalaxyCampaign.MissionType;

namespace Grimsquad.Tests.Progression;

public sealed class GeneratedMissionTests : GameFixture
{
    /// <summary>
    /// The index is the mission's place in its chapter, from 0. Chapter 5 has its swarms at index
    /// 3, which the tests of swarms below rely on.
    /// </summary>
    [Theory]
    [InlineData(5, ELIMINATE_ELITES, ELIMINATE_ENEMIES, PICK_UP, DESTROY_SWARM, SURVIVE_2)]
    [InlineData(10, ELIMINATE_ENEMIES, PICK_UP, SURVIVE_1, ELIMINATE_ELITES, SURVIVE_2)]
    [InlineData(11, PICK_UP, SURVIVE_1, DESTROY_SWARM, ELIMINATE_ELITES, SURVIVE_2)]
    public void EachChapterHasItsOwnKindsOfMissions(int chapter, params GalaxyCampaign.MissionType[] kinds) =>
        Assert.Equal(kinds, Enumerable.Range(0, 5).Select(index => GalaxyCampaign.GetMissionType(chapter, index)));

    /// <summary>Profiles only keep numbers of missions, so a change of the draws would put other missions behind the stars won.</summary>
    [Theory]
    [InlineData(4, 0, "kills 120", "runner 10, anarchist_2 1, toxic_2 1, footballer 1")]
    [InlineData(4, 1, "kills 90", "runner 10, toxic_2 2, firefighter 1, anarchist_2 3")]
    [InlineData(5, 0, "seconds 120", "runner 10, bomber_2 1, punk_2 3, footballer 3")]
    [InlineData(5, 1, "seconds 60", "runner 10, bomber_2 3, footballer 3, punk_2 2")]
    [InlineData(6, 0, "seconds 180", "runner 10, firefighter 1, footballer 2, housewife_2 3")]
    [InlineData(7, 4, "kills 200", "runner 10, anarchist_2 1, punk_2 2, bomber_2 2")]
    [InlineData(8, 2, "seconds 120", "runner 10, footballer 1, toxic_2 2, punk_2 1")]
    public void AMissionsNumberDecidesItsEnemiesAndItsSecondStar(int chapter, int index, string star, string enemies)
    {
        var mission = Campaign.Galaxy.GenerateMission(chapter, index);
        // The first condition is the star for winning, so the drawn one is at index 1.
        var second = mission.StarsConditionsList[1];
        // Only the script for kills is told apart. Any other condition is printed as seconds, so a
        // new row has to have one of these two.
        Assert.Equal(star, $"{(second.StarConditionScript == Campaign.Galaxy.KillXEnemiesStarConditionScript ? "kills" : "seconds")} "
            + second.StarConditionParam);
        // Cuts the prefix off, so ENEMY_ZOMBIE_RUNNER with a weight of 10 reads "runner 10". The
        // order of the list counts too.
        Assert.Equal(enemies, string.Join(", ", mission.EasyModeWeights.Select(static entry =>
            $"{entry.EnemyId.ToString()["ENEMY_ZOMBIE_".Length..].ToLowerInvariant()} {entry.Weight}")));
    }

    [Fact]
    public void TheSameNumbersGiveTheSameMissions()
    {
        // Both sides ask for the chapter anew, and the missions are compared as text because two
        // equal ones may be different objects.
        for (int chapter = 4; chapter < 40; chapter++)
            Assert.Equal(Campaign.Galaxy.GetChapter(chapter).Missions.Select(Describe),
                Campaign.Galaxy.GetChapter(chapter).Missions.Select(Describe));
    }

    [Fact]
    public void OnlyTheFlightHomeWaitsForAllSwarms()
    {
        var swarms = Campaign.Galaxy.GenerateMission(5, 3);
        // Each pair names an objective and the one that waits for it. Objectives 0 to 2 are the
        // swarms, which can be destroyed in any order, and 3 is the evacuation.
        Assert.Equal([new(0, 3), new(1, 3), new(2, 3)], swarms.ObjectivesDependencies);
        Assert.Same(Campaign.Galaxy.evacuateShortObjective, swarms.ObjectivesData[3].ObjectiveDataAsset);
    }

    /// <summary>
    /// The place in the list is passed to Describe, since swarms of the same kind could otherwise
    /// read alike.
    /// </summary>
    [Fact]
    public void EachSwarmOfAMissionHasItsOwnName() =>
        Assert.Distinct(Campaign.Galaxy.GenerateMission(5, 3).ObjectivesData
            .Select(static (entry, place) => entry.ObjectiveDataAsset.Describe(place)));

    [Fact]
    public void EachMissionHasATitleAndDescribesItsObjectives() =>
        Assert.All(Enumerable.Range(1, 40).SelectMany(chapter => Campaign.Galaxy.GetChapter(chapter).GetAllMissions()), mission =>
        {
            Assert.NotEqual("", mission.GetTitle());
            Assert.All(mission.ObjectivesData, entry => Assert.NotEqual("", entry.ObjectiveDataAsset.Describe()));
        });

    [Fact]
    public void ThreeGiantsAreOfThreeKinds()
    {
        var missions = Enumerable.Range(4, 50).SelectMany(static chapter => Campaign.Galaxy.GetChapter(chapter).Missions)
            .Select(static mission => mission.ObjectivesData.ConvertAll(static entry => entry.ObjectiveDataAsset));
        // Only missions made up entirely of giants are compared. One task of another kind takes a
        // mission out of this check.
        Assert.All(missions.Where(static tasks => tasks.TrueForAll(static task => task.Giant != EnemyIds.ENEMY_NONE)),
            static giants => Assert.Distinct(giants));
    }

    /// <summary>Apart from the star for winning, the conditions of a mission's stars don't overlap.</summary>
    [Fact]
    public void NoStarIncludesAnother() =>
        Assert.All(Enumerable.Range(1, 20).SelectMany(chapter => Campaign.Galaxy.GetChapter(chapter).Missions), mission =>
            Assert.Distinct(mission.StarsConditionsList.Skip(1)
                .Select(static star => star.StarConditionScript is AvoidGettingHitStarCondition
                    ? typeof(LifeMaintainStarCondition) : star.StarConditionScript.GetType())));

    /// <summary>
    /// Lists the drawn parts of a mission: objectives, dependencies, star parameters, enemy weights
    /// and time of day. A newly drawn property must be added here, or a difference in it goes
    /// unnoticed. The time of day is written as its place in DayTimes.All.
    /// </summary>
    private static string Describe(Mission mission) => string.Join(" ",
        mission.id, string.Join(",", mission.ObjectivesData.Select(entry => entry.ObjectiveDataAsset.MainPrefab)),
        string.Join(",", mission.ObjectivesDependencies),
        string.Join(",", mission.StarsConditionsList.Select(star => star.StarConditionParam)),
        string.Join(",", mission.EasyModeWeights), DayTimes.All.ToList().IndexOf(mission.DayTimeConfig));
}
