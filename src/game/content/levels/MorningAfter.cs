/*
 * Plans a second mission in the town of TheBell, whose DrawTown it inherits together with the bell
 * rope and the fuel lorry. Its own Draw replaces the other completely, so none of TheBell's
 * enemies, doors, pickups or lamp carry over. The objectives lead from the south road to the
 * square, on to a helicopter in the north and out to the east street.
 */
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Levels;

using static LevelObjectives;

/// <summary>
/// The square by day. People in the town hall have been waiting for the bell, and the player comes in by the road that once led out.
/// </summary>
internal sealed class MorningAfter() : TheBell(DayTimes.RainyDay)
{
    public override void Draw()
    {
        Start(50, 78, heading: 180);
        Objective(GiantPunk, 50, 60, room: 3, settings: Hunt(EnemyIds.ENEMY_ZOMBIE_PUNK, new PackEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 3)));
        Objective(TownSquare, 49, 43, room: 8);
        Objective(FullHelicopter, 50, 22, room: 7);
        Objective(ShortLanding, 80, 45, room: 7);
        BeamTurret(49, 50.5f, 180);
        Supplies(55, 31, 5);
        Box(31, 45);
        Box(57, 72);
        Box(22, 17);

        Enemies("2W", 50, 70);
        Enemies("2W", 40, 44);
        Enemies("2W", 60, 44);
        Enemies("2W", 50, 32);
        Enemies("2W", 24, 30);
        Enemies("2W", 76, 45);

        Door('A', 4, 45);
        Door('B', 96, 45);
        Door('C', 50, 6);
        Door('D', 50, 82);
        Waves(When.AtOnce, "A 3W");
        Waves(When.Begun(0), "D 2W 1R / 8, D 2W / 9, A 1W again");
        Waves(When.Begun(1), "A 5W / 6, B 4W 2R / 6, C 5W 1A / 6, D 3R / 6, B 5W / 7, A 2W 1R again");
        // Door C is left out of the streams, as it is just 16 units from the helicopter at (50,
        // 22).
        Stream(When.Begun(2), 'A', "3W 1R", pause: 8, most: 9);
        Stream(When.Begun(2), 'B', "3W", pause: 8, most: 9);
        Stream(When.Begun(2), 'D', "3W 1H", pause: 10, most: 7);
        // Likewise without B, which is 16 units from the landing at (80, 45); the other doors are
        // over 45 away.
        Waves(When.Begun(3), "C 4W 1R / 5, D 4W 2R / 5, A 5W / 6, C 2W again");
    }
}
