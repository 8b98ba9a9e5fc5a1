namespace Grimsquad.Mapgen;

/// <summary>A city under construction: its plan, its theme, and the parents of its pieces.</summary>
public sealed class CitySite
{
    /// <summary>Tiles along each side of a merged cell.</summary>
    public const int TilesAlongCell = 5;

    private const float CellSide = TilesAlongCell * CityPlan.CellSize;

    public CitySite(CityPlan map, MapGeneratorPrefabs prefabs, SceneObject generator)
    {
        this.map = map;
        this.prefabs = prefabs;
        this.generator = generator;
        mergedCells = CreateCells();
    }

    public CityPlan map { get; }
    public MapGeneratorPrefabs prefabs { get; }

    /// <summary>The parent of everything that is built, at the world's origin.</summary>
    public SceneObject generator { get; }

    /// <summary>The map in cells of 5 x 5 tiles. The meshes in each cell are merged into one.</summary>
    public SceneObject[,] mergedCells { get; }

    /// <summary>Builds a piece, and adds it to the merged cell at its position.</summary>
    /// <param name="with">A tile whose cell gets the piece instead.</param>
    public SceneObject? Place(Template? template, Vector3 position, float heading = 0, bool isMirrored = false, Vector2Int? with = null)
    {
        var cell = CellAt(with is { } tile ? CityPlan.ToWorld(tile) : position);
        return template?.Create(position - cell.transform.localPosition, Headings.ToRotation(heading), cell,
            isMirrored ? static piece => piece.transform.localScale = new Vector3(-1, 1, 1) : null);
    }

    /// <summary>The merged cell at a point, or the nearest one for points outside the map.</summary>
    private SceneObject CellAt(Vector3 position)
    {
        int x = (int)MathF.Floor((position.X + CityPlan.CellSize / 2) / CellSide),
            y = (int)MathF.Floor((position.Z + CityPlan.CellSize / 2) / CellSide);
        return mergedCells[Math.Clamp(x, 0, mergedCells.GetLength(0) - 1), Math.Clamp(y, 0, mergedCells.GetLength(1) - 1)];
    }

    private SceneObject[,] CreateCells()
    {
        var container = generator.AddChild("CombinedMeshesContainer");
        var cells = new SceneObject[CellsAlong(map.width), CellsAlong(map.height)];
        for (int x = 0; x < cells.GetLength(0); x++)
        {
            for (int y = 0; y < cells.GetLength(1); y++)
            {
                string name = $"Combined mesh [({x},{y})]";
                cells[x, y] = container.AddChild(name, cell =>
                {
                    cell.layer = Layers.TerrainPlane;
                    cell.transform.localPosition = new Vector3((x + 0.5f) * CellSide - CityPlan.CellSize / 2, 0,
                        (y + 0.5f) * CellSide - CityPlan.CellSize / 2);
                    cell.Add<MeshCombine>(combine => combine.CombinedMeshContainerName = name);
                });
            }
        }
        return cells;
    }

    private static int CellsAlong(int tiles) => (tiles + TilesAlongCell - 1) / TilesAlongCell;
}
