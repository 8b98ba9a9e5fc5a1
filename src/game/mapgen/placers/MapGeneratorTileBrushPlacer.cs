namespace Grimsquad.Mapgen;

/// <summary>Applies a brush to a grid of tiles.</summary>
/// <param name="targetTileRule">A tile gets a piece if its code shares a part with this code.</param>
/// <param name="neighbourTileRule">The exact code of the tiles that patterns call neighbours.</param>
public sealed class MapGeneratorTileBrushPlacer(int targetTileRule, int neighbourTileRule, MapGeneratorBrush brush)
{
    private readonly record struct MapGeneratorRuleRotation(TileRule[,] RulePattern, int Rotation, BrushPrefabsPattern Entry);

    private readonly List<MapGeneratorRuleRotation> allPatternsList = addPatternsRotations(brush);

    /// <summary>
    /// Calls <paramref name="place"/> with template, position and heading for each tile that gets a piece. Returns the new objects by tile.
    /// </summary>
    /// <param name="replacedTiles">Tiles to leave out.</param>
    public SceneObject?[,] ApplyBrush(int[,] mapData, bool[,] replacedTiles, Func<Template?, Vector3, float, SceneObject?> place)
    {
        int width = mapData.GetLength(0), height = mapData.GetLength(1);
        var placed = new SceneObject?[width, height];
        for (int x = 0; x < width; x++)
        {
            for (int y = 0; y < height; y++)
            {
                if (replacedTiles[x, y] || (mapData[x, y] & targetTileRule) == 0)
                    continue;
                foreach (var (rules, heading, entry) in allPatternsList)
                {
                    if (!isTileMatchingPattern(mapData, x, y, rules))
                        continue;
                    int turn = entry.AllowAnyRotation ? Chance.Range(0, 4) * 90 : heading;
                    placed[x, y] = place(entry.PrefabsContainer.GetRandomPrefab(), CityPlan.ToWorld(new(x, y)), turn);
                    break;
                }
            }
        }
        return placed;
    }

    private bool isTileMatchingPattern(int[,] mapData, int x, int y, TileRule[,] rules)
    {
        for (int i = 0; i < 3; i++)
        {
            for (int j = 0; j < 3; j++)
            {
                if (rules[i, j] == TileRule.DontCare)
                    continue;
                var tile = new Vector2Int(x - 1 + i, y - 1 + j);
                bool isMatch = rules[i, j] == TileRule.Match;
                bool fits = MathUtils.IsOutOfBounds(tile, mapData) ? !isMatch
                    : mapData[tile.x, tile.y] == (isMatch ? neighbourTileRule : targetTileRule);
                if (!fits)
                    return false;
            }
        }
        return true;
    }

    private static List<MapGeneratorRuleRotation> addPatternsRotations(MapGeneratorBrush brush)
    {
        List<MapGeneratorRuleRotation> turned = [];
        foreach (var entry in brush.BrushPrefabsPatterns)
        {
            var rules = entry.Pattern.TileRulesGrid;
            for (int heading = 0; heading < 360; heading += 90)
            {
                turned.Add(new(rules, heading, entry));
                rules = rotatePattern(rules);
            }
        }
        return turned;
    }

    /// <summary>Rotates a pattern by a quarter turn clockwise.</summary>
    private static TileRule[,] rotatePattern(TileRule[,] rules)
    {
        var turned = new TileRule[3, 3];
        for (int i = 0; i < 3; i++)
        {
            for (int j = 0; j < 3; j++)
                turned[i, j] = rules[2 - j, i];
        }
        return turned;
    }
}
