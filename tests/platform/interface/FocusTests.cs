/*
 * Tests which control has the focus and which button a key reaches. The tests place buttons on a
 * canvas, send keys, pad buttons or pointer moves through the input, and then read Focus.current
 * or count clicks. Enter can reach a button in two ways, through the focus or through a Shortcut,
 * and many tests are about which of them wins. Waits of 0.6 seconds are there because a shortcut
 * ignores Enter while its screen is new.
 */
namespace Grimsquad.Tests.UserInterface;

public class FocusTests : InterfaceFixture
{
    [Fact]
    public void ArrowsMoveToTheNearestControlAndTabToTheNext()
    {
        // a b
        // c  d
        var a = AddButton(canvas, "a", Place.TopLeft(0, 0, 100, 50));
        var b = AddButton(canvas, "b", Place.TopLeft(120, 0, 100, 50));
        var c = AddButton(canvas, "c", Place.TopLeft(0, 100, 100, 50));
        var d = AddButton(canvas, "d", Place.TopLeft(160, 100, 100, 50));
        RunFrames(1);

        var way = new List<string?>();
        // Nothing has the focus at first, so the first Down only shows it on a. Then Down goes to
        // c, Right to d, Up to b and Left to a, and four Tabs go through all of them and back to
        // a.
        foreach (var key in (Key[])[Key.Down, Key.Down, Key.Right, Key.Up, Key.Left, Key.Tab, Key.Tab, Key.Tab, Key.Tab])
        {
            Press(key);
            way.Add(Focus.current?.name);
        }
        Assert.Equal(["a", "c", "d", "b", "a", "b", "c", "d", "a"], way);
        Assert.True(a.isFocused && !b.isFocused && !c.isFocused && !d.isFocused);

        // Moving the pointer hides the focus, even though it points at a itself.
        Point(30, 30);
        Assert.False(a.isFocused);
    }

    [Fact]
    public void AGamepadMovesTheFocusAndPresses()
    {
        int clicks = 0;
        AddButton(canvas, "a", Place.TopLeft(0, 0, 100, 50));
        AddButton(canvas, "b", Place.TopLeft(120, 0, 100, 50)).onClick.Add(() => clicks++);
        RunFrames(1);

        // As with the keys, the first press only shows the focus. The stick then moves it to b.
        Tap(PadButton.Down);
        Assert.Equal("a", Focus.current?.name);
        Input.SetSticks(new Vector2(0.9f, 0), default);
        RunFrames(2);
        Input.SetSticks(default, default);
        Assert.Equal("b", Focus.current?.name);
        Tap(PadButton.South);
        Assert.Equal(1, clicks);

        // The button is released for a frame of its own, so that the next press counts as a new
        // one.
        static void Tap(PadButton button)
        {
            Input.Set(button, true);
            RunFrames(1);
            Input.Set(button, false);
            RunFrames(1);
        }
    }

    /// <summary>
    /// The focus is visible on a button that disappears with its screen. On the new screen it goes
    /// to the button with the Enter shortcut, although another was added before it.
    /// </summary>
    [Fact]
    public void ANewScreenFocusesTheControlThatEnterTriggers()
    {
        var old = AddButton(canvas, "old", Place.TopLeft(0, 0, 100, 50));
        RunFrames(1);
        Press(Key.Down);
        SceneObject.Destroy(old.sceneObject);
        AddButton(canvas, "other", Place.TopLeft(0, 0, 100, 50));
        AddButton(canvas, "main", Place.TopLeft(120, 0, 100, 50)).sceneObject.Add<Shortcut>(static shortcut => shortcut.key = Key.Enter);
        RunFrames(2);
        Assert.Equal("main", Focus.current?.name);
    }

    /// <summary>
    /// A slider has nothing to press, so Enter goes on to the button with the shortcut. The first
    /// Tab goes to that button and not to the slider, which was added first, so a second one is
    /// needed.
    /// </summary>
    [Fact]
    public void EnterOnASliderPressesTheMainButton()
    {
        int clicks = 0;
        canvas.AddRect<Slider>("slider", Place.TopLeft(0, 0, 100, 50)).sceneObject.Add<Image>();
        var main = AddButton(canvas, "main", Place.TopLeft(0, 100, 100, 50));
        main.onClick.Add(() => clicks++);
        main.sceneObject.Add<Shortcut>(shortcut => shortcut.key = Key.Enter);
        RunSeconds(0.6f);

        Press(Key.Tab); // to the main button
        Press(Key.Tab);
        Assert.Equal("slider", Focus.current?.name);
        Press(Key.Enter);
        Assert.Equal(1, clicks);
    }

    /// <summary>
    /// The popup covers the canvas, so arrows must not reach the buttons behind it, and closing it
    /// gives the focus back to the button that had it. Its button has no shortcut: Enter presses it
    /// through the focus, which is why no wait is needed here.
    /// </summary>
    [Fact]
    public void TheFocusStaysInAPopupAndReturnsAfterIt()
    {
        int clicks = 0;
        AddButton(canvas, "first", Place.TopLeft(0, 0, 100, 50));
        var second = AddButton(canvas, "second", Place.TopLeft(0, 100, 100, 50));
        Focus.Set(second);
        RunFrames(1);
        Press(Key.Down);

        var popup = canvas.AddRect("Popup", Place.Fill(), root => root.Add<Image>());
        var done = AddButton(popup, "done", Place.Center(0, 0, 100, 50));
        done.onClick.Add(() => clicks++);
        done.onClick.Add(() => popup.SetActive(false));
        RunFrames(2);
        Press(Key.Up);
        Assert.Same(done, Focus.current);

        Press(Key.Enter);
        RunFrames(2);
        Assert.Equal(1, clicks);
        Assert.Same(second, Focus.current);
    }

