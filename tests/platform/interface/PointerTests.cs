/*
 * Plays pointer movements, clicks and drags on buttons and checks which element reacts. Note makes
 * a button write its name to _clicks, so the order of that list tells who got which click, and
 * Dragged keeps a similar list of its drag events. The fixture's Click first waits 0.35 seconds so
 * as not to count as the second half of a double click. A test that wants a double click therefore
 * adds Hold(true) and Hold(false) right after it.
 */
namespace Grimsquad.Tests.UserInterface;

public class PointerTests : InterfaceFixture
{
    private readonly List<string> _clicks = [];

    private Button Note(Button button)
    {
        button.onClick.Add(() => _clicks.Add(button.name));
        return button;
    }

    [Fact]
    public void TheTopmostElementGetsTheClick()
    {
        var lower = Note(AddButton(canvas, "lower", Place.TopLeft(0, 0, 100, 100)));
        var upper = Note(AddButton(canvas, "upper", Place.TopLeft(0, 0, 100, 100)));
        Click(50, 50);

        // The last sibling lies on top, so the next click goes to lower.
        lower.transform.SetAsLastSibling();
        Click(50, 50);

        // Its own canvas lifts it above its siblings. Without a receiver, the pointer passes through.
        var lift = upper.sceneObject.Add<Canvas>(c => c.order = 5);
        var receiver = upper.sceneObject.Add<PointerReceiver>();
        Click(50, 50);
        receiver.enabled = false;
        Click(50, 50);

        // Without its own canvas, upper is ordered among its siblings again and has to become the
        // last one to be on top.
        SceneObject.Destroy(lift);
        upper.transform.SetAsLastSibling();
        Click(50, 50);
        // A group that does not block the pointer lets it through to lower, although upper is
        // still on top.
        upper.sceneObject.Add<Group>(group => group.blocksPointer = false);
        Click(50, 50);

        Assert.Equal(["upper", "lower", "upper", "lower", "upper", "lower"], _clicks);
    }

    [Fact]
    public void ADoubleClickDoesNotPressAButtonThatItsFirstClickOpened()
    {
        Note(AddButton(canvas, "below", Place.TopLeft(0, 0, 100, 100)));
        var above = Note(AddButton(canvas, "above", Place.TopLeft(0, 0, 100, 100)));
        above.onClick.Add(() => above.sceneObject.SetActive(false));
        Click(50, 50);
        // The second press follows at once and falls on the button below, which has just been
        // uncovered. It belongs to the double click and must not count there.
        Hold(true);
        Hold(false);
        Assert.Equal(["above"], _clicks);

        // On the same button, both clicks count.
        Click(50, 50);
        Hold(true);
        Hold(false);
        Assert.Equal(["above", "below", "below"], _clicks);
    }

    [Fact]
    public void MaskedElementsGetNoPointer()
    {
        var view = canvas.AddRect("View", Place.TopLeft(0, 0, 100, 100), added => added.Add<Mask>());
        Note(AddButton(view, "inner", Place.TopLeft(50, 50, 100, 100)));
        Click(75, 75);
        // The button reaches from 50 to 150 but the mask ends at 100, so this point is on the
        // button and yet outside what is visible.
        Click(125, 75);
        Assert.Equal(["inner"], _clicks);
        Assert.False(Interface.isPointerOver);
        Point(75, 75);
        Assert.True(Interface.isPointerOver);
    }

    [Fact]
    public void AButtonClicksOnlyIfPressedAndReleasedOverItWhileEnabled()
    {
        var button = Note(AddButton(canvas, "button", Place.TopLeft(0, 0, 100, 100)));
        RunFrames(1);
        Point(50, 50);
        Assert.Equal(ControlState.Hovered, button.state);
        Hold(true);
        Assert.Equal(ControlState.Pressed, button.state);
        Point(500, 50);
        // The press began on the button but is released far from it, so it ends without a click.
        Hold(false);
        Assert.Equal(ControlState.Idle, button.state);

        // A group on the canvas disables the buttons below it, however deep they are nested.
        canvas.Add<Group>(group => group.isInteractable = false);
        Click(50, 50);
        Assert.Equal(ControlState.Disabled, button.state);
        Assert.Empty(_clicks);
    }

