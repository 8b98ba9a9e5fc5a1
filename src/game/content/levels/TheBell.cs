/*
 * Lays out a town square with two crossing streets, and the mission in which its bell is rung.
 * DrawTown holds the scenery, which MorningAfter inherits, so it has to suit both missions; Draw
 * holds what belongs to this one alone. The bell is objective 0, and finishing it opens the main
 * attack: a wave and four streams are tied to When.Done(0). Later waves follow the lure, which is
 * objective 1, and the landing, which is objective 3.
 */
using Grimsquad.Content.City;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Levels;

using static LevelObjectives;

/// <summary>
/// A square where four streets meet. The player rings the bell, which lures all of the town's enemies to a fuel lorry in the middle.
/// </summary>
internal class TheBell(DayTimeConfig? time = null) : LevelPlan(columns: 20, rows: 17, time ?? DayTimes.RainyNight)
{
    public override void Draw()
    {
        // The view is aimed close to the bell at (59, 53), the first objective, which is some 50
        // units from the start.
        Start(50, 4, heading: 0, view: (57, 50));
        Objective(BellRope, 59, 53, room: 3.5f);
        Objective(WholeTown, 49, 43, room: 8);
        Objective(RunningGiant, 50, 66, room: 3, settings: Hunt(EnemyIds.ENEMY_ZOMBIE_RUNNER, new PackEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 3),
            new PackEnemy(EnemyIds.ENEMY_ZOMBIE_RUNNER, 1)));
        Objective(LandingZone, 49, 43, room: 8);
        Rockets(50, 61);
        Airstrike(52.5f, 35.5f, 20);
        Box(27, 12);
        Box(22, 52.5f);
        Box(78, 37.5f);

        Enemies("1W", 47, 20);
        Enemies("1W", 53, 28);
        Enemies("2W", 24, 30);
        Enemies("2W", 40, 38);
        Enemies("1W", 62, 36);

        Door('A', 30, 43);
        Door('B', 4, 45);
        Door('C', 96, 45);
        // Just two units from the start, so no wave names D until the bell is done and the player
        // has moved to the square.
        Door('D', 50, 6);
        Door('E', 50, 82);
        Waves(When.AtOnce, "A 3W");
        Waves(When.Begun(0), "A 3W / 5, A 2R");
        Waves(When.Done(0), "A 2R, D 2R");
        // Streams take their door as a separate argument, not inside the text as waves do.
        // Together the four cover the ends of all streets, B to E; A, next to the square, is used
        // by waves alone.
        Stream(When.Done(0), 'B', "3W", pause: 11, most: 6);
        Stream(When.Done(0), 'C', "3W 1R", pause: 12, most: 6);
        Stream(When.Done(0), 'D', "3W 1H", pause: 12, most: 6);
        Stream(When.Done(0), 'E', "3W 1A", pause: 11, most: 6);
        Waves(When.Done(1), "E 4R");
        // "B C 3R" names two doors for one group.
        Waves(When.Begun(3), "B 4W 1A / 7, C 3W 2A / 8, D 3W 1R 2H / 7, B C 3R");
        TowerLamp(59.5f, 53);
        Supplies(55, 53.2f, 5);
    }

    protected override void DrawTown()
    {
        Street('z', 9);
        Street('x', 8);
        // With cells of five units this covers x 35 to 65 and z 30 to 55. The lure and the landing
        // at (49, 43) lie near its middle.
        Lay(Terrain.Square, 7, 6, 12, 10);
        Lay(Terrain.Lawn, 4, 2, 6, 3);
        Lay(Terrain.Closed, 0, 11, 2, 16);
        Lay(Terrain.Closed, 0, 0, 1, 5);
        Lay(Terrain.Closed, 14, 0, 19, 3);

        Houses(("Tea room", 2, 4), ("Florist", 5, 4), ("Watchmaker", 2, 0), ("Bakery", 6, 0), ("Row of shops", 12, 0), ("Cake shop", 13, 5),
            ("Bakery", 15, 5), ("Record shop", 17, 5), ("Greengrocer", 0, 5));
        Houses(("Hotel", 5, 11), ("Tavern", 2, 11), ("Noodle bar", 5, 14),
            ("Town hall", 12, 11), ("Bookshop", 16, 11), ("Row of shops", 12, 15));

        // Each entry pairs the method that draws a car with its place, heading and paint. Headings
        // near 0 stand on the high-x half of the street and those near 180 on the low-x half, a
        // few degrees off so that they look abandoned.
        foreach (var (car, x, z, heading, paint) in (ReadOnlySpan<(Action<Draft>, float, float, float, string)>)
            [(Cars.Van, 47.4f, 15, 182, "5D6B85"), (Cars.Saloon, 52.6f, 23, 4, "C9563F"), (Cars.Taxi, 12, 42.5f, 88, "D8A244"),
                (Cars.Hatchback, 22, 47.6f, 272, "3F7F86"),
                (Cars.Saloon, 78, 42.4f, 93, "E8D6B4"), (Cars.Estate, 88, 47.6f, 268, "86A58C"), (Cars.Taxi, 47.3f, 62, 176, "D8A244"),
                (Cars.Ambulance, 52.6f, 73, 3, "E8D6B4")])
            Put(car, x, z, heading, paint);

        // The square
        Put(Floors.Star, 49, 43);
        Put(Emergencies.BellRope, 57.6f, 55.4f);
        // Stalls and other props stay out of the middle. Within 8 units of (49, 43) there is only
        // the floor star, and the barrels at (42, 38.5) come closest with 8.3. The lure, the
        // landing and MorningAfter's square objective all use that place with a room of 8.
        foreach (var (x, z, heading) in (ReadOnlySpan<(float, float, float)>)[(38, 53.3f, 180),
            (37, 47.5f, 90), (37, 33.5f, 60), (62.5f, 33, 300)])
            Put(Landmarks.MarketStall, x, z, heading);
        Put(Landmarks.Statue, 62.5f, 41);
        Put(Shelters.Outpost, 41, 33);
        Put(Roadworks.Barrier, 57.5f, 34, 20);
        Put(Roadworks.Barrier, 36, 41, 85);
        Put(Roadworks.Sandbags, 62, 47, 80);
        Put(Loads.Crates, 46, 53.5f);
        Put(Emergencies.FuelLorry, 39.5f, 42, 12);
        Put(Loads.Barrels, 42, 38.5f);
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(43, 34.5f), (61, 36), (43, 51.5f)])
            Put(Nooks.FireBarrel, x, z);

        // The allotments
        Put(Gardens.Vegetables, 22, 12.5f);
        Put(Gardens.Vegetables, 32, 12.5f);
        Put(Gardens.Fence, 27, 19.2f);
        Put(Gardens.WashingLine, 33, 17);
    }
}
