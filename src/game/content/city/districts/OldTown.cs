/*
 * Describes the old town through three static fields. District holds its colours and small props,
 * Theme is built from District and lists streets, traffic, corners, places and houses, and
 * LowShops is a separate array of houses that Theme does not include, so code that wants those
 * shops must read the array itself. The fields are filled once, in the order they are written:
 * Theme needs District above it, while LowShops reads neither of them and could stand anywhere.
 * The array is readonly only as a reference; replacing one of its elements would change it for all
 * who read it.
 */
namespace Grimsquad.Content.City;

using static Bays;
using static Claddings;
using static Roofs;
using static Windows;

/// <summary>The old town: brick and plaster under tiled roofs, awnings, cafes, lanterns.</summary>
internal static class OldTown
{
    /// <summary>
    /// Sets only walls, accents, leaves, lamp and props beside walls. Road, pavement, kerb, iron
    /// and trim are left out, so they keep the values that the District class gives, and a change
    /// there shows here, whereas Harbour and Suburb set these five themselves. Roofs is not set
    /// here either; where it is null, the skyline in Borders draws a tile colour for each house
    /// instead. Each entry in leaves is a pair of colours, so add them two at a time. The accent
    /// numbers in LowShops and Theme run from 0 to 4, matching the five accents.
    /// </summary>
    private static readonly District District = new("LANTERN HILL")
    {
        walls = [Palette.Brick, Palette.Mustard, Palette.Sage, Palette.Mauve, Color.Hex("D9B98F"), Color.Hex("C98672")],
        accents = [Palette.Teal, Color.Hex("A5504A"), Palette.Slate, Palette.Wood, Palette.DarkLeaf],
        leaves = [(Palette.DarkLeaf, Palette.LightLeaf), (Color.Hex("2C5E63"), Color.Hex("5FA58A")),
            (Color.Hex("B0703F"), Palette.GoldLeaf)],
        lamp = Lamps.Lantern,
        besideWalls = [BesideWalls.TwoTubs, BesideWalls.Bench, BesideWalls.Menu, BesideWalls.Boxes, BesideWalls.Bins, BesideWalls.Shrubs],
    };

    /// <summary>More shops with one floor, for hand-made levels: their streets have many low houses.</summary>
    public static readonly House[] LowShops =
    [
        new("Florist", 2, 1) { sign = "FLOWERS", accent = 4, bays = [Stall, Door, Stall], cladding = Plaster, roof = Hip },
        new("Watchmaker", 2, 1) { sign = "CLOCKS", accent = 2, bays = [Display, Door, Display], roof = Gable },
        new("Cake shop", 2, 1) { sign = "CAKES", accent = 1, bays = [Shop, Door, Display], cladding = Plaster, roof = Hip },
        new("Record shop", 2, 1) { sign = "RECORDS", accent = 3, bays = [Shop, Shutter, Door], roof = Gable },
        new("Photographer", 2, 1) { sign = "PHOTOS", accent = 2, bays = [Display, Arcade], cladding = Plaster, roof = Hip },
    ];

