/*
 * Describes one district as data: how it looks, and what its streets, corners, squares and houses
 * may hold. There is no logic here. The entries are mostly methods of other classes, passed as
 * values for the code that builds the city to call. Bare names such as Lobby, Plates and Ribbon
 * come from the static usings of Bays, Claddings and Windows. District holds the colours and
 * materials, and Theme wraps it and adds the contents. Feasts copies Theme for its winter and
 * lantern versions, so a change here reaches those too, except where they replace a value.
 */
namespace Grimsquad.Content.City;

using static Bays;
using static Claddings;
using static Windows;

/// <summary>The business district: glass and cool stone, wide doors, bright letters.</summary>
internal static class Business
{
    /// <summary>
    /// Must stay above Theme: static fields are set in the order they are written, and Theme takes
    /// this value in its constructor. The order of accents matters as well, because the houses in
    /// Theme choose theirs by number, from 0 for the first to 4 for the fifth. Moving a colour
    /// repaints the houses that name its place, and a shorter list would leave some numbers without
    /// a colour. Each pair in leaves goes from the darker to the lighter colour, and the shades of
    /// road and pavement are slightly darker than their bases.
    /// </summary>
    private static readonly District District = new("MERIDIAN")
    {
        road = Color.Hex("4C5068"), roadShade = Color.Hex("42465F"),
        pavement = Color.Hex("9290A0"), pavementShade = Color.Hex("7F7D91"), kerb = Color.Hex("CFCBD0"), pavingStones = 3,
        iron = Color.Hex("565C78"),
        walls = [Palette.Slate, Color.Hex("7F8FA6"), Color.Hex("4F8088"), Color.Hex("B9AFA8"), Color.Hex("C2826A"), Color.Hex("CDB07C")],
        trim = Color.Hex("DDD8D6"),
        cladding = Plates,
        accents = [Color.Hex("3F7F86"), Color.Hex("B5566B"), Palette.Mustard, Color.Hex("5A5A90"), Color.Hex("C97B4A")],
        leaves = [(Color.Hex("2C5E63"), Color.Hex("5FA58A")), (Palette.DarkLeaf, Palette.Leaf)],
        lamp = Lamps.Mast,
        besideWalls = [BesideWalls.TwoTubs, BesideWalls.Shrubs, BesideWalls.Machine, BesideWalls.Menu, BesideWalls.Bench],
    };

