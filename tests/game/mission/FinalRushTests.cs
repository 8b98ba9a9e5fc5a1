/*
 * Plays mission 6 up to its landing zone and checks that the final rush holds off for five seconds
 * after that objective starts, then brings an enemy within ten once the surroundings are cleared.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Missions;

public sealed class FinalRushTests : WholeGameFixture
{
    [Fact]
    public void EnemiesRushAtThePlayerWhenTheHelicopterIsAboutToCome()
    {
        StartFirstMission();
        Enter(static () => game.startMission(6));
        LevelController.Instance!.setPlayerGodMode(true, 120);
        var mission = MissionController.Instance!;
        // The next objective opens some frames after a completion, so each turn waits for a change
        // before it looks again.
        while (mission.GetCurrentObjective() is var task and not CaptureAreaEvacuate)
        {
            task!.Complete();
            PlayUntil(() => mission.GetCurrentObjective() != task);
        }
        var landing = mission.GetCurrentObjective()!;
        MoveLeader(landing.transform.position);
        PlayUntil(() => landing.HasObjectiveStarted);
        var rush = Scenes.Find<FinalRush>()!;
        RunSeconds(5);
        Assert.Null(rush.GetAnyEnemy());
        foreach (var info in LevelInfo.Instance!.getAliveObjectsInArea(landing.transform.position, 50, HealthType.TYPE_HOSTILE))
            info.healthHandler!.setHealth(0); // or there would be no room for others
        PlayUntil(() => rush.GetAnyEnemy() != null, seconds: 10);
    }
}
