/*
 * Puts children into rows, columns and grids and checks where they stand after a frame. Add makes
 * a parent of 400 by 300 with the layout and its numbered children. Corners runs the frame in
 * which the layout acts and then reads the corners, counted right and down from the parent's upper
 * left. A test that reads a size without calling Corners first has to run a frame itself.
 */
namespace Grimsquad.Tests.UserInterface;

public class LayoutTests : InterfaceFixture
{
    private SceneObject Add<T>(int children, Vector2 childSize, Action<T> configure) where T : Layout, new() =>
        canvas.AddRect("Layout", Place.TopLeft(0, 0, 400, 300), root =>
        {
            root.Add(configure);
            for (int i = 0; i < children; i++)
                root.AddRect($"{i}", Place.Center(0, 0, childSize.X, childSize.Y));
        });

    /// <summary>The upper left corners of all children, relative to that of their parent.</summary>
    private static Vector2[] Corners(SceneObject root)
    {
        RunFrames(1);
        var origin = Rect(root).screenRect;
        List<Vector2> corners = [];
        foreach (var child in root.transform)
        {
            var rect = ((RectTransform)child).screenRect;
            // Screen coordinates grow upwards, so the vertical difference is taken the other way
            // round to grow downwards.
            corners.Add(new Vector2(rect.left - origin.left, origin.top - rect.top));
        }
        return [.. corners];
    }

    [Fact]
    public void RowsColumnsAndGridsStandInOrder()
    {
        var row = Add<RowLayout>(3, new(50, 20),
            layout => (layout.padding, layout.spacing, layout.alignment) = (new Padding(10), 5, new Vector2(0, 0.5f)));
        // The first child starts at the padding of 10 and the next ones 50 + 5 further on. Centred
        // between the paddings, they stand at 10 + (280 - 20) / 2 = 140.
        Assert.Equal([new(10, 140), new(65, 140), new(120, 140)], Corners(row));

        var column = Add<ColumnLayout>(2, new(50, 20), layout => (layout.spacing, layout.alignment) = (4, new Vector2(1, 1)));
        // Two children and their gap take 20 + 4 + 20 = 44, so in the lower right corner they
        // start at 300 - 44 = 256, and at 400 - 50 = 350 from the left.
        Assert.Equal([new(350, 256), new(350, 280)], Corners(column));

        var grid = Add<GridLayout>(4, new(1, 1),
            layout => (layout.cellSize, layout.spacing, layout.columns) = (new(100, 50), new(10, 20), 3));
        // With three columns, the fourth cell begins a new row at 50 + 20 = 70. The cell size also
        // replaces the children's own size of 1 by 1.
        Assert.Equal([new(0, 0), new(110, 0), new(220, 0), new(0, 70)], Corners(grid));
        Assert.Equal(new Vector2(100, 50), Rect(grid.transform[0].sceneObject).size);
    }

    [Fact]
    public void GrowingItemsFillTheRowAndIgnoredOnesStay()
    {
        var row = Add<RowLayout>(3, new(50, 20), layout => (layout.setsLength, layout.stretches) = (true, true));
        row.transform[0].sceneObject.Add<LayoutItem>(item => item.grow = 1);
        row.transform[1].sceneObject.Add<LayoutItem>(item => item.width = 80);
        row.transform[2].sceneObject.Add<LayoutItem>(item => item.ignoresLayout = true);
        Rect(row.transform[2].sceneObject).Set(Place.Center(0, 0, 50, 20));
        // The fixed item takes 80 and the growing one the other 320. The ignored item claims no
        // room and keeps its place in the centre, at (400 - 50) / 2 and (300 - 20) / 2.
        Assert.Equal([new(0, 0), new(320, 0), new(175, 140)], Corners(row));
        Assert.Equal(new Vector2(320, 300), Rect(row.transform[0].sceneObject).size);
    }

