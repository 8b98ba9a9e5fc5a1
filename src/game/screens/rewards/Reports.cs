using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Parts that the reports after missions and live events share.</summary>
internal static class Reports
{
    /// <summary>Adds a tile for an amount, which reads 0 until it is counted up.</summary>
    public static (SceneObject tile, Text amount) AddCounted(this SceneObject report, Place place, Sprite picture, string label)
    {
        var tile = report.AddBox(place, Look.Tile, 12).sceneObject;
        float size = picture is Icon ? 52 : 92; // photographs have a margin
        tile.AddIcon(picture, Place.Left(46 - size / 2, 0, size, size));
        var amount = tile.AddText("0", new Lettering(32, FontWeight.Bold), Place.Left(84, -18));
        float width = place.size.X - 92;
        var name = tile.AddText(label, Lettering.Small, Place.Left(84, 22, width, 30), Look.Soft);
        name.size = Math.Min(name.size, name.size * width / TextLayout.Measure(label, name.size, name.weight));
        return (tile, amount);
    }

    /// <summary>Adds a tag with the subscription's bonus to a tile.</summary>
    public static Text AddWatchTag(this SceneObject tile, Place place, float size = 20) =>
        tile.AddTag("+" + string.Format(Localizer.text("PERCENT"), MathF.Round(ShopSubscription.XpCoinPercentageBoost * 100)),
            place, Look.Sky, size);
}
