using Grimsquad.Content.City;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Levels;

using static LevelObjectives;

/// <summary>
/// The river is rising, and the town's only way out is on the other bank. The player attacks: first the swarm in the army's camp, then the
/// runners on the bridge. Then he runs for the flood gate, with the whole town behind him.
/// </summary>
internal class HighWater(DayTimeConfig? time = null) : LevelPlan(columns: 24, rows: 19, time ?? DayTimes.RainyDay)
{
    public override void Draw()
    {
        Start(112, 25, heading: 270);
        Objective(CampSwarm, 59, 26, room: 5);
        Objective(BridgeSwarm, 30, 47, room: 5);
        Objective(Escape, 112, 65, room: 5, settings: EscapeTo(112, 65, heading: 90));
        Hammer(41, 29, 90);
        Box(52, 8);
        Box(4, 57.5f);
        Box(102, 37);

        Enemies("3W", 99, 26);
        Enemies("2W", 88, 24);
        Enemies("2W", 80, 27);
        Enemies("2H", 44, 24);
        Enemies("2W", 10, 60);
        // They stand in the way to the gate
        Enemies("3W", 46, 65);
        Enemies("2W 1A", 62, 66);
        Enemies("3W", 78, 64);
        Enemies("2W 1H", 92, 66);

        Door('A', 28, 7);
        Door('B', 64, 8);
        Door('C', 117, 25);
        Door('D', 3, 65);
        Door('E', 31, 73);
        Door('F', 90, 33);
        Door('G', 30, 33);
        Door('H', 90, 57);
        // Behind the player, so that he hurries
        Waves(When.Near(88, 25, 8), "C 3R, F 3W");
        Waves(When.Begun(0), "C 2R / 6, B 3W 1A / 8, C 3W 2R / 9, B 2W 1R again");
        Waves(When.Done(0), "C 4R, A 4W 1A");
        // The bridge is held from both banks
        Waves(When.Begun(1), "E 3W 1A / 5, G 3W 1R / 8, E 2W 1A / 8, G 2R again");
        // The whole bank comes after the player on his run to the gate
        Waves(When.Done(1), "D 6W 3R, G 5R, E 3W 2R");
        Waves(When.Near(48, 65, 8), "O 3R / 4, D 4R");
        Waves(When.Near(66, 65, 8), "H 4W 2R 1A");
        Waves(When.Near(90, 65, 8), "F 4R 1A, O 3R");
        Waves(When.Begun(2), "O 5R / 3, O 4W 1A / 3, O 4R / 3, O 4R again");
        Gate(118.5f, 65, 90, objective: 2);
    }

    protected override void DrawTown()
    {
        Street('x', 4);
        Street('x', 12);
        Street('z', 5, 4, 13);
        Street('z', 17, 4, 13);
        Lay(Terrain.Water, -3, 8, 26, 10);
        Lay(Terrain.Bridge, 5, 8, 6, 10);
        Lay(Terrain.Bridge, 17, 8, 18, 10);
        Lay(Terrain.Lawn, 9, 6, 14, 7);
        Lay(Terrain.Square, 9, 11, 14, 11);
        Lay(Terrain.Closed, 0, 0, 23, 0);
        Lay(Terrain.Closed, 0, 17, 23, 18);

        Houses(("Tea room", 0, 1), ("Bakery", 2, 1), ("Florist", 7, 1), ("Watchmaker", 13, 1), ("Greengrocer", 15, 1),
            ("Cake shop", 20, 1), ("Bakery", 22, 1));
        Houses(("Noodle bar", 0, 15), ("Hotel", 3, 15), ("Bakery", 7, 15), ("Town hall", 9, 15), ("Tavern", 13, 15),
            ("Row of shops", 16, 15), ("Pharmacy", 21, 15));

        foreach (var (car, x, z, heading, paint) in (ReadOnlySpan<(Action<Draft>, float, float, float, string)>)
            [(Cars.Saloon, 16, 22.4f, 92, "3F7F86"), (Cars.Ambulance, 44, 27.6f, 268, "E8D6B4"), (Cars.Taxi, 57, 22.4f, 88, "D8A244"),
                (Cars.Hatchback, 75, 27.5f, 272, "C9563F"),
                (Cars.Van, 106, 22.5f, 90, "5D6B85"), (Cars.Truck, 88.8f, 47, 8, "3F7F86"), (Cars.Estate, 15, 62.4f, 90, "86A58C"),
                (Cars.Taxi, 43, 67.7f, 268, "D8A244"),
                (Cars.Saloon, 78, 62.5f, 95, "C9563F"), (Cars.Van, 97, 67.6f, 270, "E8D6B4"), (Cars.Ambulance, 72, 23, 84, "E8D6B4")])
            Put(car, x, z, heading, paint);

        // The camp
        foreach (int x in (ReadOnlySpan<int>)[50, 57, 66])
            Put(Shelters.Tent, x, 33, 180);
        Put(Shelters.Beds, 71, 33);
        Put(Shelters.Outpost, 46.5f, 37);
        Put(Loads.Crates, 61.5f, 37.5f);
        Put(Loads.Pallet, 54, 37.5f);
        Put(Emergencies.MedicinePack, 50.5f, 35.2f);
        Put(Emergencies.MedicinePack, 62.5f, 32, 30);

        // The quays
        foreach (float x in (ReadOnlySpan<float>)[10, 12.5f, 15, 40, 42.5f, 78, 80.5f, 104, 106.5f])
            Put(Roadworks.Sandbags, x, 39.6f);
        foreach (float x in (ReadOnlySpan<float>)[8, 10.5f, 13, 41, 74, 76.5f, 101])
            Put(Roadworks.Sandbags, x, 55.4f);
        Put(Roadworks.Barrier, 27, 41, 10);
        Put(Roadworks.Barrier, 32.2f, 52, 95);
        Put(Roadworks.Cone, 29, 42);
        Put(Landmarks.Statue, 22, 56.3f);
        Put(Emblems.Clock, 37.5f, 72);
        Put(Greenery.Tub, 50, 57.5f);
        Put(Loads.Crates, 54, 57.7f, 30);
        Put(Loads.Barrels, 68.5f, 57.2f);
        Put(Furniture.Bench, 46, 57, 180);

        // In front of the gate
        Put(Shelters.Outpost, 104, 71.5f);
    }
}
