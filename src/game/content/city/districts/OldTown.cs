namespace Grimsquad.Content.City;

/// <summary>Brick and plaster under tiled roofs, awnings, cafes, lanterns.</summary>
internal static class OldTown
{
    private static readonly District District = new("LANTERN HILL")
    {
        walls = [Palette.Brick, Palette.Mustard, Palette.Sage, Palette.Mauve, Color.Hex("D9B98F"), Color.Hex("C98672")],
        accents = [Palette.Teal, Color.Hex("A5504A"), Palette.Slate, Palette.Wood, Palette.DarkLeaf],
        leaves = [(Palette.DarkLeaf, Palette.LightLeaf), (Color.Hex("2C5E63"), Color.Hex("5FA58A")), (Color.Hex("B0703F"), Palette.GoldLeaf)],
        lamp = Lamps.Lantern,
        besideWalls = [BesideWalls.TwoTubs, BesideWalls.Bench, BesideWalls.Menu, BesideWalls.Boxes, BesideWalls.Bins, BesideWalls.Shrubs],
    };

    public static readonly Theme Theme = new(District)
    {
        roads = [Streets.Plain, Streets.Patched, Streets.Setts, Streets.Cracked, Streets.Manhole, Streets.Drain],
        lanes = [(Paint.Dashes, 6), (Paint.DashesAndCycleLane, 1), (lane => Paint.Word(lane, "SLOW"), 0.3f)],
        crossing = Paint.Zebra,
        signal = Signals.LowLights,
        cars =
        [
            (Cars.Saloon, [Color.Hex("C9563F"), Palette.Teal, Palette.Cream, Palette.Mauve], 3), (Cars.Hatchback, [Palette.Mustard, Palette.Sage, Palette.Brick], 3),
            (Cars.Taxi, [Palette.Mustard], 1), (Cars.Van, [Palette.Cream, Palette.Slate, Palette.Sage], 2), (Cars.Estate, [Palette.Slate, Palette.Wood], 1), (Cars.Wreck, null, 1), (Cars.Overturned, [Palette.Cream, Palette.Teal, Palette.Mauve], 0.5f),
            (Roadworks.Roadblock, null, 1.5f), (Roadworks.Dig, null, 0.4f),
        ],
        corners =
        [
            (Corners.LampAndBench, 3), (Corners.LampAndTree, 3), (Corners.LampAndSign, 2), (Corners.TreeAndBench, 2), (Corners.Cafe, 2), (Corners.Posters, 2),
            (Corners.Post, 1), (Corners.Flowers, 2), (Corners.Kiosks, 1), (Corners.Rubbish, 1), (Corners.Checkpoint, 1),
        ],
        nooks = [Nooks.Tree, Nooks.Benches, Nooks.Flowers, Nooks.Cafe, Nooks.Luggage, Nooks.Camp, Nooks.Barricade],
        squares = [Squares.Paved, Squares.Paved, Squares.Paved, Squares.Rosette],
        landmarks = [Landmarks.Fountain, Landmarks.Statue, Landmarks.TreeCircle, Landmarks.MarketStall, Landmarks.TreeCircle],
        houses =
        [
            new("Bakery", 2, 2) { sign = "BAKERY", accent = 1, bays = [Bays.Shop, Bays.Door], window = Windows.Shuttered, cladding = Claddings.Plaster, roof = Roofs.Hip },
            new("Tailor", 2, 2) { sign = "TAILOR", accent = 2, bays = [Bays.Display, Bays.Door, Bays.Display], roof = Roofs.Gable },
            new("Greengrocer", 2, 2) { sign = "GREENS", accent = 4, bays = [Bays.Stall, Bays.Door, Bays.Stall], window = Windows.Shuttered, cladding = Claddings.Plaster, roof = Roofs.Hip },
            new("Tea room", 2, 1) { sign = "TEA ROOM", accent = 0, bays = [Bays.Arcade], cladding = Claddings.Plaster, roof = Roofs.Hip },
            new("Noodle bar", 3, 3) { sign = "NOODLE BAR", accent = 0, bays = [Bays.Shop, Bays.Door, Bays.Shop, Bays.Shutter] },
            new("Pharmacy", 3, 2) { sign = "PHARMACY", accent = 1, bays = [Bays.Display, Bays.Door, Bays.Display, Bays.Blind], window = Windows.Arched, cladding = Claddings.Plaster, roof = Roofs.Mansard },
            new("Hotel", 3, 3) { sign = "HOTEL ORLO", accent = 2, bays = [Bays.Arcade, Bays.Portal, Bays.Arcade], window = Windows.Balcony, cladding = Claddings.Plaster, roof = Roofs.Mansard },
            new("Bookshop", 3, 2) { sign = "OLD BOOKS", accent = 3, bays = [Bays.Shop, Bays.Display, Bays.Door], window = Windows.Shuttered, roof = Roofs.Hip, wings = [new(-1, -0.1f, 1, 1, 2), new(-1, -1, 1, -0.1f, 1)] },
            new("Tavern", 3, 2) { sign = "THE LANTERN", accent = 4, bays = [Bays.Arcade, Bays.Door, Bays.Arcade, Bays.Blind], roof = Roofs.Gable },
            new("Market hall", 4, 1) { sign = "MARKET HALL", accent = 0, bays = [Bays.Stall, Bays.Arcade, Bays.Stall, Bays.Arcade, Bays.Arcade], roof = Roofs.Barrel },
            new("Town hall", 4, 2) { sign = "TOWN HALL", accent = 2, bays = [Bays.Arcade], window = Windows.Arched, cladding = Claddings.Plaster, roof = Roofs.Hip, landmark = Crowns.ClockTower },
            new("Theatre", 4, 2) { sign = "", accent = 1, bays = [Bays.Display, Bays.Arcade, Bays.Door, Bays.Arcade], window = Windows.Arched, landmark = Crowns.Marquee },
            new("Row of shops", 4, 3) { sign = "LAUNDRY", accent = 3, bays = [Bays.Shop, Bays.Door, Bays.Stall, Bays.Home, Bays.Shutter], wings = [new(-1, -1, 0.2f, 1, 3), new(0.2f, -1, 1, 1, 2)] },
        ],
        flats = new(2)
        {
            slope = Color.Hex("A5574C"),
            houses =
            [
                new("Narrow house", 1, 2) { bays = [Bays.Door, Bays.Home], window = Windows.Shuttered, cladding = Claddings.Plaster }, new("Corner shop", 1, 2) { accent = 1, sign = "WINE", bays = [Bays.Shop] },
                new("Gallery", 1, 2) { accent = 2, bays = [Bays.Arcade], window = Windows.Arched, cladding = Claddings.Plaster }, new("Cobbler", 1, 2) { accent = 4, sign = "SHOES", bays = [Bays.Display, Bays.Door] },
            ],
        },
        tallFlats = new(3)
        {
            slope = Color.Mix(Palette.Slate, Palette.Plum, 0.35f),
            houses =
            [
                new("Tenement", 1, 3) { bays = [Bays.Door, Bays.Home] }, new("Grocer", 1, 3) { accent = 4, sign = "FRUIT", bays = [Bays.Stall] }, new("Studio", 1, 3) { accent = 3, bays = [Bays.Shutter, Bays.Home], window = Windows.Balcony },
                new("Barber", 1, 3) { accent = 1, sign = "BARBER", bays = [Bays.Display] }, new("Quiet house", 1, 3) { accent = 2, bays = [Bays.Arcade], window = Windows.Shuttered, cladding = Claddings.Plaster },
            ],
        },
    };
}
