/*
 * Starts mission 24 in the whole game and reads the names of its first three objectives, which
 * must be three different swarms in exactly this order.
 */
using Grimsquad.Devtools;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Missions;

public sealed class LaterMissionTests : WholeGameFixture
{
    [Fact]
    public void ThreeSwarmsOfAMissionDiffer()
    {
        const int Swarms = 24;
        StartFirstMission();
        PaperCampaign.ComeTo(Swarms);
        Enter(static () => game.startMission(Swarms));
        Assert.Equal(["Destroy the marked swarm", "Destroy the swarm of runners", "Destroy the swarm of punks"],
            game.run.mission.ObjectivesData.Take(3).Select(static entry => entry.Objective.LocalizedObjectiveName));
    }
}
