/*
 * Checks that a popup runs one action for each way of closing it, and that it stays open where it
 * must. Show opens the popup that the constructor prepares, with callbacks that write into the
 * shared list, so the list tells which actions ran and in what order. The last test is about
 * generated player names and needs no popup.
 */
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

public sealed class PopupTests : GameFixture
{
    private readonly List<string> _done = [];
    private readonly PopupHandler _popup;

    public PopupTests() => _popup = GameScreen.Prepare<PopupHandler>();

    [Theory]
    [InlineData(false, Key.Enter, "ok")]
    [InlineData(false, Key.Escape, "back")]
    [InlineData(true, Key.Escape, "ok")] // there is no way back
    public void APressRunsOneActionAndClosesThePopup(bool onlyOk, Key key, string done)
    {
        Show(onlyOk);
        Press(key);
        Assert.Equal([done], _done);
        Assert.False(_popup.IsOpened());
    }

    [Fact]
    public void APopupWithAMandatoryChoiceCannotBeDismissed()
    {
        // Called before the popup is shown, so the setting has to survive ShowPopup.
        _popup.DisableAndroidBackButton();
        Show(onlyOk: false);
        Press(Key.Escape);
        Assert.True(_popup.IsOpened());
        Assert.Empty(_done);
    }

    [Fact]
    public void ClosingCallsOnlyTheCurrentListener()
    {
        Show(onlyOk: false);
        // The listener is set after each Show. The second popup is closed with OK, which must run
        // that action alone, so "close" is in the list once, from the first popup.
        _popup.OnClose = () => _done.Add("close");
        _popup.ClosePopup();
        Show(onlyOk: false);
        _popup.OnClose = () => _done.Add("close");
        _popup.OnOkClick();
        Assert.Equal(["close", "ok"], _done);
    }

    /// <summary>The panel is 760 wide and in the middle.</summary>
    [Theory]
    [InlineData(1, 0.1f, 0.1f, true)]
    [InlineData(0, 0.1f, 0.1f, false)] // the second press of a double click
    [InlineData(1, 0.5f, 0.1f, false)] // let go beside it
    [InlineData(1, 0.1f, 0.5f, false)]
    public void AClickBesideAPopupClosesItIfItHasACross(float seconds, float press, float release, bool closes)
    {
        Show(onlyOk: false);
        // The cross stands for the permission to dismiss the popup by clicking beside it.
        _popup.CloseButton.sceneObject.SetActive(true);
        RunFrames(2);
        // This is the time since the popup opened. With 0, the click comes too early to count.
        RunSeconds(seconds);
        Point(press, isDown: true);
        Point(release, isDown: true);
        Point(release, isDown: false);
        Assert.Equal(closes, !_popup.IsOpened());

        // Points at a share of the screen's width, at half its height. On a screen 1920 wide, 0.1
        // is at 192, left of the panel, and 0.5 is on it.
        static void Point(float share, bool isDown)
        {
            Input.MovePointer(new Vector2(share * Screen.width, 0.5f * Screen.height));
            Input.Set(PointerButton.Left, isDown);
            RunFrames(1);
        }
    }

    [Fact]
    public void AProposedNameHasAtMostTwelveLettersAndOffendsNobody()
    {
        // The names are random, so many are tried. One capital and 3 to 11 further characters make
        // 4 to 12.
        for (int i = 0; i < 5000; i++)
        {
            string name = PlayerNameGenerator.GenerateNewPlayerName();
            Assert.Matches("^[A-Z][a-z ]{3,11}$", name);
            Assert.DoesNotMatch("(?i)sugar.*daddy|daddy.*sugar", name);
        }
    }

    /// <summary>
    /// With onlyOk there is no callback for going back, so Escape has to run the one for OK.
    /// </summary>
    private void Show(bool onlyOk) => _popup.ShowPopup("Sure?", "Really?", "Question", "Yes",
        "No", null, null, onlyOk, false, false, () => _done.Add("ok"), onlyOk ? null : () => _done.Add("back"));

    private void Press(Key key)
    {
        RunSeconds(0.55f); // Enter only counts on a screen that was there before
        Input.Set(key, true);
        RunFrames(1);
        Input.Set(key, false);
        RunFrames(2);
    }
}
