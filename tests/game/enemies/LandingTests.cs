using Grimsquad.Combat;
using Grimsquad.Devtools;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Enemies;

public sealed class LandingTests : WholeGameFixture
{
    [Theory]
    [InlineData(12)]
    [InlineData(22)]
    public void PlayersHaveTimeToLookAroundAfterTheLanding(int mission)
    {
        StartFirstMission();
        PaperCampaign.ComeTo(mission);
        Enter(() => game.startMission(mission));
        var player = Fight.leader!;
        RunFrames(3);
        Assert.NotEmpty(FindEnemies());
        // They may have made a step already.
        Assert.All(FindEnemies(), enemy => Assert.True(Vector3.Distance(enemy.obj.transform.position, player.transform.position) > 11.9f));
        while (game.run.seconds < 4)
        {
            Assert.DoesNotContain(FindEnemies(), enemy => enemy.aiController?.target == player);
            RunFrames(3);
        }

        List<ObjectInfo> FindEnemies() =>
            LevelInfo.Instance!.getAliveObjectsInArea(player.transform.position, 30, HealthType.TYPE_HOSTILE);
    }
}
