/*
 * Checks CityPlan.Generate over many seeds without starting the game. Fixed hashes guard
 * repeatability, FaultOf looks for bad tiles and divided land, and the other tests cover traffic
 * on exit roads and settings that cannot work.
 */
using Grimsquad.Mapgen;

namespace Grimsquad.Tests.Mapgen;

public class CityPlanTests
{
    private static readonly MapGeneratorSettings Settings = new();

    /// <summary>
    /// A change to what the generator produces, or to what the hash covers, makes these values
    /// differ.
    /// </summary>
    [Theory]
    [InlineData(7, "378046e89b0c9bba")]
    [InlineData(8, "7c3c57bdddacacc1")]
    public void ASeedGivesTheSamePlanOnEverySystem(int seed, string hash) =>
        Assert.Equal(hash, CityPlanWriter.Hash(CityPlan.Generate(seed, Settings)));

    [Fact]
    public void AThousandCitiesHaveSoundGround()
    {
        for (int seed = 0; seed < 1000; seed++)
        {
            var map = CityPlan.Generate(seed, Settings);
            string? fault = FaultOf(map);
            Assert.True(fault == null, $"Seed {seed}: {fault}");
        }
    }

    [Fact]
    public void TrafficKeepsToTheRightOnRoadsThatLeaveTheMap()
    {
        for (int seed = 0; seed < 50; seed++)
        {
            var map = CityPlan.Generate(seed, Settings);
            // Exit roads are stored in pairs, inbound then outbound, hence the step of two. The
            // lanes must point opposite ways: an inbound heading of 270 needs (270 + 180) % 360 =
            // 90 outbound. The second check fixes which side the inbound lane lies on.
            for (int i = 0; i < map.markers.exitRoads.Count; i += 2)
            {
                var (inbound, outbound) = (map.markers.exitRoads[i], map.markers.exitRoads[i + 1]);
                int heading = map.roadDirectionMap[inbound.x, inbound.y];
                Assert.Equal((heading + 180) % 360, map.roadDirectionMap[outbound.x, outbound.y]);
                Assert.Equal(heading, MathUtils.Vector2IntToRotation(MathUtils.RotateVector2Int(inbound - outbound, 90)));
            }
        }
    }

    [Fact]
    public void SectorsThatDoNotFitAreRefusedWithAReason()
    {
        var mistake = Assert.Throws<ArgumentException>(() => CityPlan.Generate(1, Settings with { MinMapSize = 30 }));
        Assert.Contains("10 to 16", mistake.Message);
    }

    /// <summary>
    /// Returns the first fault found, or null for a sound map. A direction of -1 means no traffic,
    /// which a road tile may also have.
    /// </summary>
    private static string? FaultOf(CityPlan map)
    {
        for (int x = 0; x < map.width; x++)
        {
            for (int y = 0; y < map.height; y++)
            {
                int code = map.mapData[x, y];
                if (code is not (TileCodes.Sidewalk or TileCodes.Water or TileCodes.Road or (TileCodes.Sidewalk | TileCodes.BridgeEdge)))
                    return $"code {code} at {x},{y}";
                if (map.roadDirectionMap[x, y] != -1 && code != TileCodes.Road)
                    return $"traffic off the road at {x},{y}";
            }
        }
        // Zero areas fail as well, so a map with nothing but water inside the walls is not
        // accepted.
        return CountLandAreas(map) == 1 ? null : "the land inside the walls is cut apart";
    }

    private static int CountLandAreas(CityPlan map)
    {
        var land = new bool[map.width, map.height];
        int wall = map.settings.WallSize;
        // Cells outside the loop stay false, which leaves out the wall and one more ring. With a
        // width of 40 and a wall of 2, x runs from 3 to 36. Roads count as land, so a road across
        // water joins its banks.
        for (int x = wall + 1; x < map.width - wall - 1; x++)
        {
            for (int y = wall + 1; y < map.height - wall - 1; y++)
                land[x, y] = map.mapData[x, y] != TileCodes.Water;
        }
        return MapSidewalkPlaza.FindAll(land).Count;
    }
}
