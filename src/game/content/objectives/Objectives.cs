using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using static Grimsquad.Core.EnemyIds;

namespace Grimsquad.Content;

using static ObjectiveKit;

/// <summary>What missions ask for. balance.md says how many enemies and how much experience they are to bring.</summary>
public static class Objectives
{
    // Places to hold, each with something that is worth it
    public static readonly ObjectiveDataAsset
        Medicine = Pack("OBJECTIVE_MEDICINE", radius: 5, seconds: 25, wave: 7, Props.MedicineCase),
        Ammunition = Pack("OBJECTIVE_AMMUNITION", radius: 5, seconds: 27, wave: 8, Props.AmmunitionBox, Armoury.Hammer),
        Fuel = Pack("OBJECTIVE_FUEL", radius: 6, seconds: 30, wave: 9, Props.Canister, Armoury.Airstrike),
        Survivors = Defend("OBJECTIVE_SURVIVORS", radius: 8, seconds: 40, wave: 8, Strongholds.Survivors, Armoury.Mortar),
        Barricade = Defend("OBJECTIVE_BARRICADE", radius: 9, seconds: 60, wave: 8, Strongholds.Barricade, Armoury.BeamTurret);

    // Those of the missions beyond the defined chapters, long enough for the kills that their stars ask for
    public static readonly ObjectiveDataAsset
        HoldOut = Defend("OBJECTIVE_SURVIVORS", radius: 8, seconds: 95, wave: 12, Strongholds.Survivors, Armoury.Rockets, waves: 9, interval: 11),
        HoldOutLong = Defend("OBJECTIVE_BARRICADE", radius: 9, seconds: 170, wave: 14, Strongholds.Barricade, Armoury.BeamTurret, waves: 15, interval: 11),
        GreatHorde = Make<KillXEnemies>("OBJECTIVE_HORDE", Lesson, horde => Chase(horde, 90), static (target, horde) =>
        {
            Hunt(target, horde, wave: 13, waves: 30, interval: 10);
            Besiege(target, horde, most: 8, new(ENEMY_ZOMBIE_HOUSEWIFE_2, 2), new(ENEMY_ZOMBIE_ANARCHIST_2, 1)); // one is to move about the city
        });

    // Of those missions as well: something changes halfway
    public static readonly ObjectiveDataAsset
        HollowBarricade = Defend("OBJECTIVE_BARRICADE", radius: 9, seconds: 110, wave: 12, static (target, hold) =>
        {
            Strongholds.Barricade(target, hold);
            Turns.Cellar(target, hold);
            BesiegeHold(target, hold);
        }, Armoury.BeamTurret, waves: 10, interval: 11),
        DarkCamp = Defend("OBJECTIVE_SURVIVORS", radius: 8, seconds: 100, wave: 12, static (target, hold) =>
        {
            Strongholds.Survivors(target, hold);
            Turns.Darkness(target, hold);
            BesiegeHold(target, hold);
        }, Armoury.Rockets, waves: 9, interval: 11),
        Stockade = Defend("OBJECTIVE_BARRICADE", radius: 9, seconds: 60, wave: 11, static (target, hold) =>
        {
            Strongholds.Barricade(target, hold);
            BesiegeHold(target, hold);
        }, Armoury.BeamTurret, waves: 8, interval: 8),
        Generator = Roll("OBJECTIVE_GENERATOR", static (target, convoy) =>
        {
            convoy.speed = 1.7f;
            convoy.destination = Destination();
            convoy.destination.SetActive(false);
            convoy.ObjectiveActivatedEvent += () => convoy.destination.SetActive(true);
            convoy.ObjectiveCompletedEvent += () => convoy.destination.SetActive(false);
            Hunt(target, convoy, wave: 8, waves: 60, interval: 7);
        });

