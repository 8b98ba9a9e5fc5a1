using System.Globalization;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>Gems or coins for watching a film. The publisher sets the number of films for gems in a day, and the wait for coins.</summary>
public sealed class FilmReward(ShopManager shop, DailyRewardType kind, AdsPos place, ShopItem item)
{
    private const int Slot = 1;

    /// <summary>The highest number of films for gems in a day.</summary>
    private const int MostGemFilms = 5;

    private const string UntoldKey = "Shop.UntoldGemFilms";

    /// <summary>The time at which the next film is ready, on the game's clock. Unknown until the publisher answers.</summary>
    private long _readyAt = long.MaxValue;

    private bool _isTelling, _isAsking;

    /// <summary>The number of watched films that the publisher hasn't counted yet. It survives a restart.</summary>
    private static int untold
    {
        get => Preferences.GetInt(UntoldKey);
        set => Preferences.SetInt(UntoldKey, value);
    }

    private static GameData game => GameData.Instance;
    private static long now => Utils.getSystemTimestamp();

    /// <summary>The reward of a film.</summary>
    public ShopItem item { get; } = item;

    /// <summary>The number of films for gems in a day; 0 if it is unknown.</summary>
    public int total => gems is not { } counted ? 0 : counted.totaladcount > 0 ? counted.totaladcount : MostGemFilms;

    /// <summary>The number of films for gems left today.</summary>
    public int left => gems is { } counted ? Math.Max(0, Math.Min(total, MostGemFilms) - counted.curadcount) : 0;

    /// <summary>Whether a film is due. Those for coins come after the free coins of the day, whose wait each starts anew.</summary>
    public bool isReady => kind == DailyRewardType.Gem ? left > 0 : _readyAt <= now && !FreeCoins.isReady;

    public bool hasFilm => InternetConnectionManager.isConnected && AdsManager.HasFilm(place);

    /// <summary>Whether a dot marks it as new: while there is a film, and for gems only once a day.</summary>
    public bool isNews => isReady && hasFilm && (kind != DailyRewardType.Gem
        || game.Player.shopFreeGemsClaimTimestamp + SWRVE.GetResourceAttribute("FreeCurrency", "Interval", Utils.DAY_IN_SECONDS) < now);

    /// <summary>Seconds until the next film; 0 while that is unknown.</summary>
    public long secondsLeft => _readyAt == long.MaxValue ? 0 : Math.Max(0, _readyAt - now);

    private FennickServer.ShopGem? gems => kind == DailyRewardType.Gem && shop.shopConfig is { shop_gems: [var first, ..] } ? first : null;

    /// <summary>Asks the publisher when the next film is ready.</summary>
    public void Ask() => Ask(Take, null);

    /// <summary>
    /// Shows a film if one is due, and gives its reward. If the player has left the menu before the publisher answers, no film starts.
    /// </summary>
    public void Play()
    {
        if (_isAsking || !isReady)
            return;
        _isAsking = true;
        Ask(answer =>
        {
            _isAsking = false;
            Take(answer);
            if (isReady && shop.isInMenu())
                AdsManager.inst.PlayAds(place, Count);
        }, () => _isAsking = false);
    }

    private void Ask(Action<FennickServer.RefreshShopTimeRet> onAnswer, Action? onFailed)
    {
        TellOfAll();
        FennickServer.inst!.RefreshShopTime(kind, Slot, false, onAnswer, onFailed);
    }

    /// <summary>Counts a film and starts the wait for the next one.</summary>
    private void Count()
    {
        if (kind == DailyRewardType.Gem)
        {
            game.EditPlayer().shopFreeGemsClaimTimestamp = game.EditPlayer().shopRewardedVideoGemsTimestamp = now;
            untold++;
        }
        else
            game.EditPlayer().shopFreeCoinsClaimTimestamp = game.EditPlayer().shopRewardedVideoCoinsTimestamp = now;
        game.purchases.NoteOfferedFilm();
        game.purchases.NoteWatchedFilm();
        game.savePlayerData(true);
        if (kind == DailyRewardType.Gem)
            TellOfAll();
        else
            PlayerReward.GrantAll(item.ToRewards(), "FreeCoins");
        FennickServer.inst!.RefreshShopTime(kind, Slot, true, Take, null);
        shop.TellOfChange();
    }

    /// <summary>
    /// Reports watched films and gives their gems when the publisher has counted them. Reports that fail are
    /// repeated with the next question.
    /// </summary>
    internal void TellOfAll()
    {
        if (_isTelling || gems is not { } counted || untold == 0)
            return;
        _isTelling = true;
        FennickServer.inst!.WatchedGemAd(counted.gemid, answer =>
        {
            _isTelling = false;
            untold = answer.ret == 0 ? untold - 1 : 0; // saved together with the gems
            counted.curadcount = answer.ret == 0 ? answer.data.curadcount : total;
            if (answer.ret == 0)
                GiveGems();
            TellOfAll();
        }, () => _isTelling = false);
    }

    private void GiveGems()
    {
        game.EditPlayer().shopFreeGemsClaimedCount++;
        PlayerReward.GrantAll(item.ToRewards(), "FreeGems");
        shop.TellOfChange();
    }

    private void Take(FennickServer.RefreshShopTimeRet answer)
    {
        if (!long.TryParse(answer.data, NumberStyles.None, CultureInfo.InvariantCulture, out long seconds))
            return;
        _readyAt = now + seconds;
        if (seconds == 0 && left == 0 && gems != null)
            shop.AskForNewList(); // the publisher starts a new count each day
        shop.TellOfChange();
    }
}
