using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The ways to get up again: for a film or gems, as often as the mission allows, and for revives that the player has kept.</summary>
internal static class ReviveOffers
{
    private const float Gap = 16, Large = 128, Small = 88;

    /// <summary>Live events may have a price of the platform's own.</summary>
    public static Price gems => Price.Gems(GameData.Instance.isLiveEventSession()
        ? SWRVE.GetPlatformSpecificResourceAttribute("AdsRewardedVideos", "GemsForRevive", 5) : SWRVE.GetResourceAttribute("AdsRewardedVideos", "GemsForRevive", 5));

    /// <summary>Whoever still learns to play gets up for nothing.</summary>
    public static bool isFree => !GameData.Instance.isTutorialCompleted();

    /// <summary>A film lets one get up even where a mission is over already, also who else pays in gems.</summary>
    public static bool hasFilmAtEnd => offersFilmAtEnd && !isFree && GameData.Instance.getUsableRevives() == 0 && hasLoadedFilm;

    private static bool offersFilmAtEnd => SWRVE.GetResourceAttribute("AdsRewardedVideos", "ReviveForAdOption", false);

    public static bool hasFilm => hasLoadedFilm && !isForPayer;

    /// <summary>Who has bought something pays in gems first, if the publisher wants it so.</summary>
    private static bool isForPayer => GameData.Instance.IsRewardedVideoDisabledForGems(gems.amount);

    /// <summary>Live events offer one way, the best, unless settings have them offer all.</summary>
    private static bool offersBestAlone => GameData.Instance.isLiveEventSession();

    /// <summary>They come with a film that can be seen or, if a setting says so, whenever there is any way.</summary>
    public static bool areThere => isFree || GameData.Instance.getUsableRevives() > 0 || hasFilm || gems.canBePaid;

    private static bool hasLoadedFilm => AdsManager.inst.IsAlive() && AdsManager.inst.IsAdsReady(AdsPos.Revive);

    /// <summary>Says at the top right what there is to pay with.</summary>
    /// <param name="isLimited">Films and gems have been used up.</param>
    public static void AddBalances(SceneObject plates, bool isLimited = false)
    {
        if (isFree)
            return;
        var gems = isLimited || offersBestAlone && (GameData.Instance.getUsableRevives() > 0 || hasFilm) ? null : CurrencyDisplayHandler.AddGems(plates).Get<CurrencyDisplayHandler>();
        if (GameData.Instance.getUsableRevives() > 0)
            UsableRevivesGameplayHandler.Add(plates, gems);
    }

    /// <summary>When their screen goes, one still sees what is left, and it slides away.</summary>
    public static void SeeOff(SceneObject balances)
    {
        var canvas = Canvas.Create("Balances", static _ => { }, GameScreen.FirstOrder);
        balances.transform.SetParent(canvas.transform, keepWorldPlace: false);
        CurrencyDisplayHandler.SlideOut((RectTransform)balances.transform, () => SceneObject.Destroy(canvas));
    }

    /// <summary>Says at the end of a mission what would have helped. A film that would have counts as one that might be watched.</summary>
    public static void AddBalanceAtEnd(SceneObject plates)
    {
        if (isFree)
            return;
        if (GameData.Instance.getUsableRevives() > 0)
        {
            UsableRevivesGameplayHandler.Add(plates, null);
            return;
        }
        if (!hasFilm)
            CurrencyDisplayHandler.AddGems(plates);
        if (hasFilm || offersFilmAtEnd)
            GameData.Instance.RecordPotencialRewardedVideo();
    }