    // The dead themselves
    public static readonly ObjectiveDataAsset
        Giant = Elite("OBJECTIVE_GIANT", ENEMY_ZOMBIE_PLAIN, (ENEMY_ZOMBIE_PLAIN, 12)),
        RunningGiant = Elite("OBJECTIVE_RUNNING_GIANT", ENEMY_ZOMBIE_RUNNER, (ENEMY_ZOMBIE_RUNNER, 4), (ENEMY_ZOMBIE_PLAIN, 6)),
        GiantPunk = Elite("OBJECTIVE_GIANT_PUNK", ENEMY_ZOMBIE_PUNK, (ENEMY_ZOMBIE_PUNK, 4), (ENEMY_ZOMBIE_PLAIN, 6)),
        GiantHousewife = Warlord("OBJECTIVE_GIANT_HOUSEWIFE", ENEMY_ZOMBIE_HOUSEWIFE, (ENEMY_ZOMBIE_HOUSEWIFE, 5), (ENEMY_ZOMBIE_PLAIN, 12)),
        GiantFirefighter = Warlord("OBJECTIVE_GIANT_FIREFIGHTER", ENEMY_ZOMBIE_FIREFIGHTER, (ENEMY_ZOMBIE_RUNNER, 7), (ENEMY_ZOMBIE_PLAIN, 10)),
        GiantFootballer = Elite("OBJECTIVE_GIANT_FOOTBALLER", ENEMY_ZOMBIE_FOOTBALLER, (ENEMY_ZOMBIE_PLAIN, 16)),
        HuntingFootballer = Hunter("OBJECTIVE_GIANT_FOOTBALLER", ENEMY_ZOMBIE_FOOTBALLER, (ENEMY_ZOMBIE_PLAIN, 6)),
        HuntingPunk = Hunter("OBJECTIVE_GIANT_PUNK", ENEMY_ZOMBIE_PUNK, (ENEMY_ZOMBIE_RUNNER, 5)),
        HuntingFirefighter = Hunter("OBJECTIVE_GIANT_FIREFIGHTER", ENEMY_ZOMBIE_FIREFIGHTER, (ENEMY_ZOMBIE_PLAIN, 6)),
        Horde = Make<KillXEnemies>("OBJECTIVE_HORDE", Lesson, horde => Chase(horde, 45), static (target, horde) => Hunt(target, horde, wave: 7, waves: 30, interval: 6)),
        HordeInTime = Deadline(kills: 50, seconds: 60),
        SmallHordeInTime = Deadline(kills: 30, seconds: 55);

