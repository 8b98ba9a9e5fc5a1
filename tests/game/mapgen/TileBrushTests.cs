/*
 * Checks how a brush picks a piece for each tile from the kinds of tiles around it, and how random
 * containers and decorations use their templates. ApplyBrush goes over the map, compares the
 * neighbours with the patterns in their four turns and reports each piece through a callback,
 * which the tests use to note names and headings instead of building anything. The callbacks
 * return null, as no object is made.
 */
using Grimsquad.Mapgen;

namespace Grimsquad.Tests.Mapgen;

public class TileBrushTests
{
    /// <summary>
    /// The codes are single bits, so a tile can carry a mix of them.
    /// </summary>
    private const int Own = 1, Other = 4;

    /// <summary>
    /// The special patterns stand before the general ones. Any comes last, so that it gets what no
    /// other pattern fits.
    /// </summary>
    private static readonly MapGeneratorBrush Brush = new(
        Entry("island", TilePatterns.Island), Entry("tip", TilePatterns.Tip), Entry("strip", TilePatterns.Strip),
        Entry("corner", TilePatterns.OuterCorner),
        Entry("edge", TilePatterns.Edge), Entry("inner", TilePatterns.InnerCorner), Entry("any", TilePatterns.Any));

    /// <summary>Each pattern is seen from above. The test checks the piece in its middle.</summary>
    [Theory]
    [InlineData("edge 0", "###", "...", "...")]
    [InlineData("edge 90", "..#", "..#", "..#")]
    [InlineData("edge 180", "...", "...", "###")]
    [InlineData("edge 270", "#..", "#..", "#..")]
    [InlineData("corner 0", "###", "..#", "..#")]
    [InlineData("corner 90", "..#", "..#", "###")]
    [InlineData("inner 0", "..#", "...", "...")]
    [InlineData("inner 270", "#..", "...", "...")]
    [InlineData("strip 0", "#.#", "#.#", "#.#")]
    [InlineData("strip 90", "###", "...", "###")]
    [InlineData("tip 90", "###", "..#", "###")]
    [InlineData("island 0", "###", "#.#", "###")]
    [InlineData("any 0", "...", "...", "...")]
    public void APieceIsTurnedTowardsItsNeighbours(string expected, params string[] rows)
    {
        var tiles = new int[3, 3];
        for (int x = 0; x < 3; x++)
        {
            // The first string is the far row, while y grows away from the viewer, so the rows are
            // read backwards: rows[0] fills y = 2.
            for (int y = 0; y < 3; y++)
                tiles[x, y] = rows[2 - y][x] == '#' ? Other : Own;
        }
        string? middle = null;
        new MapGeneratorTileBrushPlacer(Own, Other, Brush).ApplyBrush(tiles, new bool[3, 3], (piece, position, heading) =>
        {
            // The callback also comes for other tiles. The middle one, (1, 1), lies at (5, 0, 5),
            // as a tile is 5 wide.
            if (position == new Vector3(5, 0, 5))
                middle = $"{piece} {heading}";
            return null;
        });
        Assert.Equal(expected, middle);
    }

    [Fact]
    public void TheEndOfTheMapCountsAsTheTilesOwnKind()
    {
        MapGeneratorBrush brush = new(Entry("neighbour", TilePatterns.Edge), Entry("all alike", new("===", "===", "===")));
        List<string> placed = [];
        // On a map of two by two, each tile touches the three others. The corner with the code 1 |
        // 8 = 9 therefore affects the other three, and it isn't plain Own itself.
        var tiles = new int[2, 2] { { Own, Own }, { Own, Own | 8 } };
        new MapGeneratorTileBrushPlacer(Own, Other, brush).ApplyBrush(tiles, new bool[2, 2], (piece, _, _) =>
        {
            placed.Add($"{piece}");
            return null;
        });
        Assert.Empty(placed); // one of the four neighbours has a mixed code, which matches neither kind

        tiles[1, 1] = Own;
        // The second array marks tiles that are taken already. One of the four is, so three pieces
        // are placed, and the places beyond the map let the pattern of equal tiles fit at the
        // edge.
        new MapGeneratorTileBrushPlacer(Own, Other, brush)
            .ApplyBrush(tiles, new bool[2, 2] { { false, true }, { false, false } }, (piece, _, _) =>
            {
                placed.Add($"{piece}");
                return null;
            });
        Assert.Equal(["all alike", "all alike", "all alike"], placed);
    }

    [Fact]
    public void TemplatesWithoutFrequencyAreNeverDrawn()
    {
        Template first = new("first", static _ => { }), never = new("never", static _ => { });
        // The weights add up to 4, and a null entry is a draw that yields nothing. The first
        // template has 1 part in 4, about 1000 of 4000 draws.
        WeightedFrequencyPrefabsContainer container = new((first, 1), (never, 0), (null, 3));
        Chance.Seed(1);
        var draws = Enumerable.Range(0, 4000).Select(_ => container.GetRandomPrefab()).ToList();
        Assert.DoesNotContain(never, draws);
        Assert.InRange(draws.Count(draw => draw == first), 900, 1100);
    }

    [Fact]
    public void ADecorationIsPlacedWhereItsTemplateSays()
    {
        Template hat = new("Hat", static hat => hat.transform.localPosition = new Vector3(0, 2, 0));
        SceneObject Dress(Template? what) => new("Piece", piece =>
        {
            piece.transform.position = new Vector3(5, 0, 0);
            piece.Add<RandomDecorationSpawner>(spawner => spawner.Prefabs = new((what, 1)));
        });
        // The piece's (5, 0, 0) and the template's own offset of (0, 2, 0) add up, so the hat must
        // be a child that keeps its local position.
        Assert.Equal(new Vector3(5, 2, 0), Dress(hat).transform[0].position);
        Assert.Equal(0, Dress(null).transform.childCount);
    }

    /// <summary>
    /// The container holds a single template, which makes the draw certain, and the template's name
    /// tells the tests which pattern was matched.
    /// </summary>
    private static BrushPrefabsPattern Entry(string name, MapGeneratorBrushPattern pattern) =>
        new(pattern, new(new Template(name, static _ => { })));
}
