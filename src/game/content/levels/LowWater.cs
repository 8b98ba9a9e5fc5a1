/*
 * Plans a mission on the town that HighWater provides: only Draw is overridden here, and the base
 * constructor gets the daytime setting. Draw places the start, objectives, pickups, waiting
 * enemies and doors, then ties waves to them. When.Begun and When.Done count objectives from zero
 * in the order of the Objective calls, so a new objective in between shifts those numbers, and the
 * letters in the wave texts refer to the Door calls.
 */
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Levels;

using static LevelObjectives;

/// <summary>
/// The river has gone down and left the army's boxes on both quays. The player starts on the north bank this time, and returns over the
/// other bridge.
/// </summary>
internal sealed class LowWater() : HighWater(DayTimes.Day)
{
    public override void Draw()
    {
        Start(8, 65, heading: 90);
        Objective(Ammunition, 31, 47, room: 6);
        Objective(GiantFootballer, 90, 26, room: 3,
            settings: Hunt(EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, new PackEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 3)));
        Objective(LandingZone, 61, 61, room: 7);
        Freight(18, 58);
        Freight(45.5f, 60);
        Freight(33, 66.5f);
        Freight(20, 36.5f);
        Freight(36, 27);
        Freight(44, 36);
        Freight(12, 27);
        Rockets(78, 25, 90);
        Box(7, 36);
        Box(72, 59.5f);
        Box(104, 58);

        Enemies("2W", 18, 64);
        Enemies("2W", 30, 58);
        Enemies("2W", 32, 34);
        Enemies("3W", 46, 24);
        Enemies("2W", 72, 25);
        Enemies("2W", 90, 44);
        Enemies("2W", 84, 65);

        Door('A', 28, 7);
        Door('B', 64, 8);
        Door('C', 117, 25);
        Door('D', 3, 65);
        Door('E', 50, 73);
        Door('F', 117, 65);
        Waves(When.AtOnce, "E 3W");
        Waves(When.Begun(0), "E 3W 1R / 7, A 4W / 8, D 2W 2R / 9, A 3W 1A / 9, E 2W 1R again");
        // Centred 17 units short of the ammunition at (31, 47), so the approach can set it off
        // before the objective itself.
        Waves(When.Near(31, 30, 8), "B 3W 2R");
        Waves(When.Done(0), "B 3R, C 3W");
        Waves(When.Begun(1), "C 3W / 8, B 2W 1R / 9, C 1W again");
        Waves(When.Near(90, 47, 8), "F 4R 1A");
        Waves(When.Begun(2), "D 4W 1R / 5, F 5W / 5, E 3W 2R / 5, F 3R 1A / 6, D 2W again");
    }
}