    // Things to find, and people to help
    public static readonly ObjectiveDataAsset
        Bandages = Make<ToiToi>("OBJECTIVE_BANDAGES", Lesson, static help => help.areaSpecificData.AreaRadius = 5, static (target, help) =>
        {
            MarkArea(target, help);
            (help.cabin, help.BandagePrefab) = (Props.Cabin(target), Props.Bandage);
            help.SpawnTransform = target.AddChild("Door", static door => door.transform.localPosition = new Vector3(0, 1, -1.6f));
            Guard(target, help, wave: 7, waves: 5, interval: 5);
            var farewell = target.Add<PickupObjectiveEffect>(effect => effect.objectsThatShouldBeAffected = [help.cabin]);
            help.ObjectiveCompletedEvent += farewell.Play;
        }),
        Cases = Loot("OBJECTIVE_CASES", Props.Medicine, Props.MedicineSign),
        Engineer = Make<Escort>("OBJECTIVE_ENGINEER", Lesson, static escort => (escort.areaSpecificData.AreaRadius, escort.isEvacuateObjective) = (6, true), static (target, escort) =>
        {
            MarkArea(target, escort);
            target.Add<Agent>(static legs => (legs.speed, legs.acceleration, legs.radius) = (3.4f, 20, PlayerTemplate.Radius));
            escort.person = Rescue.Person(target);
            escort.destination = Destination();
            escort.helicopterAudioSource = Rescue.Sound(target);
            escort.objectiveCompletedCallback.Bind(escort.EvacuateEndCallback);
            Hunt(target, escort, wave: 5, waves: 60, interval: 9);
        }),
        Truck = Make<EscapingFoodTruck>("OBJECTIVE_TRUCK", Lesson, static truck =>
        {
            truck.areaSpecificData.AreaRadius = 8;
            (truck.FoodToCollectCount, truck.FoodPrefabsToCollect) = (8, [Props.Can, Props.Burger]);
        }, static (target, truck) =>
        {
            MarkArea(target, truck);
            Props.Truck(target);
            target.Add<Agent>(static wheels => (wheels.speed, wheels.acceleration, wheels.radius, wheels.turnSpeed) = (0, 6, 1.2f, 120));
            truck.FoodSpawnTransform = target.AddChild("Hatch", static hatch => hatch.transform.localPosition = new Vector3(0, 0, -3.2f));
            Hunt(target, truck, wave: 7, waves: 60, interval: 8);
        }),
        Delivery = Make<BringItemsToHeliArea>("OBJECTIVE_DELIVERY", Lesson, static delivery =>
        {
            delivery.areaSpecificData.AreaRadius = 5.5f;
            delivery.pickupItemsFromEnemiesSpecificData = new() { ItemsToCollect = 24, ItemsPrefab = [Props.Can], ItemDropChance = 0.6f, CarriedItemHandlerPrefab = Props.CanSign, Advice = "CARRIERS_OF_CANS" };
            delivery.SearchText = "SEARCH_CANS";
            (delivery.ItemsToCollectToCompleteObjective, delivery.TimeToCollectSingleItem, delivery.ObjectiveTimeInSeconds, delivery.MinimumDistanceOfItemsSpawning) = (9, 1.5f, 300, 8);
        }, static (target, delivery) =>
        {
            MarkArea(target, delivery);
            AddHelicopter(target, delivery);
            Hunt(target, delivery, wave: 7, waves: 80, interval: 7);
        }),
        BurgerStand = Make<GenerateHamburgersAreaObjective>("OBJECTIVE_BURGERS", Lesson, static stand =>
        {
            (stand.areaSpecificData.AreaRadius, stand.captureAreaSpecificData.CaptureTime) = (4, 12);
            (stand.BurgerPrefab, stand.NumberOfBurgersToSpawn) = (Props.Burger, 6);
        }, static (target, stand) =>
        {
            MarkArea(target, stand);
            Props.Truck(target);
            target.Add<BoxCollider>(static body => (body.center, body.size) = (new Vector3(0, 1.2f, 0), new Vector3(2, 2.4f, 4.3f)));
        }, isOptional: true);

    // More dead than usual
    public static readonly ObjectiveDataAsset
        Row = Make<UninterruptedKills>("OBJECTIVE_ROW", Lesson, static row => Chase(row, 5), static (target, row) => Hunt(target, row, wave: 3, waves: 60, interval: 6)),
        Swarm = MarkedSwarm("OBJECTIVE_SWARM", wave: 8),
        RunnerSwarm = MarkedSwarm("OBJECTIVE_RUNNER_SWARM", wave: 8, new WeightedEnemy(ENEMY_ZOMBIE_RUNNER, 1)),
        PunkSwarm = MarkedSwarm("OBJECTIVE_PUNK_SWARM", wave: 6, new WeightedEnemy(ENEMY_ZOMBIE_PUNK_2, 1)),
        Cellar = Make<KillAllEnemiesToActivate>("OBJECTIVE_CELLAR", Lesson, static _ => { }, static (target, cellar) =>
        {
            Props.Cellar(target);
            TornPipe.Surround(target, 3, distance: 4.5f);
            var mist = Props.Mist(target);
            cellar.ObjectiveCompletedEvent += mist.TurnOffPortal;
            MarkPlace(target, cellar);
            target.AddChild("Stairs", stairs => cellar._customMapSpawner = stairs.Add<CustomMapSpawner>(static spawner => spawner.CustomMapSpawnerData = new()
            {
                ActivationMode = SpawnerActivation.CustomArea, ActivationRadius = 14, Radius = 2.5f,
                EnemyChooseMode = EnemyChooseMode.GlobalWeights, WavesSettings = new(7, 3, 5),
            }));
        }),
        Bomb = Make<GatherHorde>("OBJECTIVE_LURE", Lesson, static bomb => (bomb.areaSpecificData.AreaRadius, bomb.EnemiesToGather, bomb.objectiveGeneralData.IsWave) = (8, 9, true), static (target, bomb) =>
        {
            MarkArea(target, bomb);
            bomb.Bomb = Props.Bomb(target);
            Hunt(target, bomb, wave: 9, waves: 60, interval: 6);
        }),
        Gas = Make<SurviveGivenTimePoisoned>("OBJECTIVE_GAS", Lesson, static gas => Endure(gas, 45), static (target, gas) => Hunt(target, gas, wave: 8, waves: 60, interval: 5)),

