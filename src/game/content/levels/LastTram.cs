using Grimsquad.Content.City;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Levels;

using static LevelObjectives;

/// <summary>
/// Along the rails, past trams that never left, the player carries ammunition to a helicopter with runners behind him. Then he goes on to
/// the loop at the end of the line, where the next helicopter lands at sunset.
/// </summary>
internal class LastTram(DayTimeConfig? time = null) : LevelPlan(columns: 25, rows: 17, time ?? DayTimes.Dusk)
{
    public override void Draw()
    {
        Start(7, 35, heading: 90);
        Objective(Ammunition, 78, 35, room: 9);
        Objective(TramLoop, 100, 60, room: 7);
        Freight(25, 33.2f);
        Freight(29.5f, 21.5f); // the tree behind it hides nothing
        Freight(51, 37.3f);
        Freight(60, 21.5f);
        Freight(71, 37); // a spare one, so that nobody has to go all the way back for the last
        Freight(86, 30.2f);
        Freight(103, 37.2f);
        Freight(97, 51);
        Box(38, 17);
        Box(88, 57.5f);
        Box(113, 41);

        Enemies("2W", 21, 32);
        Enemies("1W", 30, 38);
        Enemies("3W", 42, 33);
        Enemies("2W", 30, 21);
        Enemies("2W", 55, 20);
        Enemies("2W", 62, 24);
        Enemies("3W", 95, 37);

        Door('A', 34, 37);
        Door('B', 72, 19);
        Door('C', 60, 8);
        Door('D', 24, 35);
        Door('E', 122, 35);
        Door('F', 77, 57.5f);
        Door('G', 100, 31);
        Door('H', 107.5f, 78);
        Waves(When.AtOnce, "A 4W");
        // A few enemies at each box, and always some behind the player
        Waves(When.Near(36, 24, 9), "A 2W 2R");
        Waves(When.Near(52, 35, 9), "D 3R / 7, D 3W");
        Waves(When.Near(60, 22, 7), "C 3W 2R");
        Stream(When.Near(66, 33, 9), 'D', "2W 2R", pause: 9, most: 7);
        Waves(When.Begun(0), "O 4R, B 3W 1A / 7, E 3W 2R / 9, O 4R / 12, O 2R again");
        Waves(When.Near(100, 38, 9), "E 4R 1A");
        Waves(When.Near(97, 51, 8), "H 4W 1R");
        // Enemies gather around the loop, where the player waits in the open
        Waves(When.Done(0), "F 3W, H 3W");
        // Bricks and knives from afar reach everybody who only stands and swings his blade
        Waves(When.Begun(1), "O 4R / 3, O 3W 1A / 4, O 3R 1H / 4, O 3W 1A / 5, O 3R 1H / 5, O 2R 1A again");
    }

    protected override void DrawTown()
    {
        Street('x', 6);
        Street('z', 19, 8, 9);
        Lay(Terrain.Lawn, 3, 3, 14, 4);
        Lay(Terrain.Square, 18, 10, 21, 13);
        Lay(Terrain.Closed, 0, 0, 24, 0);
        Lay(Terrain.Closed, 0, 12, 14, 16);

        // Low houses behind the promenade, tall ones along the rails, and a few around the loop
        Houses(("Tea room", 0, 3), ("Florist", 4, 1), ("Watchmaker", 9, 1), ("Cake shop", 13, 1), ("Record shop", 15, 3), ("Bakery", 18, 3),
            ("Photographer", 21, 3), ("Greengrocer", 23, 3));
        Houses(("Noodle bar", 0, 9), ("Row of shops", 3, 9), ("Hotel", 8, 9), ("Pharmacy", 11, 9), ("Watchmaker", 15, 9),
            ("Bakery", 15, 12), ("Tavern", 22, 9));
        Houses(("Greengrocer", 17, 14), ("Bakery", 19, 14), ("Noodle bar", 22, 12));

        // The rails, with trams and stops
        for (float x = -12.5f; x < 92; x += 10)
            Put(Trams.Rail, x, 37.5f, 90);
        Put(Trams.LoopEntry, 100, 60);
        Put(Trams.Loop, 100, 60);
        Put(Trams.Tram, 14, 37.5f, 90);
        Put(Trams.Tram, 62, 37.5f, 90);
        Put(Trams.Tram, 91.2f, 61, 2);
        foreach (int x in (ReadOnlySpan<int>)[32, 52])
            Put(Trams.Stop, x, 41.4f, 180);

        foreach (var (car, x, z, heading, paint) in (ReadOnlySpan<(Action<Draft>, float, float, float, string)>)
            [(Cars.Hatchback, 18, 32.4f, 92, "3F7F86"), (Cars.Taxi, 42, 37.8f, 274, "D8A244"),
                (Cars.Van, 66, 32.2f, 88, "86A58C"), (Cars.Estate, 92, 32.3f, 95, "5D6B85"), (Cars.Saloon, 112, 37.5f, 270, "C9563F")])
            Put(car, x, z, heading, paint);
        Put(Cars.Wreck, 33, 32.5f, 70);
        Put(Roadworks.Roadblock, 118, 35, 90);

        // The promenade
        foreach (int x in (ReadOnlySpan<int>)[20, 28, 44, 52, 60, 68])
            Put(Greenery.Bed, x, 17.6f);
        foreach (int x in (ReadOnlySpan<int>)[24, 40, 56, 72])
            Put(Furniture.Bench, x, 24);
        Put(Landmarks.TreeCircle, 33, 20);
        Put(Furniture.Terrace, 48, 21);
        Put(Landmarks.Statue, 64, 20.5f);
        Put(Nooks.Luggage, 36, 24);

        // The field hospital
        Put(Shelters.Tent, 80, 28, 180);
        Put(Shelters.Beds, 85.5f, 28);
        Put(Shelters.Outpost, 90, 27.5f);
        Put(Roadworks.Barrier, 76, 29.4f, 5);
        Put(Emblems.Clock, 93, 43);
        Put(Loads.Barrels, 49.8f, 31.5f);

        // The loop
        Put(Landmarks.CoffeeHut, 108, 54.5f, 270);
        Put(Furniture.Terrace, 95.8f, 67.6f);
        Put(Greenery.Bed, 92, 51.2f);
        Put(Furniture.PosterColumn, 108, 67.5f);
        Put(Furniture.Bench, 100, 68.8f, 180);
        Put(Floors.Rays, 100, 60);
    }
}
