using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Sells a pack of gems for money.</summary>
public sealed class ShopGemsTileHandler : ShopTile
{
    /// <summary>Index in the publisher's list, whose first entry is for films.</summary>
    public int SlotIndex;

    protected override string title => Localizer.count("REWARD_GEMS", item.GemsAmount);
    protected override string contents => $"{item.GemsAmount} {isBestSeller} {sale} {InternetConnectionManager.isConnected}";

    private ShopItem item => ShopItems.GemPacks[SlotIndex];

    /// <summary>The pack's entry in the publisher's list. Only entries marked as hot get promotional tags.</summary>
    private FennickServer.ShopGem? entry => ShopManager.Instance?.shopConfig?.shop_gems.ElementAtOrDefault(SlotIndex);

    /// <summary>Discount in per cent from the publisher's list, or 0.</summary>
    private int sale =>
        entry is { hotdesc: "1" } pack && int.TryParse(pack.discountdesc, NumberStyles.None, CultureInfo.InvariantCulture, out int percent)
        && percent < 100 ? percent : 0;

    private bool isBestSeller => ShopPieces.hasBestSellers && item.BadgeBestSeller && entry?.hotdesc == "1";

    /// <summary>Whether the publisher's list has this pack. Without a list, all packs are shown.</summary>
    public override bool Stock() => ShopManager.sellsPacks
        && (ShopManager.Instance?.shopConfig is not { } list || SlotIndex < list.shop_gems.Count);

    protected override void Lay(SceneObject house)
    {
        var window = house.AddWindow(ShopPieces.Plain, Pictures.GemsOf(SlotIndex - 1), InternetConnectionManager.isConnected);
        if (isBestSeller)
            window.AddTag(Localizer.text("SHOP_BEST_SELLER"), Place.TopLeft(8, 8), Look.Face);
        if (sale > 0)
            window.AddTag(string.Format(Localizer.text("SHOP_SALE"), sale), Place.BottomLeft(8, 20), Look.Lamp);
        ShopPieces.AddUsual(window, item.usualGems, item.GemsAmount);
        OfferButton.Add(house, ShopOffers.GemPacks[SlotIndex - 1], ShopPieces.SmallButton);
    }
}
