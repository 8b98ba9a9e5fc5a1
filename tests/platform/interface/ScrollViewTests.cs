/*
 * Moves content in a masked view of 400 by 300 by dragging, wheel, velocity and focus, and checks
 * where it comes to rest. Add builds the view and its content, and its configure callback can
 * change the scroll view once the content is set. Scrolling down moves the content up, so
 * anchoredPosition.Y grows from 0 to the content's height less 300, while normalizedPosition.Y
 * falls from 1 to 0.
 */
namespace Grimsquad.Tests.UserInterface;

public class ScrollViewTests : InterfaceFixture
{
    private ScrollView Add(Vector2 contentSize, Action<ScrollView>? configure = null)
    {
        var view = canvas.AddRect("View", Place.TopLeft(0, 0, 400, 300), root =>
        {
            root.Add<TouchArea>();
            root.Add<Mask>();
        });
        var content = view.AddRect("Content", Place.TopLeft(0, 0, contentSize.X, contentSize.Y));
        return view.Add<ScrollView>(scroll =>
        {
            scroll.content = Rect(content);
            configure?.Invoke(scroll);
        });
    }

    [Fact]
    public void AFlingRunsOnAndEndsAtTheEdge()
    {
        var view = Add(new(400, 1000));
        Assert.Equal(1, view.normalizedPosition.Y, 3);
        Point(200, 250);
        Hold(true);
        for (int i = 1; i <= 5; i++)
            Point(200, 250 - i * 25);
        // The release follows the last movement without a pause, so the content keeps its speed
        // and runs on.
        Hold(false);
        float letGo = view.content.anchoredPosition.Y;
        RunSeconds(0.2f);
        Assert.True(view.content.anchoredPosition.Y > letGo + 30);

        view.velocity = new Vector2(0, 20000);
        RunSeconds(2);
        // However fast it is, the content stops at 1000 - 300 = 700.
        Assert.Equal(700, view.content.anchoredPosition.Y, 0.5f);
        Assert.Equal(0, view.normalizedPosition.Y, 3);
    }

    [Fact]
    public void PagesSnapAndThePointerWheelStaysWithinTheContent()
    {
        var pages = Add(new(1200, 300), view => (view.isHorizontal, view.isVertical, view.snap) = (true, false, new Vector2(400, 0)));
        Point(300, 100);
        Hold(true);
        for (int i = 1; i <= 10; i++)
            Point(300 - i * 25, 100);
        RunFrames(20); // at rest, so nothing flings it
        Hold(false);
        RunSeconds(1);
        // The drag covers 250 of the 400 units of a page, more than half, so the view snaps
        // forward to the second page.
        Assert.Equal(-400, pages.content.anchoredPosition.X, 0.5f);

        for (int i = 0; i < 20; i++)
        {
            Input.Scroll(new Vector2(0, -1));
            RunFrames(1);
        }
        RunSeconds(1);
        // Twenty notches would lead past the end, which lies at 1200 - 400 = 800. A vertical wheel
        // also moves this view, although it scrolls only sideways.
        Assert.Equal(-800, pages.content.anchoredPosition.X, 0.5f);
    }

    [Fact]
    public void FocusScrollsIntoView()
    {
        var view = Add(new(400, 1000));
        var last = AddButton(view.content.sceneObject, "last", Place.TopLeft(0, 940, 100, 50));
        RunFrames(1);
        Focus.Set(last);
        RunSeconds(1);
        // The button ends at 990, so at least 690 must be scrolled to show all of it. The view
        // goes on to its limit of 700.
        Assert.Equal(700, view.content.anchoredPosition.Y, 0.5f);
    }

    [Fact]
    public void AfterAPopupTheFocusIsNearTheRemovedButton()
    {
        var shelf = Add(new(400, 300)).content.sceneObject;
        AddButton(shelf, "info", Place.TopLeft(0, 0, 100, 50));
        var open = AddButton(shelf, "open", Place.TopLeft(0, 200, 100, 50));
        RunFrames(1);
        Press(Key.Down);
        Focus.Set(open);
        RunFrames(1);

        var popup = canvas.AddRect("Popup", Place.Fill(), static root => root.Add<Image>());
        AddButton(popup, "done", Place.Center(0, 0, 100, 50));
        RunFrames(2);
        Assert.Equal("done", Focus.current?.name);
        // The button that had the focus before the popup disappears while the popup is open, and
        // another one takes its place.
        SceneObject.Destroy(open.sceneObject);
        AddButton(shelf, "later", Place.TopLeft(0, 200, 100, 50));
        RunFrames(1);
        SceneObject.Destroy(popup);
        RunFrames(2);
        // The focus cannot return to the destroyed button, so it goes to the one at the same spot
        // and not to info, which is 200 higher.
        Assert.Equal("later", Focus.current?.name);
    }
}
