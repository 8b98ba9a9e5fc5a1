using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Parts that the reports after missions and live events share.</summary>
internal static class Reports
{
    /// <summary>Adds a dark layer behind a report. A press anywhere calls the action.</summary>
    public static Image AddShade(SceneObject canvas, Action goOn)
    {
        var shade = canvas.AddRect<Image>("Shade", Place.Fill(), static image => image.isSideways = true);
        shade.Darken(1);
        shade.sceneObject.Add<Button>().onClick.Bind(goOn);
        shade.sceneObject.Add<Shortcut>(static any => (any.key, any.padButton) = (Key.Enter, PadButton.South));
        return shade;
    }

    /// <summary>Sets how dark a shade is, from 0 to 1.</summary>
    public static void Darken(this Image shade, float share) =>
        (shade.color, shade.endColor) = (Look.Night.WithAlpha(0.35f * share), Look.Night.WithAlpha(0.94f * share));

    /// <summary>Adds a tile on which an amount counts up.</summary>
    /// <param name="at">Start of the counting in seconds on the report's clock.</param>
    public static (SceneObject tile, Counter counter) AddCounted(this SceneObject report,
        Place place, Sprite picture, int amount, string label, float at)
    {
        var tile = report.AddBox(place, Look.Tile, 12).sceneObject;
        float size = picture is Icon ? 52 : 92; // photographs have a margin
        tile.AddIcon(picture, Place.Left(46 - size / 2, 0, size, size));
        var counter = new Counter(tile.AddText("0", new Lettering(32, FontWeight.Bold),
            Place.Left(84, -18))) { to = amount, startsAt = at };
        float width = place.size.X - 92;
        var name = tile.AddText(label, Lettering.Small, Place.Left(84, 22, width, 30), Look.Soft);
        name.size = Math.Min(name.size, name.size * width / TextLayout.Measure(label, name.size, name.weight));
        return (tile, counter);
    }

    /// <summary>Adds a tag with the subscription's bonus to a tile.</summary>
    public static Text AddWatchTag(this SceneObject tile, Place place, float size = 20) =>
        tile.AddTag("+" + string.Format(Localizer.text("PERCENT"), MathF.Round(ShopSubscription.XpCoinPercentageBoost * 100)),
            place, Look.Sky, size);
}
