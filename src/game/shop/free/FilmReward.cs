using System.Globalization;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>Gems or coins for a film. The publisher keeps the times: some films a day for gems, one for coins.</summary>
public sealed class FilmReward(ShopManager shop, DailyRewardType kind, AdsPos place, ShopItem item)
{
    private const int Slot = 1;

    /// <summary>A day has no more films for gems, however many the publisher names.</summary>
    private const int MostGemFilms = 5;

    private const string UntoldKey = "Shop.UntoldGemFilms";

    /// <summary>On the game's clock; never, before the publisher has said it.</summary>
    private long _readyAt = long.MaxValue;

    private bool _isTelling, _isAsking;

    /// <summary>Films that were seen, and of which the publisher doesn't know yet. They wait for him even if the game is closed.</summary>
    private static int untold
    {
        get => Preferences.GetInt(UntoldKey);
        set => Preferences.SetInt(UntoldKey, value);
    }

    private static GameData game => GameData.Instance;
    private static long now => Utils.getSystemTimestamp();

    /// <summary>What a film gives.</summary>
    public ShopItem item { get; } = item;

    /// <summary>The films of a day; 0 where nobody counts them.</summary>
    public int total => gems is not { } counted ? 0 : counted.totaladcount > 0 ? counted.totaladcount : MostGemFilms;

    /// <summary>Those that are left today.</summary>
    public int left => gems is { } counted ? Math.Max(0, Math.Min(total, MostGemFilms) - counted.curadcount) : 0;

    public bool isReady => kind == DailyRewardType.Gem ? left > 0 : _readyAt <= now;

    public bool hasFilm => InternetConnectionManager.isConnected && AdsManager.inst.IsAlive() && AdsManager.inst.IsAdsReady(place);

    /// <summary>Whether to point it out. Gems are, once a day, however many films are left; settings can ask for a film that is there, and then point out coins, too.</summary>
    public bool isNews => kind == DailyRewardType.Gem && areGemsDue;

    private static bool areGemsDue => game.ShopFreeGemsClaimTimestamp + SWRVE.GetResourceAttribute("FreeCurrency", "Interval", Utils.DAY_IN_SECONDS) < now;

    /// <summary>In seconds; 0 while it isn't known.</summary>
    public long secondsLeft => _readyAt == long.MaxValue ? 0 : Math.Max(0, _readyAt - now);

    private FennickServer.ShopGem? gems => kind == DailyRewardType.Gem && shop.shopConfig is { shop_gems: [var first, ..] } ? first : null;

    /// <summary>Asks when the next one is ready.</summary>
    public void Ask() => Ask(Take, null);

    /// <summary>Shows a film, if one is due, and gives what it is for. Whoever has gone into a mission before the publisher answers isn't disturbed there.</summary>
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

    /// <summary>A film was seen to its end. From now on the next one is waited for, whatever the publisher says of this one.</summary>
    private void Count()
    {
        if (kind == DailyRewardType.Gem)
        {
            game.ShopFreeGemsClaimTimestamp = game.ShopRewardedVideoGemsTimestamp = now;
            untold++;
        }
        else
            game.ShopFreeCoinsClaimTimestamp = game.ShopRewardedVideoCoinsTimestamp = now;
        game.RecordPotencialRewardedVideo();
        game.RecordRewardedVideoWatch();
        game.savePlayerData(true);
        if (kind == DailyRewardType.Gem)
            TellOfAll();
        else
            PlayerReward.GrantAll(item.ToRewards(), "FreeCoins");
        FennickServer.inst!.RefreshShopTime(kind, Slot, true, Take, null);
        shop.TellOfChange();
    }

    /// <summary>The gems come once the publisher has counted the film. If he can't be reached, he is told with the next question.</summary>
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
        game.ShopFreeGemsClaimedCount++;
        PlayerReward.GrantAll(item.ToRewards(), "FreeGems");
        shop.TellOfChange();
    }

    private void Take(FennickServer.RefreshShopTimeRet answer)
    {
        if (!long.TryParse(answer.data, NumberStyles.None, CultureInfo.InvariantCulture, out long seconds))
            return;
        _readyAt = now + seconds;
        if (seconds == 0 && left == 0 && gems != null)
            shop.AskForNewList(); // if it is a new day, he counts anew
        shop.TellOfChange();
    }
}
