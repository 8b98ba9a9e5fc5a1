/*
 * Moves a walker about and checks which ground tiles two managers keep around it, a block of three
 * by three cells with the walker's cell in the middle. TerrainManager works with a fixed stock of
 * tiles and moves them, while TerrainManagerNyr makes tiles as they are needed and switches off
 * those left behind. The Tile template notes each object it makes in tiles, and Shown reads the
 * active ones from there.
 */
using Grimsquad.Mapgen;

namespace Grimsquad.Tests.Mapgen;

public sealed class TerrainTests : WorldFixture
{
    private readonly SceneObject walker = new("Walker"), origin = new("Origin");
    private readonly List<SceneObject> tiles = [];

    /// <summary>
    /// The action given to the template runs for each object made from it, so the list grows in the
    /// order of creation.
    /// </summary>
    private Template Tile => new("Tile", tiles.Add);

    private (float, float)[] Shown() =>
        [.. tiles.Where(tile => tile.activeSelf).Select(tile => (tile.transform.position.X, tile.transform.position.Z)).Order()];

    [Fact]
    public void TilesAreLaidAheadOfThePlayer()
    {
        new SceneObject("Ground").Add<TerrainManager>(ground =>
            (ground.playerGameObject, ground.referenceTerrain, ground.PrefabDistibutor, ground.TerrainSize, ground.TERRAIN_BUFFER_COUNT) =
                (walker, origin, Tile, 10, 18));
        (float, float)[] Around(int x) =>
            [.. from i in Enumerable.Range(-1, 3) from j in Enumerable.Range(-1, 3) select ((x + i) * 10f, j * 10f)];
        // Single steps there and back, then a jump from cell 0 to 9, where none of the old tiles
        // can stay.
        foreach (int x in (int[])[0, 1, 2, 1, 0, 9])
        {
            walker.transform.position = new Vector3(x * 10, 0, 0);
            RunFrames(2);
            Assert.Equal(Around(x), Shown());
        }
        // Six moves later the stock is still 18, so tiles were reused.
        Assert.Equal(18, tiles.Count);
    }

    [Fact]
    public void AShortageOfTilesIsReported()
    {
        new SceneObject("Ground").Add<TerrainManager>(ground =>
            (ground.playerGameObject, ground.referenceTerrain, ground.PrefabDistibutor, ground.TERRAIN_BUFFER_COUNT) =
                (walker, origin, Tile, 5));
        RunFrames(1);
        // Nine cells need a tile and five tiles exist, so four errors are reported, one for each
        // cell left empty.
        Assert.Equal((5, 4), (Shown().Length, errors.Count));
        errors.Clear();
    }

    [Fact]
    public void TilesBehindThePlayerAreSwitchedOff()
    {
        new SceneObject("Ground").Add<TerrainManagerNyr>(ground =>
            (ground.playerGameObject, ground.referenceTerrain, ground.PrefabDistibutor) = (walker, origin, Tile));
        RunFrames(1);
        Assert.Equal(("Terrain [-1.-1]", "Terrain [1.1]", 9), (tiles[0].name, tiles[8].name, tiles.Count));
        walker.transform.position = new Vector3(-0.1f, 0, 250); // cell -1, 2
        RunFrames(2);
        // The new block spans cells -2 to 0 and 1 to 3. Two of its nine cells, (-1, 1) and (0, 1),
        // have tiles from before, so seven are added: 9 + 7 = 16.
        Assert.Equal((16, "Terrain [0.3]"), (tiles.Count, tiles[^1].name));
    }
}
