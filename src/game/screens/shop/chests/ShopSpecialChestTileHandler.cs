using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>A chest for gems.</summary>
public sealed class ShopSpecialChestTileHandler : ChestTile
{
    /// <summary>The chance from which on the house names a rarity.</summary>
    private const float LeastChance = 0.1f;

    /// <summary>Index in the publisher's list.</summary>
    public int SlotIndex;

    protected override TokenCurrencyChest ChestConfig => ShopOffersManager.GetChest(SlotIndex);
    protected override Color light => ShopPieces.Plain;
    protected override string contents => $"{base.contents} {odds}";

    /// <summary>The rarest cards that players can expect, and how likely they are: what dearer chests are about.</summary>
    private (RarityIds rarity, float chance) odds =>
        Enum.GetValues<RarityIds>().Select(rarity => (rarity, chance: ChestHaul.ChanceOf(ChestConfig, rarity)))
            .LastOrDefault(static found => found.chance >= LeastChance);

    protected override void LayButton(SceneObject house)
    {
        var (rarity, chance) = odds;
        if (chance > 0)
            (note.text, note.color) = (ChestHaul.TellChance(rarity, chance), Look.Rarities[(int)rarity]);
        ShopPieces.AddMoreCards(house, ChestConfig, Place.TopLeft(26, 84));
        house.AddButton("", ButtonKind.Ordinary, ButtonPlace, OpenChestContentPopup,
            face => face.ShowPrice(Price.Gems(ChestConfig.GemsCost)));
    }

    /// <summary>Opens the popup with the chest's contents, where it can be bought.</summary>
    protected override void OpenChestContentPopup() => ChestContentPopupHandler.Show(ChestConfig, showBuyButton: true);
}
