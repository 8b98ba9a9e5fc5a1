/*
 * One scene holds a plate over the ground and a full-screen countdown, and the plate's rectangle
 * is measured before and after the count begins, to show that it moves out of the countdown's way.
 */
using Grimsquad.Missions;
using Grimsquad.Tests.Combat;

namespace Grimsquad.Tests.Missions;

/// <summary>Tests the plates over places in the fight.</summary>
public sealed class CalloutTests : PlayerFixture
{
    [Fact]
    public void ACalloutStandsBesideTheLastSecondsOfACountdown()
    {
        Enter();
        RunSeconds(1);
        Canvas.Create("Display", static canvas => canvas.AddRect<FullScreenCountDownHandler>("Countdown", Place.Top(0, 150), static count =>
            (count.TextElement, count.CanvasGroupForAlphaAndScaleChange) =
                (count.sceneObject.AddText("", Lettering.Label, Place.Center(0, 0)), count.sceneObject.Add<Group>())));
        var eye = Camera.main!;
        Assert.True(eye.ScreenToRay(new(Screen.width / 2 + 10, Screen.height * 0.8f)).TryMeetHeight(0, out var ground));
        LootSign.Show(ground, 60, "Giant down", (Icons.Coin, 100));
        var plate = (RectTransform)Scenes.Find<LootSign>()!.transform;
        RunFrames(2);
        var before = plate.screenRect;
        FullScreenCountDownHandler.Count(3);
        RunFrames(2);
        var countdown = FullScreenCountDownHandler.place;
        // The first value proves that the two would overlap if the plate stayed where it was,
        // without which the second would mean nothing. Shrinking the plate by one unit lets the
        // edges touch.
        Assert.Equal((true, false), (before.Intersects(countdown), plate.screenRect.Grow(-1).Intersects(countdown)));
    }
}
