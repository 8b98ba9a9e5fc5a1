/*
 * Sells a pack of keys through a price button, with GiveKeys as what follows the sale. ShopItem
 * must be set before the tile is used, as the title, picture, price and reward come from it.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Sells keys for gems, of one kind or of all three, once the live events are open.</summary>
public sealed class ShopKeysForGemsTileHandler : ShopTile
{
    public ShopItem ShopItem = null!;

    protected override string title =>
        Localizer.count(ShopItem.KeysType == CurrencyKeyDropdown.KEYS_ALL ? "SHOP_KEYS_EACH" : $"SHOP_{ShopItem.KeysType}",
            ShopItem.KeysAmount);
    protected override string contents => $"{ShopItem.KeysAmount} {ShopItem.GemsCost}";

    public override bool Stock() => GameData.Instance.AreEventsUnlocked();

    protected override void Lay(SceneObject house)
    {
        var window = house.AddWindow(ShopPieces.Plain, null);
        // A single kind's enum value doubles as its picture index.
        if (ShopItem.KeysType != CurrencyKeyDropdown.KEYS_ALL)
            window.AddIcon(Pictures.Key((int)ShopItem.KeysType), Place.Center(0, 0, 150, 150));
        // Runs only for packs of all kinds, and fans the keys out at x = -34, 6 and 46, the middle
        // one raised.
        for (int kind = 0; kind < 3 && ShopItem.KeysType == CurrencyKeyDropdown.KEYS_ALL; kind++)
            window.AddIcon(Pictures.Key(kind), Place.Center((kind - 1) * 40 + 6, kind == 1 ? -16 : 14, 108, 108));
        house.AddPriceButton("", Price.Gems(ShopItem.GemsCost), ShopPieces.SmallButton, GiveKeys);
    }

    private void GiveKeys()
    {
        // The keys fly to the balances, which count them when they arrive.
        Scenes.Find<ShopKeysTilesHandler>()?.Expect(ShopItem, (RectTransform)transform);
        // Granted after Expect, so that the balances already hold these keys back when their
        // amounts change.
        PlayerReward.GrantAll(ShopItem.ToRewards(), "Exchange");
        SWRVE.SendPurchase(ShopItem.id, SWRVE.Currency.HC, ShopItem.GemsCost, 1);
    }
}
