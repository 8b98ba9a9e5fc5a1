/*
 * Update turns the player's position into a cell and stops there until that cell changes. Then it
 * switches off the tiles two cells away and has ShowAround lay or wake the 3 x 3 around the
 * player. Tiles are kept in terrainUsageData by cell and never removed, so coming back reuses
 * them, while their number grows with the ground explored.
 */
namespace Grimsquad.Mapgen;

/// <summary>
/// Keeps ground under a player who walks without end. Every tile stays where it was first needed, and is switched off
/// while the player is elsewhere.
/// </summary>
public sealed class TerrainManagerNyr : Component
{
    /// <summary>
    /// Distances in cells from the middle. After a step of one cell the old square reaches 2 from
    /// the new middle, so Known must stay Shown + 1.
    /// </summary>
    private const int Shown = 1, Known = 2;

    public SceneObject playerGameObject = null!;

    /// <inheritdoc cref="TerrainManager.referenceTerrain"/>
    public SceneObject referenceTerrain = null!;
    public Template PrefabDistibutor = null!;

    /// <summary>Side of a cell in metres.</summary>
    public int TerrainSize = 100;

    private readonly Dictionary<(int i, int j), SceneObject> terrainUsageData = [];
    private Vector3 referencePosition;
    private Quaternion referenceRotation;
    private (int i, int j)? _middle;

    protected override void Start()
    {
        referencePosition = referenceTerrain.transform.position;
        referenceRotation = referenceTerrain.transform.rotation;
        // Leaves _middle null, so the first Update still lays the ground where the player really
        // is.
        ShowAround(0, 0);
    }

    protected override void Update()
    {
        var way = (playerGameObject.transform.position - referencePosition) / TerrainSize;
        // Rounds down below zero too: 10 m before the reference is -0.1, so cell -1. A tile's
        // position is therefore its cell's lowest corner.
        var (i, j) = ((int)MathF.Floor(way.X), (int)MathF.Floor(way.Z));
        if (_middle == (i, j))
            return;
        _middle = (i, j);
        for (int di = -Known; di <= Known; di++)
        {
            for (int dj = -Known; dj <= Known; dj++)
            {
                if (Math.Max(Math.Abs(di), Math.Abs(dj)) == Known && terrainUsageData.TryGetValue((i + di, j + dj), out var tile))
                    tile.SetActive(false);
            }
        }
        ShowAround(i, j);
    }

    private void ShowAround(int i, int j)
    {
        for (int x = i - Shown; x <= i + Shown; x++)
        {
            for (int z = j - Shown; z <= j + Shown; z++)
            {
                if (!terrainUsageData.TryGetValue((x, z), out var tile))
                {
                    var place = referencePosition + new Vector3(x, 0, z) * TerrainSize;
                    tile = terrainUsageData[(x, z)] = PrefabDistibutor.Create(place, referenceRotation);
                    tile.name = $"Terrain [{x}.{z}]";
                }
                tile.SetActive(true);
            }
        }
    }
}
