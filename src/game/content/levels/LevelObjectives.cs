/*
 * Builds the objectives of hand-made levels and the bytes that fit some of them to a place. Elite,
 * HoldOut, Deliver and Capture wrap Make with the settings of their kind. LevelEntities.Register
 * walks All and registers each asset under its prefab's name, with the reader for its settings. A
 * plan hands an asset to LevelPlan.Objective, with bytes from EscapeTo, RollTo or Hunt where it
 * takes settings, and these have to match the reader that All pairs with it.
 */
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Content.Levels;

using static ObjectiveKit;

/// <summary>The objectives of hand-made levels. Their enemies come from the level's own spawners.</summary>
internal static class LevelObjectives
{
    private const float EscapeRadius = 5;

    /// <summary>Taken off the waiting time in an area.</summary>
    private const float SecondsPerKill = 0.8f;

    /// <summary>
    /// Static fields are initialised from top to bottom, so these have to stay above All, which
    /// would otherwise collect nulls. A new objective must also be listed in All, in the group with
    /// the right reader, or it is not registered.
    /// </summary>
    public static readonly ObjectiveDataAsset
        Medicine = Pack("OBJECTIVE_MEDICINE", 5, 25, Props.MedicineCase, perKill: SecondsPerKill),
        Ammunition = Deliver("OBJECTIVE_AMMUNITION_FLIGHT", "SEARCH_AMMUNITION", static delivery =>
        {
            // Enemies supply none of the goods here. They are the boxes that a plan lays out with
            // Freight, so a level needs enough of them for the six asked for below.
            delivery.pickupItemsFromEnemiesSpecificData = new() { ItemsToCollect = 0 };
            delivery.goods = Icons.AmmoBox;
            delivery.ItemsToCollectToCompleteObjective = 6;
            delivery.TimeToCollectSingleItem = 0.9f;
            delivery.ObjectiveTimeInSeconds = 0;
        }),
        WestGenerator = Capture("OBJECTIVE_WEST_GENERATOR", 5, 20),
        Convoy = Roll("OBJECTIVE_CONVOY"),
        BellRope = Capture("OBJECTIVE_BELL", 3.5f, 10),
        LandingZone = Land(17),
        ShortLanding = Land(10, name: "OBJECTIVE_LAST_FLIGHT"),
        TramLoop = Land(20, name: "OBJECTIVE_TRAM_LOOP"),
        LastShow = HoldOut("OBJECTIVE_PREMIERE", 8, 45),
        WholeTown = Lure(),
        CampSwarm = MarkedSwarm("OBJECTIVE_CAMP_SWARM", wave: 7, new(EnemyIds.ENEMY_ZOMBIE_PLAIN, 5),
            new(EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE, 1)),
        BridgeSwarm = MarkedSwarm("OBJECTIVE_BRIDGE_SWARM", wave: 5, new WeightedEnemy(EnemyIds.ENEMY_ZOMBIE_RUNNER, 1)),
        FullHelicopter = Deliver("OBJECTIVE_WAITING_HELICOPTER", "SEARCH_MEDICINE", static delivery =>
        {
            // Here the goods do come from enemies. At a chance of 0.6, the six cases needed below
            // take ten rolls on average.
            delivery.pickupItemsFromEnemiesSpecificData = new() { ItemsToCollect = 40,
                ItemsPrefab = [Props.Medicine], ItemDropChance = 0.6f,
                CarriedItemHandlerPrefab = Props.MedicineSign, Advice = "CARRIERS_OF_CASES" };
            (delivery.goods, delivery.PickUpText) = (Icons.Medicine, "PICK_UP_MEDICINE");
            delivery.ItemsToCollectToCompleteObjective = 6;
            delivery.TimeToCollectSingleItem = 1.6f;
            delivery.ObjectiveTimeInSeconds = 300;
            delivery.MinimumDistanceOfItemsSpawning = 22;
        }),

        // For second visits
        MarketLamp = Capture("OBJECTIVE_MARKET_LAMP", 5, 20),
        TramBattery = Roll("OBJECTIVE_TRAM_BATTERY"),
        WaitingTram = HoldOut("OBJECTIVE_WAITING_TRAM", 7, 40),
        StagePharmacy = Pack("OBJECTIVE_STAGE_PHARMACY", 5, 25, Props.MedicineCase, perKill: SecondsPerKill),
        TownSquare = HoldOut("OBJECTIVE_TOWN_SQUARE", 8, 25),
        GiantPunk = Elite("OBJECTIVE_GIANT_PUNK", EnemyIds.ENEMY_ZOMBIE_PUNK),
        GiantFirefighter = Elite("OBJECTIVE_GIANT_FIREFIGHTER", EnemyIds.ENEMY_ZOMBIE_FIREFIGHTER),
        GiantFootballer = Elite("OBJECTIVE_GIANT_FOOTBALLER", EnemyIds.ENEMY_ZOMBIE_FOOTBALLER),
        GiantHousewife = Elite("OBJECTIVE_GIANT_HOUSEWIFE", EnemyIds.ENEMY_ZOMBIE_HOUSEWIFE),

        Giant = Elite("OBJECTIVE_GIANT", EnemyIds.ENEMY_ZOMBIE_PLAIN),
        RunningGiant = Elite("OBJECTIVE_RUNNING_GIANT", EnemyIds.ENEMY_ZOMBIE_RUNNER),

