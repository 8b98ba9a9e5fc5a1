/*
 * Works through the road network in passes, from asphalt to parking lines, guided by the tile
 * codes and markers of the CityPlan. The pass for pedestrian crossings also fills _occupied, which
 * the divider lines and sidewalk decorations consult, so it has to run before them. Each piece
 * reaches CitySite.Place through Place, flat markings by way of Paint, together with a tile to
 * merge with. Chance is seeded once at the start, so an added or removed draw changes the random
 * choices that follow.
 */
namespace Grimsquad.Mapgen;

/// <summary>Lays the asphalt and its markings, and places everything that stands along the roads.</summary>
public sealed class MapGeneratorRoadDetailsPlacer
{
    private const float roadPaintVerticalPosition = 0.05f;

    private readonly record struct PositionDirection(Vector2Int Position, Vector2Int Direction);

    /// <summary>
    /// The four arms of a crossing: the first tile relative to the crossing's marker, and the direction in which people cross.
    /// </summary>
    private static readonly PositionDirection[] Arms =
    [
        new(new(0, -1), Vector2Int.Right), new(new(-1, 1), Vector2Int.Down), new(new(2, 0), Vector2Int.Up), new(new(1, 2), Vector2Int.Left),
    ];

    private readonly CitySite _site;
    private readonly CityPlan _map;
    private readonly MapGeneratorPrefabs prefabs;

    /// <summary>Crossings and the tiles around them.</summary>
    private readonly bool[,] _occupied;

    public MapGeneratorRoadDetailsPlacer(CitySite site)
    {
        _site = site;
        _map = site.map;
        prefabs = site.prefabs;
        _occupied = new bool[_map.width, _map.height];
    }

    public void PlaceTiles()
    {
        Chance.Seed(_map.randomSeed);
        placeRoadTiles();
        placePedestrianCrossings();
        placeNarrowRoadsEndsArrows();
        placeNarrowRoadsStartsArrows();
        placeSkewedRoads();
        placeRoadDividerLines();
        placeSidewalkDecorations();
        placeParkingLines();
    }

    private void placeRoadTiles()
    {
        for (int x = 0; x < _map.width; x++)
        {
            for (int y = 0; y < _map.height; y++)
            {
                // The bit test also accepts codes that combine Road with other parts, whereas
                // IsRoad, used for the markings, wants the exact code.
                if ((_map.mapData[x, y] & TileCodes.Road) == 0 || _map.replacedTiles[x, y])
                    continue;
                var road = prefabs.RoadPrefabs.GetRandomPrefab();
                Place(road, CityPlan.ToWorld(new(x, y)), Chance.Range(0, 4) * 90);
            }
        }
    }

    private void placePedestrianCrossings()
    {
        foreach (var crossing in _map.markers.intersections)
        {
            foreach (var (position, direction) in Arms)
                PlaceCrossing(crossing + position, direction);
            // Covers 4 x 4 tiles, the crossing and a ring around it, whether or not anything was
            // painted: a marker at (10, 10) occupies 9 to 12 on both axes.
            for (int x = crossing.x - 1; x <= crossing.x + 2; x++)
            {
                for (int y = crossing.y - 1; y <= crossing.y + 2; y++)
                {
                    if (!MathUtils.IsOutOfBounds(new(x, y), _occupied))
                        _occupied[x, y] = true;
                }
            }
        }
    }

    /// <summary>Paints a crossing over a two-lane arm if there is free ground on both sides.</summary>
    private void PlaceCrossing(Vector2Int first, Vector2Int direction)
    {
        // For the first arm of a marker at (10, 10), first is (10, 9) and second (11, 9). As
        // behind points away from the crossing, beside holds (9, 9), (12, 9), (9, 8) and (12, 8).
        var second = first + direction;
        var behind = MathUtils.RotateVector2Int(direction, -90);
        ReadOnlySpan<Vector2Int> beside = [first - direction, second + direction, first - direction + behind, second + direction + behind];
        if (!IsRoad(first) || !IsRoad(second) || IsBlocked(first) || IsBlocked(second))
            return;
        foreach (var tile in beside)
        {
            if (IsRoad(tile) || IsBlocked(tile))
                return;
        }
        int heading = MathUtils.Vector2IntToRotation(direction);
        Paint(prefabs.PedestrianCrossingPrefab, CityPlan.ToWorld(first), heading);
        Paint(prefabs.PedestrianCrossingPrefab, CityPlan.ToWorld(second), heading);
        // The lights stand between the two lanes; without the given tile, the rounding in Place
        // could merge them with second instead of first.
        Place(prefabs.TrafficLights, (CityPlan.ToWorld(first) + CityPlan.ToWorld(second)) / 2,
            MathUtils.Vector2IntToRotation(-behind), with: first);
    }

