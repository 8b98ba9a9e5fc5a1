using Grimsquad.Screens;

namespace Grimsquad.Tests.Missions;

public sealed class CollectedCounterTests : GameTest
{
    [Fact]
    public void TheCounterAppearsWithACoinAddsUpAndDisappears()
    {
        Canvas.Create("Display", static canvas => CurrencyGameplayHandler.AddAll(canvas, 0, 0));
        RunFrames(2);
        var counter = (RectTransform)Scenes.Find("Collected COINS")!.transform.Find("Counter")!;
        float hidden = counter.anchoredPosition.Y;
        game.recordCollectible(GameCurrency.COINS, 3, CoinsSources.SOURCE_ENEMY);
        game.recordCollectible(GameCurrency.COINS, 4, CoinsSources.SOURCE_ENEMY);
        RunSeconds(0.5f);
        var sum = counter.Find("Sum")!.sceneObject;
        Assert.Equal((true, "+7"), (sum.activeSelf, sum.GetInChildren<Text>()!.text));
        RunSeconds(1.5f);
        Assert.False(sum.activeSelf);
        Assert.Equal((0, "7"), (counter.anchoredPosition.Y, counter.sceneObject.GetInChildren<Text>()!.text));
        RunSeconds(4);
        Assert.Equal(hidden, counter.anchoredPosition.Y);
    }
}
