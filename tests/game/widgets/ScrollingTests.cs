/*
 * Checks the scrolling views: snapping to pages, lists inside of a paged view, scrolling to an
 * element, marks at the edge, grids and browsing by dragging. The constructor builds a view 400
 * wide over content of three pages, and xUnit runs it anew for each test. The tests add the
 * component in question to that view, move the pointer with Drag and compare the content's
 * position, which is minus the page times Width. Snapping takes time, so they let it run before
 * they compare.
 */
using Grimsquad.Tests.UserInterface;

namespace Grimsquad.Tests.Widgets;

public sealed class ScrollingTests : InterfaceFixture
{
    private const float Width = 400;

    private readonly ScrollView _view;

    public ScrollingTests()
    {
        // Without momentum the content stops where the pointer leaves it, so any movement
        // afterwards comes from the component under test.
        _view = canvas.AddRect<ScrollView>("View", Place.TopLeft(0, 0, Width, 300),
            static view => (view.isHorizontal, view.isVertical, view.hasMomentum) = (true, false, false));
        _view.sceneObject.Add<TouchArea>();
        _view.content = Rect(_view.sceneObject.AddRect("Content", Place.AlongLeft(0, 3 * Width)));
    }

    /// <summary>
    /// A page turns if the drag passes half of its 400, or if the pointer is still moving when it
    /// lets go. So -150 falls back and -250 turns, while -60 with a flick of -10 is enough too. The
    /// result stays between 0 and 2.
    /// </summary>
    [Theory]
    [InlineData(0, -150, 0, 0)]    // too short
    [InlineData(0, -250, 0, 1)]    // more than half of a page
    [InlineData(0, -60, -10, 1)]   // a flick
    [InlineData(0, 250, 0, 0)]     // there is none before the first
    [InlineData(2, -250, -10, 2)]  // and none behind the last
    [InlineData(2, 100, 10, 1)]
    public void ScrollingEndsAtAWholePage(int from, float way, float flick, int to)
    {
        var snap = _view.sceneObject.Add<ScrollRectAutoSnap>(
            added => (added.scrollRect, added.scrollContent, added.scrollViewport) = (_view, _view.content, _view.rectTransform));
        snap.ScrollToSegment(from);
        // The way to the first page of the test must be over before the drag begins, or both would
        // move the content.
        RunSeconds(0.4f);
        Drag(new Vector2(300, 100), new Vector2(way, 0), new Vector2(flick, 0));
        RunSeconds(0.4f);
        // The view has to be enabled again after snapping, or it could not be dragged any more.
        Assert.Equal((to, -to * Width, true), (snap.GetCurrentSegment(), _view.content.anchoredPosition.X, _view.enabled));
    }

    [Fact]
    public void AListPassesHorizontalDragsToTheViewAroundIt()
    {
        var list = _view.content.sceneObject.AddScroll<ScrollRectExtended>(Place.AlongLeft(0, Width),
            0, static rows => rows.AddRect("Long", Place.AlongTop(0, 900)));
        (list.PreventHorizontalScrolling, list.HorizontalScrollingSrollRectReference) = (true, _view);
        RunFrames(2);
        // The larger direction decides who gets the drag. This one goes sideways, so the view
        // moves by about 100 and the list ignores the 10; the next one goes the other way round.
        Drag(new Vector2(300, 200), new Vector2(-100, 10), default);
        Assert.InRange(_view.content.anchoredPosition.X, -110, -90);
        Assert.Equal(0, list.content.anchoredPosition.Y);
        Drag(new Vector2(200, 200), new Vector2(10, -100), default);
        Assert.True(list.content.anchoredPosition.Y > 50);
    }

    [Fact]
    public void ADragOverAListTurnsThePageThatItIsOn()
    {
        var snap = _view.sceneObject.Add<ScrollRectAutoSnap>(
            added => (added.scrollRect, added.scrollContent, added.scrollViewport) = (_view, _view.content, _view.rectTransform));
        var list = _view.content.sceneObject.AddScroll<ScrollRectExtended>(Place.AlongLeft(0, Width), 0, static _ => { });
        (list.PreventHorizontalScrolling, list.HorizontalScrollingSrollRectReference) = (true, _view);
        // The drag starts on the list, but the view must also learn of its end. Being told only of
        // the movement, it would stop at -250 and not snap to -400.
        Drag(new Vector2(300, 200), new Vector2(-250, 0), default);
        RunSeconds(0.4f);
        Assert.Equal((1, -Width), (snap.GetCurrentSegment(), _view.content.anchoredPosition.X));
    }