    private void placeNarrowRoadsEndsArrows()
    {
        var ends = _map.markers.narrowRoadsEnds;
        for (int i = 0; i < ends.Count; i += 2)
        {
            // The list holds pairs: the last tile of a narrow road and the tile after it, which
            // may lie outside the map.
            var (last, next) = (ends[i], ends[i + 1]);
            if (MathUtils.IsOutOfBounds(next, _map.mapData))
                continue;
            int turn = _map.roadDirectionMap[last.x, last.y] - _map.roadDirectionMap[next.x, next.y];
            if (turn % 90 != 0)
                continue;
            int heading = MathUtils.Vector2IntToRotation(next - last);
            // Directions are in degrees, so the same turn shows up as 90 (from 90 to 0) or as -270
            // (from 0 to 270). Both mirror the arrow, while -90 and 270 leave it as it is.
            Paint(prefabs.ChangeDirectionArrowPrefab, CityPlan.ToWorld(last), heading, isMirrored: turn is 90 or -270);
            if (Chance.value > 0.1f)
                Place(prefabs.GiveWaySignPrefab, CityPlan.ToWorld(last), heading);
        }
    }

    private void placeNarrowRoadsStartsArrows()
    {
        foreach (var start in _map.markers.narrowRoadsStarts)
            Paint(prefabs.ForwardDirectionArrowPrefab, CityPlan.ToWorld(start), _map.roadDirectionMap[start.x, start.y]);
    }

    private void placeSkewedRoads()
    {
        var shifts = _map.markers.distortions;
        for (int i = 0; i < shifts.Count; i += 2)
        {
            // Tiles (4, 7) and (5, 8) give dx = dy = 1, hence heading 90 and a mirrored piece;
            // with (5, 6) as the second tile it isn't mirrored. The order within a pair doesn't
            // matter, as both signs flip together.
            var (dx, dy) = shifts[i + 1] - shifts[i];
            bool runsAlongX = Math.Abs(dx) == 1;
            Place(prefabs.DistortedRoadPrefab, (CityPlan.ToWorld(shifts[i]) + CityPlan.ToWorld(shifts[i + 1])) / 2,
                runsAlongX ? 90 : 0, isMirrored: runsAlongX ? dx * dy > 0 : dx * dy < 0);
        }
    }

    private void placeRoadDividerLines()
    {
        foreach (var crossing in _map.markers.intersections)
        {
            // The lines towards the other two sides start at the neighbouring crossings and exits.
            for (int i = 0; i < 2; i++)
            {
                var (position, direction) = Arms[i];
                var away = MathUtils.RotateVector2Int(direction, -90);
                // Starts one tile beyond the arm, because the arm itself is in _occupied and would
                // end the line at once.
                if (Chance.value > 0.2f)
                    placeRoadDividersInDirection(crossing + position + away, away);
            }
        }
        var exits = _map.markers.exitRoads;
        for (int i = 0; i < exits.Count; i += 2)
        {
            // Lines from crossings run only towards lower x or y, so a road that leaves by a far
            // edge has to be started from that edge.
            bool isOnFarEdge = exits[i].x == _map.width - 1 || exits[i].y == _map.height - 1;
            // The direction is derived so that side, a further 90 degrees on, leads from the first
            // tile of the pair to the second, the other lane. Swapping the pair would reverse the
            // line.
            if (isOnFarEdge && Chance.value > 0.1f)
                placeRoadDividersInDirection(exits[i], MathUtils.RotateVector2Int(exits[i] - exits[i + 1], 90));
        }
    }

    /// <summary>Paints the middle line of a two-lane road, with its sideways shifts, until the road widens or ends.</summary>
    private void placeRoadDividersInDirection(Vector2Int tile, Vector2Int direction)
    {
        var side = MathUtils.RotateVector2Int(direction, 90);
        if (!IsRoad(tile) || !IsRoad(tile + side))
            return;
        List<Vector2Int> line = [];
        bool isStraight = true;
        for (; !MathUtils.IsOutOfBounds(tile, _occupied) && !_occupied[tile.x, tile.y]; tile += direction)
        {
            bool isRoad = IsFreeRoad(tile), hasOtherLane = IsFreeRoad(tile + side);
            if (isRoad && hasOtherLane)
            {
                line.Add(tile);
                continue;
            }
            // The road has shifted by one lane, so the line follows it sideways and leaves both
            // ends of the shift bare. If a line towards higher y meets the shift at y = 8, the
            // tile at 7 is removed, 8 is never added, and paint resumes at 9.
            if (isRoad && IsFreeRoad(tile - side))
                tile -= side;
            else if (hasOtherLane && IsFreeRoad(tile + side * 2))
                tile += side;
            else
                break;
            isStraight = false;
            if (line.Count > 0)
                line.RemoveAt(line.Count - 1);
        }

        int heading = MathUtils.Vector2IntToRotation(direction);
        foreach (var at in line)
        {
            var own = prefabs.RoadDividerLinesPrefabs.GetRandomPrefab();
            var other = prefabs.RoadDividerLinesPrefabs.GetRandomPrefab();
            Paint(own, CityPlan.ToWorld(at), heading);
            Paint(other, CityPlan.ToWorld(at + side), heading + 180, with: at);
        }
        // A piece takes two tiles and one stays open before the next, so only lengths of 2, 5, 8
        // and so on begin and end with a piece. With 5, pieces start at index 0 and 3.
        if (isStraight && line.Count % 3 == 2)
            PlaceTreeDividers(line, side, direction);
    }

