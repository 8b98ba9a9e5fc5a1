/*
 * Offers the bought pack again with twice the goods. It lays its popup with OfferPopup's sizes,
 * AddView and AddContents, so the buy button and its price come from there, and a change there
 * shows here as well.
 */
using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>What one has just bought, once more and twice as much.</summary>
internal sealed class DoubledOfferPopup : GameScreen
{
    /// <summary>
    /// Lays two chests where OfferPopup's own AddGoods lays one. Lay passes this method, not that
    /// one.
    /// </summary>
    private static void AddGoods(Diorama goods)
    {
        goods.AddFullChest("MediumChest", new Vector3(-1.2f, 0, -0.2f), 30);
        goods.AddFullChest("MediumChest", new Vector3(0.45f, 0, 0.1f), 30);
        goods.AddHeap(true, new Vector3(-1.1f, 0, 1.2f), 80, 0.72f);
        goods.AddHeap(false, new Vector3(0.65f, 0, 1.3f), 90, 0.76f);
    }

    protected override void Lay(SceneObject canvas) => canvas.AddPopup("The same again, doubled", OfferPopup.Width, OfferPopup.Height, static panel =>
    {
        OfferPopup.AddView(panel, 0, CharacterIds.CHARACTER_ASSAULT_RIFLE, 4.6f, 1.85f, 0.36f, AddGoods).AddTag("Twice as much", Place.TopLeft(16, 16), Look.Mint);
        OfferPopup.AddContents(panel, "For the price you paid", "What you bought stays yours either way.", isGain: true,
            (Pictures.Of(Chests.MediumChest), "2 medium chests", "You had one"), (Pictures.Coins, "4 000 coins", "You had 2 000"), (Pictures.Gems, "820 gems", "You had 410"));
    }, Close);
}