    /// <summary>While a scene loads, one frame can be long enough for both.</summary>
    [Fact]
    public void AButtonThatTheMouseClosedIgnoresKeysOfTheSameFrame()
    {
        var popup = canvas.AddRect("Popup", Place.TopLeft(0, 0, 200, 200));
        var take = Note(AddButton(popup, "take", Place.TopLeft(0, 0, 100, 100)));
        take.sceneObject.Add<Shortcut>(static shortcut => shortcut.key = Key.Enter);
        take.onClick.Add(() => SceneObject.Destroy(popup));
        Point(50, 50);
        Hold(true);
        // Setting the button directly runs no frame, unlike Hold. The release and the Enter key
        // thus meet in the one frame that Press runs, where the click destroys the popup before
        // its shortcut could add a second take.
        Input.Set(PointerButton.Left, false);
        Press(Key.Enter);
        Assert.Equal(["take"], _clicks);
    }

    [Fact]
    public void ListenersCanBeAddedAndRemovedDuringAClick()
    {
        var button = AddButton(canvas, "button", Place.TopLeft(0, 0, 100, 100));
        Action once = null!, late = () => _clicks.Add("late"), victim = () => _clicks.Add("victim");
        // The variable is assigned before this, because the lambda refers to itself in order to
        // remove itself.
        once = () =>
        {
            _clicks.Add("once");
            button.onClick.Remove(once);
            button.onClick.Remove(victim);
            button.onClick.Add(late);
        };
        button.onClick.Bind(() => _clicks.Add("bound"));
        button.onClick.Add(once);
        button.onClick.Add(victim);

        Click(50, 50);
        // A listener removed during the click is no longer called, even if its turn was still to
        // come, and one added during it waits for the next click.
        Assert.Equal(["bound", "once"], _clicks);
        Click(50, 50);
        Assert.Equal(["bound", "once", "bound", "late"], _clicks);

        button.onClick.Clear();
        button.onClick.SetBound(0, false);
        Click(50, 50);
        // With the added listeners cleared and the bound one switched off, the click adds nothing
        // to the four earlier entries.
        Assert.Equal(4, _clicks.Count);
    }

    private sealed class Dragged : Component, IDragHandler
    {
        public readonly List<string> events = [];
        public SceneObject? handsTo;

        public void OnBeginDrag(PointerEvent pointer) => events.Add("begin");

        public void OnDrag(PointerEvent pointer)
        {
            events.Add($"{pointer.delta.X}");
            // From here on, the events of this drag go to the other object.
            if (handsTo != null)
                pointer.dragged = handsTo;
        }

        public void OnEndDrag(PointerEvent pointer) => events.Add("end");
    }

    [Fact]
    public void ADragBeginsBehindAThresholdAndCanBeHandedOver()
    {
        var row = canvas.AddRect("Row", Place.Fill()).Add<Dragged>();
        var item = Note(AddButton(row.sceneObject, "item", Place.TopLeft(0, 0, 400, 400)));
        Point(50, 50);
        Hold(true);
        // Four pixels are too few to begin a drag, so the release still counts as a click on the
        // button.
        Point(54, 50);
        Assert.Empty(row.events);
        Hold(false);
        Assert.Equal(["item"], _clicks);

        var inner = item.sceneObject.Add<Dragged>(dragged => dragged.handsTo = row.sceneObject);
        Hold(true);
        // The pointer was left at 54, so this moves it by 20. The item, being the inner one, gets
        // the beginning and this first step, then hands the drag over.
        Point(74, 50);
        Point(79, 50);
        RunFrames(3); // at rest
        Hold(false);
        Assert.Equal(["begin", "20"], inner.events);
        // The row gets the remaining 5 pixels and the end, but no beginning of its own. The frames
        // at rest send no drag events.
        Assert.Equal(["5", "end"], row.events);
    }
}
