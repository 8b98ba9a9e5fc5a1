using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// The ways to revive the player: for a film or gems, as often as the mission allows, and with revives from the inventory.
/// </summary>
internal static class ReviveOffers
{
    /// <summary>The gap between choices, and the heights of the best one and of the others.</summary>
    public const float Gap = 16, Large = 128, Small = 88;

    private static GameData game => GameData.Instance;
    private static Purse purse => game.purse;

    /// <summary>The price in gems. Live events can have a price per platform.</summary>
    public static Price gems => Price.Gems(game.run.kind == RunKind.LiveEvent
        ? SWRVE.GetPlatformSpecificResourceAttribute("AdsRewardedVideos", "GemsForRevive", 5)
        : SWRVE.GetResourceAttribute("AdsRewardedVideos", "GemsForRevive", 5));

    /// <summary>New players revive for free.</summary>
    public static bool isFree => !game.lessons.areBasicsDone;

    /// <summary>Whether a film can revive the player on the failure screen, where nothing else does.</summary>
    public static bool hasFilmAtEnd => offersFilmAtEnd && !isFree && purse.revives == 0 && hasLoadedFilm;

    private static bool offersFilmAtEnd => SWRVE.GetResourceAttribute("AdsRewardedVideos", "ReviveForAdOption", false);

    public static bool hasFilm => hasLoadedFilm && !prefersGems;

    /// <summary>Whether the publisher wants players who have paid before to pay in gems rather than watch a film.</summary>
    private static bool prefersGems => game.IsRewardedVideoDisabledForGems(gems.amount);

    /// <summary>Live events offer only the best way to get up.</summary>
    private static bool offersBestAlone => game.run.kind == RunKind.LiveEvent;

    public static bool hasAny => isFree || purse.revives > 0 || hasFilm || gems.canBePaid;

    private static bool hasLoadedFilm => AdsManager.HasFilm(AdsPos.Revive);

    /// <summary>Shows the player's gems and revives at the top right.</summary>
    /// <param name="isLimited">Whether films and gems are used up.</param>
    public static void AddBalances(SceneObject plates, bool isLimited = false)
    {
        if (isFree)
            return;
        var gems = isLimited || offersBestAlone && (purse.revives > 0 || hasFilm) ? null
            : CurrencyDisplayHandler.AddGems(plates).Get<CurrencyDisplayHandler>();
        if (purse.revives > 0)
            UsableRevivesGameplayHandler.Add(plates, gems);
    }

    /// <summary>Keeps the balances on screen after their screen has closed, and slides them away.</summary>
    public static void SeeOff(SceneObject balances)
    {
        var canvas = Canvas.Create("Balances", static _ => { }, GameScreen.FirstOrder);
        balances.transform.SetParent(canvas.transform, keepWorldPlace: false);
        CurrencyDisplayHandler.SlideOut((RectTransform)balances.transform, () => SceneObject.Destroy(canvas));
    }

    /// <summary>Shows the balances on the failure screen. A possible film counts as offered.</summary>
    public static void AddBalanceAtEnd(SceneObject plates)
    {
        if (isFree)
            return;
        if (purse.revives > 0)
        {
            UsableRevivesGameplayHandler.Add(plates, null);
            return;
        }
        if (!hasFilm)
            CurrencyDisplayHandler.AddGems(plates);
        if (hasFilm || offersFilmAtEnd)
            game.purchases.NoteOfferedFilm();
    }

