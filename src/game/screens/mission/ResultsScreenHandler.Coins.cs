using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Multiplies the mission's coins for films or gems.</summary>
public sealed partial class ResultsScreenHandler
{
    /// <summary>Seconds until the added coins are counted.</summary>
    private const float CountDelay = 0.2f;

    private const string ModifierForGems = "TripleCoinsByGemsModifier";

    private NewsOffer? _coinsForFilm;
    private SceneObject? _coinsForGems;
    private Text _coins = null!;
    private int _wasCoinsMultipliedCount, _filmsOffered;

    private static Price priceOfTriple =>
        Price.Gems(SWRVE.GetPlatformSpecificResourceAttribute("AdsRewardedVideos", "tripleCoinsGemsCost", 1));

    private string nextModifier => _wasCoinsMultipliedCount == 0 ? "DoubleCoinsModifier" : "TripleCoinsModifier";

    private int coinsForNextFilm => _summary!.CountMore(ReadFactor(nextModifier));

    /// <summary>Says how many coins the gems bring.</summary>
    private string describedGems =>
        string.Format(Localizer.text("RESULTS_DOUBLECOINS"), Utils.FormatCount(_summary!.CountMore(ReadFactor(ModifierForGems))));

    private static float ReadFactor(string modifier) => SWRVE.GetResourceAttribute("Gameplay", modifier, 1f);

    /// <summary>Adds both buttons. <see cref="OfferMoreCoins"/> shows one of them, or none.</summary>
    private void AddMoreCoins(SceneObject buttons)
    {
        _coinsForFilm = NewsOffer.Add(buttons, ButtonsHeight, PadButton.West, multiplyCoinsPressed);
        _coinsForFilm.ShowGain(coinsForNextFilm);
        // It has no key: the one for the news must never spend gems.
        _coinsForGems = buttons.AddPriceButton(describedGems, priceOfTriple, Place.Left(0, 0, NewsOffer.Width, ButtonsHeight),
            () => multiplyPlayerCoins(ModifierForGems)).sceneObject;
    }

    /// <summary>Offers more coins: once for a film, and a second time, if enabled, for a film or gems.</summary>
    private void OfferMoreCoins()
    {
        bool isSecond = _wasCoinsMultipliedCount == 1;
        bool isOffered = _wasCoinsMultipliedCount < 2
            && SWRVE.GetPlatformSpecificResourceAttribute("AdsRewardedVideos",
                isSecond ? "TripleCoinsEnabled" : "DoubleCoinsEnabled", !isSecond);
        bool isForFilm = isOffered && InternetConnectionManager.isConnected && CityNews.HasFilm(AdsPos.DoubleReward)
            && !(isSecond && game.IsRewardedVideoDisabledForGems(priceOfTriple.amount));
        _coinsForFilm!.sceneObject.SetActive(isForFilm);
        _coinsForGems!.SetActive(isOffered && isSecond && !isForFilm);
        ShowGems(_coinsForGems.activeSelf || isOffered && game.IsRewardedVideoDisabledForGems(-1));
        if (!isForFilm || _filmsOffered > _wasCoinsMultipliedCount)
            return;
        _filmsOffered++;
        game.purchases.NoteOfferedFilm();
    }

    private void multiplyCoinsPressed() => CityNews.Play(AdsPos.DoubleReward, () =>
    {
        game.purchases.NoteWatchedFilm();
        multiplyPlayerCoins(nextModifier);
    });

    private void multiplyPlayerCoins(string modifier)
    {
        _wasCoinsMultipliedCount++;
        int before = _summary!.coins;
        _summary.MultiplyCoins(ReadFactor(modifier));
        _coinsForFilm!.ShowGain(coinsForNextFilm);
        _coinsForGems!.Get<ButtonFace>()!.label.text = describedGems;
        // Other counts of the coins end at once.
        show.Complete();
        Tweens.Complete(_coins);
        _coins.CountUp(before, _summary.coins).SetDelay(CountDelay).InRealTime();
        CallLater(CountDelay, static () => XpLevelProgressHandler.PlayCounting(seconds: 1), inRealTime: true);
    }
}
