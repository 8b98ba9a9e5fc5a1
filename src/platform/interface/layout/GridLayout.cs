/*
 * Lays out items in a grid; preferred height and arrangement take columns and rows from the same
 * helpers, so they agree for equal widths. Items are collected first, because the row count
 * depends on them.
 */
namespace Grimsquad.Platform;

/// <summary>Arranges children in cells of equal size, row by row from the upper left.</summary>
public sealed class GridLayout : Layout
{
    public Vector2 cellSize = new(100);
    public Vector2 spacing;

    /// <summary>The number of columns; 0 for as many as fit.</summary>
    public int columns;

    public override float preferredWidth
    {
        get
        {
            CollectItems();
            int count = columns > 0 ? Math.Min(columns, items.Count) : items.Count;
            return padding.across + Length(count, cellSize.X, spacing.X);
        }
    }

    public override float PreferredHeight(float width)
    {
        CollectItems();
        return padding.along + Length(Rows(ColumnsIn(width)), cellSize.Y, spacing.Y);
    }

    private protected override void Arrange(Rect within)
    {
        CollectItems();
        var inner = Inner(within);
        int across = ColumnsIn(within.width);
        // Counts only occupied columns, so a single short row is aligned as a block.
        float x = inner.left + (inner.width - Length(Math.Min(across, items.Count), cellSize.X, spacing.X)) * alignment.X;
        float top = inner.top - (inner.height - Length(Rows(across), cellSize.Y, spacing.Y)) * alignment.Y;
        for (int i = 0; i < items.Count; i++)
        {
            // With 3 columns, item 5 lands in column 2, row 1, counted from 0.
            var cell = new Vector2(i % across, i / across) * (cellSize + spacing);
            Put(items[i], new Rect(x + cell.X, top - cell.Y - cellSize.Y, cellSize.X, cellSize.Y));
        }
    }

    /// <summary>
    /// One spacing is added because the last cell has none after it: 320 wide, unpadded, with cells
    /// of 100 and gaps of 10 gives 330 / 110 = 3. The 0.01 absorbs rounding errors.
    /// </summary>
    private int ColumnsIn(float width) =>
        columns > 0 ? columns : Math.Max(1, (int)((width - padding.across + spacing.X + 0.01f) / Math.Max(1, cellSize.X + spacing.X)));

    /// <summary>
    /// Rounds up: 7 items in 3 columns need 3 rows.
    /// </summary>
    private int Rows(int across) => (items.Count + across - 1) / across;

    private static float Length(int count, float cell, float gap) => count * cell + Math.Max(0, count - 1) * gap;
}