    /// <summary>
    /// Adds the best way as a large button, which is the main one unless it costs a film or gems, and the others below. Enter never spends
    /// gems. A text says what a film is; in live events, also what other ways give. Returns whether there is any.
    /// </summary>
    /// <param name="onPaid">Called after payment, with true for the limited ways.</param>
    /// <param name="isLimited">Whether films and gems are used up.</param>
    public static bool Add(SceneObject choices, string text, Action<bool> onPaid, bool isLimited = false)
    {
        List<(IconSet icon, int price, Key key, Action act)> offers = [];
        SceneObject? film = null;
        if (isFree)
        {
            offers.Add((Icons.Heart, 0, Key.Enter, () => onPaid(false)));
        }
        else if (offersBestAlone && purse.revives > 0)
        {
            offers.Add((Icons.Heart, 1, Key.R, () => UseRevive(onPaid)));
        }
        else
        {
            if (purse.revives > 0)
                offers.Add((Icons.Heart, 1, Key.R, () => UseRevive(onPaid)));
            if (!isLimited && (offersBestAlone ? hasLoadedFilm : hasFilm))
            {
                game.purchases.NoteOfferedFilm();
                offers.Add((Icons.Television, 0, Key.V, () => WatchFilm(onPaid, film!)));
            }
            if (!isLimited && !(offersBestAlone && hasFilm))
                offers.Add((Icons.Gem, gems.amount, Key.G, () => PayGems(onPaid)));
        }
        SceneObject line = null!;
        for (int i = 0; i < offers.Count; i++)
        {
            var (icon, price, key, act) = offers[i];
            if (i < 2) // the best way has a line for itself
                line = choices.AddLine(Place.AlongTop(0, 0), Gap);
            bool hasEnter = i == 0 && icon != Icons.Gem;
            var button = line.AddButton(text, hasEnter && icon != Icons.Television ? ButtonKind.Main : ButtonKind.Ordinary,
                Place.Left(0, 0, 0, i == 0 ? Large : Small), act, face => SetPrice(face, icon, price, i == 0 ? 40 : 28))
                .WithKey(hasEnter ? Key.Enter : key, hasEnter ? PadButton.South : PadButton.North).Grow();
            if (icon == Icons.Television)
                film = button.sceneObject;
        }
        if (film != null || offersBestAlone && offers.Count > 0)
            choices.AddText(Localizer.text(film == null ? "GET_UP_GIVES"
                : offers.Exists(static offer => offer.icon == Icons.Gem) ? "GET_UP_FILM_OR_GEMS" : "GET_UP_FILM"),
                Lettering.Body, color: Look.Soft);
        return offers.Count > 0;
    }

    /// <summary>
    /// Adds one button for the best limited way; a player who pays in gems also gets a small one for a film.
    /// Returns false if there is none.
    /// </summary>
    /// <param name="isAgain">Whether the button was shown before.</param>
    public static bool AddOne(SceneObject buttons, string text, Place place, Action<bool> onPaid, bool isAgain = false)
    {
        if (prefersGems && !gems.canBePaid)
            return false;
        if (!isAgain && !prefersGems)
            game.purchases.NoteOfferedFilm();
        bool hasSmallFilm = prefersGems && hasLoadedFilm;
        if (hasFilm)
            AddFilm(buttons, text, place, onPaid);
        else
            buttons.AddButton(text, ButtonKind.Ordinary, hasSmallFilm ? place with { size = place.size - new Vector2(116, 0) } : place,
                () => PayGems(onPaid), static face => SetPrice(face, Icons.Gem, gems.amount, 28)).WithKey(Key.G, PadButton.West);
        if (!hasSmallFilm)
            return true;
        SceneObject film = null!;
        film = buttons.AddButton("", ButtonKind.Ordinary, place with { size = place.size with { X = 104 } }, () => WatchFilm(onPaid, film),
            static face => face.icon = Icons.Television).sceneObject;
        return true;
    }

    public static Button AddFilm(SceneObject buttons, string text, Place place, Action<bool> onPaid)
    {
        Button film = null!;
        return film = buttons.AddButton(text, ButtonKind.Ordinary, place, () => WatchFilm(onPaid, film.sceneObject),
            static face => SetPrice(face, Icons.Television, 0, 28)).WithKey(Key.V, PadButton.West);
    }

    private static void SetPrice(ButtonFace face, IconSet icon, int price, float size)
    {
        face.size = size;
        if (icon == Icons.Gem)
            face.ShowPrice(gems);
        else if (price > 0)
            (face.currency, face.price) = (icon, $"{price}");
        else if (icon == Icons.Television)
            NewsOffer.ShowCost(face);
        else
            face.icon = icon;
    }

    /// <param name="button">Hidden if no film is available after all.</param>
    private static void WatchFilm(Action<bool> onPaid, SceneObject button) => AdsManager.inst.PlayAds(AdsPos.Revive, () =>
    {
        game.purchases.NoteWatchedFilm();
        onPaid(true);
    }, onNoAds: () => button.SetActive(false));

    private static void PayGems(Action<bool> onPaid)
    {
        if (gems.TryPay())
            onPaid(true);
    }

    private static void UseRevive(Action<bool> onPaid)
    {
        purse.SpendRevive();
        game.savePlayerData(isSync: true);
        onPaid(false);
    }
}
