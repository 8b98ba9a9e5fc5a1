/*
 * Checks generated cities and the pieces that they are made of: ways, lamps, signs, furniture,
 * solid parts and the ground under targets. Build makes a city from a district and a seed, and the
 * tests read its map and search its scene objects by name, so "Thing", "Sign" and "Floor" must
 * stay in step with the generator. A test that builds several cities resets the world between
 * them, because colliders, lights and navigation are shared.
 */
using Grimsquad.Content.City;
using Grimsquad.Mapgen;

namespace Grimsquad.Tests.Content;

public sealed class DistrictsTests : WorldFixture
{
    /// <summary>
    /// The district numbers in the tests are indexes into this joined list, so a longer first list
    /// shifts the later ones.
    /// </summary>
    private static MapGeneratorPrefabs[] Everywhere => [.. Districts.All, .. Districts.InWinter, .. Districts.WithLanterns];

    /// <summary>Districts, each with the seed of a city.</summary>
    public static TheoryData<int, int> Cities => new() { { 0, 4 }, { 1, 9 }, { 2, 6 }, { 3, 11 }, { 4, 5 }, { 8, 8 } };

    /// <summary>
    /// The switch is static and may be left on by another test, so each test starts by day.
    /// </summary>
    public DistrictsTests() => Lights.areOn = false;

    [Theory]
    [MemberData(nameof(Cities))]
    public void EveryCrossingCanBeWalkedToAndNightOnlyLightsLamps(int district, int seed)
    {
        var byDay = Build(district, seed);
        var solids = Solids(byDay);
        var map = byDay.map;
        List<Vector3> way = [];
        Assert.True(Navigation.TryNearest(CityPlan.ToWorld(byDay.keyPoints[0]), 4, out var start));
        // Crossings near the edge are left out: more than 5 tiles from the low sides and more than
        // 7 from the far ones.
        foreach (var crossing in map.markers.intersections.Where(tile =>
            tile.x > 5 && tile.y > 5 && tile.x < map.width - 7 && tile.y < map.height - 7))
        {
            // The goal is moved 2.5 m along x and z from the crossing's point, and walkable ground
            // must lie within 6 m of it.
            Assert.True(Navigation.TryNearest(CityPlan.ToWorld(crossing) + new Vector3(2.5f, 0, 2.5f), 6, out var end));
            Assert.Equal(PathStatus.Complete, Navigation.FindPath(start, end, way));
        }
        Assert.Equal(0, PointLight.shown.Length);

        // Clears the city of the day, so that the lamps and solids found next belong to the night.
        World.Reset();
        Lights.areOn = true;
        var byNight = Build(district, seed);
        // The same seed must give the same bounds in the same order, so lamps may neither add
        // colliders nor change the random choices that place solid things.
        Assert.Equal(solids, Solids(byNight));
        Assert.NotEqual(0, PointLight.shown.Length);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(90)]
    [InlineData(180)]
    [InlineData(270)]
    public void WordsOnTheRoadAreNeverUpsideDown(int heading)
    {
        // Single also demands that exactly one of the lane pieces carries words.
        var word = Districts.OldTown.RoadDividerLinesPrefabs.Prefabs
            .Select(lane => lane!.Create(rotation: Headings.ToRotation(heading)).GetInChildren<FacesReader>())
            .Single(static word => word != null)!;
        // A word facing along +x or +z gives 1, one facing along -x or -z gives -1. So the four
        // headings must end in just those two directions.
        Assert.True(Vector3.Dot(word.transform.forward, new Vector3(1, 0, 1)) > 0.9f); // the camera looks along x and z
    }

    [Fact]
    public void GroundAndPaintAreNotSolid()
    {
        foreach (var theme in Everywhere)
        {
            Template?[] flat =
            [
                .. theme.RoadPrefabs.Prefabs, .. theme.RoadDividerLinesPrefabs.Prefabs,
                .. theme.TrashPrefabs, theme.PedestrianCrossingPrefab,
                theme.ForwardDirectionArrowPrefab,
                theme.ChangeDirectionArrowPrefab, theme.ParkingLinesPrefab, theme.DistortedRoadPrefab,
            ];
            foreach (var piece in flat)
                Assert.Null(piece!.Create().GetInChildren<Collider>());
            foreach (var car in theme.CarsPrefabs.Prefabs)
            {
                var built = car!.Create();
                Assert.NotNull(built.GetInChildren<Collider>());
                Assert.True(built.Get<PrefabBoundingBox>()!.Size.X > 1, $"{car} claims no room.");
            }
        }
    }

    [Theory]
    [MemberData(nameof(Cities))]
    public void PavementFurnitureKeepsOffTheStartAndRoadSigns(int district, int seed)
    {
        var city = Build(district, seed);
        List<MeshRenderer> pieces = [];
        city.sceneObject.GetAllInChildren(pieces);
        var things = pieces.Where(piece => piece.sceneObject.name == "Thing").ToList();
        Assert.True(things.Count > 200, $"There are only {things.Count} things.");
        // Flat things without a collider may lie on blocked tiles; just those that people would
        // bump into are checked.
        foreach (var thing in things.Where(thing => thing.sceneObject.GetInChildren<Collider>() != null))
        {
            var tile = CityPlan.ToTile(thing.transform.position);
            Assert.False(city.map.blockedTiles[tile.x, tile.y], $"Something solid stands on {tile}.");
        }
        foreach (var sign in pieces.Where(piece => piece.sceneObject.name == "Sign"))
        {
            var tile = CityPlan.ToTile(sign.transform.position);
            Assert.Equal(TileCodes.Sidewalk, city.map.mapData[tile.x, tile.y]);
        }
    }

    [Fact]
    public void TargetsLieOnDifferentGroundAndTheNextMissionStartsOnAnother()
    {
        for (int district = 0; district < Districts.All.Count; district++)
        {
            List<int> floors = [];
            // Tries seeds from 5 upwards until a city with three targets shows at least four
            // floors, as places on a road have none.
            for (int seed = 5; floors.Count < 4; seed++)
            {
                World.Reset();
                floors = Floors(Build(district, seed, targets: 3));
                if (floors.Count < 4)
                    continue; // somebody lands on a road
                World.Reset();
                var next = Build(district, seed + 1, targets: 0);
                // The city of the following seed has no targets. Its first floor must differ from
                // all those of the city before.
                Assert.DoesNotContain(Floors(next).FirstOrDefault(), floors);
            }
            Assert.Equal(4, floors.Distinct().Count());
        }

        // Tells kinds of ground apart by the number of vertices in their mesh. Two kinds with
        // equal numbers would count as the same here.
        static List<int> Floors(MapGenerator city)
        {
            List<MeshRenderer> pieces = [];
            city.sceneObject.GetAllInChildren(pieces);
            return [.. from piece in pieces where piece.sceneObject.name == "Floor" select piece.mesh.vertices.Length];
        }
    }

    /// <summary>
    /// The order is set in the callback of Add, while the component is being made. Callers read the
    /// map straight after this returns.
    /// </summary>
    private static MapGenerator Build(int district, int seed,
        int targets = 0) => new SceneObject("City", city => city.Add<MapGenerator>(generator =>
        generator.order = new MapOrder { seed = seed, prefabs = Everywhere[district], objectives = [new(targets, false, [])] }))
        .Get<MapGenerator>()!;

    private static List<Bounds> Solids(MapGenerator generator)
    {
        List<Collider> colliders = [];
        generator.sceneObject.GetAllInChildren(colliders);
        return colliders.ConvertAll(static collider => collider.bounds);
    }
}
