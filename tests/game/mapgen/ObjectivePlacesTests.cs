/*
 * Checks how PlaceTiles turns a map order into tiles on a generated city. The list it returns
 * begins with the player's start and goes on with the places of the objectives. Tiles given in the
 * order are used if their number fits; otherwise places are chosen, and the objects of an
 * objective are moved to them.
 */
using Grimsquad.Mapgen;

namespace Grimsquad.Tests.Mapgen;

public class ObjectivePlacesTests : WorldFixture
{
    private readonly CityPlan _map = CityPlan.Generate(7, new MapGeneratorSettings());

    [Fact]
    public void PlacesAreOnFreePavementAndApart()
    {
        var places = Place(new MapOrder { seed = 7, prefabs = BoxTheme.Create(), objectives = [new(3, false, []), new(2, false, [])] });
        // The start and 3 + 2 places.
        Assert.Equal(6, places.Count);
        // The start is left out, as this rule covers the objectives' places.
        foreach (var (x, y) in places.Skip(1))
            Assert.Equal(TileCodes.Sidewalk, _map.mapData[x, y]);
        for (int i = 0; i < places.Count; i++)
        {
            for (int j = 0; j < i; j++)
            {
                var (x, y) = places[i] - places[j];
                // The larger of the two axis distances counts, so tiles 4 apart on both axes are
                // too near, while 5 on one axis is enough.
                Assert.True(Math.Max(Math.Abs(x), Math.Abs(y)) >= 5, $"{places[i]} is too near to {places[j]}.");
            }
        }
    }

    [Fact]
    public void TheObjectsOfAMissionStandOnTheirPlaces()
    {
        SceneObject goal = new("Goal"), anywhere = new("Anywhere");
        var places = Place(new MapOrder
        {
            seed = 7, prefabs = BoxTheme.Create(), startTile = new(12, 13),
            objectiveTiles = [new(20, 21), new(0, 0)],
            objectives = [new(1, true, [anywhere]), new(1, false, [goal])],
        });
        Assert.Equal(new(12, 13), places[0]);
        Assert.Equal(Vector3.Zero, anywhere.transform.position);
        // Tile (20, 21) times the tile width of 5. The objective marked true leaves its object
        // where it was, so Goal gets the first given tile although it comes second.
        Assert.Equal(new Vector3(100, 0, 105), goal.transform.position);
    }

    [Fact]
    public void AWrongNumberOfGivenPlacesIsReportedAndReplaced()
    {
        // Three tiles are given for two places. Each of them lies outside the range checked below,
        // so a tile that was used after all would be noticed.
        var places = Place(new MapOrder { seed = 7, prefabs = BoxTheme.Create(), objectiveTiles = [new(1, 1),
            new(2, 2), new(3, 3)],
            objectives = [new(2, false, [])] });
        Assert.Equal("Wrong amount of objectives spawn points defined in configuration", Assert.Single(errors));
        errors.Clear();
        Assert.All(places, place => Assert.InRange(place.x, 9, _map.width - 10));
    }

    /// <summary>
    /// The number has to be kept even where the distance can't be: 400 places and the start.
    /// </summary>
    [Fact]
    public void MoreObjectivesThanTheCityHasRoomForStillGetAPlace() =>
        Assert.Equal(401, Place(new MapOrder { seed = 7, prefabs = BoxTheme.Create(), objectives = [new(400, false, [])] }).Count);

    private List<Vector2Int> Place(MapOrder order) => new MapGeneratorObjectivesPlacer(_map).PlaceTiles(order);
}
