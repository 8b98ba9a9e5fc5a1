namespace Grimsquad.Mapgen;

/// <summary>
/// Places a piece on each tile of a kind, chosen by the tiles around it. The first entry wins whose pattern
/// fits in one of its four rotations.
/// </summary>
public sealed class MapGeneratorBrush(params BrushPrefabsPattern[] patterns)
{
    public IReadOnlyList<BrushPrefabsPattern> BrushPrefabsPatterns { get; } = patterns;
}

/// <param name="AllowAnyRotation">Whether the piece is rotated at random instead of with its pattern.</param>
public sealed record BrushPrefabsPattern(MapGeneratorBrushPattern Pattern, WeightedFrequencyPrefabsContainer PrefabsContainer,
    bool AllowAnyRotation = false);

public enum TileRule
{
    DontCare,

    /// <summary>The neighbour's kind, as given to the brush.</summary>
    Match,

    /// <summary>The tile's own kind, or the end of the map.</summary>
    DontMatch,
}

/// <summary>Conditions for a tile and its eight neighbours.</summary>
public sealed class MapGeneratorBrushPattern
{
    /// <summary>
    /// Reads a pattern as an unrotated piece sees it: the row ahead (z), its own row and the row behind, each from left to right (x). "N"
    /// is the neighbour's kind, "=" the piece's own kind, and "." anything.
    /// </summary>
    public MapGeneratorBrushPattern(string ahead, string own, string behind)
    {
        string[] rows = [behind, own, ahead];
        for (int x = 0; x < 3; x++)
        {
            for (int y = 0; y < 3; y++)
            {
                TileRulesGrid[x, y] = rows[y][x] switch
                {
                    'N' => TileRule.Match,
                    '=' => TileRule.DontMatch,
                    '.' => TileRule.DontCare,
                    var other => throw new FormatException($"\"{other}\" is no rule for a tile; \"N\", \"=\" and \".\" are."),
                };
            }
        }
    }

    /// <summary>The rules, indexed by offset along x and y, each plus one.</summary>
    public TileRule[,] TileRulesGrid { get; } = new TileRule[3, 3];
}

/// <summary>Patterns for brushes. A brush must list them in this order.</summary>
public static class TilePatterns
{
    /// <summary>Neighbours on all four sides.</summary>
    public static readonly MapGeneratorBrushPattern Island = new(".N.", "N.N", ".N.");

    /// <summary>Neighbours ahead, left and right.</summary>
    public static readonly MapGeneratorBrushPattern Tip = new(".N.", "N.N", "...");

    /// <summary>Neighbours left and right.</summary>
    public static readonly MapGeneratorBrushPattern Strip = new("...", "N.N", "...");

    /// <summary>Neighbours ahead and right.</summary>
    public static readonly MapGeneratorBrushPattern OuterCorner = new(".N.", "..N", "...");

    /// <summary>A neighbour ahead.</summary>
    public static readonly MapGeneratorBrushPattern Edge = new(".N.", "...", "...");

    /// <summary>A neighbour only at the corner between ahead and right.</summary>
    public static readonly MapGeneratorBrushPattern InnerCorner = new("..N", "...", "...");

    /// <summary>Everything else.</summary>
    public static readonly MapGeneratorBrushPattern Any = new("...", "...", "...");
}
