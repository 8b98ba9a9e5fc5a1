/*
 * Lays out a dark town and an escort mission through it. DrawTown builds four streets around a
 * garden yard, and Draw adds objectives, power grids, enemies, doors and waves on top. Grids and
 * waves both name objectives by their zero-based order: 0 is the west generator, 1 the convoy, 2
 * the show and 3 the landing. Reordering the Objective calls therefore means renumbering both.
 */
using Grimsquad.Content.City;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Levels;

using static LevelObjectives;

/// <summary>
/// The whole town is dark. One generator turns the lamps on again, another has to be escorted through the streets to light up the theatre
/// for its last show.
/// </summary>
internal class Premiere(DayTimeConfig? time = null) : LevelPlan(columns: 22, rows: 18, time ?? DayTimes.Night)
{
    public override void Draw()
    {
        Start(20, 5, heading: 0);
        Objective(WestGenerator, 20, 58, room: 5);
        // The convoy sets out at (30, 60) and stops at (72.5, 57), about 8 units from the show at
        // (80, 60), so the player's next place is close by when it arrives.
        Objective(Convoy, 30, 60, room: 4, heading: 90, settings: RollTo(72.5f, 57));
        Objective(LastShow, 80, 60, room: 8);
        Objective(ShortLanding, 80, 60, room: 8);
        // Each grid is a circle of the town tied to one objective. The first two share objective
        // 0, so the west generator serves both, and the theatre's grid depends on the convoy. The
        // start at (20, 5) lies outside them all: it is 53 units from this centre and 33.5 from
        // the next.
        Grid(20, 58, radius: 34, objective: 0);
        Grid(50, 20, radius: 30, objective: 0);
        Grid(80, 62, radius: 34, objective: 1);
        BeamTurret(80, 65.5f, 180);
        Box(46, 33);
        Box(3, 52);
        Box(62, 67.5f);

        Enemies("2W", 18, 22);
        Enemies("2W", 23, 38);
        Enemies("1W", 40, 58);
        Enemies("2W", 50, 46);
        Enemies("2W", 56, 32);
        Enemies("2W", 60, 58);
        Enemies("2W", 80, 36);

        Door('A', 3, 20);
        // B and F stand on the convoy's own route, which runs from x 30 to 72.5, and C at x 3 lies
        // behind its start. The waves of objective 1 rely on this to come from both sides.
        Door('B', 52, 60);
        Door('C', 3, 60);
        Door('D', 50, 20);
        Door('E', 80, 3);
        Door('F', 55, 60);
        Door('G', 80, 38);
        Door('H', 104, 69);
        Waves(When.AtOnce, "A 3W");
        Waves(When.Begun(0), "O 3W / 3, C 4W / 5, O 2W 1R / 5, C 4W 1R / 5, O 3W 1R / 6, O 2W 1R again");
        // Ahead of the generator and behind it
        Waves(When.Begun(1), "B 3W / 5, C 2R / 6, F 4W / 6, C 2W 1R / 7, G 3W 1A / 7, C 2R / 8, C 1W 1R again");
        Waves(When.Done(1), "E 3R, H 3W");
        Waves(When.Begun(2),
            "O 3R / 1, F 6W / 5, G 5W 2R / 6, H 4W 2A / 6, F 3R 1G / 7, G 5W / 6, O 3W 1R / 6, H 4W 1A / 7, O 2W 1R again");
        Hatch(13, 58.5f, 90);
    }

