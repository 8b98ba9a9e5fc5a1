using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Parts that the reports after missions and live events share.</summary>
internal static class ReportParts
{
    /// <summary>Heights of a report's rows: its title, tiles, rewards with their caption, and plates such as the rank.</summary>
    public const float TitleHeight = 148, TileHeight = 196, RewardsHeight = 200, PlateHeight = 96;

    /// <summary>Height of a reward's tile, below the caption.</summary>
    public const float RewardHeight = 132;

    private const float Width = VictoryScreen.Width, Gap = VictoryScreen.Gap;

    /// <summary>The place of a row of the report, which its column moves below the row before.</summary>
    public static Place RowOf(float height) => Place.TopLeft(0, 0, Width, height);

    /// <summary>The place of a tile, which its row moves behind the tile before.</summary>
    /// <param name="count">How many tiles fill the row.</param>
    /// <param name="span">How many of them this one replaces.</param>
    public static Place TileOf(int count, float height, int span = 1) =>
        Place.TopLeft(0, 0, span * (Width + Gap) / count - Gap, height);

    /// <summary>Adds a row for tiles side by side.</summary>
    public static SceneObject AddTiles(this SceneObject parent, string name, Place place) =>
        parent.AddRect(name, place, static row => row.Add<RowLayout>(static layout => layout.spacing = Gap));

    /// <summary>Adds the row of the rewards: a caption, and below it the tiles.</summary>
    public static (SceneObject row, SceneObject tiles) AddRewards(this SceneObject rows, string caption)
    {
        var row = rows.AddRect("Rewards", RowOf(RewardsHeight));
        row.AddText(caption, Lettering.Label, Place.TopLeft(0, 32));
        return (row, row.AddTiles("Tiles", Place.AlongBottom(0, RewardHeight)));
    }

    /// <summary>Adds a tile for an amount, which reads 0 until it is counted up.</summary>
    public static (SceneObject tile, Text amount) AddCounted(this SceneObject report, Place place, Sprite picture, string name)
    {
        var tile = report.AddBox(place, Look.Tile, 12).sceneObject;
        bool isIcon = picture is Icon; // photographs have a margin
        var line = tile.AddRect("Line", Place.Fill());
        bool isNarrow = place.size.X < 240;
        line.LineUp(isIcon ? 12 : 2, left: isNarrow ? 14 : isIcon ? 20 : 10, right: 14);
        line.AddIcon(picture, isNarrow ? 40 : isIcon ? 52 : 72);
        return (tile, line.AddNamed("0", name, new Lettering(isNarrow ? 36 : 42, FontWeight.Bold)).name);
    }

    /// <summary>Adds a tile for a reward to come: its picture, its name, and what it is for.</summary>
    public static void AddNext(this SceneObject row, Place place, PlayerReward reward, string reason)
    {
        var tile = row.AddBox(place, Look.Wall, 12).sceneObject;
        tile.LineUp(8, left: 12, right: 12);
        tile.AddIcon(RewardTile.PictureOf(reward), 76);
        tile.AddNamed(reward.GetName(), reason, Lettering.StrongBody);
    }

    /// <summary>Adds a tag with the subscription's bonus to a tile.</summary>
    public static Text AddWatchTag(this SceneObject tile, Place place, float size = 20) =>
        tile.AddTag(watchBonus, place, Look.Sky, size);

    /// <summary>What the subscription adds to coins and experience, such as "+25%".</summary>
    public static string watchBonus =>
        "+" + string.Format(Localizer.text("PERCENT"), MathF.Round(ShopSubscription.extraShare * 100));
}
