namespace Grimsquad.Services;

/// <summary>The publisher's shop: goods, prices, and the times of free goods.</summary>
public sealed partial class FennickServer
{
    /// <summary>The price list. Prices are texts, sometimes followed by a currency.</summary>
    public sealed class ShopConfig
    {
        public List<SubscriptionItem> feedback_characters = [];

        /// <summary>The pack for the first purchase.</summary>
        public List<ShopGift> firstrechargebag = [];

        /// <summary>The welcome pack, followed by the temporary one if there is any.</summary>
        public List<ShopGift> shop_giftpacks = [];

        public List<ShopChest> shop_chests = [];
        public ShopCards shop_cards = new();

        /// <summary>The first pack is the reward for a film.</summary>
        public List<ShopCoin> shop_coins = [];

        /// <inheritdoc cref="shop_coins"/>
        public List<ShopGem> shop_gems = [];
    }

    public sealed class SubscriptionItem
    {
        public string giftid = "", description = "";
        public List<ShopUnit> daily_extrewards = [];
        public string price = "", productid = "";
    }

    public sealed class ShopGift
    {
        public string giftid = "", description = "";
        public List<ShopUnit> rewards = [];
        public string price = "", productid = "";
    }

    public sealed class ShopChest
    {
        public string chestid = "", description = "";

        /// <summary>"smallbox", "midbox" or "bigbox".</summary>
        public string chesttype = "";

        /// <summary>The frequencies of common, rare and epic cards, such as "80-18-2".</summary>
        public string drop_rate = "";

        public List<ShopUnit> cost = [];
        public string adswitch = "";
        [ExternalOnly] public long adcdtime;
    }

    public sealed class ShopCards
    {
        /// <summary>The price of a new row, and the price of a card. Without a card price, each card has the game's own price.</summary>
        public List<ShopUnit> flushcost = [], cardcost = [];

        public long flushcd;
    }

    public sealed class ShopCoin
    {
        public string coinid = "", description = "";
        public List<ShopUnit> rewards = [], cost = [];
        public string adswitch = "";
        [ExternalOnly] public long adcdtime;
    }

    public sealed class ShopGem
    {
        public string gemid = "", description = "", price = "", productid = "";
        public List<ShopUnit> rewards = [];
        public string discountdesc = "", hotdesc = "", adswitch = "";
        [ExternalOnly] public long adcdtime;

        /// <summary>The number of films for gems in a day, and of those already watched.</summary>
        public int totaladcount, curadcount;
    }

    public sealed class RefreshShopTimeReq
    {
        public string playerid = "", tag = "";
        public int index;
        public bool flush;
        public string type = "";
    }

    /// <summary>The answer's data are the seconds until it is ready.</summary>
    public sealed class RefreshShopTimeRet
    {
        public int ret;
        public string msg = "", data = "";
    }

    public sealed class ShopCardsRet
    {
        public int ret;
        public string msg = "";
        public ShopCardsData data = new();
    }

    public sealed class ShopCardsData
    {
        public string cd = "";
    }

    public sealed class WatchedGemAdReq
    {
        public string playerid = "", index = "";
    }

    public sealed class WatchedGemAdRet
    {
        public int ret;
        public string msg = "";
        public GemAdWatched data = new();
    }

    public sealed class GemAdWatched
    {
        public int curadcount;
    }

    public void GetShopConfig(Action<ShopConfig>? onGetResult, Action? onFailed) =>
        Post("Shop/getshoplist", Json.Write(new SyncDataReq { playerid = id, type = "AD" }), 30, onGetResult, onFailed);

    /// <summary>
    /// Asks when a free thing is ready again. With <paramref name="isClear"/>, its time starts again because it was claimed.
    /// </summary>
    public void RefreshShopTime(DailyRewardType type, int slotIndex,
        bool isClear, Action<RefreshShopTimeRet>? onGetResult, Action? onFailed)
    {
        string tag = type switch
        {
            DailyRewardType.Coin => "shop_coins", DailyRewardType.Card => "shop_cards",
            DailyRewardType.Chest => "shop_chests", _ => "shop_gems",
        };
        Post("Shop/flushshop",
            Json.Write(new RefreshShopTimeReq { playerid = id, tag = tag, index = slotIndex, flush = isClear, type = "AD" }), 30,
            onGetResult, onFailed);
    }

    /// <summary>Asks for a new row of cards before its time. The game takes the gems once the publisher agrees.</summary>
    public void GetShopCards(Action<ShopCardsRet>? onGetResult, Action? onFailed) =>
        Post("Shop/flushcardswithgem", Json.Write(new SyncDataReq { playerid = id }), 30, onGetResult, onFailed);

    /// <summary>Reports a watched film for gems. The game grants them once the film is counted.</summary>
    public void WatchedGemAd(string index, Action<WatchedGemAdRet>? onGetResult, Action? onFailed) =>
        Post("Shop/viewgemad", Json.Write(new WatchedGemAdReq { playerid = id, index = index }), 30, onGetResult, onFailed);
}