    /// <summary>Adds the best way as the main button and the others below it. Answers how high they are together.</summary>
    /// <param name="onPaid">Hears whether it was one of those that are limited.</param>
    /// <param name="isLimited">Films and gems have been used up.</param>
    public static float Add(SceneObject choices, string text, float width, Action<bool> onPaid, bool isLimited = false)
    {
        List<(Sign sign, int price, Key key, Action act)> offers = [];
        SceneObject? film = null;
        if (isFree)
        {
            offers.Add((Icons.Heart, 0, Key.Enter, () => onPaid(false)));
        }
        else if (offersBestAlone && GameData.Instance.getUsableRevives() > 0)
        {
            offers.Add((Icons.Heart, 1, Key.R, () => ForKept(onPaid)));
        }
        else
        {
            if (!isLimited && (offersBestAlone ? hasLoadedFilm : hasFilm))
            {
                GameData.Instance.RecordPotencialRewardedVideo();
                offers.Add((Icons.Video, 0, Key.V, () => ForFilm(onPaid, film!)));
            }
            if (GameData.Instance.getUsableRevives() > 0)
                offers.Add((Icons.Heart, 1, Key.R, () => ForKept(onPaid)));
            if (!isLimited && !(offersBestAlone && hasFilm))
                offers.Add((Icons.Gem, gems.amount, Key.G, () => ForGems(onPaid)));
        }
        for (int i = 0; i < offers.Count; i++)
        {
            var (sign, price, key, act) = offers[i];
            float part = (width + Gap) / Math.Max(1, offers.Count - 1);
            var place = i == 0 ? Place.TopLeft(0, 0, width, Large) : Place.TopLeft((i - 1) * part, Large + Gap, part - Gap, Small);
            var button = choices.AddButton(text, i == 0 ? ButtonKind.Main : ButtonKind.Ordinary, place, act, face => Dress(face, sign, price, i == 0 ? 40 : 28))
                .WithKey(i == 0 ? Key.Enter : key, i == 0 ? PadButton.South : PadButton.North);
            if (sign == Icons.Video)
                film = button.sceneObject;
        }
        return offers.Count switch { 0 => 0, 1 => Large + Gap, _ => Large + Small + 2 * Gap };
    }

    /// <summary>Adds the best of the limited ways alone, as something that can be done besides; a payer's gems have the film beside them. False if there is none.</summary>
    /// <param name="isAgain">It is only laid out anew.</param>
    public static bool AddOne(SceneObject buttons, string text, Place place, Action<bool> onPaid, bool isAgain = false)
    {
        if (isForPayer && !gems.canBePaid)
            return false;
        if (!isAgain && !isForPayer)
            GameData.Instance.RecordPotencialRewardedVideo();
        if (isForPayer && hasLoadedFilm)
        {
            SceneObject film = null!;
            const float Film = 104;
            var beside = place with { position = place.position + new Vector2(place.size.X - Film, 0), size = place.size with { X = Film } };
            film = buttons.AddButton("", ButtonKind.Ordinary, beside, () => ForFilm(onPaid, film), static face => face.icon = Icons.Video).sceneObject;
            place = place with { size = place.size with { X = place.size.X - Film - Gap } };
        }
        if (hasFilm)
            AddFilm(buttons, text, place, onPaid);
        else
            buttons.AddButton(text, ButtonKind.Ordinary, place, () => ForGems(onPaid), static face => Dress(face, Icons.Gem, gems.amount, 28)).WithKey(Key.V, PadButton.West);
        return true;
    }

    public static void AddFilm(SceneObject buttons, string text, Place place, Action<bool> onPaid)
    {
        SceneObject film = null!;
        film = buttons.AddButton(text, ButtonKind.Ordinary, place, () => ForFilm(onPaid, film), static face => Dress(face, Icons.Video, 0, 28)).WithKey(Key.V, PadButton.West).sceneObject;
    }

    private static void Dress(ButtonFace face, Sign sign, int price, float size)
    {
        face.size = size;
        if (price > 0)
            (face.currency, face.price) = (sign, $"{price}");
        else
            face.icon = sign;
    }

    /// <param name="button">Goes if there is no film after all.</param>
    private static void ForFilm(Action<bool> onPaid, SceneObject button) => AdsManager.inst.PlayAds(AdsPos.Revive, () =>
    {
        GameData.Instance.RecordRewardedVideoWatch();
        onPaid(true);
    }, onNoAds: () => button.SetActive(false));

    private static void ForGems(Action<bool> onPaid)
    {
        if (gems.TryPay())
            onPaid(true);
    }

    private static void ForKept(Action<bool> onPaid)
    {
        GameData.Instance.SpendUsableRevive();
        GameData.Instance.savePlayerData(isSync: true);
        onPaid(false);
    }
}