    /// <summary>
    /// Squares.Paved stands three times among four squares, and TreeCircle twice among the
    /// landmarks; dropping a repeat changes the length and the balance of the list. The wings of a
    /// house fit together as two corners in a square from -1 to 1, followed by floors. For
    /// Bookshop, the first wing covers the second axis from -0.1 to 1 with 2 floors and the other
    /// from -1 to -0.1 with 1, so they meet at -0.1 and fill the square. Row of shops splits the
    /// first axis at 0.2 in the same way. Move such a shared edge in both wings, or they will
    /// overlap or part.
    /// </summary>
    public static readonly Theme Theme = new(District)
    {
        roads = [Streets.Plain, Streets.Patched, Streets.Setts, Streets.Cracked, Streets.Manhole, Streets.Drain, Streets.Skids],
        lanes = [(Paint.Dashes, 6), (Paint.DashesAndCycleLane, 1), (lane => Paint.Word(lane, "SLOW"), 0.3f)],
        crossing = Paint.Zebra,
        signal = Signals.LowLights,
        cars =
        [
            (Cars.Saloon, [Color.Hex("C9563F"), Palette.Teal, Palette.Cream, Palette.Mauve], 3),
            (Cars.Hatchback, [Palette.Mustard, Palette.Sage, Palette.Brick], 3),
            (Cars.Taxi, [Palette.Mustard], 1), (Cars.Van, [Palette.Cream, Palette.Slate, Palette.Sage], 2),
            (Cars.Estate, [Palette.Slate, Palette.Wood], 1), (Cars.Wreck, null, 1),
            (Cars.Overturned, [Palette.Cream, Palette.Teal, Palette.Mauve], 0.5f),
            (Roadworks.Roadblock, null, 1.5f), (Roadworks.Dig, null, 0.4f),
        ],
        corners =
        [
            (Corners.LampAndBench, 3), (Corners.LampAndTree, 3), (Corners.LampAndSign, 2), (Corners.TreeAndBench, 2),
            (Corners.Cafe, 2), (Corners.Posters, 2),
            (Corners.Post, 1), (Corners.Flowers, 2), (Corners.Kiosks, 1), (Corners.Rubbish, 1), (Corners.Checkpoint, 1),
        ],
        nooks = [Nooks.Tree, Nooks.Benches, Nooks.Flowers, Nooks.Cafe, Nooks.Luggage, Nooks.Camp, Nooks.Barricade],
        emblem = Emblems.Clock,
        rows = [Greenery.StreetTree, Furniture.Bollards, Greenery.Tub],
        places =
        [
            new(Floors.Star, Landmarks.MarketStall, Landmarks.MarketStall, Loads.Crates, Landmarks.MarketStall),
            new(Floors.Rays, Furniture.Terrace, Furniture.Terrace, Landmarks.TreeCircle, Furniture.Terrace, Furniture.PosterColumn),
            new(Floors.Garden, Landmarks.TreeCircle, Greenery.Bed, Furniture.Bench, Landmarks.Statue, Greenery.Bed),
            new(Floors.Court, Shelters.Tent, Shelters.Beds, Shelters.Outpost, Loads.Crates),
            new(Floors.Plot, BuildingSites.Scaffold, BuildingSites.Bricks, BuildingSites.Sand, BuildingSites.Pipes),
        ],
        squares = [Squares.Paved, Squares.Paved, Squares.Paved, Squares.Rosette],
        landmarks = [Landmarks.Fountain, Landmarks.Statue, Landmarks.TreeCircle, Landmarks.MarketStall, Landmarks.TreeCircle],
        houses =
        [
            new("Bakery", 2, 2) { sign = "BAKERY", accent = 1, bays = [Shop, Door], window = Shuttered, cladding = Plaster, roof = Hip },
            new("Tailor", 2, 2) { sign = "TAILOR", accent = 2, bays = [Display, Door, Display], roof = Gable },
            new("Greengrocer", 2,
                2) { sign = "GREENS", accent = 4, bays = [Stall, Door, Stall], window = Shuttered, cladding = Plaster, roof = Hip },
            new("Tea room", 2, 1) { sign = "TEA ROOM", accent = 0, bays = [Arcade], cladding = Plaster, roof = Hip },
            new("Noodle bar", 3, 3, Halls.Bar) { sign = "NOODLE BAR", accent = 0, bays = [Shop, Door, Shop, Shutter] },
            new("Pharmacy", 3, 2, Halls.Pharmacy) { sign = "PHARMACY", accent = 1, bays = [Display, Door, Display, Blind],
                window = Arched, cladding = Plaster, roof = Mansard },
            new("Hotel", 3, 3, Halls.Hotel) { sign = "HOTEL ORLO", accent = 2, bays = [Arcade, Portal, Arcade], window = Balcony,
                cladding = Plaster, roof = Mansard },
            new("Bookshop", 3, 2, Halls.Books) { sign = "OLD BOOKS", accent = 3, bays = [Shop, Display, Door], window = Shuttered,
                roof = Hip, wings = [new(-1, -0.1f, 1, 1, 2), new(-1, -1, 1, -0.1f, 1)] },
            new("Tavern", 3, 2, Halls.Bar) { sign = "THE LANTERN", accent = 4, bays = [Arcade, Door, Arcade, Blind], roof = Gable },
            new("Market hall", 4, 1, Halls.Market) { sign = "MARKET HALL", accent = 0, bays = [Stall, Arcade, Stall, Arcade, Arcade],
                roof = Barrel },
            new("Town hall", 4, 2, Halls.Council) { sign = "TOWN HALL", accent = 2, bays = [Arcade], window = Arched, cladding = Plaster,
                roof = Hip, landmark = Crowns.ClockTower },
            new("Theatre", 4, 2, Halls.Theatre) { sign = "", accent = 1, bays = [Display, Arcade, Door, Arcade], window = Arched,
                landmark = Crowns.Marquee },
            new("Row of shops", 4, 3, Halls.Laundry) { sign = "LAUNDRY", accent = 3, bays = [Shop, Door, Stall, Home, Shutter],
                wings = [new(-1, -1, 0.2f, 1, 3), new(0.2f, -1, 1, 1, 2)] },
        ],
        flats = new(2)
        {
            slope = Color.Hex("A5574C"),
            houses =
            [
                new("Narrow house", 1, 2) { bays = [Door, Home], window = Shuttered, cladding = Plaster },
                new("Corner shop", 1, 2) { accent = 1, sign = "WINE", bays = [Shop] },
                new("Gallery", 1, 2) { accent = 2, bays = [Arcade], window = Arched, cladding = Plaster },
                new("Cobbler", 1, 2) { accent = 4, sign = "SHOES", bays = [Display, Door] },
            ],
        },
        tallFlats = new(3)
        {
            slope = Color.Mix(Palette.Slate, Palette.Plum, 0.35f),
            houses =
            [
                new("Tenement", 1, 3) { bays = [Door, Home] },
                new("Grocer", 1, 3) { accent = 4, sign = "FRUIT", bays = [Stall] },
                new("Studio", 1, 3) { accent = 3, bays = [Shutter, Home], window = Balcony },
                new("Barber", 1, 3) { accent = 1, sign = "BARBER", bays = [Display] },
                new("Quiet house", 1, 3) { accent = 2, bays = [Arcade], window = Shuttered, cladding = Plaster },
            ],
        },
    };
}
