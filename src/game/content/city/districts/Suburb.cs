/*
 * Describes the suburb as two static fields: District, with colours, cladding, lamp and props, and
 * Theme, which is built from it and adds streets, traffic, gardens, places and houses. Only Theme
 * is visible to other classes. Static fields are filled in the order they are written, so District
 * must come first for Theme to receive it rather than null. Bare names in the house lists, such as
 * Porch, Hip or Balcony, come from the using static lines, while colours keep their Palette
 * prefix: Brick is the cladding of School, and Palette.Brick is one of its paints.
 */
namespace Grimsquad.Content.City;

using static Bays;
using static Claddings;
using static Roofs;
using static Windows;

/// <summary>The suburb: wooden houses with porches and garages, hedges and lawns, a diner at the corner.</summary>
internal static class Suburb
{
    /// <summary>
    /// Unlike the other two districts, this one sets a cladding. Houses such as Cottage and Villa
    /// name none of their own, while Diner, School and Motel do, so look at both kinds when
    /// changing Boards. Two wall colours are written out again in Theme: 93A9B8 for a hatchback and
    /// D0A08A in the paints of School; a change here does not reach those copies.
    /// BesideWalls.Shrubs is listed twice among five props, so removing one changes the balance as
    /// well as the length. Five accents serve the accent numbers 0 to 4 used by the houses.
    /// </summary>
    private static readonly District District = new("MAPLE RISE")
    {
        road = Color.Hex("50536E"), roadShade = Color.Hex("444862"),
        pavement = Color.Hex("AD9A88"), pavementShade = Color.Hex("947F76"), kerb = Color.Hex("E6DABF"), pavingStones = 3,
        iron = Color.Hex("4F6E63"),
        walls = [Color.Hex("D9C9A8"), Palette.Sage, Color.Hex("93A9B8"), Color.Hex("D0A08A"), Color.Hex("C9B25E"), Color.Hex("B7A3BB")],
        trim = Color.Hex("F0E6D2"),
        cladding = Boards,
        accents = [Color.Hex("A5504A"), Color.Hex("4F7F8A"), Palette.DarkLeaf, Color.Hex("D08B4C"), Color.Hex("7A6292")],
        leaves = [(Color.Hex("B0703F"), Palette.GoldLeaf), (Palette.DarkLeaf, Palette.LightLeaf),
            (Color.Hex("9C4F3F"), Color.Hex("D9824F"))],
        lamp = Lamps.Swan,
        besideWalls = [BesideWalls.Shrubs, BesideWalls.Shrubs, BesideWalls.TwoTubs, BesideWalls.Bench, BesideWalls.Bins],
    };