    [Fact]
    public void TheMouseWheelTurnsAWholePage()
    {
        _view.sceneObject.Add<ScrollRectAutoSnap>(
            added => (added.scrollRect, added.scrollContent, added.scrollViewport) = (_view, _view.content, _view.rectTransform));
        Point(300, 200);
        // One step of the wheel moves a whole page sideways, although the wheel turns vertically
        // and the view scrolls only horizontally.
        Input.Scroll(new Vector2(0, -1));
        RunSeconds(0.4f);
        Assert.Equal(-Width, _view.content.anchoredPosition.X);
    }

    [Fact]
    public void AnElementIsScrolledToTheMiddleIfPossible()
    {
        var scroller = _view.sceneObject.Add<ScrollToObjectHandler>();
        var (first, middle) = (AddTile(40), AddTile(600));
        // The view's middle is at 200, so a tile at 600 needs 200 - 600 = -400. With a time of 0
        // it is there at once.
        scroller.ScrollHorizontally(middle, 0);
        Assert.Equal(-400, _view.content.anchoredPosition.X, 1f);
        // A tile at 40 would need +160, which would leave a gap before the content, so the
        // scrolling ends at 0.
        scroller.ScrollHorizontally(first);
        PlayUntil(() => MathF.Abs(_view.content.anchoredPosition.X) < 1);
    }

    [Fact]
    public void AMarkStaysAtTheEdgeAndDistantTilesAreDisabled()
    {
        var mark = AddTile(550).sceneObject.Add<ScrollViewNotification>(added =>
            (added.ScrollViewContent, added.LeftArrow, added.RightArrow) =
                (_view.content, new SceneObject("Left"), new SceneObject("Right")));
        var row = _view.content.sceneObject.AddRect("Row", Place.Fill());
        List<RectTransform> tiles = [];
        for (int i = 0; i < 8; i++)
            tiles.Add(Rect(row.AddRect("Tile", Place.Left(0, 0, 100, 100) with { pivot = new Vector2(0.5f) })));
        row.Add<DisableWhenInvisibleOnScroll>(added => (added.Viewport, added.ScrollContent, added.ElementsParent,
            added.ElementsToDisable) = (_view.rectTransform, _view.content, row.transform, tiles));
        RunSeconds(1.1f);
        // The mark's own place is at 500, beyond the view's right edge. It is held 70 before that
        // edge, at 330, and its right arrow is shown.
        Assert.Equal((Width - 70, 1f), (mark.transform.localPosition.X, mark.RightArrow.transform.localScale.Y));
        Assert.Equal([true, true, true, true, false, false, false, false], tiles.ConvertAll(static tile => tile.sceneObject.activeSelf));
        // The view now shows 300 to 700, so the mark fits at its own place and the arrow shrinks
        // to nothing. Tiles that were switched off must also come back on, not only the other way
        // round.
        _view.content.anchoredPosition = new Vector2(-300, 0);
        RunFrames(2);
        Assert.Equal((500f, 0f), (mark.transform.localPosition.X, mark.RightArrow.transform.localScale.Y));
        Assert.Equal([false, false, true, true, true, true, true, false], tiles.ConvertAll(static tile => tile.sceneObject.activeSelf));
    }

