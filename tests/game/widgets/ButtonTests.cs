/*
 * Checks buttons that act a moment after the click, and the look of disabled ones. A click is
 * noticed at once through onTap, while the action given to the button waits for a short delay. In
 * between, further clicks and keys have to be ignored, and each test counts or lists what was done
 * to prove it.
 */
using Grimsquad.Tests.UserInterface;

namespace Grimsquad.Tests.Widgets;

public sealed class ButtonTests : InterfaceFixture
{
    [Fact]
    public void ADelayedButtonIgnoresFurtherClicksMeanwhile()
    {
        int heard = 0, done = 0;
        var button = canvas.AddButton<DelayedButton>("Pause", ButtonKind.Main, Place.TopLeft(0, 0, 200, 80), () => done++);
        button.onTap.Add(() => heard++);
        Click(100, 40);
        // Pressing again at the same spot during the delay must neither be heard nor start a
        // second action.
        Hold(true);
        Hold(false);
        Assert.Equal((1, 0), (heard, done));
        PlayUntil(() => done == 1);
        Assert.Equal(1, heard);
        button.SetState(false);
        Click(100, 40);
        RunSeconds(0.1f);
        Assert.Equal((1, 1), (heard, done));
        button.SetState(true);
        Click(100, 40);
        // Hiding the button drops the waiting action for good. The second click was heard, but
        // done stays at 1 even after the button is back.
        button.sceneObject.SetActive(false); // the button disappears before its delay is over
        RunSeconds(0.1f);
        button.sceneObject.SetActive(true);
        RunSeconds(0.1f);
        Assert.Equal((2, 1), (heard, done));
    }

    /// <summary>Enter once started the next mission while a click on a chest was still being shown.</summary>
    [Fact]
    public void KeysWaitForTheActionOfADelayedButton()
    {
        List<string> done = [];
        canvas.AddButton<DelayedButton>("Chest", ButtonKind.Main, Place.TopLeft(0, 0, 200, 80), () => done.Add("chest"));
        canvas.AddButton("Play", ButtonKind.Main, Place.TopLeft(0, 100, 200, 80), () => done.Add("play")).WithKey(Key.Enter);
        RunSeconds(1);
        Click(100, 40);
        // This Enter falls into the delay of the chest and is lost, not kept for later. Only the
        // second one plays, so the list has exactly two entries.
        Press(Key.Enter);
        Assert.Empty(done);
        RunSeconds(0.1f);
        Press(Key.Enter);
        Assert.Equal(["chest", "play"], done);
    }

    [Fact]
    public void APictureShrinksForAMomentBeforeItsButtonActs()
    {
        bool isDone = false;
        var picture = canvas.AddIcon(Icons.Box.solid, Place.TopLeft(0, 0, 100, 100));
        var plate = canvas.AddRect("Plate", Place.TopLeft(0, 0, 300, 100), static plate => plate.Add<TouchArea>());
        plate.MakeButton(() => isDone = true, dips: picture.sceneObject);
        RunFrames(1);
        // The point lies on the plate, which is 300 wide, but beside the picture, which ends at
        // 100. The picture must dip all the same.
        Click(200, 50);
        RunSeconds(0.12f);
        Assert.True(!isDone && picture.transform.localScale.X < 0.85f);
        PlayUntil(() => isDone);
        PlayUntil(() => picture.transform.localScale.X == 1);
    }

    [Fact]
    public void ADisabledButtonLooksDisabledFromTheStart()
    {
        var picture = canvas.AddIcon(Icons.Box.solid, Place.Center(0, 0, 100, 100), Look.Lamp);
        DisableableButton button = null!;
        canvas.AddRect("Tile", Place.Center(0, 0, 100, 100), tile =>
        {
            button = tile.Add<DisableableButton>(added => added.Images = [picture]);
            // Disabled while the tile is still being built, so no frame has shown it enabled. The
            // button must still remember the picture's own colour, which SetState(true) brings
            // back below.
            button.SetState(false);
        });
        Assert.Equal((false, 0.6f, button.colorWhenDisabled), (button.GetState(), button.GetAlpha(), picture.color));
        button.SetState(true);
        Assert.Equal((true, 1f, Look.Lamp), (button.GetState(), button.GetAlpha(), picture.color));
    }
}