    /// <summary>
    /// Size alone does not decide whether a house names one of the Halls: Diner, Hardware store and
    /// School do, but Villa, Farmhouse, Double house and Motel, of size 3 or 4, do not. Nor does
    /// size fix the number of bays: Bungalow has size 2 and three bays, Motel size 4 and two. Wings
    /// need not fill their square from -1 to 1. In Motel the first takes the full width from 0.1 to
    /// 1 with 2 floors, the second only the half from -1 to 0 in front of it with 1, which leaves
    /// an L with one corner open.
    /// </summary>
    public static readonly Theme Theme = new(District)
    {
        roads = [Streets.Plain, Streets.Patched, Streets.Cracked, Streets.Plain, Streets.Drain, Streets.Skids],
        lanes = [(Paint.Dashes, 5), (lane => Paint.Word(lane, "SCHOOL"), 0.3f), (lane => Paint.Word(lane, "20"), 0.3f)],
        crossing = Paint.PlainCrossing,
        signal = Signals.StopSign,
        cars =
        [
            (Cars.Estate, [Palette.Wood, Palette.Sage, Palette.Teal, Palette.Brick], 3),
            (Cars.Hatchback, [Palette.Mustard, Palette.Cream, Color.Hex("93A9B8")], 2),
            (Cars.Pickup, [Palette.Slate, Color.Hex("C9563F")], 2),
            (Cars.Saloon, [Palette.Mauve, Palette.Cream, Palette.Teal], 2),
            (Cars.Van, [Palette.Sage, Palette.Cream], 1), (Cars.Wreck, null, 1),
            (Cars.Overturned, [Palette.Cream, Palette.Teal, Palette.Mauve], 0.5f),
            (Roadworks.Roadblock, null, 1.5f), (Roadworks.Dig, null, 0.4f),
        ],
        corners =
        [
            (Corners.LampAndTree, 3), (Corners.Hedge, 4), (Corners.LampAndBins, 3), (Corners.Trees, 3), (Corners.TreeAndBench, 2),
            (Corners.Flowers, 2), (Corners.BusStop, 1), (Corners.Post, 1), (Corners.Checkpoint, 1),
        ],
        nooks = [Nooks.Tree, Nooks.Bushes, Nooks.Benches, Nooks.Luggage, Nooks.Bushes, Nooks.Camp],
        emblem = Emblems.Welcome,
        leftovers = [Leftovers.Blankets, Leftovers.Hopscotch, Leftovers.Flowers, Nooks.Luggage],
        rows = [Greenery.StreetTree, Gardens.Fence, Greenery.StreetTree],
        places =
        [
            new(Floors.Garden, Gardens.Vegetables, Gardens.WashingLine, Gardens.Fence, Landmarks.Shed),
            new(Floors.Court, Landmarks.Playground, Gardens.Swings, Furniture.Bench, Greenery.Tree),
            new(Floors.Planks, Landmarks.Picnic, Landmarks.Firs, Greenery.Bed, Greenery.Tree),
            new(Floors.Rays, Shelters.Tent, Shelters.Beds, Shelters.Outpost, Landmarks.Picnic),
            new(Floors.Plot, BuildingSites.Sand, BuildingSites.Bricks, BuildingSites.Pipes, BuildingSites.Scaffold),
        ],
        squares = [Squares.Lawn, Squares.Meadow, Squares.SteppingStones, Squares.Meadow, Squares.Raked],
        landmarks = [Landmarks.Playground, Landmarks.Shed, Landmarks.Firs, Landmarks.Picnic, Landmarks.Firs],
        houses =
        [
            new("Cottage", 2, 1) { accent = 0, bays = [Home, Porch], roof = Gable },
            new("Bungalow", 2, 1) { accent = 1, bays = [Porch, Home, Garage], roof = Hip },
            new("Family house", 2, 2) { accent = 2, bays = [Home, Porch, Home], roof = Gable },
            new("Corner store", 2, 1) { sign = "CORNER SHOP", accent = 3, bays = [Stall, Door] },
            new("Ice cream parlour", 2, 1) { sign = "ICE CREAM", accent = 4, bays = [Shop], cladding = Plaster, roof = Hip },
            new("Villa", 3, 2) { accent = 0, bays = [Home, Porch, Home, Garage], window = Shuttered, roof = Hip,
                wings = [new(-1, -0.35f, 1, 1, 2), new(-1, -1, 0, -0.35f, 1)] },
            new("Farmhouse", 3, 2) { accent = 2, bays = [Home, Home, Porch], roof = Gable },
            new("Diner", 3, 1, Halls.Diner) { sign = "PENNYS DINER", accent = 0, bays = [Display, Display, Portal], cladding = Plates,
                landmark = Crowns.RoofLetters },
            new("Double house", 3, 2) { accent = 4, bays = [Porch, Home, Garage], roof = Gable,
                wings = [new(-1, -1, 0, 1, 2), new(0, -0.7f, 1, 1, 1)] },
            new("Hardware store", 3, 1, Halls.Hardware) { sign = "TOOLS+PAINT", accent = 3, bays = [Shop, Gate, Display],
                landmark = Crowns.Billboard },
            new("School", 4, 2, Halls.School) { sign = "MAPLE SCHOOL", accent = 1, bays = [Home, Home, Portal], cladding = Brick,
                window = Sash, roof = Hip, landmark = Crowns.ClockTower, paints = [Palette.Brick, Color.Hex("D0A08A")] },
            new("Motel", 4, 2) { sign = "MOTEL", accent = 1, bays = [Door, Home], window = Balcony, cladding = Plaster,
                wings = [new(-1, 0.1f, 1, 1, 2), new(-1, -1, 0, 0.1f, 1)], landmark = Crowns.RoofLetters },
        ],
        flats = new(2)
        {
            slope = Color.Hex("8A5560"),
            houses =
            [
                new("Terrace", 1, 2) { bays = [Porch] },
                new("Terrace with shutters", 1, 2) { accent = 2, bays = [Home], window = Shuttered },
                new("Terrace with garage", 1, 2) { accent = 1, bays = [Garage] },
                new("Hairdresser", 1, 2) { accent = 4, sign = "HAIR", bays = [Display], cladding = Plaster },
            ],
        },
        tallFlats = new(3)
        {
            slope = Color.Hex("6B6078"),
            houses =
            [
                new("Flats", 1, 3) { bays = [Home], window = Balcony, cladding = Plaster },
                new("Flats' door", 1, 3) { accent = 1, bays = [Door], window = Balcony, cladding = Plaster },
                new("Video shop", 1, 3) { accent = 3, sign = "VIDEO", bays = [Shop], window = Balcony, cladding = Plaster },
            ],
        },
    };
}
