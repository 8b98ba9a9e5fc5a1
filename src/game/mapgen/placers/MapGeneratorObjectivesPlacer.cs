/*
 * Chooses key points one after another, each time marking the tiles around the new point so that
 * the next search avoids them. PlaceTiles seeds Chance, collects the player's tile and then the
 * objectives' tiles, and moves the objects in that same order. The marks go into _taken, which
 * only this class reads, and into the shared map.blockedTiles, where placers that run later find
 * them.
 */
namespace Grimsquad.Mapgen;

/// <summary>Finds separate places for the player and the objectives, and keeps the ground around them free.</summary>
public sealed class MapGeneratorObjectivesPlacer(CityPlan map)
{
    /// <summary>
    /// A search normally needs a clear 3 x 3 block, so the distances add up: a point at x = 10
    /// takes columns 7 to 13, and the next point in the same row can be at 15 at the earliest.
    /// </summary>
    private const int FreeAround = 1, ApartAround = 3;

    /// <summary>Tiles on which no further objective may lie.</summary>
    private readonly bool[,] _taken = new bool[map.width, map.height];

    /// <summary>
    /// Moves the objectives' objects to their places. Returns the player's start tile, followed by a tile for each place of an objective.
    /// </summary>
    public List<Vector2Int> PlaceTiles(MapOrder order)
    {
        Chance.Seed(map.randomSeed);
        var keyPoints = findAndMarkMissionKeyPoints(order);
        // Index 0 is the player's. Objects and places are matched by order alone, so an objective
        // with more or fewer objects than its placeCount would shift the places of those after it.
        int next = 1;
        foreach (var objective in order.objectives)
        {
            foreach (var item in objective.objects)
                item.transform.position = CityPlan.ToWorld(keyPoints[next++]);
        }
        return keyPoints;
    }

    private List<Vector2Int> findAndMarkMissionKeyPoints(MapOrder order)
    {
        // A start tile of (0, 0) counts as not given.
        var playerPoint = order.startTile == default ? findRandomSpawnPoint(onlyPlazaTile: false) : order.startTile;
        markSpawnPoint(playerPoint);
        List<Vector2Int> keyPoints = [playerPoint];

        var given = order.objectiveTiles;
        if (given.Count > 0 && given.Count != order.objectives.Sum(objective => objective.placeCount))
        {
            Debug.LogError("Wrong amount of objectives spawn points defined in configuration");
            given = [];
        }
        int next = 0;
        foreach (var objective in order.objectives)
        {
            for (int i = 0; i < objective.placeCount; i++)
            {
                if (objective.needsNoPlace)
                {
                    // The filler keeps the list in step with the index in PlaceTiles.
                    keyPoints.Add(default);
                    continue;
                }
                var point = given.Count > 0 ? given[next++] : findRandomSpawnPoint(map.settings.SpawnObjectivesOnPlazasOnly);
                markSpawnPoint(point);
                keyPoints.Add(point);
            }
        }
        return keyPoints;
    }

    /// <summary>Picks a free place. If there are none left, roads are allowed, and then places side by side.</summary>
    private Vector2Int findRandomSpawnPoint(bool onlyPlazaTile)
    {
        List<Vector2Int> candidates = FindPlaces(onlyPlazaTile, mustBeApart: true);
        if (candidates.Count == 0)
            candidates = FindPlaces(onlyPlazaTile: false, mustBeApart: true);
        if (candidates.Count == 0)
            candidates = FindPlaces(onlyPlazaTile: false, mustBeApart: false);
        return Chance.Pick(candidates);
    }

    private List<Vector2Int> FindPlaces(bool onlyPlazaTile, bool mustBeApart)
    {
        // isValidSpawnPoint reads the neighbours without a bounds check, so this margin must be at
        // least 1.
        int edge = map.settings.ObjectivesSpawnPointsMapEdgeBounds;
        List<Vector2Int> places = [];
        for (int x = edge; x < map.width - edge; x++)
        {
            for (int y = edge; y < map.height - edge; y++)
            {
                if (isValidSpawnPoint(x, y, onlyPlazaTile, mustBeApart))
                    places.Add(new(x, y));
            }
        }
        return places;
    }

    private bool isValidSpawnPoint(int x, int y, bool onlyPlazaTile, bool mustBeApart)
    {
        for (int i = x - 1; i <= x + 1; i++)
        {
            for (int j = y - 1; j <= y + 1; j++)
            {
                int code = map.mapData[i, j];
                bool isFirm = code != TileCodes.Water && !(onlyPlazaTile && code == TileCodes.Road);
                bool isFree = !map.blockedTiles[i, j] && !_taken[i, j];
                // Without mustBeApart, only water and, if asked, roads rule a place out; blocked
                // and taken tiles are then ignored.
                if (!isFirm || mustBeApart && !isFree)
                    return false;
            }
        }
        return true;
    }

    private void markSpawnPoint(Vector2Int point)
    {
        markBlockedTilesAroundSpawnPoint(map.blockedTiles, point, FreeAround);
        markBlockedTilesAroundSpawnPoint(_taken, point, ApartAround);
    }

    private static void markBlockedTilesAroundSpawnPoint(bool[,] grid, Vector2Int point, int reach)
    {
        for (int x = Math.Max(point.x - reach, 0); x <= Math.Min(point.x + reach, grid.GetLength(0) - 1); x++)
        {
            for (int y = Math.Max(point.y - reach, 0); y <= Math.Min(point.y + reach, grid.GetLength(1) - 1); y++)
                grid[x, y] = true;
        }
    }
}
