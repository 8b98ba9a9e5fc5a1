namespace Grimsquad.Widgets;

/// <summary>Fits the cells of a grid into its rectangle, for a given number of rows and columns.</summary>
public sealed class GridLayoutSizeAdjustor : Element
{
    public bool adjustableX, adjustableY;

    /// <summary>Whether the cells follow later changes of the rectangle.</summary>
    [ExternalOnly] public bool dynamic;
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
        var size = rectTransform.size;
        var gap = _grid.spacing;
        var padding = _grid.padding;
        if (adjustableX)
            _grid.cellSize.X = (size.X - padding.across - gap.X * (columns - 1)) / columns;
        if (adjustableY)
            _grid.cellSize.Y = (size.Y - padding.along - gap.Y * (rows - 1)) / rows;
    }
}
