using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content.Levels;

using static LevelObjectives;

/// <summary>
/// Somebody is still sitting in the last tram, and its battery is dying. The player escorts a new battery along the rails in the rain, then
/// defends the tram while it charges.
/// </summary>
internal sealed class BackToTheTram() : LastTram(DayTimes.RainyNight)
{
    public override void Draw()
    {
        Start(22, 21, heading: 0);
        Objective(TramBattery, 26, 34.5f, room: 4, heading: 90, settings: RollTo(58, 33));
        Objective(WaitingTram, 62, 34, room: 7);
        Objective(GiantHousewife, 92, 33, room: 3,
            settings: Hunt(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, new PackEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 3)));
        Objective(ShortLanding, 110, 35, room: 7);
        Hammer(48, 24, 90);
        Supplies(66, 27.5f, 15);
        Box(12, 23);
        Box(71, 17.5f);
        Box(93, 55);

        Enemies("2W", 30, 27);
        Enemies("2W", 40, 33);
        Enemies("2W", 50, 36);
        Enemies("2W", 72, 34);
        Enemies("3W", 84, 36);
        Enemies("2W", 100, 50);

        Door('A', 34, 41);
        Door('B', 72, 19);
        Door('C', 60, 8);
        Door('D', 3, 35);
        Door('E', 122, 35);
        Door('F', 77, 57.5f);
        Waves(When.AtOnce, "D 3W");
        // Ahead of the battery and behind it
        Waves(When.Begun(0), "B 3W / 6, D 2R / 6, E 4W / 7, D 3W 1R / 7, B 2W 1A / 7, D 1W 1R again");
        Waves(When.Begun(1), "E 5W / 6, D 4W 1R / 6, C 4W 1A / 6, E 3R / 6, B 5W / 7, D 2W 1R again");
        Waves(When.Begun(2), "F 3W / 8, E 2W 1R / 9, F 1W again");
        // At the end of the rails, so that the player isn't left waiting alone
        Waves(When.Done(2), "E 3W 1R / 5, F 2W 1R");
        Waves(When.Begun(3), "E 3W 2R / 5, F 3R 2W / 5, E 4W 1R / 5, F 3R / 6, E 2W 1R again");
    }
}