    [Fact]
    public void CellsFillTheirGridAndDotsShowTheCurrentPage()
    {
        var grid = canvas.AddRect("Grid", Place.TopLeft(0, 400, 420, 210), static cells =>
        {
            cells.Add<GridLayout>(static layout => (layout.columns, layout.spacing) = (4, new Vector2(20, 10)));
            cells.Add<GridLayoutSizeAdjustor>(
                static added => (added.adjustableX, added.adjustableY, added.columns, added.rows) = (true, true, 4, 2));
        });
        // Three gaps of 20 leave 360 of 420 for four columns, and one gap of 10 leaves 200 of 210
        // for two rows, hence 90 by 100.
        Assert.Equal(new Vector2(90, 100), grid.Get<GridLayout>()!.cellSize);

        var dots = DotsNavigationHandler.Add(canvas, Place.TopLeft(0, 700), 5);
        SceneObject[] pages = [.. Enumerable.Range(0, 3).Select(_ => new SceneObject("Page"))];
        foreach (var page in pages)
            dots.AddItem(page);
        RunFrames(1);
        List<DisableableButton> arrows = [];
        dots.sceneObject.GetAllInChildren(arrows, includeInactive: true);
        // The first page has no arrow to the left.
        Assert.Equal([false, true], arrows.ConvertAll(static arrow => arrow.sceneObject.activeSelf));
        // Three steps from the first of three pages: the last one has nowhere to go and stays at
        // index 2.
        dots.ScrollRight();
        dots.ScrollRight();
        dots.ScrollRight();
        Assert.Equal((2, false, true), (dots.GetScrollIndex(), pages[0].activeSelf, pages[2].activeSelf));
    }

    [Fact]
    public void ADragSelectsTheNextSelectableElement()
    {
        // The second item cannot be selected, so browsing has to step over it from 0 to 2.
        List<IBrowsableElement> items = [];
        for (int i = 0; i < 4; i++)
            items.Add(_view.content.sceneObject.AddRect<Item>("Item", Place.Left(i * 100, 0, 100, 100), item => item.IsBrowsable = i != 1));
        var browser = canvas.AddRect("Browser", Place.TopLeft(500, 0, 400, 300), static area => area.Add<TouchArea>())
            .Add<HorizontalBrowser>(added => added.ContentPanel = _view.content);
        browser.SetBrowsableElements(items);
        Assert.Same(items[0], browser.ActiveElement);
        // Dragging to the right asks for the item before the first. There is none, so the choice
        // stays.
        Drag(new Vector2(700, 100), new Vector2(200, 0), default);
        Assert.Same(items[0], browser.ActiveElement);
        Drag(new Vector2(700, 100), new Vector2(-200, 0), default);
        Assert.Same(items[2], browser.ActiveElement);
        Drag(new Vector2(700, 100), new Vector2(0, 150), default); // it goes to neither side
        Assert.Same(items[2], browser.ActiveElement);
        // The first of these two drags selects the last item and the second finds nothing behind
        // it.
        Drag(new Vector2(700, 100), new Vector2(-200, 0), default);
        Drag(new Vector2(700, 100), new Vector2(-200, 0), default);
        Assert.Same(items[3], browser.ActiveElement);
    }

    /// <summary>
    /// Only IsBrowsable matters to the test, so the calls of the browser do nothing here.
    /// </summary>
    private sealed class Item : Component, IBrowsableElement
    {
        public string CustomTag => "";
        public bool IsBrowsable { get; set; }
        public void SetActive(bool isActive) { }
        public void SetBrowsable(bool isBrowsable) { }
        public void SetLabel(string label) { }
    }

    /// <summary>
    /// Tiles are 100 wide and placed by their left edge, so 50 is taken off to put their middle at
    /// the given point.
    /// </summary>
    private RectTransform AddTile(float middle) => Rect(_view.content.sceneObject.AddRect("Tile", Place.Left(middle - 50, 0, 100, 100)));

    /// <summary>Drags slowly, waits, and moves once more as it lets go.</summary>
    private static void Drag(Vector2 from, Vector2 way, Vector2 last)
    {
        Point(from.X, from.Y);
        Hold(true);
        // Twenty small steps, for example 12.5 each for a way of 250, make this a drag and not a
        // jump.
        for (int step = 1; step <= 20; step++)
            Point(from.X + way.X * step / 20, from.Y + way.Y * step / 20);
        // The pause lets the speed of the drag die away, so only the last movement can count as a
        // flick.
        RunSeconds(0.2f);
        if (last != default)
            Point(from.X + way.X + last.X, from.Y + way.Y + last.Y);
        Hold(false);
    }
}
