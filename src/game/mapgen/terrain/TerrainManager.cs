namespace Grimsquad.Mapgen;

/// <summary>
/// Keeps ground under a player who walks without end. A fixed number of tiles is reused: those left behind are laid ahead again.
/// </summary>
public sealed class TerrainManager : Component
{
    private const int NoSlot = -1;

    public SceneObject playerGameObject = null!;

    /// <summary>An object with the position of the first cell, and the rotation of all cells.</summary>
    public SceneObject referenceTerrain = null!;

    public int TERRAIN_BUFFER_COUNT = 50;

    /// <summary>Number of cells shown on each side of the player's cell.</summary>
    public int spread = 1;
    public Template PrefabDistibutor = null!;

    /// <summary>Side of a cell in metres.</summary>
    public int TerrainSize = 33;

    private readonly Dictionary<(int i, int j), int> terrainUsage = [];
    private SceneObject[] terrainBuffer = [];
    private bool[] usedTiles = [], touchedTiles = [];

    /// <summary>The cell of each slot.</summary>
    private (int i, int j)[] _cells = [];
    private Vector3 referencePosition;
    private Quaternion referenceRotation;

    /// <summary>The cell in the middle of the visible ones. Null while any of these is missing.</summary>
    private (int i, int j)? _middle;

    protected override void Start()
    {
        referencePosition = referenceTerrain.transform.position;
        referenceRotation = referenceTerrain.transform.rotation;
        terrainBuffer = new SceneObject[TERRAIN_BUFFER_COUNT];
        usedTiles = new bool[TERRAIN_BUFFER_COUNT];
        touchedTiles = new bool[TERRAIN_BUFFER_COUNT];
        _cells = new (int, int)[TERRAIN_BUFFER_COUNT];
        for (int slot = 0; slot < terrainBuffer.Length; slot++)
            terrainBuffer[slot] = PrefabDistibutor.Create(configure: static tile => tile.SetActive(false));
    }

    protected override void Update()
    {
        var way = (playerGameObject.transform.position - referencePosition) / TerrainSize;
        var (i, j) = ((int)MathF.Round(way.X), (int)MathF.Round(way.Z));
        if (_middle == (i, j))
            return;
        _middle = (i, j);
        Array.Clear(touchedTiles);
        for (int di = -spread; di <= spread; di++)
        {
            for (int dj = -spread; dj <= spread; dj++)
                DropTerrainAt((i + di, j + dj));
        }
        ReclaimTiles();
    }

    private void DropTerrainAt((int i, int j) cell)
    {
        int slot = terrainUsage.GetValueOrDefault(cell, NoSlot);
        if (slot == NoSlot)
        {
            slot = Array.IndexOf(usedTiles, false);
            if (slot == NoSlot)
            {
                Debug.LogError("No more tiles, failing...");
                _middle = null;
                return;
            }
            (terrainUsage[cell], _cells[slot]) = (slot, cell);
            var tile = terrainBuffer[slot];
            tile.transform.position = referencePosition + new Vector3(cell.i, 0, cell.j) * TerrainSize;
            tile.transform.rotation = referenceRotation;
            tile.SetActive(true);
        }
        usedTiles[slot] = touchedTiles[slot] = true;
    }

    /// <summary>Releases tiles out of sight, but only if more are in use than are visible.</summary>
    private void ReclaimTiles()
    {
        int window = (2 * spread + 1) * (2 * spread + 1);
        if (usedTiles.AsSpan().Count(true) <= window)
            return;
        for (int slot = 0; slot < usedTiles.Length; slot++)
        {
            if (!usedTiles[slot] || touchedTiles[slot])
                continue;
            usedTiles[slot] = false;
            terrainUsage.Remove(_cells[slot]);
            terrainBuffer[slot].SetActive(false);
        }
    }
}
