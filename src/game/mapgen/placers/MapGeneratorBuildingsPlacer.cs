/*
 * Turns the free plaza tiles of the city plan into buildings, plaza by plaza. Each plaza gets
 * either houses, placed one at a time until no square fits, or one connected block of flats, with
 * houses as the fallback. OpenWays must agree before anything is built. The grid _free tracks
 * where houses can still go, while the plan's blockedTiles records the ground they cover for later
 * placers. Random draws start from the plan's seed, so adding or reordering one changes the
 * buildings that follow.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Mapgen;

/// <summary>Fills the blocks between the roads with separate houses or with flats.</summary>
public sealed class MapGeneratorBuildingsPlacer
{
    private const int LargestFlats = 8;
    private const int Flats = 16;

    /// <summary>Metres between two houses of the same kind, which is more than the picture shows at once.</summary>
    private const float SameHouseDistance = 50;

    private readonly Variety _variety = new(SameHouseDistance);
    private readonly CitySite _site;
    private readonly CityPlan _map;
    private readonly OpenWays _ways;
    private readonly SceneObject buildingsContainer;

    /// <summary>Tiles on which a building can still stand.</summary>
    private readonly bool[,] _free;

    public MapGeneratorBuildingsPlacer(CitySite site, OpenWays ways)
    {
        _site = site;
        _map = site.map;
        _ways = ways;
        buildingsContainer = site.generator.AddChild("BuildingsContainer");
        _free = new bool[_map.width, _map.height];
    }

    public void PlaceTiles()
    {
        Chance.Seed(_map.randomSeed);
        for (int x = 0; x < _map.width; x++)
        {
            for (int y = 0; y < _map.height; y++)
                _free[x, y] = !_map.replacedTiles[x, y] && CityPlan.IsPlazaTile(_map.mapData, _map.blockedTiles, x, y);
        }
        foreach (var plaza in MapSidewalkPlaza.FindAll(_free))
        {
            var (_, _, width, height) = plaza.Bounds;
            // Strips one tile wide stay empty.
            if (width == 1 || height == 1)
                continue;
            // Plazas longer than eight tiles on a side get houses. Of the others, about half try
            // flats first. The draw comes last, so large plazas don't use up a random number.
            if (width > LargestFlats || height > LargestFlats || Chance.value > 0.5f)
                placeBuildings(plaza);
            else if (!placeApartments(plaza))
                placeBuildings(plaza);
        }
    }

    private void placeBuildings(MapSidewalkPlaza plaza)
    {
        // Starts at a random group and works down to group 0, which therefore gets a turn in every
        // plaza that has houses. If 2 is drawn, groups 2, 1 and 0 fill what the one before left
        // free.
        for (int group = Chance.Range(0, _site.prefabs.BuildingsGroups.Count); group >= 0; group--)
            placeBuildingsOfSize(plaza, _site.prefabs.BuildingsGroups[group]);
    }

    private void placeBuildingsOfSize(MapSidewalkPlaza plaza, BuildingsGroup group)
    {
        int size = group.Size;
        // The corners are searched anew each time, as every turn takes at least one tile out of
        // _free. That also makes the loop end.
        while (getPossibleSpawnPoints(plaza, size) is { Count: > 0 } corners)
        {
            var corner = Chance.Pick(corners);
            int building = Chance.Range(0, group.Prefabs.Count);
            float heading = Chance.Range(0, 4) * 90;
            if (!_ways.TryClose(corner, size))
            {
                // Giving up this tile rules out every square that contains it, but squares beside
                // it can still be tried.
                _free[corner.x, corner.y] = false;
                continue;
            }
            // Moves from the corner tile to the middle of the square: nothing for size 1, half a
            // cell on both axes for size 2, a whole cell for size 3.
            var middle = CityPlan.ToWorld(corner) + new Vector3(1, 0, 1) * (size - 1) * CityPlan.CellSize / 2;
            // The index drawn above is only a suggestion, and the one returned is built.
            building = _variety.Choose(building, group.Prefabs.Count, i => group.Prefabs[i].name, new Vector2(middle.X, middle.Z));
            group.Prefabs[building].Create(middle, Headings.ToRotation(heading), buildingsContainer);
            markOccupiedTiles(corner, size);
        }
    }

    /// <summary>The lower left corners of all squares of free tiles.</summary>
    private List<Vector2Int> getPossibleSpawnPoints(MapSidewalkPlaza plaza, int size) =>
        [.. plaza.TilePoints.Where(corner => isPossibleBuildingSpawnPoint(plaza, corner, size))];

    private bool isPossibleBuildingSpawnPoint(MapSidewalkPlaza plaza, Vector2Int corner, int size)
    {
        var bounds = plaza.Bounds;
        // Must come before the loop, which would otherwise read past the edge of the map.
        if (corner.x + size > bounds.x + bounds.width || corner.y + size > bounds.y + bounds.height)
            return false;
        for (int x = corner.x; x < corner.x + size; x++)
        {
            for (int y = corner.y; y < corner.y + size; y++)
            {
                if (!_free[x, y])
                    return false;
            }
        }
        return true;
    }

    /// <summary>Blocks the tiles under a building, and reserves a ring of pavement around it.</summary>
    private void markOccupiedTiles(Vector2Int corner, int size)
    {
        // A house of size 2 at (5, 5) takes tiles 4 to 7 on both axes out of _free, but blocks
        // only 5 and 6. At the edge of the map the ring is cut off.
        for (int x = Math.Max(corner.x - 1, 0); x <= Math.Min(corner.x + size, _map.width - 1); x++)
        {
            for (int y = Math.Max(corner.y - 1, 0); y <= Math.Min(corner.y + size, _map.height - 1); y++)
            {
                _free[x, y] = false;
                bool isUnderBuilding = x >= corner.x && x < corner.x + size && y >= corner.y && y < corner.y + size;
                // Only ever adds blocks, so a ring can't open a tile that was blocked before.
                _map.blockedTiles[x, y] |= isUnderBuilding;
            }
        }
    }

    /// <summary>Places a block of flats, unless it would block a way.</summary>
    private bool placeApartments(MapSidewalkPlaza plaza)
    {
        var flats = new int[_map.width, _map.height];
        // The squares may overlap, so together they cover each tile that belongs to at least one
        // free 2 by 2 square. Narrower parts of the plaza stay 0 and get no flats.
        foreach (var (x, y) in getPossibleSpawnPoints(plaza, 2))
            flats[x, y] = flats[x + 1, y] = flats[x, y + 1] = flats[x + 1, y + 1] = Flats;
        // Asks for all tiles at once and before anything is created, so that a refusal leaves the
        // plaza untouched for houses.
        if (!_ways.TryClose([.. plaza.TilePoints.Where(tile => flats[tile.x, tile.y] == Flats)]))
            return false;
        var container = buildingsContainer.AddChild("ApartmentContainer");
        var brush = Chance.value > 0.5f ? _site.prefabs.ApartmentsBrush : _site.prefabs.TallApartmentsBrush;
        // The brush may have no piece for a spot, which leaves a null that NarrowInnerFades checks
        // for.
        var placed = new MapGeneratorTileBrushPlacer(Flats, 0, brush)
            .ApplyBrush(flats, _map.blockedTiles,
                (piece, position, heading) => piece?.Create(position, Headings.ToRotation(heading), container));
        NarrowInnerFades(placed);
        List<AlphaFadeTrigger> parts = [];
        container.GetAllInChildren(parts);
        // Each trigger learns of all triggers in the block, itself included.
        foreach (var part in parts)
            part.parts = parts;
        return true;
    }

    /// <summary>Flats with others behind them have narrower triggers, because the others' triggers cover the ground beside them.</summary>
    private static void NarrowInnerFades(SceneObject?[,] flats)
    {
        // Stops one short of the edges because it looks at x + 1 and y + 1. Flats at (3, 3) are
        // narrowed only if both (4, 3) and (3, 4) are taken.
        for (int x = 0; x < flats.GetLength(0) - 1; x++)
        {
            for (int y = 0; y < flats.GetLength(1) - 1; y++)
            {
                if (flats[x + 1, y] != null && flats[x, y + 1] != null && flats[x, y]?.GetInChildren<AlphaFadeTrigger>() is { } fade)
                    fade.overSizeModificator = -0.1f;
            }
        }
    }
}
