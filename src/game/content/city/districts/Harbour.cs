/*
 * Sets up the harbour as data in two steps: a private District holds the colours, the lamp and the
 * props along walls, and the public Theme takes that District and adds streets, traffic, street
 * corners, open places and houses. Other classes can reach only Theme. Both are static fields, so
 * their initialisers run once, from top to bottom, and District has to stay above Theme: the other
 * way round, Theme would be built from a null District. The using static lines supply the bare
 * names in the house lists, such as Gate, Corrugated, Sawtooth and Workshop.
 */
namespace Grimsquad.Content.City;

using static Bays;
using static Claddings;
using static Roofs;
using static Windows;

/// <summary>The harbour: tin halls, roller gates, containers and rust on bare concrete.</summary>
internal static class Harbour
{
    /// <summary>
    /// Whatever a District has beyond the names set here keeps the value its own class gives it.
    /// The colours reach the ground pieces through the draft: Borders picks walls for its distant
    /// houses by a random index, so that list must not be empty, and Divider draws its edge in kerb
    /// and its lamp post in iron. There are five accents, and the houses below use accent numbers
    /// from 0 to 4, so keep the two in step when adding or removing one. The colour 9A5A4C is
    /// written out again in the paints of Brick mill, Cannery and tallFlats, so change all of them
    /// together.
    /// </summary>
    private static readonly District District = new("BRINESIDE")
    {
        road = Color.Hex("4A5876"), roadShade = Color.Hex("3E4A68"),
        pavement = Color.Hex("BFA88C"), pavementShade = Color.Hex("A48B76"), kerb = Color.Hex("E6D3B0"), pavingStones = 2,
        paintedStones = [Palette.Teal, Palette.Brick, Palette.Mustard],
        water = Color.Hex("2A7F88"), iron = Color.Hex("C4603F"),
        walls = [Palette.Teal, Color.Hex("9A5A4C"), Color.Hex("B08A4E"), Color.Hex("6F8A90"), Color.Hex("7C7488")],
        trim = Color.Hex("CFC3AE"),
        accents = [Color.Hex("2F6675"), Color.Hex("A5504A"), Palette.Mustard, Color.Hex("5C7A6B"), Palette.Slate],
        leaves = [(Color.Hex("3C6350"), Color.Hex("7F9A62")), (Color.Hex("8A6A45"), Color.Hex("C9A65A"))],
        lamp = Lamps.Pole,
        besideWalls = [BesideWalls.Boxes, BesideWalls.Bins, Loads.Barrels, Loads.Pallet, BesideWalls.Machine],
    };