        /// <summary>The helicopter comes to wherever one has held out.</summary>
        LastStand = Make<SurviveGivenTime>("OBJECTIVE_LAST_STAND", Lesson, static stand => Endure(stand, 50), static (target, stand) =>
        {
            stand.helicopterAudioSource = Rescue.Sound(target);
            stand.objectiveCompletedCallback.Bind(stand.EvacuateEndCallback);
            Hunt(target, stand, wave: 6, waves: 60, interval: 7);
        });

    // Several places that count as one
    private static readonly ObjectiveDataAsset Pump = Restart("OBJECTIVE_PUMP", Machines.Pump), Fuse = Restart("OBJECTIVE_FUSE", Machines.FuseBox),
        Aerial = Restart("OBJECTIVE_MAST", Machines.Mast);

    public static readonly ObjectiveDataAsset
        Pumps = Make<MultipleObjective>("OBJECTIVE_PUMPS", Lesson, static pumps => pumps.objectivesDataAssets = [Pump, Pump]),
        Mast = Make<MultipleAreaObjective>("OBJECTIVE_MAST", Lesson, static mast => (mast.areaSpecificData.AreaRadius, mast.objectivesDataAssets, mast.endsHere) = (4, [Fuse, Aerial], true), static (target, mast) =>
        {
            mast.lineRenderer = target.Add<GroundRing>();
            Hunt(target, mast, wave: 4, waves: 3, interval: 8); // the way there isn't to be empty
        });

    /// <summary>The squad goes home first, and its leader is alone for the rest.</summary>
    public static readonly ObjectiveDataAsset Farewell = Make<ReturnToBeacon>(GhostBeacon.Return, Lesson, static farewell =>
        (farewell.areaSpecificData.AreaRadius, farewell.objectiveGeneralData.CanSpawnAnywhere) = (4, true), static (target, farewell) =>
    {
        MarkArea(target, farewell);
        Hunt(target, farewell, wave: 4, waves: 5, interval: 9);
    });

    // The last thing to do
    public static readonly ObjectiveDataAsset
        LandingZone = Flight(seconds: 25, wave: 6),
        QuickLandingZone = Flight(seconds: 15, wave: 5);

    /// <summary>Some come after the player until he is gone, however long he takes; more come as soon as he holds the place.</summary>
    private static ObjectiveDataAsset Flight(float seconds, int wave) => Land(seconds, (target, area) =>
    {
        Hunt(target, area, wave, waves: 60, interval: 8);
        Guard(target, area, wave, waves: 8, interval: 6);
    });

    /// <summary>Some of those who come carry it.</summary>
    private static ObjectiveDataAsset Loot(string name, Template item, Template sign) => Make<PickupItemsFromEnemies>(name, Lesson, loot =>
    {
        loot.objectiveGeneralData.CanSpawnAnywhere = true;
        loot.pickupItemsFromEnemiesSpecificData = new() { ItemsToCollect = 7, ItemsPrefab = [item], ItemDropChance = 0.35f, CarriedItemHandlerPrefab = sign, Advice = "CARRIERS_OF_CASES" };
    }, static (target, loot) => Hunt(target, loot, wave: 7, waves: 60, interval: 6));

    /// <param name="kinds">Whom it is made of; the mission's mix, if none are named.</param>
    private static ObjectiveDataAsset MarkedSwarm(string name, int wave, params WeightedEnemy[] kinds) => Make<DestroySwarm>(name, Lesson,
        static swarm => (swarm.areaSpecificData.AreaRadius, swarm.objectiveGeneralData.IsWave) = (7, true),
        (target, swarm) =>
        {
            MarkArea(target, swarm);
            Guard(target, swarm, wave, waves: 3, interval: 5);
            swarm.spawner = target.Get<ObjectiveEnemySpawner>()!;
            (swarm.spawner.shouldAttachSkull, swarm.spawner.kinds) = (true, kinds);
        });

