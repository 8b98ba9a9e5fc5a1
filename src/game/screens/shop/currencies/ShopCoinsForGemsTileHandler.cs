using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Coins for gems. It asks once more before they change hands. Money for money is no purchase, so none is reported.</summary>
public sealed class ShopCoinsForGemsTileHandler : ShopTile
{
    /// <summary>Its place in the publisher's list, whose first is for films.</summary>
    public int SlotIndex;

    protected override string title => Localizer.count("REWARD_COINS", item.CoinsAmount);
    protected override string contents => $"{item.CoinsAmount} {item.GemsCost}";

    private ShopItem item => ShopItems.CoinPacks[SlotIndex];
    private Price price => Price.Gems(item.GemsCost);

    protected override void Lay(SceneObject house)
    {
        house.AddWindow(ShopPieces.Gold, Pictures.CoinsOf(SlotIndex == 4 ? 4 : SlotIndex - 1));
        house.AddButton("", ButtonKind.Ordinary, ShopPieces.SmallButton, ExchangeCurrency, face => face.ShowPrice(price));
    }

    private void ExchangeCurrency() =>
        MessagePopup.AskToBuy(title, string.Format(Localizer.text("CONFIRM_EXCHANGE_TIP"), Localizer.count("REWARD_GEMS", price.amount), title), price, Exchange,
            asksAnyway: true);

    private void Exchange()
    {
        if (price.TryPay())
            PlayerReward.GrantAll(item.ToRewards(), "Exchange");
    }
}
