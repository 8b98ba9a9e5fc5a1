/*
 * Lays out a market town and the first mission played in it. DrawTown sets streets, ground, houses
 * and props, while Draw adds the start, objectives, enemies, doors and waves. MarketByNight
 * derives from this class, passes another time of day and replaces just Draw, so each change to
 * the town reaches both missions. Waves refer to objectives by their zero-based order and to doors
 * by letter, so both must stay in step with the wave texts.
 */
using Grimsquad.Content.City;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Levels;

using static LevelObjectives;

/// <summary>
/// Baker's Lane and High Street lead to a market square that hardly has room for the helicopter. This level is the tutorial.
/// </summary>
internal class MarketDay(DayTimeConfig? time = null) : LevelPlan(columns: 22, rows: 18, time ?? DayTimes.Day)
{
    public override void Draw()
    {
        Start(25, 5, heading: 0);
        Objective(Medicine, 25, 45, room: 5);
        Objective(Giant, 72, 56, room: 3, settings: Hunt(EnemyIds.ENEMY_ZOMBIE_PLAIN, new PackEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 2)));
        Objective(LandingZone, 80, 60, room: 7);
        Box(48, 58);
        Box(6, 52.5f);
        Box(104.5f, 41.5f);

        Enemies("2W", 21, 27);
        Enemies("1W", 31, 28);
        Enemies("2W", 40, 45);
        Enemies("1W", 50, 47);
        Enemies("2W", 54, 45);
        Enemies("2W", 45, 70);

