/*
 * Tests that SiegeSpawner sends enemies against a player who stays in one place away from his
 * objective, and stops when he leaves. Each test goes through the first mission, which has no such
 * spawner, into one that has it. God mode outlasts the time played, so the leader survives
 * whatever comes.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Missions;

public sealed class SiegeTests : WholeGameFixture
{
    [Theory]
    [InlineData(0, false, true)]
    [InlineData(3, false, false)]
    [InlineData(0, true, false)]
    public void ThrowingEnemiesComeForAPlayerWhoStandsStillAwayFromHisTask(float stride, bool isAtTask, bool isBesieged)
    {
        StartFirstMission();
        Assert.Null(Scenes.Find<SiegeSpawner>());
        Enter(static () => game.startMission(8));
        LevelController.Instance!.setPlayerGodMode(true, 60);
        var leader = Fight.leader!;
        var start = isAtTask ? MissionController.Instance!.GetCurrentObjective()!.transform.position : leader.transform.position;
        MoveLeader(start);
        for (int second = 0; second < 10; second++)
        {
            // With a stride of 3 he stands at 0 for seconds 0 to 3, at 3 m for 4 to 7 and at 0
            // again, so he never rests for more than four seconds.
            leader.transform.position = start + new Vector3(second / 4 % 2 * stride, 0, 0);
            RunSeconds(1);
        }
        Assert.Equal(isBesieged, Scenes.Find<SiegeSpawner>()!.GetAnyEnemy() != null);
    }
    [Fact]
    public void ASiegeEndsWhenThePlayerLeavesHisPlace()
    {
        StartFirstMission();
        Enter(static () => game.startMission(8));
        LevelController.Instance!.setPlayerGodMode(true, 120);
        var leader = Fight.leader!;
        var siege = Scenes.Find<SiegeSpawner>()!;
        RunSeconds(45); // several waves are due, and only a few enemies may be in play at once
        Assert.True(siege.GetAnyEnemy() != null);
        int came = 0;
        siege.EnemiesCountChangedCallback += _ => came++;
        leader.transform.position += new Vector3(siege.reach * 2, 0, 0);
        for (int i = 0; i < 60; i++)
        {
            // Kills whoever is left, ten times a second for six seconds. If the siege went on,
            // replacements would push the number of changes above the most that may be in play at
            // once.
            siege.GetAnyEnemy()?.Get<HealthHandler>()!.kill();
            RunSeconds(0.1f);
        }
        Assert.InRange(came, 1, siege.GetMaxEnemiesCount());
    }
}