    /// <summary>
    /// The lambda in lanes binds the word DOCK, so that the entry takes just a lane, like
    /// Paint.Dashes beside it. In cars, null stands where an entry brings no colours, and road
    /// works share the list with vehicles. A house gives its size and then its floors: Warehouse
    /// has size 3 and 2 floors. Here each house of size 3 or 4 also names one of the Halls, and
    /// those of size 2 name none. Houses in flats and tallFlats have size 1 and as many floors as
    /// the number given to their group, 2 or 3; keep these equal when adding one.
    /// </summary>
    public static readonly Theme Theme = new(District)
    {
        roads = [Streets.Patched, Streets.Stained, Streets.Cracked, Streets.Stained, Streets.Manhole, Streets.Setts, Streets.Skids],
        lanes = [(Paint.DoubleLine, 4), (Paint.Dashes, 2), (lane => Paint.Word(lane, "DOCK"), 0.3f)],
        crossing = Paint.WornCrossing,
        signal = Signals.TrafficLights,
        cars =
        [
            (Cars.Truck, [Palette.Teal, Palette.Brick, Palette.Mustard, Palette.Slate], 3),
            (Cars.Pickup, [Color.Hex("C9563F"), Palette.Sage, Palette.Cream], 3),
            (Cars.Van, [Palette.Slate, Palette.Mustard, Palette.Cream], 2),
            (Cars.Estate, [Palette.Wood, Palette.Teal], 1), (Cars.Wreck, null, 2),
            (Cars.Overturned, [Palette.Cream, Palette.Teal, Palette.Mauve], 0.5f),
            (Roadworks.Roadblock, null, 1.5f), (Roadworks.Dig, null, 0.4f),
        ],
        corners =
        [
            (Corners.LampAndFreight, 4), (Corners.LampAndBins, 2), (Corners.LampAndSign, 1), (Corners.Freight, 3), (Corners.Works, 2),
            (Corners.Rubbish, 2), (Corners.Checkpoint, 2),
            (Corners.Bollards, 2), (Corners.Post, 1),
        ],
        nooks = [Nooks.Freight, Nooks.Camp, Nooks.Barricade, Nooks.Luggage],
        emblem = Emblems.Buoy,
        rows = [Furniture.Bollards, Loads.Barrels, Roadworks.Barrier],
        places =
        [
            new(Floors.Bays, Landmarks.Container, Landmarks.TwoContainers, Loads.CrateStack, Loads.BarrelRow),
            new(Floors.Planks, Waterside.DryBoat, Loads.PalletStack, Waterside.DryBoat, Loads.BarrelRow),
            new(Floors.Plot, BuildingSites.Pipes, BuildingSites.Sand, BuildingSites.Digger, BuildingSites.Scaffold),
            new(Floors.Court, Shelters.Tent, Shelters.Outpost, Landmarks.Container, Loads.CrateStack),
            new(Floors.Star, Landmarks.MarketStall, Loads.CrateStack, Landmarks.MarketStall, Loads.PalletStack),
        ],
        squares = [Squares.Lane],
        rowGround = Squares.Bay,
        landmarks = [Landmarks.Container, Landmarks.TwoContainers, Landmarks.Jib, Landmarks.FuelTank, Landmarks.Anchor],
        yards = [District.Towering("Containers", Landmarks.ContainerStack), District.Towering("Containers", Landmarks.ContainerStack, 5)],
        houses =
        [
            new("Bait shop", 2, 1) { sign = "BAIT+ICE", accent = 1, bays = [Shop, Door], cladding = Boards, roof = Gable },
            new("Boat house", 2, 1) { sign = "BOATS", accent = 0, bays = [Gate], cladding = Boards, roof = Gable },
            new("Customs", 2, 2) { sign = "CUSTOMS", accent = 4, bays = [Home, Door, Home], roof = Hip },
            new("Diner", 2, 1) { sign = "DOCK DINER", accent = 2, bays = [Display, Door, Display], cladding = Corrugated, roof = Barrel },
            new("Warehouse", 3, 2, Halls.Warehouse) { accent = 0, bays = [Gate, Blind, Gate, Door], window = Workshop,
                cladding = Corrugated, roof = Sawtooth },
            new("Fish market", 3, 1, Halls.Fish) { sign = "FISH MARKET", accent = 0, bays = [Stall, Gate, Stall], cladding = Corrugated,
                roof = Barrel },
            new("Cold store", 3, 2, Halls.ColdStore) { sign = "COLD STORE 3", accent = 4, bays = [Dock, Dock, Blind], window = None,
                cladding = Plates, roof = Flat },
            new("Brick mill", 3, 3, Halls.Ropes) { sign = "ROPE WORKS", accent = 3, bays = [Gate, Home, Blind, Door], window = Workshop,
                paints = [Palette.Brick, Color.Hex("9A5A4C")] },
            new("Sailors home", 3, 2, Halls.Hotel) { sign = "SAILORS REST", accent = 1, bays = [Door, Home, Home, Blind], roof = Gable },
            new("Shipyard", 4, 2, Halls.Shipyard) { sign = "NORTH YARD", accent = 2, bays = [Gate, Gate, Blind], window = Workshop,
                cladding = Corrugated, roof = Sawtooth },
            new("Cannery", 4, 2, Halls.Cannery) { sign = "CANNERY", accent = 1, bays = [Dock, Gate, Home, Blind], window = Workshop,
                landmark = Crowns.Chimney, paints = [Palette.Brick, Color.Hex("9A5A4C"), Color.Hex("B08A4E")] },
            new("Freight hall", 4, 1, Halls.Warehouse) { sign = "FREIGHT 7", accent = 3, bays = [Dock, Dock, Gate, Dock, Door],
                cladding = Corrugated, roof = Barrel },
        ],
        flats = new(2)
        {
            houses =
            [
                new("Store", 1, 2) { bays = [Gate], window = Workshop, cladding = Corrugated },
                new("Chandler", 1, 2) { accent = 1, sign = "ROPES", bays = [Display], window = Workshop },
                new("Rooms", 1, 2) { accent = 3, bays = [Door, Home] },
                new("Dock", 1, 2) { accent = 2, bays = [Dock], window = Workshop, cladding = Corrugated },
            ],
        },
        tallFlats = new(3)
        {
            paints = [Palette.Brick, Color.Hex("9A5A4C")],
            houses =
            [
                new("Loft", 1, 3) { bays = [Gate], window = Workshop },
                new("Bar", 1, 3) { accent = 2, sign = "ANCHOR", bays = [Display], window = Workshop },
                new("Yard door", 1, 3) { accent = 4, bays = [Blind, Door], window = Workshop },
            ],
        },
    };
}
