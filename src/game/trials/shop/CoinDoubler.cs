/*
 * Builds the coin doubler's house in one of two states, running or resting: isRunning picks the
 * words, the colours and the number of lit windows, and the times are fixed text.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>Coins count double for ten minutes a day. Gems lengthen that, or start it at once.</summary>
internal static class CoinDoubler
{
    public static void Build(SceneObject street, Place place, bool isRunning) => street.AddHouse("Coin doubler", place, shop =>
    {
        shop.AddTag(isRunning ? "Running" : "Resting", Place.TopRight(4, 12), isRunning ? Look.Lamp : Look.RoofSill);
        shop.AddDisplay(Place.TopLeft(16, 70, 166, 198), ShopPieces.Gold, Pictures.CoinsOf(1), isRunning)
            .AddText("×2", new Lettering(48, FontWeight.Bold), Place.Top(0, 42), isRunning ? Look.Bone : Look.Faint);
        // The waiting time has hours too, so its eight characters are set at 44, where the five of
        // the running time get 52.
        shop.AddText(isRunning ? "24:10" : "14:18:20", new Lettering(isRunning ? 52 : 44, FontWeight.Bold), Place.TopLeft(204, 106), isRunning ? Look.Bone : Look.Soft).hasEvenDigits = true;
        shop.AddText(isRunning ? "Missions pay twice" : "until it starts again", Lettering.Body, Place.TopLeft(204, 160), Look.Soft);
        shop.AddWindows(6, isRunning ? 4.8f : 0, Place.TopLeft(204, 200, 220, 40));
        shop.AddButton(isRunning ? "+15 min" : "15 min now", ButtonKind.Ordinary, Place.Bottom(0, 16, 408, 76)).WithPrice(Icons.Gem, "20");
    });
}
