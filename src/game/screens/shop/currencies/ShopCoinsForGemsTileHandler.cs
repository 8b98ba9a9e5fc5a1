/*
 * Sells one pack of coins for gems. The price button only asks, and Exchange takes the gems and
 * grants the coins once the player confirms. SlotIndex must point into the coin packs before the
 * title, price or layout is read, since all of them look the pack up anew.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Sells coins for gems after a confirmation. The exchange isn't reported as a purchase.</summary>
public sealed class ShopCoinsForGemsTileHandler : ShopTile
{
    /// <summary>Index in the publisher's list, whose first entry is for films.</summary>
    public int SlotIndex;

    protected override string title => Localizer.count("REWARD_COINS", item.CoinsAmount);
    protected override string contents => $"{item.CoinsAmount} {item.GemsCost}";

    private ShopItem item => ShopItems.CoinPacks[SlotIndex];
    private Price price => Price.Gems(item.GemsCost);

    protected override void Lay(SceneObject house)
    {
        // Slots 1, 2 and 3 show pictures 0, 1 and 2, but slot 4 shows picture 4 and not 3.
        house.AddWindow(ShopPieces.Plain, Pictures.CoinsOf(SlotIndex == 4 ? 4 : SlotIndex - 1));
        house.AddButton("", ButtonKind.Ordinary, ShopPieces.SmallButton, ExchangeCurrency, face => face.ShowPrice(price));
    }

    private void ExchangeCurrency() =>
        MessagePopup.Offer(Localizer.text("BUY_BUTTON"),
            string.Format(Localizer.text("CONFIRM_EXCHANGE_TIP"), Localizer.count("REWARD_GEMS", price.amount), title),
            (Localizer.text("BUY_BUTTON"), Exchange), (Localizer.text("CANCEL"), static () => { }));

    private void Exchange()
    {
        // The coins are granted only if the payment went through.
        if (price.TryPay())
            PlayerReward.GrantAll(item.ToRewards(), "Exchange");
    }
}
