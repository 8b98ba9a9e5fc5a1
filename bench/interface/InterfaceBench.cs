/*
 * Fills a canvas with rows in a grid, then times 3000 frames of layout and 3000 paints as two
 * separate series. The canvas has to stand before the first frame is timed, and the painter's
 * quads and draw calls are read after its last paint.
 */
namespace Grimsquad.Bench;

/// <summary>Measures a full screen in a frame: its layout, and the list of everything to draw.</summary>
internal static class InterfaceBench
{
    /// <summary>
    /// A row counts itself, the icon, the text, the button with its label and the windows: 1 + 1 +
    /// 1 + 2 + 1 = 6. This only feeds the printed count of 498, so it has to follow when a row's
    /// content changes.
    /// </summary>
    private const int Rows = 83, ElementsInRow = 6;

    public static void Run(string[] args)
    {
        Screen.Set(1920, 1080);
        List<Text> numbers = [];
        Canvas.Create("Canvas", canvas =>
        {
            // Six cells and five gaps take 6 * 300 + 5 * 8 = 1840 of 1920 across. 83 rows need 14
            // lines, 14 * 60 + 13 * 8 = 944 of 1080 down.
            canvas.Add<GridLayout>(grid => (grid.cellSize, grid.spacing, grid.columns) = (new Vector2(300, 60), new Vector2(8), 6));
            for (int i = 0; i < Rows; i++)
            {
                canvas.AddRect("Row", default, row =>
                {
                    row.Add<RowFace>();
                    row.Add<RowLayout>(layout => (layout.padding, layout.spacing, layout.stretches) = (new Padding(8), 8, true));
                    row.AddIcon(Icons.Coin.solid, Place.Left(0, 0, 40, 40));
                    numbers.Add(row.AddText($"Row {i}", Lettering.Small, Place.Left(0, 0, 60)));
                    row.AddButton("Buy", ButtonKind.Ordinary, Place.Left(0, 0, 100, 44)); // two elements, with its label
                    row.AddWindows(4, 2.5f, Place.Left(0, 0, 60, 20));
                });
            }
        });

        // Letters take up room in the atlas as in a window, but are blank.
        Atlas.drawLetter = static (_, _, height) => new LetterImage(new byte[height * height / 2], height / 2, height, 0, 0);
        var painter = new Painter();
        var (layout, layoutSlow, layoutBytes) = Measure.Time(3000, static () => World.Frame(1 / 60f));
        var (paint, paintSlow, paintBytes) = Measure.Time(3000, () => Interface.Paint(painter));
        Measure.Print(new
        {
            elements = Rows * ElementsInRow,
            quads = painter.quads.Length,
            drawCalls = painter.runs.Length,
            layoutMsMedian = layout,
            layoutMsP99 = layoutSlow,
            paintMsMedian = paint,
            paintMsP99 = paintSlow,
            allocatedBytesPerFrame = layoutBytes + paintBytes,
        });
    }
}
