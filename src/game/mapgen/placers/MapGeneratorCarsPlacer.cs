/*
 * Puts cars on pairs of parking tiles first and then on road lanes, with random gaps, positions
 * and angles. Both steps skip blocked tiles, so buildings must have marked theirs before. Each car
 * goes through the shared PropScatter, which can turn a place down, so parked cars come first in
 * the contest for space. The plan's seed starts the random draws.
 */
namespace Grimsquad.Mapgen;

/// <summary>Parks cars on the parking lots, and leaves others on the roads.</summary>
public sealed class MapGeneratorCarsPlacer
{
    private const int SlotsPerPair = 3;
    private const float SlotWidth = 2f / SlotsPerPair;

    private readonly CityPlan _map;
    private readonly WeightedFrequencyPrefabsContainer _cars;
    private readonly SceneObject carsContainer;
    private readonly PropScatter _scatter;

    public MapGeneratorCarsPlacer(CitySite site)
    {
        (_map, _cars) = (site.map, site.prefabs.CarsPrefabs);
        carsContainer = site.generator.AddChild("CarsContainer");
        _scatter = new PropScatter(site.generator);
    }

    public void PlaceTiles()
    {
        Chance.Seed(_map.randomSeed);
        placeParkingCars();
        placeCarsOnRoads();
    }

    private void placeParkingCars()
    {
        foreach (var (tile, along) in _map.markers.ParkingPairs())
        {
            if (!IsBlocked(tile) && !IsBlocked(tile + along))
                ParkOnPair(tile, along);
        }
    }

    /// <summary>Three cars fit side by side on two tiles.</summary>
    private void ParkOnPair(Vector2Int first, Vector2Int along)
    {
        var step = CityPlan.ToWorld(along);
        for (int slot = 0; slot < SlotsPerPair; slot++)
        {
            // Leaves about six in ten slots empty.
            if (Chance.value <= 0.6f)
                continue;
            bool isForward = Chance.value < 0.75f;
            // Cars stand at right angles to the row, three quarters of them facing the same way,
            // and up to 15 degrees askew.
            float heading = Chance.Range(-15f, 15f) + MathUtils.Vector2IntToRotation(along) + (isForward ? 90 : 270);
            var offset = new Vector3(Chance.Range(-0.4f, 0.4f), 0, Chance.Range(-0.4f, 0.4f));
            // Measured in tiles from the middle of the first, the pair reaches from -1/2 to 3/2.
            // Slots 2/3 wide have their middles at -1/6, 1/2 and 7/6, hence the shift by 1/6.
            var position = CityPlan.ToWorld(first) + step * (slot * SlotWidth - 1 / 6f) + offset;
            instantiateCar(_cars.GetRandomPrefab(), position, heading, CityPlan.CellSize / 3);
        }
    }

    private void placeCarsOnRoads()
    {
        // Each car uses up two lane tiles.
        var headings = (int[,])_map.roadDirectionMap.Clone();
        // The outermost tiles are left out, because the search for a neighbour reads the tiles
        // beside this one without checking bounds.
        for (int x = 1; x < _map.width - 1; x++)
        {
            for (int y = 1; y < _map.height - 1; y++)
            {
                int heading = headings[x, y];
                // A heading of -1 means no lane, or one already used. CarsAmount acts as a
                // probability: at 0.2, about one in five of the remaining tiles goes on.
                if (heading == -1 || _map.blockedTiles[x, y] || Chance.value <= 1 - _map.settings.CarsAmount)
                    continue;
                var tile = new Vector2Int(x, y);
                if (getRandomCarNeighbourTile(headings, tile) is not { } neighbour)
                    continue;
                float share = Chance.Range(0.05f, 0.95f);
                float turn = Chance.Range(-10f, 10f);
                // The car stands somewhere between the middles of its two tiles, but not quite on
                // either.
                var position = Vector3.Lerp(CityPlan.ToWorld(neighbour), CityPlan.ToWorld(tile), share);
                instantiateCar(_cars.GetRandomPrefab(), position, heading + turn, CityPlan.CellSize);
                // Both tiles count as used even if the scatter turned the car down. This must come
                // after the search, which compares their headings.
                headings[x, y] = headings[neighbour.x, neighbour.y] = -1;
            }
        }
    }

    private Vector2Int? getRandomCarNeighbourTile(int[,] headings, Vector2Int tile)
    {
        List<Vector2Int> fitting = [];
        foreach (var direction in Vector2Int.Sides)
        {
            var next = tile + direction;
            // Used tiles hold -1 and so never match, as the caller passes only tiles with a
            // heading.
            if (headings[next.x, next.y] == headings[tile.x, tile.y] && !IsBlocked(next))
                fitting.Add(next);
        }
        return fitting.Count == 0 ? null : Chance.Pick(fitting);
    }

    /// <summary>
    /// Shifts the car by up to the deviation on each axis before the scatter tests the place: a
    /// third of a cell for parked cars, a whole one on roads.
    /// </summary>
    private void instantiateCar(Template? car, Vector3 position, float heading, float deviation)
    {
        float x = Chance.Range(-deviation, deviation);
        float z = Chance.Range(-deviation, deviation);
        _scatter.PlaceIfFree(car, position + new Vector3(x, 0, z), heading,
            (prefab, at, turn) => prefab.Create(at, Headings.ToRotation(turn), carsContainer));
    }

    private bool IsBlocked(Vector2Int tile) => _map.blockedTiles[tile.x, tile.y];
}
