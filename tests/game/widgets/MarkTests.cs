/*
 * Checks the marks that draw the player's eye: selection frames, help boxes, badges, marks for
 * news and images that are wiped in or out. Each test sets a state and runs frames until the
 * animation has reached a known size or has switched its object off. The marks for news also share
 * the static Attention, which decides which one of them may call.
 */
using Grimsquad.Tests.UserInterface;

namespace Grimsquad.Tests.Widgets;

public sealed class MarkTests : InterfaceFixture
{
    [Fact]
    public void TheFirstSelectionCanAppearWithoutAnAnimation()
    {
        var frame = canvas.AddSelectionCircle(Place.Center(0, 0, 100, 100));
        // Only the first selection skips the animation and has its full size without any frame.
        // The second one, after a Deselect, is still growing after one frame.
        frame.animateFirstTime = false;
        frame.Select();
        Assert.Equal((true, 1f), (frame.sceneObject.activeSelf, frame.transform.localScale.X));
        frame.Deselect();
        PlayUntil(() => !frame.sceneObject.activeSelf);
        frame.Select();
        RunFrames(1);
        Assert.InRange(frame.transform.localScale.X, 0.84f, 0.95f);
        PlayUntil(() => (frame.transform.localScale.X, frame.Get<Image>()!.color.a) == (1, 1));
    }

    [Fact]
    public void AHelpBoxClosesAfterAWhileOrWithTheNextClick()
    {
        canvas.AddHelpBox(Place.Center(0, 0, 300, 100), out var help);
        help.Activate();
        // The box is open at 2.9 seconds and closed at 3.4, so its time runs out in between.
        RunSeconds(2.9f);
        Assert.True(help.helpBoxHandler.sceneObject.activeSelf);
        RunSeconds(0.5f);
        Assert.False(help.helpBoxHandler.sceneObject.activeSelf);
        help.Activate();
        RunSeconds(0.5f);
        // The click comes after half a second and the box has one more to close. That is well
        // before its time is over, so the click must be the cause.
        Click(10, 10);
        PlayUntil(() => !help.helpBoxHandler.sceneObject.activeSelf, seconds: 1);
    }

    [Fact]
    public void ABadgeIsShownWhileThereIsNews()
    {
        var news = canvas.AddNotification<News>("1", Place.Center(0, 0));
        RunFrames(2);
        Assert.False(news.NotificationImage.activeSelf);
        // Nothing tells the badge about the change. It asks IsNotificationActive by itself,
        // appears large and then settles at RestingSize.
        news.isThere = true;
        RunFrames(2);
        Assert.True(news.NotificationImage.activeSelf && news.NotificationImage.transform.localScale.X > 0.95f);
        PlayUntil(() => MathF.Abs(news.NotificationImage.transform.localScale.X - NotificationHandler.RestingSize) < 0.001f);
    }

    [Fact]
    public void OnlyTheMostImportantMarkCallsUntilItWasSeen()
    {
        // The Calling decides who comes first, not the number: news has 3 but never calls with
        // Calling.Nothing, and ranks go before the gifts of the shop.
        var (shop, ranks, news) = (Add("shop", Calling.ShopGifts), Add("ranks", Calling.Ranks), Add("news", Calling.Nothing));
        shop.Show(1, 1);
        news.Show(3, 3);
        Assert.Equal((true, false), (Attention.IsFirst(shop), Attention.IsFirst(news)));
        ranks.Show(2, 2);
        Assert.Equal((false, true), (Attention.IsFirst(shop), Attention.IsFirst(ranks)));
        // Seeing the ranks ends their call but not their mark, and the turn goes back to the shop.
        ranks.See();
        Assert.Equal((true, false), (Attention.IsFirst(shop), Attention.IsFirst(ranks)));
        shop.See();
        // A dot stays until the player has looked, the number of earned ranks until they are taken, and the shop's until nothing is left.
        Assert.True(shop.sceneObject.activeSelf);
        Assert.True(ranks.sceneObject.activeSelf);
        Assert.True(news.sceneObject.activeSelf);
        news.See();
        shop.Show(0, 0);
        Assert.False(news.sceneObject.activeSelf || shop.sceneObject.activeSelf);
        shop.Show(1, 1);
        // The second number counts what can be taken. With 0 the mark goes away once seen, and it
        // returns when that number rises, though the first one is still 2.
        ranks.Show(2, 0);
        ranks.See();
        Assert.False(ranks.sceneObject.activeSelf);
        ranks.Show(2, 1); // one of the same things can now be taken
        Assert.True(ranks.sceneObject.activeSelf);
        ranks.See();
        // No mark may call while the player is being taught. The flag is static and has to be set
        // back, or it would reach into other tests.
        Attention.isTeaching = true;
        Assert.False(Attention.IsFirst(shop));
        Attention.isTeaching = false;
        Assert.True(Attention.IsFirst(shop));

        NewsMark Add(string topic, Calling calling) =>
            canvas.AddNewsMark(canvas.AddButton(topic, ButtonKind.Quiet, Place.Center(0, 0, 99, 99), static () => { }),
                topic, Place.Center(0, 0), calling);
    }

    [Fact]
    public void AnImageThatWasWipedOutIsDisabled()
    {
        var image = canvas.AddBox(Place.Center(0, 0, 100, 100), Look.Mint);
        // A speed of 0.25 fills a quarter in each frame, so 0.75 after three. On the way out, the
        // object is still active after five frames and goes off with the sixth.
        var wipe = image.sceneObject.Add<ImageMaskAnimationHandler>(added => (added.MaskImage, added.fadeSpeed) = (image, 0.25f));
        wipe.InvertFadeMaskIn();
        RunFrames(3);
        Assert.Equal((0.75f, FillFrom.Left), (image.fillAmount, image.fillFrom));
        RunFrames(3);
        wipe.FadeMaskOut();
        RunFrames(5);
        Assert.True(wipe.sceneObject.activeSelf);
        RunFrames(1);
        Assert.False(wipe.sceneObject.activeSelf);
    }

    /// <summary>
    /// Lets the test decide whether there is news, while the rest of the handler is used as it is.
    /// </summary>
    private sealed class News : NotificationHandler
    {
        public bool isThere;
        public override bool IsNotificationActive() => isThere;
    }
}
