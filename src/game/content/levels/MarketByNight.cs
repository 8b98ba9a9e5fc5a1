using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Levels;

using static LevelObjectives;

/// <summary>
/// Months later, a lamp burns on the market square. The player comes down the lane from its other end, and leaves where the first visit
/// started.
/// </summary>
internal sealed class MarketByNight() : MarketDay(DayTimes.Night)
{
    public override void Draw()
    {
        Start(25, 82, heading: 180);
        Objective(MarketLamp, 80, 60, room: 6);
        Objective(GiantPunk, 44, 45, room: 3, settings: Hunt(EnemyIds.ENEMY_ZOMBIE_PUNK, new PackEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 3)));
        Objective(LandingZone, 25, 13, room: 7);
        Rockets(52, 71, 90);
        Box(28.5f, 40);
        Box(92, 66);
        Box(50, 58);

        Enemies("2W", 25, 68);
        Enemies("2W", 40, 71);
        Enemies("2W", 62, 70);
        Enemies("3W", 84, 56);
        Enemies("2W", 60, 45);
        Enemies("2W", 24, 30);

        Door('A', 3, 45);
        Door('B', 52, 33);
        Door('C', 108, 45);
        Door('D', 57, 71);
        Door('E', 68, 67);
        Door('F', 25, 58);
        Waves(When.AtOnce, "A 3W 1R");
        Waves(When.Near(44, 71, 8), "E 3W 2R");
        Waves(When.Begun(0), "C 4W 1R / 6, D 3W 1A / 6, C 3R / 7, D 1W 1R again");
        Waves(When.Done(0), "C 3R, D 4W");
        Waves(When.Begun(1), "B 3W / 8, A 2W 1R / 9, B 1W again");
        Waves(When.Begun(2), "F 4W 1R / 5, B 3W 2R / 5, A 4W 1A / 5, F 3R / 6, F 2W again");
    }
}
