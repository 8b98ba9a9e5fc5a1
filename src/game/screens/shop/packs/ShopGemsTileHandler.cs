using Grimsquad.Content;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>A heap of gems for money.</summary>
public sealed class ShopGemsTileHandler : ShopTile
{
    /// <summary>Its place in the publisher's list, whose first is for films.</summary>
    public int SlotIndex;

    protected override string title => string.Format(Localizer.text("REWARD_GEMS"), Utils.FormatCount(item.GemsAmount));
    protected override string contents => $"{item.GemsAmount} {isBestSeller} {InternetConnectionManager.isConnected}";

    private ShopItem item => ShopItems.GemPacks[SlotIndex];
    private bool isBestSeller => item.BadgeBestSeller && ShopManager.Instance?.shopConfig?.shop_gems[SlotIndex].hotdesc == "1";

    /// <summary>What the publisher doesn't list isn't sold.</summary>
    public override bool Stock() => ShopManager.Instance?.shopConfig is not { } list || SlotIndex < list.shop_gems.Count;

    protected override void Lay(SceneObject house)
    {
        var window = house.AddWindow(ShopPieces.Teal, Pictures.GemsOf(SlotIndex - 1), InternetConnectionManager.isConnected);
        if (isBestSeller)
            window.AddTag(Localizer.text("SHOP_BEST_SELLER"), Place.TopLeft(8, 8), Look.Brick);
        OfferButton.Add(house, ShopOffers.GemPacks[SlotIndex - 1], ShopPieces.SmallButton);
    }
}