        Escape = new(new Template("OBJECTIVE_ESCAPE", static target =>
        {
            // Escape is built without Make, so its name and base experience are set by hand. No
            // radius is set here, because EscapeTo writes it into the level's settings.
            var way = target.Add<EscapeFromMapObjective>(static way =>
            {
                way.objectiveGeneralData.ObjectiveName = "OBJECTIVE_ESCAPE";
                way.objectiveGeneralData.BaseObjectiveExp = BaseExperience;
                way.captureAreaSpecificData.CaptureTime = 14;
                // Kills count half as much as in a Capture: 0.4 s each, so ten of them take 4 s
                // off the 14.
                way.captureAreaSpecificData.SecondsPerKill = SecondsPerKill / 2;
                way.isEvacuateObjective = true;
                way.objectiveCompletedCallback.Bind(way.EscapeFromMapEndCallback);
            });
            // The camera is an object of its own, not a child of the target, and stays inactive so
            // that it does not film before the escape needs it.
            way.escapeCamera = new SceneObject("Escape camera", static film =>
            {
                film.AddChild("View", static view => view.Add<CameraRig>(static shot => shot.isFilm = true));
                film.SetActive(false);
            });
            MarkArea(target, way);
        }));

    /// <summary>All objectives, with the function that reads their settings, if they have any.</summary>
    public static readonly IReadOnlyList<(ObjectiveDataAsset objective, Action<byte[]>? read)> All =
    [
        .. ((ObjectiveDataAsset[])[Medicine, Ammunition, WestGenerator, CampSwarm, BridgeSwarm, FullHelicopter,
            BellRope, LandingZone, ShortLanding, TramLoop, LastShow, WholeTown, MarketLamp, WaitingTram, StagePharmacy, TownSquare])
            .Select(static objective => (objective, (Action<byte[]>?)null)),
        .. ((ObjectiveDataAsset[])[Convoy, TramBattery])
            .Select(static objective => (objective, (Action<byte[]>?)(static data => Missions.Convoy.Read(data)))),
        .. ((ObjectiveDataAsset[])[Giant, RunningGiant, GiantPunk, GiantFirefighter, GiantFootballer, GiantHousewife])
            .Select(static objective => (objective, (Action<byte[]>?)(static data => KillEliteEnemySpecificData.Read(data)))),
        (Escape, static data => EscapeFromMapData.Read(data)),
    ];

    /// <summary>Writes the settings of an escape at a place on the plan, filmed from behind.</summary>
    public static byte[] EscapeTo(float x, float z, float heading)
    {
        // This is the offset that LevelPlan.Start uses for its opening view, shortened to 0.8 so
        // that the camera stands closer to the place. The angles below are the same in both.
        var place = LevelCompiler.ToWorld(x, z) + SquadLeader.CameraOffset * 0.8f;
        return new EscapeFromMapData(heading, EscapeRadius, place, new Vector3(40, 45, 0), 42, 2, 80).Write();
    }

    /// <summary>Writes the settings of a convoy with its destination on the plan.</summary>
    public static byte[] RollTo(float x, float z) => Missions.Convoy.Write(LevelCompiler.ToWorld(x, z));

    /// <summary>Writes the settings of a hunt: the elite enemy and its guards.</summary>
    public static byte[] Hunt(EnemyIds elite, params PackEnemy[] guards) => new KillEliteEnemySpecificData(elite, guards).Write();

    private static ObjectiveDataAsset Elite(string name, EnemyIds elite)
    {
        // The prefab names only the elite enemy. Guards belong to a single level and come from the
        // bytes that Hunt writes.
        var asset = Make<KillEliteEnemy>(name, BaseExperience, hunt => hunt.killEliteEnemySpecificData = new(elite));
        asset.Giant = elite;
        return asset;
    }

    /// <summary>
    /// Sets the radius and a fixed time to hold, such as 8 and 45 s for LastShow. Unlike Capture,
    /// it sets no reduction for kills.
    /// </summary>
    private static ObjectiveDataAsset HoldOut(string name, float radius, float seconds) =>
        Make<DefendArea>(name, BaseExperience, area => (area.areaSpecificData.AreaRadius, area.DefendTime) = (radius, seconds),
            MarkArea);

    private static ObjectiveDataAsset Deliver(string name, string search, Action<BringItemsToHeliArea> configure) =>
        Make<BringItemsToHeliArea>(name, BaseExperience, delivery =>
        {
            (delivery.areaSpecificData.AreaRadius, delivery.SearchText) = (7, search);
            // Runs after the shared radius and search text are set, so a caller can override both.
            configure(delivery);
        }, static (target, delivery) =>
        {
            MarkArea(target, delivery);
            AddHelicopter(target, delivery);
        });

    private static ObjectiveDataAsset Capture(string name, float radius, float seconds) => Make<CaptureArea>(name, BaseExperience,
        area =>
        {
            area.areaSpecificData.AreaRadius = radius;
            area.captureAreaSpecificData.CaptureTime = seconds;
            // With 0.8 s per kill, ten kills take 8 s off the 20 of WestGenerator and leave 12.
            area.captureAreaSpecificData.SecondsPerKill = SecondsPerKill;
        },
        MarkArea);
}
