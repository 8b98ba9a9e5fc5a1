namespace Grimsquad.Widgets;

/// <summary>Makes the cells of a grid as large as its rectangle allows, for a number of rows and columns.</summary>
public sealed class GridLayoutSizeAdjustor : Element
{
    public bool adjustableX, adjustableY;

    /// <summary>Follows the rectangle when that changes.</summary>
    public bool dynamic;
    public int rows = 1, columns = 1;

    private GridLayout _grid = null!;

    protected override void Awake()
    {
        _grid = Get<GridLayout>()!;
        UpdateCells();
    }

    protected override void Update()
    {
        if (dynamic)
            UpdateCells();
    }

    private void UpdateCells()
    {
        var (size, gap, padding) = (rectTransform.size, _grid.spacing, _grid.padding);
        if (adjustableX)
            _grid.cellSize.X = (size.X - padding.across - gap.X * (columns - 1)) / columns;
        if (adjustableY)
            _grid.cellSize.Y = (size.Y - padding.along - gap.Y * (rows - 1)) / rows;
    }
}
