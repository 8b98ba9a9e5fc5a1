/*
 * Starts real missions through the whole-game fixture and watches when living hostiles within 30
 * of the squad leader begin to target him. One test demands calm until the run clock reaches 4 in
 * two missions, the other a pursuer soon after it passes 1 in mission 7. Both play into the first
 * mission before they move the campaign on and start the mission under test.
 */
using Grimsquad.Combat;
using Grimsquad.Devtools;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Enemies;

public sealed class LandingTests : WholeGameFixture
{
    private static SceneObject leader => Fight.leader!;

    private static List<ObjectInfo> FindEnemies() =>
        LevelInfo.Instance!.getAliveObjectsInArea(leader.transform.position, 30, HealthType.TYPE_HOSTILE);

    private static bool HuntsLeader(ObjectInfo enemy) => enemy.aiController?.target == leader;

    [Theory]
    [InlineData(12)]
    [InlineData(16)]
    public void PlayersHaveTimeToLookAroundAfterTheLanding(int mission)
    {
        StartFirstMission();
        PaperCampaign.ComeTo(mission);
        Enter(() => game.startMission(mission));
        RunFrames(3);
        Assert.NotEmpty(FindEnemies());
        // They may have made a step already.
        Assert.All(FindEnemies(), enemy => Assert.True(Vector3.Distance(enemy.obj.transform.position, leader.transform.position) > 11.9f));
        // The check repeats after every three frames, so an enemy that targets the leader at any
        // of these moments fails the test.
        while (game.run.seconds < 4)
        {
            Assert.DoesNotContain(FindEnemies(), HuntsLeader);
            RunFrames(3);
        }
    }

    [Fact]
    public void EnemiesComeAtOnceIfThePlayerHasToKillThem()
    {
        const int HordeInTime = 7;
        StartFirstMission();
        PaperCampaign.ComeTo(HordeInTime);
        Enter(() => game.startMission(HordeInTime));
        RunUntil(() => game.run.seconds > 1);
        Assert.Contains(FindEnemies(), HuntsLeader);
    }
}
