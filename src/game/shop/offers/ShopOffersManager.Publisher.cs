using System.Globalization;
using Grimsquad.Progression;

namespace Grimsquad.Shop;

/// <summary>Applies the publisher's amounts, prices and card frequencies to the game's packs and chests.</summary>
public static partial class ShopOffersManager
{
    private static readonly List<TokenCurrencyChest> _chests = [];

    /// <summary>Applies the publisher's amounts to the packs. Packs that he doesn't list return to their own amounts.</summary>
    public static void FillNetConfig(FennickServer.ShopConfig config)
    {
        foreach (var item in goods.items)
            item.ReturnToOwn();
        if (config.feedback_characters is [var subscription, ..])
            Fill(goods.subscription.OptionalShopItems, subscription.daily_extrewards);
        if (config.shop_gems is [var film, ..])
            Fill([goods.gems[0]], FirstAs("gem", film.rewards));
        foreach (var (offer, pack) in GemPacksOf(config))
            Fill(offer.ShopItems, FirstAs("gem", pack.rewards));
        foreach (var (pack, item) in config.shop_coins.Zip(goods.coins))
        {
            if (pack.rewards is [] || item.GemsCost > 0 && pack.cost is not [{ count: > 0 }, ..])
                continue; // the amounts belong to the price, so neither changes alone
            Fill([item], FirstAs("coin", pack.rewards));
            if (pack.cost is [{ count: > 0 } cost, ..])
                item.GemsCost = cost.count;
        }
        _chests.Clear();
        _chests.AddRange(config.shop_chests.Zip(goods.chests, ToChest));
        foreach (var (offer, gift) in PacksOf(config))
            Fill(offer.ShopItems, gift.rewards);
    }

    /// <summary>
    /// Matches the publisher's packs with the game's offers: the first ones by their place in his list, the temporary one by its name.
    /// </summary>
    internal static IEnumerable<(ShopOffer offer, FennickServer.ShopGift gift)> PacksOf(FennickServer.ShopConfig config)
    {
        if (config.firstrechargebag is [var first, ..])
            yield return (goods.rookie, first);
        if (config.shop_giftpacks is [var welcome, ..])
            yield return (goods.welcome, welcome);
        if (config.shop_giftpacks is [_, var custom, ..] && Products.Find(custom.productid) is { } product
            && goods.offers.FirstOrDefault(offer => offer.product == product) is { } named)
            yield return (named, custom);
    }

    /// <summary>
    /// Matches the publisher's gem packs with the game's. An amount and its price belong together, so packs that lack one of them keep both of
    /// the game's, and so do all packs if the list is too short.
    /// </summary>
    internal static IEnumerable<(ShopOffer offer, FennickServer.ShopGem pack)> GemPacksOf(FennickServer.ShopConfig config) =>
        config.shop_gems.Count <= goods.gemOffers.Count ? [] : goods.gemOffers.Zip(config.shop_gems.Skip(1))
            .Where(static entry => entry.Second.rewards is [{ count: > 0 }, ..] && ShopManager.ReadPrice(entry.Second.price) != null);

    /// <summary>The chest in a place of the publisher's list, or the game's own chest.</summary>
    public static TokenCurrencyChest GetChest(int slot) => _chests.ElementAtOrDefault(slot) ?? goods.chests[slot];

    /// <summary>Creates a chest from the publisher's description.</summary>
    private static TokenCurrencyChest ToChest(FennickServer.ShopChest given, TokenCurrencyChest usual)
    {
        var free = goods.chests[0];
        var chest = given.chesttype switch { "smallbox" when usual != free => goods.chests[1], "midbox" => goods.chests[2],
            "bigbox" => goods.chests[3], _ => usual };
        if (chest != usual || given.description != "" && given.description != usual.ChestName)
        {
            chest = chest.Copy();
            if (given.description != "")
                chest.ChestName = given.description;
        }
        Fill(chest, given);
        if (usual == free)
            chest.GalacticTokenFrequency = 0; // the publisher's chests contain only the rarities that he lists
        return chest;
    }

    /// <summary>Applies the publisher's price and card frequencies to a chest. Invalid values change nothing.</summary>
    private static void Fill(TokenCurrencyChest chest, FennickServer.ShopChest given)
    {
        if (given.cost is [{ count: > 0 } cost, ..])
            chest.GemsCost = cost.count;
        float[] rates = [.. given.drop_rate.Split('-')
            .Select(static text =>
                float.TryParse(text, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out float rate) ? rate : -1)];
        if (rates.Length == 3 && rates.Min() >= 0 && rates.Sum() > 0)
        {
            chest.CommonTokenFrequency = rates[0];
            chest.RareTokenFrequency = rates[1];
            chest.EpicTokenFrequency = rates[2];
        }
        else
            Debug.LogWarning($"The publisher gives chest {given.chestid} the rates \"{given.drop_rate}\"; three numbers such as \"80-18-2\" would be right.");
    }

    /// <summary>For offers with a single item, only the count matters, not the publisher's name for it.</summary>
    private static List<FennickServer.ShopUnit> FirstAs(string id, List<FennickServer.ShopUnit> rewards) =>
        [.. rewards.Take(1).Select(first => new FennickServer.ShopUnit { id = id, count = first.count })];

    /// <summary>
    /// Applies the publisher's amounts to the items. In items with several contents only one changes: coins, else
    /// gems, else cards, else tickets.
    /// </summary>
    private static void Fill(List<ShopItem> items, List<FennickServer.ShopUnit> units)
    {
        foreach (var item in items)
        {
            item.KeepOwn();
            foreach (var unit in units.Where(static unit => unit.count > 0))
                Fill(item, unit);
        }
    }

    private static void Fill(ShopItem item, FennickServer.ShopUnit unit)
    {
        switch (unit.id)
        {
            case "coin" when item.CoinsAmount > 0:
                item.CoinsAmount = unit.count;
                break;
            case "gem" when item is { CoinsAmount: 0, GemsAmount: > 0 }:
                item.GemsAmount = unit.count;
                break;
            case "ticket" when item is { CoinsAmount: 0, GemsAmount: 0, SkillCards: [], SpecialEventTicketsAmount: > 0 }:
                item.SpecialEventTicketsAmount = unit.count;
                break;
            case not ("coin" or "gem" or "ticket") when item is { CoinsAmount: 0, GemsAmount: 0, SkillCards: not [] }:
                string kind = unit.id switch
                {
                    "randomcards" => "ALL_CARDS",
                    "commoncards" or "rarecards" or "epiccards" => "GEAR_CARDS",
                    _ => "CHARACTER_CARDS",
                };
                item.SkillCards = [$"{kind} {unit.count}"];
                break;
        }
    }
}