    private static ObjectiveDataAsset Pack(string name, float radius, float seconds, int wave, Action<MeshBuilder> goods, Template? help = null) =>
        ObjectiveKit.Pack(name, radius, seconds, goods, (target, area) =>
        {
            Guard(target, area, wave, waves: 6, interval: 5);
            Leave(help, target);
        });

    private static ObjectiveDataAsset Restart(string name, Action<SceneObject, CaptureAreaRestart> machine) => Make<CaptureAreaRestart>(name, Lesson,
        static area => (area.areaSpecificData.AreaRadius, area.captureAreaSpecificData.CaptureTime) = (4, 10),
        (target, area) =>
        {
            MarkArea(target, area);
            machine(target, area);
            Guard(target, area, wave: 6, waves: 6, interval: 5);
        });

    private static void Leave(Template? help, SceneObject target) => help?.Create(new Vector3(-1, 0, 3), parent: target); // beside what stands in the middle

    /// <param name="help">What those who held it before have left.</param>
    private static ObjectiveDataAsset Defend(string name, float radius, float seconds, int wave, Action<SceneObject, Objective> stronghold, Template help, int waves = 6, float interval = 6) =>
        Make<DefendArea>(name, Lesson,
            area => (area.areaSpecificData.AreaRadius, area.DefendTime) = (radius, seconds),
            (target, area) =>
            {
                MarkArea(target, area);
                stronghold(target, area);
                Guard(target, area, wave, waves, interval);
                Leave(help, target);
            });

    /// <summary>Within the ring one still has to move about.</summary>
    private static void BesiegeHold(SceneObject target, Objective hold) => Besiege(target, hold, most: 2, new(ENEMY_ZOMBIE_HOUSEWIFE_2, 2), new(ENEMY_ZOMBIE_ANARCHIST_2, 1));

    private static ObjectiveDataAsset Elite(string name, EnemyIds elite, params (EnemyIds kind, int count)[] guards) => Elite(name, elite, guards, null);

    /// <summary>An elite that sends others after the player while it lives.</summary>
    private static ObjectiveDataAsset Warlord(string name, EnemyIds elite, params (EnemyIds kind, int count)[] guards) =>
        Elite(name, elite, guards, static (target, hunt) => Hunt(target, hunt, wave: 4, waves: 60, interval: 11));

    /// <summary>An elite that comes for the player, and others after it.</summary>
    private static ObjectiveDataAsset Hunter(string name, EnemyIds elite, params (EnemyIds kind, int count)[] guards) => Elite(name, elite, guards, static (target, hunt) =>
    {
        (hunt.comesForPlayer, hunt.objectiveGeneralData.CanSpawnAnywhere) = (true, true);
        Hunt(target, hunt, wave: 4, waves: 60, interval: 9);
    });

    private static ObjectiveDataAsset Elite(string name, EnemyIds elite, (EnemyIds kind, int count)[] guards, Action<SceneObject, KillEliteEnemy>? addMore) => Make(name, Lesson,
        hunt => hunt.killEliteEnemySpecificData = new(elite, Array.ConvertAll(guards, static guard => new PackEnemy(guard.kind, guard.count))), addMore);

    /// <summary>Shows on the ground where somebody or something is to be brought.</summary>
    private static SceneObject Destination() => new("Landing place", static place => place.Add<GroundRing>(static ring => (ring.radius, ring.dashes, ring.color) = (4, 20, Palette.Squad)));

    /// <summary>Whoever goes to meet them kills about one a second.</summary>
    private static ObjectiveDataAsset Deadline(int kills, float seconds) => Make<KillXEnemiesInGivenTime>("OBJECTIVE_HORDE_IN_TIME", Lesson, horde =>
    {
        Chase(horde, kills);
        horde.givenTime = seconds;
    }, static (target, horde) => Hunt(target, horde, wave: 8, waves: 30, interval: 5));

    private static void Chase(KillObjective horde, int count)
    {
        horde.enemiesToKill = count;
        horde.objectiveGeneralData.CanSpawnAnywhere = true;
    }

    private static void Endure(SurviveGivenTime stand, float seconds)
    {
        stand.SurviveTime = seconds;
        stand.objectiveGeneralData.CanSpawnAnywhere = true;
    }
}