    private void PlaceTreeDividers(List<Vector2Int> line, Vector2Int side, Vector2Int direction)
    {
        for (int i = 0; i < line.Count - 1; i += 3)
        {
            if (!IsBlocked(line[i]) && !IsBlocked(line[i] + side))
                Place(prefabs.RoadTreesDividerPrefab, CityPlan.ToWorld(line[i]) + CityPlan.ToWorld(side + direction) / 2,
                    MathUtils.Vector2IntToRotation(direction));
        }
    }

    private void placeSidewalkDecorations()
    {
        var (variety, all) = (new Variety(), prefabs.SidewalksDecorationPrefabs);
        for (int x = 1; x < _map.width - 1; x++)
        {
            for (int y = 1; y < _map.height - 1; y++)
            {
                var tile = new Vector2Int(x, y);
                // The random draw comes first, so each inner tile uses one up whether or not it is
                // suitable.
                if (Chance.value <= 0.8f || !canPlaceSidewalkDecoration(tile, out var road))
                    continue;
                var place = CityPlan.ToWorld(tile);
                int chosen = variety.Choose(all.GetRandomIndex(), all.Prefabs.Count, i => all.Prefabs[i]?.name, new(place.X, place.Z));
                Place(all.Prefabs[chosen], place, MathUtils.Vector2IntToRotation(road));
            }
        }
    }

    /// <summary>Whether a free tile of pavement has a road on exactly one side.</summary>
    private bool canPlaceSidewalkDecoration(Vector2Int tile, out Vector2Int road)
    {
        road = default;
        if (_map.mapData[tile.x, tile.y] != TileCodes.Sidewalk || _occupied[tile.x, tile.y] || IsBlocked(tile))
            return false;
        int roads = 0;
        foreach (var direction in Vector2Int.Sides)
        {
            if (!IsFreeRoad(tile + direction) || IsBlocked(tile + direction))
                continue;
            road = direction;
            roads++;
        }
        // The direction is that of the last road found, so it is only clear with a count of one; a
        // corner between two roads is refused.
        return roads == 1;
    }

    private void placeParkingLines()
    {
        // The line lies halfway to the next tile in that direction, at right angles to it.
        foreach (var (tile, along) in _map.markers.ParkingPairs())
            Paint(prefabs.ParkingLinesPrefab, CityPlan.ToWorld(tile) + CityPlan.ToWorld(along) * 0.5f,
                MathUtils.Vector2IntToRotation(along) + 90);
    }

    private void Paint(Template? template, Vector3 position, float heading, bool isMirrored = false, Vector2Int? with = null) =>
        Place(template, position with { Y = roadPaintVerticalPosition }, heading, isMirrored, with);

    /// <summary>Merges a piece between two tiles with the lower one, unless another tile is given.</summary>
    private void Place(Template? template, Vector3 position, float heading, bool isMirrored = false, Vector2Int? with = null) =>
        _site.Place(template, position, heading, isMirrored,
            with ?? new((int)(position.X / CityPlan.CellSize), (int)(position.Z / CityPlan.CellSize)));

    private bool IsRoad(Vector2Int tile) => !MathUtils.IsOutOfBounds(tile, _map.mapData) && _map.mapData[tile.x, tile.y] == TileCodes.Road;

    private bool IsFreeRoad(Vector2Int tile) => IsRoad(tile) && !_occupied[tile.x, tile.y];

    /// <summary>
    /// Tiles outside the map are neither road nor blocked, so PlaceCrossing takes them for free
    /// ground.
    /// </summary>
    private bool IsBlocked(Vector2Int tile) => !MathUtils.IsOutOfBounds(tile, _map.mapData) && _map.blockedTiles[tile.x, tile.y];
}