    /// <summary>
    /// Both buttons have Enter as their shortcut. While the popup is open only its own button gets
    /// the key, and a single press must not close the popup and start the game as well. The next
    /// press then reaches the button behind it.
    /// </summary>
    [Fact]
    public void OneKeyPressesOnlyTheTopmostShortcut()
    {
        List<string> clicks = [];
        var play = AddButton(canvas, "play", Place.BottomRight(0, 0, 200, 100));
        play.onClick.Add(() => clicks.Add("play"));
        play.sceneObject.Add<Shortcut>(shortcut => shortcut.key = Key.Enter);
        var popup = canvas.AddRect("Popup", Place.Fill(), root => root.Add<Image>());
        var done = AddButton(popup, "done", Place.Center(0, 0, 100, 50));
        done.sceneObject.Add<Shortcut>(shortcut => shortcut.key = Key.Enter);
        done.onClick.Add(() =>
        {
            clicks.Add("done");
            popup.SetActive(false);
        });
        RunFrames(1);

        Press(Key.Enter);
        Assert.Empty(clicks); // the popup is too new to be confirmed
        RunSeconds(0.6f);
        Press(Key.Enter);
        Assert.Equal(["done"], clicks);
        Press(Key.Enter);
        Assert.Equal(["done", "play"], clicks);
    }

    /// <summary>
    /// Someone who confirms popups quickly may press Enter once too often. The button that must be
    /// meant ignores Enter until there was a pause, whether it has the visible focus or only its
    /// shortcut.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EnterPressedByHabitStartsNothing(bool isFocusShown)
    {
        int starts = 0;
        var play = AddButton(canvas, "play", Place.BottomRight(0, 0, 200, 100));
        play.onClick.Add(() => starts++);
        play.sceneObject.Add<Shortcut>(shortcut => (shortcut.key, shortcut.mustBeMeant) = (Key.Enter, true));
        RunFrames(1);
        if (isFocusShown)
            Press(Key.Down);
        var popup = Canvas.Create("Popup", static _ => { }, order: 1);
        popup.AddRect<Image>("Ground", Place.Fill());
        var done = AddButton(popup, "done", Place.Center(0, 0, 100, 50));
        done.sceneObject.Add<Shortcut>(shortcut => shortcut.key = Key.Enter);
        done.onClick.Add(() => popup.SetActive(false));
        RunSeconds(0.6f);

        Press(Key.Enter);
        Assert.False(popup.activeSelf);
        // Each ignored press starts the wait again: the second comes 1.6 seconds after the popup
        // closed, but only 0.8 after the press before it, and does nothing. After a full second
        // without Enter the next one counts.
        foreach (var (pause, expected) in ((float, int)[])[(0.8f, 0), (0.8f, 0), (1, 1)])
        {
            RunSeconds(pause);
            Assert.Equal(expected == 0, play.Get<Shortcut>()!.isHabit); // so that the button looks off
            Press(Key.Enter);
            Assert.Equal(expected, starts);
        }
    }

    /// <summary>
    /// Both buttons could show the key, but a shortcut that comes first takes it from the others.
    /// Only the button that has this shortcut isn't diverted.
    /// </summary>
    [Fact]
    public void WhereALessonTakesAKeyNoOtherButtonShowsIt()
    {
        var (play, taught) = (AddButton(canvas, "play", default), AddButton(canvas, "taught", default));
        Assert.False(Focus.Diverts(Key.Enter, null, play));
        taught.sceneObject.Add<Shortcut>(shortcut => (shortcut.key, shortcut.comesFirst) = (Key.Enter, true));
        Assert.True(Focus.Diverts(Key.Enter, null, play));
        Assert.False(Focus.Diverts(Key.Enter, null, taught));
    }

    [Fact]
    public void AFocusedSliderUsesTheArrowsAlongItsLength()
    {
        var slider = canvas.AddRect<Slider>("Slider", Place.TopLeft(0, 0, 200, 40), added => (added.step, added.value) = (0.1f, 0.5f));
        slider.sceneObject.Add<Image>();
        var below = AddButton(canvas, "below", Place.TopLeft(0, 100, 200, 40));
        RunFrames(1);
        // The first arrow only gives the slider the focus and leaves its value alone. The second
        // adds one step, 0.5 + 0.1. Down is across its length, so it moves the focus on instead.
        Press(Key.Right);
        Press(Key.Right);
        Assert.Equal(0.6f, slider.value, 3);
        Press(Key.Down);
        Assert.Same(below, Focus.current);

        // A click sets the value by its place along the slider: 40 of 200 is 0.2.
        Click(40, 20);
        Assert.Equal(0.2f, slider.value, 3);
    }

    /// <summary>
    /// A canvas that is shown during play must not take the arrows, so nothing gets the focus even
    /// though it has a button.
    /// </summary>
    [Fact]
    public void ADisplayThatTakesNoFocusLeavesTheKeysToTheGame()
    {
        canvas.Get<Canvas>()!.takesFocus = false;
        AddButton(canvas, "pause", Place.TopLeft(0, 0, 100, 50));
        RunFrames(1);
        Press(Key.Right);
        Assert.Null(Focus.current);
    }
}