    [Fact]
    public void GrowingItemsShareTheRowEquallyAlsoAfterOneWasAway()
    {
        var row = Add<RowLayout>(2, default, layout => layout.setsLength = true);
        foreach (var item in row.transform)
            item.sceneObject.Add<LayoutItem>(item => item.grow = 1);
        Assert.Equal(200, Corners(row)[1].X);

        // An inactive child takes no room, so the first one grows to 400. When the second returns,
        // the row must be halved again, whatever widths the two had in the meantime.
        var second = row.transform[1].sceneObject;
        second.SetActive(false);
        RunFrames(1);
        Assert.Equal(400, Rect(row.transform[0].sceneObject).size.X);
        second.SetActive(true);
        Assert.Equal(200, Corners(row)[1].X);
    }

    [Fact]
    public void GrowingItemsAlsoShareWhatIsMissingAndLongOnesGiveWayMore()
    {
        var row = Add<RowLayout>(3, default, layout => layout.setsLength = true);
        (float width, float grow)[] wanted = [(300, 1), (60, 1), (220, 0)];
        for (int i = 0; i < wanted.Length; i++)
            row.transform[i].sceneObject.Add<LayoutItem>(item => (item.width, item.grow) = wanted[i]);
        // The wanted widths add up to 580, which is 180 too much. The growing items give way in
        // proportion to their widths, 300 to 60, so they lose 150 and 30 and end up 150 and 30
        // wide. The third does not grow and keeps its 220.
        Assert.Equal([new(0, 0), new(150, 0), new(180, 0)], Corners(row));
    }

    [Fact]
    public void AnEmptiedTextLeavesItsRoomToOthers()
    {
        Text text = null!;
        var row = Add<RowLayout>(0, default, layout => layout.setsLength = true);
        row.AddRect("Rest", default).Add<LayoutItem>(item => item.grow = 1);
        row.AddRect<Text>("Text", default, t => (text = t).text = "words");
        Assert.True(Corners(row)[1].X < 400);
        text.text = "";
        // Without words the text is 0 wide, so it starts at the right edge, where the growing item
        // ends.
        Assert.Equal(400, Corners(row)[1].X);
    }

    [Fact]
    public void AChildMayBeMovedUntilTheLayoutChangesOrIsRebuilt()
    {
        var row = Add<RowLayout>(2, new(50, 20), _ => { });
        RunFrames(1);
        var first = Rect(row.transform[0].sceneObject);
        first.anchoredPosition += new Vector2(0, 30);
        // Up counts as negative here. Corners has run a frame, so this also shows that a frame
        // alone does not make the layout put its children back.
        Assert.Equal(-30, Corners(row)[0].Y);

        row.Get<RowLayout>()!.Rebuild();
        Assert.Equal(0, Corners(row)[0].Y);

        // A new size of the parent is a change that makes the layout place its children again,
        // without a call of Rebuild.
        Rect(row).SetSize(new Vector2(900, 700));
        Assert.Equal([new(0, 0), new(50, 0)], Corners(row));
    }

    [Fact]
    public void AColumnIsAsHighAsItsPartsNeed()
    {
        Text text = null!;
        var column = canvas.AddRect("Column", Place.TopLeft(0, 0, 300, 0), root =>
        {
            root.Add<ColumnLayout>(layout => (layout.setsLength, layout.stretches, layout.padding) = (true, true, new Padding(10)));
            // The width stays at 300, so the text has a fixed width to wrap in, and the height
            // alone follows the content.
            root.Add<FitToContent>(fit => fit.fitsWidth = false);
            text = root.AddRect<Text>("Text", default, t => (t.text, t.size, t.wraps) = ("one line", 20, true));
        });
        RunFrames(1);
        // The padding of 10 above and below is taken off, which leaves the height of the text.
        float line = Rect(column).size.Y - 20;
        Assert.Equal(20 * 1.42f, line, 0.1f);

        text.text = "a text that is too long to stand on one line of this column";
        RunFrames(1);
        // Wrapped at 300 - 20 = 280, the text needs three lines.
        Assert.Equal(line * 3, Rect(column).size.Y - 20, 0.1f);

        // A height set on the item takes precedence over the one that the text asks for.
        text.sceneObject.Add<LayoutItem>(item => item.height = 50);
        RunFrames(1);
        Assert.Equal(50, Rect(column).size.Y - 20);
    }
}
