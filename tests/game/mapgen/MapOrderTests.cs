/*
 * Checks that a map order depends on the run's mission alone, so that asking again gives the same
 * map.
 */
using Grimsquad.Mapgen;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Mapgen;

public class MapOrderTests : GameFixture
{
    [Fact]
    public void AMissionAlwaysAsksForTheSameMap()
    {
        game.ChooseMission(9, new Mission { MissionSeed = 5, PlayerGridSpawnPoint = new(12, 13) });
        var mission = game.run.mission;
        var order = Order();
        // The seed is the 9 given to ChooseMission, not the MissionSeed of 5.
        Assert.Equal((9, new Vector2Int(12, 13)), (order.seed, order.startTile));
        Assert.InRange(order.dropBoxes, 2, 5);
        Assert.Equal(order.dropBoxes, Order().dropBoxes);

        // A number set on the mission takes the place of the one between 2 and 5.
        mission.NewCampaignDropBoxes = 1;
        Assert.Equal(1, Order().dropBoxes);
        mission.MissionType = MissionType.LiveEvent;
        Assert.Equal(0, mission.CampaignDropBoxes);
    }

    private MapOrder Order() => MapOrder.For(game.run, BoxTheme.Create(), []);
}