        Door('A', 3, 45);
        Door('B', 25, 80);
        Door('C', 52, 33);
        Door('D', 68, 67);
        Door('E', 108, 45);
        Door('F', 57, 71);
        // Lies in the middle of High Street, between the medicine at x 25 and the giant at x 72,
        // so its enemies appear on the player's way and not at an edge of the map.
        Door('G', 54, 45);
        // From the street, the passage and behind, each time from another side
        Waves(When.Begun(0), "A 3W, B 2W / 6, C 2W 1R / 6, A 2W, B 2W / 7, C 1W again");
        // High Street fills up on the way to the giant
        Waves(When.Done(0), "G 2W");
        // The medicine is 19 units from this centre, so a player who stands on it is still outside
        // the 14. Walking east along High Street brings him in.
        Waves(When.Near(44, 45, 14), "D 3W");
        Waves(When.Done(1), "F 2R, E 4W 1R");
        // The market is the peak
        Waves(When.Begun(2), "F 4W 1R / 5, G 3W 2R / 5, E 4W / 4, F 3R / 5, D 3W / 6, G 2W again");
    }

    protected override void DrawTown()
    {
        Street('z', 4);
        Street('x', 8);
        // Ground is given in cells, both ends included, and everything placed with Put in world
        // units. A cell is five units wide: columns 14 to 17 and rows 10 to 13 cover x 70 to 90
        // and z 50 to 70, with the landing zone (80, 60) at the centre.
        Lay(Terrain.Square, 14, 10, 17, 13);
        Lay(Terrain.Lawn, 9, 11, 10, 12);
        Lay(Terrain.Lawn, 9, 5, 11, 6);
        Lay(Terrain.Closed, 7, 0, 21, 4);
        Lay(Terrain.Closed, 0, 0, 0, 7);
        Lay(Terrain.Closed, 0, 13, 2, 17);
        Lay(Terrain.Closed, 7, 15, 21, 17);

        // Low houses west and south of the streets, tall ones east and north
        Houses(("Tea room", 1, 5), ("Bakery", 1, 2), ("Pharmacy", 0, 11), ("Watchmaker", 1, 15), ("Record shop", 1, -1));
        Houses(("Row of shops", 7, 0), ("Florist", 7, 5), ("Bakery", 12, 5),
            ("Cake shop", 15, 5), ("Greengrocer", 17, 5), ("Photographer", 20, 5));
        Houses(("Record shop", 7, 11), ("Greengrocer", 11, 11), ("Tavern", 7, 15), ("Noodle bar", 10, 15));
        // House positions may lie outside the grid: column 22 is one past the last column, 21,
        // just as the record shop above stands at row -1.
        Houses(("Bakery", 13, 14), ("Tailor", 15, 14), ("Town hall", 17, 14), ("Hotel", 18, 10), ("Row of shops", 22, 10));
        Houses(("Noodle bar", 12, 1), ("Tavern", 16, 2), ("Pharmacy", 20, 1)); // only visible during the landing

        // The lane
        Put(Cars.Van, 27.6f, 17, 4, "E8D6B4");
        Put(Cars.Hatchback, 22.2f, 25, 183, "D8A244");
        Put(Cars.Saloon, 27.8f, 31, 2, "3F7F86");
        Put(Loads.Crates, 17.5f, 10, 10);
        Put(Furniture.Terrace, 17.6f, 23, 90);
        Put(Nooks.Luggage, 22, 12);
        Put(Greenery.StreetTree, 32, 26);
        Put(Festivities.BreadCart, 32, 14, 90);

        // The pharmacy's corner
        Put(Emblems.Clock, 33, 37);
        // These barriers and the cone stand across the lane, which covers x 20 to 30. In
        // MarketByNight the player starts beyond them, at z 82.
        Put(Roadworks.Barrier, 22, 53, 4);
        Put(Roadworks.Barrier, 27.5f, 53.4f, -7);
        Put(Roadworks.Cone, 25, 54);
        Put(Shelters.Tent, 17, 53.2f, 180);
        Put(Loads.Pallet, 12, 53, 8);
        Put(Cars.Ambulance, 12.5f, 47.3f, 84, "E8D6B4");
        Put(Furniture.Hydrant, 31, 52);
        Put(Festivities.PharmacyCross, 15.5f, 54.6f, 180);

        // High Street
        Put(Cars.Taxi, 40, 42.4f, 92, "D8A244");
        Put(Cars.Saloon, 47, 47.6f, 268, "C9563F");
        Put(Cars.Overturned, 57, 42.5f, 60, "E8D6B4");
        Put(Cars.Hatchback, 64, 47.9f, 275, "86A58C");
        Put(Cars.Van, 95, 42.5f, 85, "5D6B85");
        Put(Roadworks.Roadblock, 101, 45, 90);

        foreach (int x in (ReadOnlySpan<int>)[34, 44, 54, 64])
            Put(Festivities.Garland, x, 45, 90);

        // Lantern Passage
        foreach (int x in (ReadOnlySpan<int>)[39, 51, 60])
            Put(Greenery.StreetTree, x, 73.5f);
        Put(Furniture.Terrace, 45, 71.4f);
        Put(Greenery.Bed, 55, 66);
        Put(Gardens.WashingLine, 50, 62.5f);
        Put(Furniture.Bench, 56, 74.5f, 180);

        // The market
        Put(Floors.Star, 80, 60);
        // The stalls keep to the rim, each more than 10 units from (80, 60); the closest, at (84,
        // 50.6), is about 10.2 away. That middle has to stay open, as MarketDay lands its
        // helicopter there and MarketByNight puts its lamp objective on the same spot.
        foreach (var (x, z, heading) in (ReadOnlySpan<(float, float, float)>)[(73.2f, 68, 180), (88.4f, 67.3f, 250), (89.7f, 53.2f, 270),
            (72, 49.5f, 10), (84, 50.6f, 0)])
            Put(Landmarks.MarketStall, x, z, heading);
        Put(Loads.Crates, 77.6f, 67.5f, 20);
        Put(Loads.Crates, 75.2f, 64.5f, 50, scale: 0.5f);
        Put(Loads.Crates, 86.5f, 63.5f, 10, scale: 0.5f);
        Put(Leftovers.Spill, 74, 62, 30);
        Put(Greenery.Tub, 82.5f, 69);
        Put(Loads.Barrels, 89.9f, 61);
        Put(Greenery.Tub, 71, 64);
        Put(Landmarks.TreeCircle, 92.5f, 51.8f);
        Put(Furniture.Bench, 78.5f, 50.8f, 180);
    }
}
