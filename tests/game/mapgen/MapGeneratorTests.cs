/*
 * Generates whole cities from a seed with box-shaped prefabs and checks that they are repeatable,
 * that their places can be reached on foot, and that the callback comes at the right time. Build
 * gives the tests a common order with four places for an objective and three drop boxes, and the
 * navigation data that comes with the city answers the questions about paths.
 */
using Grimsquad.Mapgen;

namespace Grimsquad.Tests.Mapgen;

public class MapGeneratorTests : WorldFixture
{
    [Fact]
    public void ASeedGivesTheSameCityDownToTheLastPieceOfLitter()
    {
        var first = Everything(Build(8));
        World.Reset();
        // The shared random source gets a different state before the second build. A generator
        // that drew from it, and not from its own seed, would give another city here.
        Chance.Seed(99);
        var second = Everything(Build(8));
        // Two empty lists would be equal too, so the city has to have a fair size first.
        Assert.True(first.Count > 3000, $"There are only {first.Count} pieces.");
        Assert.Equal(first, second);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(8)]
    [InlineData(483)]
    [InlineData(644)]
    public void ObjectivesAndBoxesCanBeWalkedTo(int seed)
    {
        var city = Build(seed);
        var start = CityPlan.ToWorld(city.keyPoints[0]);
        // The start comes first, followed by the four places of the objective: 1 + 4 = 5.
        Assert.Equal(5, city.keyPoints.Count);
        Assert.Equal(3, city.campaignDropBoxes.Count);
        List<Vector3> path = [];
        foreach (var place in city.keyPoints.Select(CityPlan.ToWorld).Concat(city.campaignDropBoxes.Select(box => box.transform.position)))
            Assert.Equal(PathStatus.Complete, Navigation.FindPath(start, place, path));

        // Boxes may not block a passage.
        foreach (var place in city.campaignDropBoxes.Select(box => box.transform.position))
        {
            // Eight points, 1.7 away from the box and 45 degrees apart, must each have walkable
            // ground within 0.2.
            for (int heading = 0; heading < 360; heading += 45)
                Assert.True(Navigation.TryNearest(place + Headings.ToDirection(heading) * 1.7f, 0.2f, out _), $"{place} {heading}");
        }
    }

    [Fact]
    public void TheCallbackComesWhenThePlayerCanStandOnTheMap()
    {
        bool canStand = false;
        new SceneObject("City", city => city.Add<MapGenerator>(generator =>
        {
            generator.order = new MapOrder { seed = 3, prefabs = BoxTheme.Create() };
            generator.MapGeneratedCallback += () => canStand = Navigation.TryNearest(generator.start, 0.5f, out _);
        }));
        // No frame has been run, so the city, its navigation and the callback must all be done
        // while the object is being created.
        Assert.True(canStand);
    }

    private static MapGenerator Build(int seed) =>
        MapGenerator.Build(
            new MapOrder { seed = seed, prefabs = BoxTheme.Create(), objectives = [new(4, false, [])], dropBoxes = 3 });

    private static List<string> Everything(MapGenerator city)
    {
        List<MeshRenderer> pieces = [];
        city.sceneObject.GetAllInChildren(pieces);
        // Name, position and heading go into one string per piece, so a failure shows which piece
        // differs. The order of the pieces counts as well.
        return pieces.ConvertAll(piece => $"{piece.name} {piece.transform.position} {piece.transform.heading}");
    }
}
