using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Translates what the publisher gives into the game's own terms.</summary>
internal static class PublisherGoods
{
    /// <summary>Nobody gives more of one thing; a larger number is a mistake.</summary>
    private const int MostOfAKind = 100_000, MostChests = 20;

    public static List<PlayerReward> ToRewards(IEnumerable<FennickServer.ExchangeProduct> products) => [.. products.SelectMany(Translate)];

    private static IEnumerable<PlayerReward> Translate(FennickServer.ExchangeProduct product)
    {
        _ = int.TryParse(product.count, NumberStyles.None, CultureInfo.InvariantCulture, out int count);
        count = Math.Min(count, MostOfAKind);
        if (count > 0)
        {
            switch (product.productid)
            {
                case "coin":
                    return [new PlayerRewardSC(count)];
                case "gem":
                    return [new PlayerRewardHC(count)];
                case "friend":
                    return [new PlayerRewardFriends(count)];
                case "smallbox" or "midbox" or "bigbox":
                    var chest = product.productid switch { "bigbox" => Chests.LargeChest, "midbox" => Chests.MediumChest, _ => Chests.SmallChest };
                    return Enumerable.Repeat(new PlayerRewardChest(chest), Math.Min(count, MostChests));
            }
        }
        if (count > 0 && ShopOffersManager.FindOffer(product.productid) is { } offer)
            return Enumerable.Repeat(offer, Math.Min(count, MostChests)).SelectMany(static offer => offer.ShopItems).SelectMany(static item => item.ToRewards());
        Debug.LogWarning($"Exchange Error {product.productid}, {product.count} of it");
        return [];
    }
}