    protected override void DrawTown()
    {
        // A street is two cells wide, and "to" is its last cell. This one ends at row 12 because
        // the street along row 11 covers rows 11 and 12, so they meet flush with nothing sticking
        // out. In the same way, the next street ends at column 16, the far side of the street at
        // column 15.
        Street('z', 3, to: 12);
        Street('x', 3, to: 16);
        Street('x', 11, to: 18);
        Street('z', 15, to: 12);
        Lay(Terrain.Lawn, 8, 6, 11, 9);
        Lay(Terrain.Closed, 0, 13, 1, 17);
        Lay(Terrain.Closed, 18, 0, 21, 9);
        Lay(Terrain.Closed, 5, 0, 13, 0);

        Houses(("Tea room", 0, 6), ("Bakery", 0, 8), ("Florist", 0, 0), ("Cake shop", 5, 1), ("Watchmaker", 8, 1), ("Bakery", 11, 1));
        Houses(("Record shop", 6, 6), ("Bakery", 6, 8), ("Greengrocer", 12, 6), ("Photographer", 12, 8));
        Houses(("Hotel", 1, 14), ("Tavern", 4, 14), ("Noodle bar", 7, 14), ("Bookshop", 10, 14), ("Theatre", 14, 14),
            ("Pharmacy", 18, 14), ("Noodle bar", 19, 10));
        Houses(("Row of shops", 18, 4), ("Hotel", 18, 0));

        // Cars keep to one side by heading: about 90 on the low-z half of a street, about 270 on
        // the other. Those at x 38, 44 and 60 flank the convoy's route, so moving them towards z
        // 60 would narrow it.
        foreach (var (car, x, z, heading, paint) in (ReadOnlySpan<(Action<Draft>, float, float, float, string)>)
            [(Cars.Taxi, 17.4f, 33, 184, "D8A244"), (Cars.Van, 22.7f, 42, 3, "5D6B85"), (Cars.Saloon, 36, 17.4f, 90, "C9563F"),
                (Cars.Estate, 49, 22.6f, 268, "E8D6B4"),
                (Cars.Hatchback, 62, 17.4f, 95, "3F7F86"), (Cars.Saloon, 82.7f, 36, 2, "8A6784"), (Cars.Taxi, 77.4f, 44, 182, "D8A244"),
                (Cars.Hatchback, 44, 57.2f, 92, "86A58C"),
                (Cars.Van, 60, 63.4f, 272, "E8D6B4"), (Cars.Saloon, 38, 62.8f, 268, "C9563F"), (Cars.Taxi, 86.5f, 63.2f, 245, "D8A244")])
            Put(car, x, z, heading, paint);

        // The garden yard
        Put(Landmarks.Fountain, 50, 40);
        Put(Greenery.Bed, 43, 46);
        Put(Gardens.Swings, 56, 46);
        Put(Gardens.WashingLine, 45, 36.5f);
        Put(Furniture.Bench, 54, 34);
        Put(Greenery.Tree, 57.5f, 38);

        // The crossings
        Put(Nooks.FireBarrel, 28, 12);
        Put(Shelters.Outpost, 11, 27);
        Put(Landmarks.Statue, 28, 28);
        Put(Emergencies.Generator, 21, 61, 20);
        Put(Loads.Barrels, 16.4f, 62);
        Put(Loads.Crates, 13.6f, 62.8f);
        Put(Loads.Barrels, 84, 24);
        Put(Loads.Pallet, 76, 16);

        // In front of the theatre
        Put(Festivities.RedCarpet, 80, 67.5f);
        // The group is arranged around x 80, the middle of the carpet and of the show's place; the
        // tubs below stand 5.5 units to either side.
        Put(Festivities.Spotlight, 72.5f, 65.5f, 160);
        Put(Festivities.Spotlight, 88, 65.8f, 200);
        Put(Furniture.PosterColumn, 71, 67.3f);
        Put(Furniture.PosterColumn, 89.5f, 67.3f);
        Put(Greenery.Tub, 74.5f, 68);
        Put(Greenery.Tub, 85.5f, 68);
        Put(Roadworks.Barrier, 76.5f, 55.6f, 80); // away from where the generator stops
        Put(Roadworks.Barrier, 88, 57, 100);
        Put(Roadworks.Barrier, 77, 51, 5);
    }
}
