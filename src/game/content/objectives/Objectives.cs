using Grimsquad.Missions;
using static Grimsquad.Core.EnemyIds;

namespace Grimsquad.Content;

using static ObjectiveKit;

/// <summary>What missions ask for. balance.md says how many enemies and how much experience they are to bring.</summary>
public static class Objectives
{
    private const int Lesson = 400;

    // Places to hold, each with something that is worth it
    public static readonly ObjectiveDataAsset
        Medicine = Capture("OBJECTIVE_MEDICINE", radius: 5, seconds: 25, wave: 7, Crate),
        Ammunition = Capture("OBJECTIVE_AMMUNITION", radius: 5, seconds: 27, wave: 8, Crate),
        Fuel = Capture("OBJECTIVE_FUEL", radius: 6, seconds: 30, wave: 9, Crate),
        Survivors = Defend("OBJECTIVE_SURVIVORS", radius: 8, seconds: 40, wave: 8),
        Barricade = Defend("OBJECTIVE_BARRICADE", radius: 9, seconds: 60, wave: 8);

    // Those of the missions beyond the defined chapters, long enough for the kills that their stars ask for
    public static readonly ObjectiveDataAsset
        HoldOut = Defend("OBJECTIVE_SURVIVORS", radius: 8, seconds: 95, wave: 7, waves: 17),
        HoldOutLong = Defend("OBJECTIVE_BARRICADE", radius: 9, seconds: 170, wave: 7, waves: 29),
        Nest = Capture("OBJECTIVE_FUEL", radius: 6, seconds: 18, wave: 7, Crate);

    // The dead themselves
    public static readonly ObjectiveDataAsset
        Giant = Elite("OBJECTIVE_GIANT", ENEMY_ZOMBIE_PLAIN, (ENEMY_ZOMBIE_PLAIN, 12)),
        RunningGiant = Elite("OBJECTIVE_RUNNING_GIANT", ENEMY_ZOMBIE_RUNNER, (ENEMY_ZOMBIE_RUNNER, 4), (ENEMY_ZOMBIE_PLAIN, 6)),
        GiantPunk = Elite("OBJECTIVE_GIANT_PUNK", ENEMY_ZOMBIE_PUNK, (ENEMY_ZOMBIE_PUNK, 4), (ENEMY_ZOMBIE_PLAIN, 6)),
        Horde = Make<KillXEnemies>("OBJECTIVE_HORDE", Lesson, horde => Chase(horde, 45), static (target, horde) => Hunt(target, horde, wave: 7, waves: 30, interval: 6)),
        HordeInTime = Make<KillXEnemiesInGivenTime>("OBJECTIVE_HORDE_IN_TIME", Lesson, horde =>
        {
            Chase(horde, 30);
            horde.givenTime = 120;
        }, static (target, horde) => Hunt(target, horde, wave: 8, waves: 30, interval: 5));

    // The last thing to do
    public static readonly ObjectiveDataAsset
        LandingZone = Evacuate(seconds: 25, wave: 11, waves: 6),
        QuickLandingZone = Evacuate(seconds: 15, wave: 9, waves: 4);

    private static ObjectiveDataAsset Evacuate(float seconds, int wave, int waves) => Make<CaptureArea>("OBJECTIVE_LANDING_ZONE", Lesson,
        area => (area.areaSpecificData.AreaRadius, area.captureAreaSpecificData.CaptureTime) = (7, seconds),
        (target, area) =>
        {
            MarkArea(target, area);
            Hunt(target, area, wave, waves, interval: 7);
        });

    private static ObjectiveDataAsset Capture(string name, float radius, float seconds, int wave, Action<SceneObject> furnish) => Make<CaptureArea>(name, Lesson,
        area => (area.areaSpecificData.AreaRadius, area.captureAreaSpecificData.CaptureTime) = (radius, seconds),
        (target, area) =>
        {
            MarkArea(target, area);
            furnish(target);
            Guard(target, area, wave, waves: 6, interval: 5);
        });

    private static ObjectiveDataAsset Defend(string name, float radius, float seconds, int wave, int waves = 6) => Make<DefendArea>(name, Lesson,
        area => (area.areaSpecificData.AreaRadius, area.DefendTime) = (radius, seconds),
        (target, area) =>
        {
            MarkArea(target, area);
            Guard(target, area, wave, waves, interval: 6);
        });

    private static ObjectiveDataAsset Elite(string name, EnemyIds elite, params (EnemyIds kind, int count)[] guards) =>
        Make<KillEliteEnemy>(name, Lesson, hunt => (hunt.EliteId, hunt.packEnemies) = (elite, Array.ConvertAll(guards, static guard => new PackEnemy(guard.kind, guard.count))));

    private static void Chase(KillObjective horde, int count)
    {
        horde.enemiesToKill = count;
        horde.objectiveGeneralData.CanSpawnAnywhere = true;
    }

    private static void Crate(SceneObject target) => target.AddChild("Crate", static crate =>
    {
        Cast.SupplyCrate(crate);
        crate.Add<BoxCollider>(static solid => (solid.center, solid.size) = (new Vector3(0, 0.45f, 0), new Vector3(1.6f, 0.9f, 1.2f)));
    });
}
