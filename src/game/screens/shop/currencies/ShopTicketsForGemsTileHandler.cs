/*
 * Sells a ticket item at a price in gems. ShopItem has to be set before title, contents or Lay are
 * used, as each of them reads it.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Sells tickets for gems while a special event runs.</summary>
public sealed class ShopTicketsForGemsTileHandler : ShopTile
{
    public ShopItem ShopItem = null!;

    protected override string title => Localizer.count("REWARD_TICKETS", ShopItem.SpecialEventTicketsAmount);
    /// <summary>
    /// Joins amount and cost, so that a change of either alters the text: 5 tickets for 20 gems
    /// give "5 20".
    /// </summary>
    protected override string contents => $"{ShopItem.SpecialEventTicketsAmount} {ShopItem.GemsCost}";

    public override bool Stock() => GameData.Instance.SellsEventTickets();

    protected override void Lay(SceneObject house)
    {
        house.AddWindow(ShopPieces.Plain, Pictures.Tickets);
        // The callback grants and reports but deducts nothing, so GemsCost must be charged before
        // it runs.
        house.AddPriceButton("", Price.Gems(ShopItem.GemsCost), ShopPieces.SmallButton, () => ExchangeCurrency(ShopItem));
    }

    /// <summary>Grants tickets whose gems are already paid, and reports the purchase.</summary>
    public static void ExchangeCurrency(ShopItem sold)
    {
        PlayerReward.GrantAll(sold.ToRewards(), "Exchange");
        SWRVE.SendPurchase(sold.id, SWRVE.Currency.HC, sold.GemsCost, 1);
    }
}
