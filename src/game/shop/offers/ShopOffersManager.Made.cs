namespace Grimsquad.Shop;

/// <summary>
/// Offers that are created for this player. A special offer combines coins, gems and a chest; its size follows
/// the player's recent purchases.
/// </summary>
public static partial class ShopOffersManager
{
    /// <summary>The sizes of special offers, each with its least value in cents and the setting that changes it.</summary>
    private static readonly (TransactionIDSuffix product, string setting, int threshold)[] Sizes =
    [
        (TransactionIDSuffix.spe_off_s_d1, "S_OfferThresholdCents", 300), (TransactionIDSuffix.spe_off_m_d1, "M_OfferThresholdCents", 500),
        (TransactionIDSuffix.spe_off_l_d1, "L_OfferThresholdCents", 850),
        (TransactionIDSuffix.spe_off_xl_d1, "XL_OfferThresholdCents", 1600),
        (TransactionIDSuffix.spe_off_xxl_d1, "XXL_OfferThresholdCents", 3000),
        (TransactionIDSuffix.spe_off_xxxl_d1, "XXXL_OfferThresholdCents", 3800),
    ];

    /// <summary>Average prices of recent purchases in cents. Each step makes the offers a size larger.</summary>
    private static readonly int[] AverageSteps = [499, 999, 1999, 2999];

    /// <summary>The special offer of the day; null if its time is over and the player hasn't been to the shop since.</summary>
    public static ShopOffer? GetSpecialOffer() =>
        ShopManager.sellsPacks && GetSpecialOfferRemainingTime() > 0 ? LoadLastSpecialOffer() : null;

    /// <summary>Seconds until the special offer ends.</summary>
    public static long GetSpecialOfferRemainingTime() => TimeLeft(game.Player.specialOfferTimestamp, specialOfferSeconds);

    private static int specialOfferSeconds => SWRVE.GetResourceAttribute("SpecialOffer", "SpecialOfferDurationSeconds", OfferSeconds);

    /// <summary>The offer after a chapter or a good place in the league. It lasts a day; others wait in a queue.</summary>
    public static ShopOffer? GetAchievementOffer() =>
        ShopManager.sellsPacks && game.Player.currentlyDisplayedAchievementOffer is not "" and var id && GetAchievementRemainingTime() > 0
        && !game.Player.seenSpecialOfferIds.Contains(id) ? GenerateAchievementOffer(id) : null;

    /// <summary>Seconds until the achievement's offer ends.</summary>
    public static long GetAchievementRemainingTime() =>
        TimeLeft(game.Player.achievementOfferTimestamp,
            SWRVE.GetResourceAttribute("AchievementOffers", "AchievementOfferDurationSeconds", OfferSeconds));

    /// <summary>The size of the special offer for an average purchase in cents.</summary>
    private static TransactionIDSuffix SizeFor(int averageCents)
    {
        int step = 1;
        for (int i = 0; i < AverageSteps.Length; i++)
        {
            if (averageCents >= SWRVE.GetPlatformSpecificResourceAttribute("SpecialOffer",
                $"AvgPurchaseThresholdCents{i + 1}", AverageSteps[i]))
                step = i + 2;
        }
        return Sizes[step].product;
    }

    /// <summary>The product for contents of a value in cents; null if the value is too small.</summary>
    public static TransactionIDSuffix? SizeOf(int cents)
    {
        for (int i = Sizes.Length - 1; i >= 0; i--)
        {
            if (cents >= SWRVE.GetPlatformSpecificResourceAttribute("SpecialOffer",
                Sizes[i].setting, Sizes[i].threshold))
                return Sizes[i].product;
        }
        return null;
    }

    private static IEnumerable<ShopOffer> CombineSpecialOffers() =>
        (from coins in goods.specialCoins
         from gems in goods.specialGems
         from chest in goods.specialChests
         select CreateSpecialOffer([coins, gems, chest])).OfType<ShopOffer>();

    private static ShopOffer? CreateSpecialOffer(List<ShopItem> items) =>
        SizeOf(items.Sum(static item => item.worth)) is { } size
        ? new() { product = size, kind = OfferKind.Special, Name = "SPECIAL_OFFER", ShopItems = items } : null;

    /// <summary>Loads the special offer saved in the profile. Returns null if a part of it no longer exists.</summary>
    private static ShopOffer? LoadLastSpecialOffer()
    {
        var items = FindItems(game.Player.lastSpecialOfferItems);
        return items.Count == 3 && Products.Find(game.Player.lastSpecialOfferIdSuffix) is { } product
            ? new() { product = product, kind = OfferKind.Special, Name = game.Player.lastSpecialOfferName, ShopItems = items }
            : null;
    }

    private static ShopOffer GenerateAchievementOffer(string id)
    {
        T Read<T>(string attribute, T otherwise) => SWRVE.GetResourceAttribute(id, attribute, otherwise);

        return new ShopOffer
        {
            product = Products.Find(Read("OfferId", "")) ?? TransactionIDSuffix.spe_off_s_d1,
            kind = OfferKind.Achievement, AchievementOfferId = id,
            // Its title tells it from the special offer, which may stand beside it.
            Name = Read("LockitId", id.StartsWith("AchievementOfferEvent", StringComparison.Ordinal) ? "OFFER_LEAGUE" : "OFFER_CHAPTER"),
            DiscountPercentage = Read("DiscountPercentage", 50),
            NameParameter = Read("LockitParam", "") is var parameter && Read("LocalizeParam", false)
                ? Localizer.text(parameter)
                : parameter,
            Rendered3DPrefabName = Read("Prefab3dName", "3DGeneratedSpecialOffer"),
            ShopItems = FindItems([Read("Item1", "GemsSmall"), Read("Item2", "CoinsL"), Read("Item3", "OfferMedium")]),
        };
    }

    private static List<ShopItem> FindItems(List<string> names) => [.. names.Select(goods.Find).OfType<ShopItem>()];
}