    /// <summary>
    /// Numbers beside entries compare them with each other and need no fixed total: the lanes have
    /// 5 + 2 + 0.3 = 7.3. Lists without numbers can repeat an entry instead, as roads does with
    /// Streets.Plain. The lambda for BUS binds the word, so that it fits among methods that take
    /// only a lane. Where a house has wings, they divide a square from -1 to 1 without gaps or
    /// overlaps, and the last number of the highest wing equals the house's own second number, as 4
    /// does for the headquarters. Houses in flats use 2 there and those in tallFlats 3, like their
    /// lists.
    /// </summary>
    public static readonly Theme Theme = new(District)
    {
        roads = [Streets.Plain, Streets.Plain, Streets.Patched, Streets.Manhole, Streets.Drain, Streets.Skids],
        lanes = [(Paint.DashesAndCycleLane, 5), (Paint.Dashes, 2), (lane => Paint.Word(lane, "BUS"), 0.3f)],
        crossing = Paint.RedCrossing,
        signal = Signals.TrafficLights,
        cars =
        [
            (Cars.Taxi, [Palette.Mustard], 3), (Cars.Saloon, [Palette.Slate, Palette.Cream, Color.Hex("3B3F5C"), Color.Hex("B5566B")], 3),
            (Cars.Van, [Palette.Cream, Palette.Teal], 2),
            (Cars.Truck, [Palette.Teal, Palette.Brick], 1), (Cars.Ambulance, [Palette.Cream], 1), (Cars.Wreck, null, 1),
            (Cars.Overturned, [Palette.Cream, Palette.Teal, Palette.Mauve], 0.5f),
            (Roadworks.Roadblock, null, 1.5f), (Roadworks.Dig, null, 0.4f),
        ],
        corners =
        [
            (Corners.LampAndTree, 3), (Corners.LampAndSign, 2), (Corners.LampAndBench, 2), (Corners.BusStop, 2), (Corners.Flowers, 3),
            (Corners.Kiosks, 2), (Corners.Posters, 1),
            (Corners.Bollards, 1), (Corners.Checkpoint, 2), (Corners.Works, 1), (Corners.Post, 1),
        ],
        nooks = [Nooks.Tree, Nooks.Flowers, Nooks.Benches, Nooks.Luggage, Nooks.Flowers, Nooks.Barricade, Nooks.Cycles],
        emblem = Emblems.Pylon,
        rows = [Greenery.StreetTree, Greenery.Bed, Furniture.Bollards],
        places =
        [
            new(Floors.Rays, Landmarks.TreeCircle, Greenery.Bed, Landmarks.Sculpture, Furniture.CycleRack, Greenery.Bed),
            new(Floors.Star, Landmarks.CoffeeHut, Furniture.Terrace, Furniture.Terrace, Greenery.Tub, Furniture.Terrace),
            new(Floors.Court, Shelters.Tent, Shelters.Outpost, Shelters.Beds, Roadworks.Barrier),
            new(Floors.Plot, BuildingSites.Digger, BuildingSites.Pipes, BuildingSites.Scaffold, BuildingSites.Sand, BuildingSites.Bricks),
            new(Floors.Garden, Landmarks.TreeCircle, Furniture.Bench, Greenery.Tub, Greenery.Bed),
        ],
        squares = [Squares.Banded],
        landmarks = [Landmarks.Sculpture, Landmarks.Globe, Landmarks.CoffeeHut,
            Landmarks.Underground, Landmarks.TreeCircle, Landmarks.Fountain],
        houses =
        [
            new("Deli", 2, 1) { sign = "DELI 24", accent = 4, bays = [Shop, Door, Display] },
            new("Copy shop", 2, 2) { sign = "COPY+PRINT", accent = 3, bays = [Lobby, Door, Lobby], window = Ribbon },
            new("Ticket office", 2, 1) { sign = "AIRLINES", accent = 0, bays = [Lobby], landmark = Crowns.Billboard },
            new("Orbit bank", 3, 3, Halls.Bank) { sign = "ORBIT BANK", accent = 0, bays = [Lobby, Portal, Lobby, Lobby],
                window = Curtain },
            new("Insurance", 3, 2, Halls.Offices) { sign = "SAFE+SOUND", accent = 3, bays = [Lobby, Lobby, Portal], window = Ribbon,
                landmark = Crowns.Billboard },
            new("Burger bar", 3, 1, Halls.Diner) { sign = "BIG BURGER", accent = 1, bays = [Lobby, Shop, Door],
                landmark = Crowns.RoofLetters },
            new("Offices", 3, 3, Halls.Offices) { accent = 2, bays = [Lobby, Blind, Portal], window = Ribbon,
                wings = [new(-1, -0.2f, 1, 1, 3), new(-1, -1, 1, -0.2f, 1)] },
            new("Gym", 3, 2, Halls.Gym) { sign = "IRON GYM", accent = 4, bays = [Lobby, Blind, Door, Lobby], window = Curtain },
            new("Department store", 4, 2, Halls.Clothes) { sign = "MALONE", accent = 1, bays = [Display, Display, Portal, Display],
                window = Ribbon, landmark = Crowns.RoofLetters },
            new("Headquarters", 4, 4, Halls.Offices) { sign = "MERIDIAN TOWER", accent = 0, bays = [Lobby, Lobby, Portal],
                window = Curtain, wings = [new(-0.55f, -0.45f, 1, 1, 4), new(-1, -1, 1, -0.45f, 1), new(-1, -0.45f, -0.55f, 1, 1)] },
            new("Cinema", 4, 2, Halls.Cinema) { accent = 3, bays = [Lobby, Blind, Portal, Blind], window = None,
                landmark = Crowns.Marquee },
            new("Radio", 4, 3, Halls.Studio) { sign = "RADIO 9", accent = 2, bays = [Lobby, Display, Portal, Blind], window = Ribbon,
                wings = [new(-1, 0, 1, 1, 3), new(-1, -1, 0.1f, 0, 2), new(0.1f, -1, 1, 0, 1)], landmark = Crowns.RoofLetters },
        ],
        flats = new(2)
        {
            paints = [Color.Hex("7F8FA6")],
            houses =
            [
                new("Lobby", 1, 2) { bays = [Lobby], window = Ribbon },
                new("Shoe shop", 1, 2) { accent = 1, sign = "SNEAKS", bays = [Display], window = Ribbon },
                new("Back door", 1, 2) { accent = 3, bays = [Door, Blind], window = Ribbon },
                new("Sushi", 1, 2) { accent = 4, sign = "SUSHI", bays = [Shop], window = Ribbon },
            ],
        },
        tallFlats = new(3)
        {
            paints = [Color.Hex("5E7F8C")],
            houses =
            [
                new("Showroom", 1, 3) { bays = [Lobby], window = Curtain },
                new("Phone shop", 1, 3) { accent = 3, sign = "HELLO", bays = [Display], window = Curtain },
                new("Way in", 1, 3) { accent = 2, bays = [Portal], window = Curtain },
            ],
        },
    };
}
