/*
 * Stages a second visit to Premiere's level by overriding only Draw, with four objectives, waiting
 * enemies, and waves that start as the objectives do.
 */
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Levels;

using static LevelObjectives;

/// <summary>
/// The lamps are on, but nobody plays. The theatre's doctor has hidden medicine, and enemies have settled all along the way there.
/// </summary>
internal sealed class AfterTheShow() : Premiere(DayTimes.Dusk)
{
    public override void Draw()
    {
        Start(80, 20, heading: 0);
        // The waves below refer to objectives by their order here, counted from 0, so Begun(2)
        // means WholeTown. Inserting an objective shifts the numbers of those after it.
        Objective(GiantFirefighter, 80, 40, room: 3,
            settings: Hunt(EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER, new PackEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 3)));
        Objective(StagePharmacy, 80, 60, room: 5);
        Objective(WholeTown, 50, 60, room: 8);
        Objective(LandingZone, 20, 40, room: 7);
        Airstrike(62, 60, 20);
        Box(72, 20);
        Box(86, 66);
        Box(26, 28);

        Enemies("2W", 80, 32);
        Enemies("2W", 70, 58);
        Enemies("2W", 56, 60);
        Enemies("2W", 30, 59);
        Enemies("2W", 20, 50);
        Enemies("2W", 50, 45);

        // Waves and streams name these doors by letter, so a changed letter has to change there
        // too.
        Door('A', 3, 20);
        Door('B', 50, 20);
        Door('C', 3, 60);
        Door('D', 80, 3);
        Door('E', 104, 69);
        Door('F', 20, 22);
        Waves(When.AtOnce, "D 3W");
        Waves(When.Begun(0), "B 2W 1R / 8, D 2W / 9, B 1W again");
        Waves(When.Begun(1), "E 4W / 6, D 3W 1R / 6, E 2R 1A / 7, D 3W / 7, E 1W 1R again");
        // Three doors feed this objective side by side, while the other objectives each have one
        // list of waves.
        Stream(When.Begun(2), 'C', "3W 1R", pause: 10, most: 8);
        Stream(When.Begun(2), 'D', "3W", pause: 10, most: 8);
        Stream(When.Begun(2), 'E', "3W 1H", pause: 11, most: 6);
        Waves(When.Begun(3), "C 4W 1R / 5, A 4W / 5, B 3W 2R / 5, F 3R / 6, A 2W again");
    }
}
