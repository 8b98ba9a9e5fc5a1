using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>A chest for gems.</summary>
public sealed class ShopSpecialChestTileHandler : ChestTile
{
    /// <summary>Index in the publisher's list.</summary>
    public int SlotIndex;

    protected override TokenCurrencyChest ChestConfig => ShopOffersManager.GetChest(SlotIndex);
    protected override Color light => ShopPieces.Plain;

    protected override void LayButton(SceneObject house)
    {
        ShopPieces.AddMoreCards(house, ChestConfig, Place.TopLeft(26, 84));
        house.AddButton("", ButtonKind.Ordinary, ButtonPlace, OpenChestContentPopup,
            face => face.ShowPrice(Price.Gems(ChestConfig.GemsCost)));
    }

    /// <summary>Opens the popup with the chest's contents, where it can be bought.</summary>
    protected override void OpenChestContentPopup() => ChestContentPopupHandler.Show(ChestConfig, showBuyButton: true);
}
