/*
 * Collectibles are recorded on the game, and the counters built by CurrencyGameplayHandler.AddAll
 * are watched as they come in and count up. Each test first runs two frames and reads the
 * counter's resting height, which then stands for "hidden", while a height of 0 means shown. One
 * test lets a mission's notice hold the gem counter back.
 */
using Grimsquad.Missions;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Missions;

public sealed class CollectedCounterTests : GameFixture
{
    [Fact]
    public void TheCounterAppearsWithACoinAddsUpAndDisappears()
    {
        Canvas.Create("Display", static canvas => CurrencyGameplayHandler.AddAll(canvas, 0));
        RunFrames(2);
        var counter = (RectTransform)Scenes.Find("Collected COINS")!.transform.Find("Counter")!;
        float hidden = counter.anchoredPosition.Y;
        game.recordCollectible(GameCurrency.COINS, 3, CoinsSources.SOURCE_ENEMY);
        game.recordCollectible(GameCurrency.COINS, 4, CoinsSources.SOURCE_ENEMY);
        // The records of 3 and 4 must share one showing, so the text has to reach 7 while the
        // counter is still in place.
        PlayUntil(() => counter.sceneObject.GetInChildren<Text>()!.text == "7");
        Assert.Equal(0, counter.anchoredPosition.Y);
        PlayUntil(() => counter.anchoredPosition.Y == hidden);
    }

    [Fact]
    public void GemsWaitWhileTheNoticeOfACompletedObjectiveStandsInTheirPlace()
    {
        ObjectivePopup notice = null!;
        Canvas.Create("Display", canvas =>
        {
            CurrencyGameplayHandler.AddAll(canvas, 0);
            notice = canvas.AddRect<ObjectivePopup>("Notice", Place.Fill());
        });
        _ = new SceneObject("Mission", mission => mission.Add<MissionController>(added => added.ObjectivePopupComplete = notice));
        RunFrames(2);
        var gems = (RectTransform)Scenes.Find("Collected GEMS")!.transform.Find("Counter")!;
        float hidden = gems.anchoredPosition.Y;
        game.recordCollectible(GameCurrency.GEMS, 2, CoinsSources.SOURCE_ENEMY);
        RunSeconds(1);
        // The gems are held back but not lost: once the notice is switched off, the counter comes
        // in and still reaches 2.
        Assert.Equal(hidden, gems.anchoredPosition.Y);
        notice.sceneObject.SetActive(false);
        PlayUntil(() => gems.anchoredPosition.Y == 0);
        PlayUntil(() => gems.sceneObject.GetInChildren<Text>()!.text == "2");
    }
}
