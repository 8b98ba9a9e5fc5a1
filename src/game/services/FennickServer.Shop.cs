using Grimsquad.Progression;

namespace Grimsquad.Services;

/// <summary>The publisher's shop: what is on sale and for how much, and when its free things are ready again.</summary>
public sealed partial class FennickServer
{
    /// <summary>The list of what is on sale. Prices are texts, with or without a currency behind the number.</summary>
    public sealed class ShopConfig
    {
        public List<SubscriptionItem> feedback_characters = [];

        /// <summary>The pack for the first purchase.</summary>
        public List<ShopGift> firstrechargebag = [];

        /// <summary>The welcome pack; behind it the custom one, while there is any.</summary>
        public List<ShopGift> shop_giftpacks = [];

        public List<ShopChest> shop_chests = [];
        public ShopCards shop_cards = new();

        /// <summary>The first is what a film gives.</summary>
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

        /// <summary>How often a card is common, rare and epic, such as "80-18-2".</summary>
        public string drop_rate = "";

        public List<ShopUnit> cost = [];
        public string adswitch = "";
        public long adcdtime;
    }

    public sealed class ShopCards
    {
        /// <summary>Of a new row at once, and of a card. Without the second, each card has its own price.</summary>
        public List<ShopUnit> flushcost = [], cardcost = [];

        public long flushcd;
    }

    public sealed class ShopCoin
    {
        public string coinid = "", description = "";
        public List<ShopUnit> rewards = [], cost = [];
        public string adswitch = "";
        public long adcdtime;
    }

    public sealed class ShopGem
    {
        public string gemid = "", description = "", price = "", productid = "";
        public List<ShopUnit> rewards = [];
        public string discountdesc = "", hotdesc = "", adswitch = "";
        public long adcdtime;

        /// <summary>The films of a day that give gems, and those already seen.</summary>
        public int totaladcount, curadcount;
    }

    public sealed class RefreshShopTimeReq
    {
        public string playerid = "", tag = "";
        public int index;
        public bool flush;
        public string type = "";
    }

    /// <summary>The data are the seconds until it is ready.</summary>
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

    /// <summary>Asks when something free is ready again, or begins its time anew because it was taken.</summary>
    public void RefreshShopTime(DailyRewardType type, int slotIndex, bool isClear, Action<RefreshShopTimeRet>? onGetResult, Action? onFailed)
    {
        string tag = type switch { DailyRewardType.Coin => "shop_coins", DailyRewardType.Card => "shop_cards", DailyRewardType.Chest => "shop_chests", _ => "shop_gems" };
        Post("Shop/flushshop", Json.Write(new RefreshShopTimeReq { playerid = id, tag = tag, index = slotIndex, flush = isClear, type = "AD" }), 30, onGetResult, onFailed);
    }

    /// <summary>Asks for a new row of cards before its time. The game takes the gems once the publisher agrees.</summary>
    public void GetShopCards(Action<ShopCardsRet>? onGetResult, Action? onFailed) =>
        Post("Shop/flushcardswithgem", Json.Write(new SyncDataReq { playerid = id }), 30, onGetResult, onFailed);

    /// <summary>Tells of a film that was seen for gems. The game gives them once it is counted.</summary>
    public void WatchedGemAd(string index, Action<WatchedGemAdRet>? onGetResult, Action? onFailed) =>
        Post("Shop/viewgemad", Json.Write(new WatchedGemAdReq { playerid = id, index = index }), 30, onGetResult, onFailed);
}
