/*
 * Starts mission 20 and counts the deaths caused by beam turrets: none in the first 6 s, but some
 * once the leader is moved to the current objective.
 */
using Grimsquad.Combat;
using Grimsquad.Devtools;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Missions;

public sealed class LeftTurretTests : WholeGameFixture
{
    [Fact]
    public void ATurretThatOthersHaveLeftFightsOnlyOnceTheLeaderIsThere()
    {
        StartFirstMission();
        PaperCampaign.ComeTo(20);
        Enter(() => game.startMission(20));
        LevelController.Instance!.setPlayerGodMode(true, 60);
        int kills = 0;
        Fight.Instance!.onEnemyDeath += (_, hit) =>
        {
            // A hit without a source gives null here, which does not count.
            if (hit.from?.name.StartsWith("Beam turret", StringComparison.Ordinal) == true)
                kills++;
        };
        RunSeconds(6);
        Assert.Equal(0, kills);
        MoveLeader(MissionController.Instance!.GetCurrentObjective()!.transform.position);
        RunUntil(() => kills > 0);
    }
}
