/*
 * Defines the objectives that missions are put together from, as static assets. Two steps recur:
 * the first sets numbers on the objective, the second fills the scene object around it with
 * models, marks and waves of enemies. Private helpers such as Flight, Loot, Defend, Elite and
 * Stand wrap the builders of ObjectiveKit, so that similar objectives differ only in their
 * arguments. Some steps read GameData.Instance.run when they are called, so one asset can turn out
 * differently by chapter, mission or place. Fields are initialised from top to bottom, so Luggage
 * has to stay below Cases and AnySwarm below Swarm, whose MainPrefab they read at once.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Progression;
using static Grimsquad.Core.EnemyIds;

namespace Grimsquad.Content;

using static ObjectiveKit;

/// <summary>All objectives of missions. balance.md says how many enemies and how much experience each should bring.</summary>
public static class Objectives
{
    // Areas to hold, most of them with useful equipment beside them
    public static readonly ObjectiveDataAsset
        Medicine = Pack("OBJECTIVE_MEDICINE", radius: 5, seconds: 25, wave: 9, Props.MedicineCase),
        Ammunition = Pack("OBJECTIVE_AMMUNITION", radius: 5, seconds: 27, wave: 10, Props.AmmunitionBox, Armoury.Hammer),
        Fuel = Pack("OBJECTIVE_FUEL", radius: 6, seconds: 30, wave: 11, Props.Canister, Armoury.Airstrike),
        Survivors = Defend("OBJECTIVE_SURVIVORS", radius: 8, seconds: 40, wave: 10, Strongholds.Survivors, Armoury.Mortar),
        PowerCut = Defend("OBJECTIVE_SURVIVORS", radius: 8, seconds: 40, wave: 10, static (target, hold) =>
        {
            // PowerCut has the same name key, radius, time and wave size as Survivors, so the name
            // does not give the darkness away. The numbers are written out twice and have to be
            // changed in both places to stay alike.
            Strongholds.Survivors(target, hold);
            Twists.Darkness(target, hold); // and the way that follows is dark, too
        }, Armoury.Mortar),
        Barricade = Defend("OBJECTIVE_BARRICADE", radius: 9, seconds: 60, wave: 10, Strongholds.Barricade, Armoury.BeamTurret);

    // For missions after the authored chapters
    public static readonly ObjectiveDataAsset
        GreatHorde = Make<KillXEnemies>("OBJECTIVE_HORDE", BaseExperience, horde => Chase(horde, 90), static (target, horde) =>
            Hunt(target, horde, wave: 15, interval: 10));

    // For the same missions, with a change halfway through. Enough enemies come for the stars, which ask for up to 120 and 200 kills
    public static readonly ObjectiveDataAsset
        LongStand = Stand(seconds: 95, wave: 9, interval: 8.5f, static (target, stand) =>
        {
            // Not the same as in the last mission of the chapter
            if (GameData.Instance.run.chapter % 3 == 1)
                Twists.Gang(target, stand);
            else
                Twists.Giant(target, stand);
        }),
        LongHold = Defend("OBJECTIVE_BARRICADE", radius: 9, seconds: 140, wave: 12, static (target, hold) =>
        {
            // Defend calls this step between marking the area and adding the guards, so the twist
            // finds the stronghold already built. The 14 waves at an interval of 10 add up to 140,
            // the same as the defence time, so a change of one number calls for a look at the
            // others.
            Strongholds.Barricade(target, hold);
            Twists.Of(GameData.Instance.run.mission, GameData.Instance.run.chapter).add(target, hold);
        }, Armoury.BeamTurret, waves: 14, interval: 10);

    public static readonly ObjectiveDataAsset
        Generator = Roll("OBJECTIVE_GENERATOR", static (target, convoy) =>
        {
            convoy.speed = 1.7f;
            // Destination needs the convoy itself, as it ties the mark on the ground to the
            // convoy's start, completion and failure.
            convoy.destination = Destination(convoy);
            Hunt(target, convoy, wave: 10, interval: 7);
        });

    // Enemies to kill
    public static readonly ObjectiveDataAsset
        Giant = Elite("OBJECTIVE_GIANT", ENEMY_ZOMBIE_PLAIN, (ENEMY_ZOMBIE_PLAIN, 12)),
        RunningGiant = Elite("OBJECTIVE_RUNNING_GIANT", ENEMY_ZOMBIE_RUNNER, (ENEMY_ZOMBIE_RUNNER, 4), (ENEMY_ZOMBIE_PLAIN, 6)),
        GiantPunk = Elite("OBJECTIVE_GIANT_PUNK", ENEMY_ZOMBIE_PUNK, (ENEMY_ZOMBIE_PUNK, 4), (ENEMY_ZOMBIE_PLAIN, 6)),
        GiantHousewife = Warlord("OBJECTIVE_GIANT_HOUSEWIFE", ENEMY_ZOMBIE_HOUSEWIFE,
            (ENEMY_ZOMBIE_HOUSEWIFE, 3), (ENEMY_ZOMBIE_PLAIN, 12)),
        GiantFirefighter = Warlord("OBJECTIVE_GIANT_FIREFIGHTER", ENEMY_ZOMBIE_FIREFIGHTER,
            (ENEMY_ZOMBIE_RUNNER, 7), (ENEMY_ZOMBIE_PLAIN, 10)),
        GiantFootballer = Elite("OBJECTIVE_GIANT_FOOTBALLER", ENEMY_ZOMBIE_FOOTBALLER, (ENEMY_ZOMBIE_PLAIN, 12)),
        HuntingPunk = Hunter("OBJECTIVE_GIANT_PUNK", ENEMY_ZOMBIE_PUNK, (ENEMY_ZOMBIE_RUNNER, 5)),
        HuntingFirefighter = Hunter("OBJECTIVE_GIANT_FIREFIGHTER", ENEMY_ZOMBIE_FIREFIGHTER, (ENEMY_ZOMBIE_PLAIN, 6)),
        Horde = Make<KillXEnemies>("OBJECTIVE_HORDE", BaseExperience, horde => Chase(horde, 45), static (target, horde) =>
            Hunt(target, horde, wave: 9, interval: 6)),
        HordeInTime = Deadline(kills: 45, seconds: 60),
        SmallHordeInTime = Deadline(kills: 30, seconds: 55);

    // Things to find, and people to help
    public static readonly ObjectiveDataAsset
        Bandages = Make<ToiToi>("OBJECTIVE_BANDAGES", BaseExperience, static help => help.areaSpecificData.AreaRadius = 5,
            static (target, help) =>
            {
                MarkArea(target, help);
                (help.cabin, help.BandagePrefab) = (Props.Cabin(target), Props.Bandage);
                // The cabin is turned by 180 degrees, so its door, 0.6 from its middle, lies at z
                // = -0.6 here, and this point is 1 m further out. FreeOccupant sends the man to
                // the same point and takes the height of 1 off again, so the two have to change
                // together.
                help.SpawnTransform = target.AddChild("Door", static door => door.transform.localPosition = new Vector3(0, 1, -1.6f));
                Guard(target, help, wave: 9, waves: 5, interval: 5);
                Twists.Gang(target, help);
                // This needs help.cabin to be set, because it looks for the door in there at once.
                // SpawnTransform is read only when the objective is completed.
                Props.FreeOccupant(target, help);
            }),
        Cases = Loot("OBJECTIVE_CASES", Props.Medicine, Props.MedicineSign),

        /// <summary>The same cases, but if a mission asks for them twice, a gang comes the second time.</summary>
        Luggage = new(Cases.MainPrefab.With(static target =>
        {
            // The test looks at the position in the mission, not at what came before: in place 0
            // there is no gang, in place 1 or later there is one, even if the earlier objective
            // was of another kind. Without a mission the place is 0.
            if (place > 0)
                Twists.Gang(target, target.Get<Objective>()!);
        }), describe: static _ => Cases.Describe()),
        Engineer = Make<Escort>("OBJECTIVE_ENGINEER", BaseExperience,
            static escort => (escort.areaSpecificData.AreaRadius, escort.isEvacuateObjective) = (8, true), static (target, escort) =>
            {
                MarkArea(target, escort);
                target.Add<Agent>(static legs =>
                {
                    legs.speed = 3.4f;
                    legs.acceleration = 20;
                    // Taken from the player's template, so a change of the player's radius carries
                    // over to the engineer.
                    legs.radius = PlayerTemplate.Radius;
                });
                escort.person = Rescue.Person(target);
                escort.destination = Destination(escort);
                escort.helicopterAudioSource = Rescue.Sound(target);
                escort.objectiveCompletedCallback.Bind(escort.EvacuateEndCallback);
                Hunt(target, escort, wave: 7, interval: 5);
            }),
        Truck = Make<EscapingFoodTruck>("OBJECTIVE_TRUCK", BaseExperience, static truck =>
        {
            truck.areaSpecificData.AreaRadius = 8;
            (truck.FoodToCollectCount, truck.FoodPrefabsToCollect) = (8, [Props.Can, Props.Burger]);
        }, static (target, truck) =>
        {
            MarkArea(target, truck);
            Props.Truck(target);
            target.Add<Agent>(static wheels =>
            {
                // The agent starts with a speed of 0, unlike the engineer's 3.4, so nothing in
                // this step sets the truck in motion.
                wheels.speed = 0;
                wheels.acceleration = 6;
                wheels.radius = 1.2f;
                wheels.turnSpeed = 120;
            });
            // The truck's body ends at about z = -2.1, so food appears roughly 1 m behind it. As a
            // child of the target, the point moves along with the truck.
            truck.FoodSpawnTransform = target.AddChild("Hatch", static hatch => hatch.transform.localPosition = new Vector3(0, 0, -3.2f));
            Hunt(target, truck, wave: 9, interval: 8);
        }),
        Delivery = Make<BringItemsToHeliArea>("OBJECTIVE_DELIVERY", BaseExperience, static delivery =>
        {
            delivery.areaSpecificData.AreaRadius = 5.5f;
            delivery.pickupItemsFromEnemiesSpecificData = new() { ItemsToCollect = 24, ItemsPrefab = [Props.Can], ItemDropChance = 0.6f,
                CarriedItemHandlerPrefab = Props.CanSign, Advice = "CARRIERS_OF_CANS" };
            (delivery.SearchText, delivery.PickUpText) = ("SEARCH_CANS", "PICK_UP_CANS");
            delivery.goods = Icons.Can;
            // Nine items complete the objective, while the data for the carriers above says 24.
            // The two numbers are set apart from each other, so changing one does not change the
            // other.
            delivery.ItemsToCollectToCompleteObjective = 9;
            delivery.TimeToCollectSingleItem = 1.5f;
            delivery.ObjectiveTimeInSeconds = 300;
            delivery.MinimumDistanceOfItemsSpawning = 8;
        }, static (target, delivery) =>
        {
            MarkArea(target, delivery);
            AddHelicopter(target, delivery);
            Hunt(target, delivery, wave: 9, interval: 7);
        }),
        BurgerStand = Make<GenerateHamburgersAreaObjective>("OBJECTIVE_BURGERS", BaseExperience, static stand =>
        {
            (stand.areaSpecificData.AreaRadius, stand.captureAreaSpecificData.CaptureTime) = (4, 12);
            (stand.BurgerPrefab, stand.NumberOfBurgersToSpawn) = (Props.Burger, 6);
        }, static (target, stand) =>
        {
            MarkArea(target, stand);
            Props.Truck(target);
            // Props.Truck adds only a model, so the stand needs a body of its own. It reaches from
            // -2.15 to 2.15 in length and from the ground to 2.4, which fits the truck's walls but
            // leaves out the burger on the roof.
            target.Add<BoxCollider>(static body => (body.center, body.size) = (new Vector3(0, 1.2f, 0), new Vector3(2, 2.4f, 4.3f)));
        }, isOptional: true);

    // Other fights
    public static readonly ObjectiveDataAsset
        Row = Make<UninterruptedKills>("OBJECTIVE_ROW", BaseExperience, static row => Chase(row, 5), static (target, row) =>
            Hunt(target, row, wave: 3, interval: 6)),
        Swarm = MarkedSwarm("OBJECTIVE_SWARM", wave: 8),
        RunnerSwarm = MarkedSwarm("OBJECTIVE_RUNNER_SWARM", wave: 8, new WeightedEnemy(ENEMY_ZOMBIE_RUNNER, 1)),
        PunkSwarm = MarkedSwarm("OBJECTIVE_PUNK_SWARM", wave: 6, new WeightedEnemy(ENEMY_ZOMBIE_PUNK_2, 1)),

        /// <summary>Another swarm in each place, for missions that ask for several.</summary>
        AnySwarm = new(Swarm.MainPrefab.With(static target =>
        {
            // Only the name, the size of the waves and the kinds are replaced; the rest stays as
            // MarkedSwarm made it. In place 4, for example, 4 % 3 is 1, which gives runners in
            // waves of 8. The description below asks SwarmIn too, with a parameter that hides the
            // property place, so text and enemies agree if both get the same place.
            var spawner = target.Get<ObjectiveEnemySpawner>()!;
            (target.Get<Objective>()!.objectiveGeneralData.ObjectiveName, spawner.spawnerSettings.EnemiesPerWaveCount, spawner.kinds) =
                SwarmIn(place);
        }), describe: static place => Localizer.text(SwarmIn(place).name)),
        Cellar = Make<KillAllEnemiesToActivate>("OBJECTIVE_CELLAR", BaseExperience, static _ => { }, static (target, cellar) =>
        {
            Props.Cellar(target);
            TornPipe.Surround(target, 3, distance: 4.5f);
            var mist = Props.Mist(target);
            // The mist is set to loop, so completing the objective has to turn it off.
            cellar.ObjectiveCompletedEvent += mist.TurnOffPortal;
            MarkPlace(target, cellar);
            // The callback hands the new spawner to the objective, so it captures cellar and can't
            // be static like the others here. The activation radius of 14 reaches far beyond the
            // torn pipes, which stand at a distance of 4.5.
            target.AddChild("Stairs", stairs =>
                cellar._customMapSpawner = stairs.Add<CustomMapSpawner>(static spawner => spawner.CustomMapSpawnerData = new()
                {
                    ActivationMode = SpawnerActivation.CustomArea, ActivationRadius = 14, Radius = 2.5f,
                    EnemyChooseMode = EnemyChooseMode.GlobalWeights, WavesSettings = new(7, 3, 5),
                }));
        }),
        Bomb = Lure(static (target, bomb) => Hunt(target, bomb, wave: 11, interval: 8)),
        Gas = Make<SurviveGivenTimePoisoned>("OBJECTIVE_GAS", BaseExperience, static gas => Endure(gas, 45), static (target, gas) =>
        {
            // The clouds are built switched off, and the objective gets the reference to them.
            gas.clouds = Props.Gas(target);
            Hunt(target, gas, wave: 10, interval: 5);
        }),
        LastStand = Stand(seconds: 50, wave: 6, interval: 7);

    // Several places that count as one objective
    private static readonly ObjectiveDataAsset Pump = Restart("OBJECTIVE_PUMP", Machines.Pump),
        Fuse = Restart("OBJECTIVE_FUSE", Machines.FuseBox),
        Aerial = Restart("OBJECTIVE_MAST", Machines.Mast);

    /// <summary>
    /// Pump stands in the list twice, so one asset gives two places. Pumps has no scene step of its
    /// own: machines and guards come with Restart.
    /// </summary>
    public static readonly ObjectiveDataAsset
        Pumps = Make<MultipleObjective>("OBJECTIVE_PUMPS", BaseExperience, static pumps => pumps.objectivesDataAssets = [Pump, Pump]),
        Mast = Make<MultipleAreaObjective>("OBJECTIVE_MAST", BaseExperience,
            static mast =>
            {
                mast.areaSpecificData.AreaRadius = 4;
                // Both parts bring their own area, machine and guards through Restart. The scene
                // step below adds only what belongs to the whole, the line and the enemies on the
                // way.
                mast.objectivesDataAssets = [Fuse, Aerial];
                mast.endsHere = true;
            },
            static (target, mast) =>
            {
                AddLine(target, mast);
                Hunt(target, mast, wave: 6, interval: 8, waves: 4); // so that the way there isn't empty
            });

    /// <summary>The squad-mates go home, and the leader does the rest alone.</summary>
    public static readonly ObjectiveDataAsset Farewell = Make<ReturnToBeacon>(GhostBeacon.Return, BaseExperience, static farewell =>
    {
        farewell.areaSpecificData.AreaRadius = 4;
        farewell.objectiveGeneralData.CanSpawnAnywhere = true;
    }, static (target, farewell) =>
    {
        MarkArea(target, farewell);
        // A hunt with a number of waves has an end: six waves of 6 make 36 enemies.
        Hunt(target, farewell, wave: 6, interval: 9, waves: 6);
    });

    /// <summary>The index in its mission of the objective that is being built.</summary>
    private static int place => GameData.Instance.run.mission?.objectiveObjects.Count() ?? 0;

    /// <summary>The swarm in a place of a mission that asks for several.</summary>
    private static (string name, int wave, WeightedEnemy[] kinds) SwarmIn(int place) => (place % 3) switch
    {
        0 => ("OBJECTIVE_SWARM", 8, []),
        1 => ("OBJECTIVE_RUNNER_SWARM", 8, [new(ENEMY_ZOMBIE_RUNNER, 1)]),
        _ => ("OBJECTIVE_PUNK_SWARM", 6, [new(ENEMY_ZOMBIE_PUNK_2, 1)]),
    };

    // The last objective of a mission
    public static readonly ObjectiveDataAsset
        LandingZone = Flight(seconds: 25, wave: 8),
        QuickLandingZone = Flight(seconds: 15, wave: 7),
        HollowLandingZone = Flight(seconds: 25, wave: 7, Twists.Cellar);

    /// <summary>A few enemies keep coming until the player has left; more come once he reaches the landing zone.</summary>
    /// <param name="change">What happens halfway.</param>
    private static ObjectiveDataAsset Flight(float seconds, int wave,
        Action<SceneObject, Objective>? change = null) => Land(seconds, (target, area) =>
    {
        // The change is optional; of the three landing zones only HollowLandingZone passes one. It
        // is called before any enemies are added.
        change?.Invoke(target, area);
        Hunt(target, area, wave, interval: 8);
        // The same wave size serves the hunt and the guards. For LandingZone the guards alone are
        // 8 waves of 8, so 64 enemies; for the two others 8 waves of 7, so 56. Raising wave
        // therefore makes both groups stronger.
        Guard(target, area, wave, waves: 8, interval: 6);
    });

    /// <summary>Items that some of the incoming enemies carry.</summary>
    private static ObjectiveDataAsset Loot(string name, Template item,
        Template sign) => Make<PickupItemsFromEnemies>(name, BaseExperience, loot =>
    {
        loot.objectiveGeneralData.CanSpawnAnywhere = true;
        // If the chance of 0.35 is counted per enemy, 7 items take 20 enemies on average, a little
        // more than two waves of the 9 that Hunt sends below. Lowering the chance makes the
        // objective longer in proportion.
        loot.pickupItemsFromEnemiesSpecificData =
            new() { ItemsToCollect = 7, ItemsPrefab = [item], ItemDropChance = 0.35f, CarriedItemHandlerPrefab = sign, Advice =
                "CARRIERS_OF_CASES" };
    }, static (target, loot) => Hunt(target, loot, wave: 9, interval: 6));

    /// <summary>
    /// Adds guards and equipment to the general Pack. A member of this class hides one that comes
    /// from a static using, so the call below has to name ObjectiveKit.
    /// </summary>
    private static ObjectiveDataAsset Pack(string name, float radius,
        float seconds, int wave, Action<MeshBuilder> goods, Template? help = null) =>
        ObjectiveKit.Pack(name, radius, seconds, goods, (target, area) =>
        {
            // Six waves at an interval of 5 span 30, as long as the slowest of the three packs,
            // Fuel, takes.
            Guard(target, area, wave, waves: 6, interval: 5);
            Leave(help, target);
        });

    /// <summary>
    /// Everything but the name and the machine is the same for pump, fuse box and mast, so a change
    /// of radius, time or guards here affects Pumps and Mast alike.
    /// </summary>
    private static ObjectiveDataAsset Restart(string name, Action<SceneObject, CaptureAreaRestart> machine) =>
        Make<CaptureAreaRestart>(name, BaseExperience,
        static area => (area.areaSpecificData.AreaRadius, area.captureAreaSpecificData.CaptureTime) = (4, 10),
        (target, area) =>
        {
            MarkArea(target, area);
            machine(target, area);
            Guard(target, area, wave: 8, waves: 6, interval: 5);
        });

    // Beside the object in the middle
    private static void Leave(Template? help, SceneObject target)
    {
        // Without equipment, as for Medicine, Create isn't called, the pattern doesn't match and
        // nothing happens. Equipment that has a TurretAI also gets WakesForLeader; other equipment
        // is just left there.
        if (help?.Create(new Vector3(-1, 0, 3), parent: target) is { } left && left.Get<TurretAI>() != null)
            left.Add<WakesForLeader>();
    }

    /// <param name="help">Equipment that previous defenders left behind.</param>
    private static ObjectiveDataAsset Defend(string name, float radius, float seconds, int wave, Action<SceneObject, DefendArea> stronghold,
        Template help, int waves = 10, float interval = 6) =>
        Make<DefendArea>(name, BaseExperience,
            area => (area.areaSpecificData.AreaRadius, area.DefendTime) = (radius, seconds),
            (target, area) =>
            {
                MarkArea(target, area);
                stronghold(target, area);
                // By default ten waves at an interval of 6 span 60, the defence time of Barricade.
                // Survivors is over after 40, before that span has passed, and LongHold passes its
                // own numbers to fill 140.
                Guard(target, area, wave, waves, interval);
                Leave(help, target);
            });

    /// <summary>
    /// For an elite enemy with its guards only: null means that no further enemies are sent.
    /// </summary>
    private static ObjectiveDataAsset Elite(string name, EnemyIds elite, params (EnemyIds kind, int count)[] guards) =>
        Elite(name, elite, guards, null);

    /// <summary>An elite enemy that keeps sending others after the player while it lives.</summary>
    private static ObjectiveDataAsset Warlord(string name, EnemyIds elite, params (EnemyIds kind, int count)[] guards) =>
        Elite(name, elite, guards, static (target, hunt) => Hunt(target, hunt, wave: 6, interval: 11));

    /// <summary>An elite enemy that attacks the player itself, followed by others.</summary>
    private static ObjectiveDataAsset Hunter(string name, EnemyIds elite, params (EnemyIds kind, int count)[] guards) =>
        Elite(name, elite, guards, static (target, hunt) =>
        {
            (hunt.comesForPlayer, hunt.objectiveGeneralData.CanSpawnAnywhere) = (true, true);
            // The flags above are set in this step because the numbers step of the shared Elite
            // fills in nothing but the enemy and its guards. An enemy that comes to the player
            // isn't bound to a place, hence CanSpawnAnywhere.
            Hunt(target, hunt, wave: 6, interval: 9);
        });

    /// <summary>
    /// Giants, warlords and hunters all end up here and differ only in addMore. The guards arrive
    /// as plain pairs, such as 4 runners and 6 plain zombies, and become a PackEnemy each, in the
    /// same order.
    /// </summary>
    private static ObjectiveDataAsset Elite(string name, EnemyIds elite, (EnemyIds kind, int count)[] guards,
        Action<SceneObject, KillEliteEnemy>? addMore)
    {
        // Make has no type argument here: the compiler takes KillEliteEnemy from the declared type
        // of addMore, as the untyped lambda can't supply it. That works for null as well, since
        // only the declared type counts.
        var asset = Make(name, BaseExperience,
            hunt => hunt.killEliteEnemySpecificData = new(elite,
                Array.ConvertAll(guards, static guard => new PackEnemy(guard.kind, guard.count))),
            addMore);
        // Set on the asset, not on the objective, so it has to wait until Make has returned.
        asset.Giant = elite;
        return asset;
    }

    /// <summary>Adds a marked ring where a way ends. It shows while people or vehicles are on that way.</summary>
    private static SceneObject Destination(Objective objective)
    {
        // The place has no parent on purpose of its use: the engineer and the convoy move, and a
        // child would travel with them. It isn't given a position here; the caller stores it as
        // the objective's destination.
        var place = new SceneObject("Landing place", static place =>
        {
            place.Add<GroundRing>(static ring =>
            {
                ring.radius = 4;
                ring.dashes = 20;
                ring.color = Palette.Squad;
            });
            place.Add<FloatingMark>();
        });
        // Hidden until the objective starts. Completion and failure both have to hide it again, or
        // the ring would stay on the ground after one of them.
        place.SetActive(false);
        objective.ObjectiveStartedEvent += () => place.SetActive(true);
        objective.ObjectiveCompletedEvent += () => place.SetActive(false);
        objective.ObjectiveFailedEvent += () => place.SetActive(false);
        return place;
    }

    /// <summary>Players who go out to meet the enemies kill about one per second.</summary>
    private static ObjectiveDataAsset Deadline(int kills, float seconds) =>
        Make<KillXEnemiesInGivenTime>("OBJECTIVE_HORDE_IN_TIME", BaseExperience, horde =>
        {
            // 45 kills in 60 seconds are 0.75 per second, 30 in 55 about 0.55, both below the one
            // per second named above. Hunt offers more than that: 9 enemies at an interval of 5
            // are 1.8.
            Chase(horde, kills);
            horde.givenTime = seconds;
        }, static (target, horde) => Hunt(target, horde, wave: 9, interval: 5));

    /// <summary>
    /// Takes the base type KillObjective, so that hordes, rows of kills and hordes in time can
    /// share it. Counted in full waves, Horde needs 5 waves of 9 for its 45 kills, GreatHorde 6 of
    /// 15 for its 90, and Row 2 of 3 for its 5.
    /// </summary>
    private static void Chase(KillObjective horde, int count)
    {
        horde.enemiesToKill = count;
        horde.objectiveGeneralData.CanSpawnAnywhere = true;
    }

    /// <summary>The helicopter picks the player up wherever he has survived.</summary>
    private static ObjectiveDataAsset Stand(float seconds, int wave, float interval, Action<SceneObject, Objective>? change = null) =>
        Make<SurviveGivenTime>("OBJECTIVE_LAST_STAND", BaseExperience, stand => Endure(stand, seconds), (target, stand) =>
        {
            stand.helicopterAudioSource = Rescue.Sound(target);
            // Ties the end of the stand to its own evacuation callback, as Engineer does. Nothing
            // else in this step connects the two.
            stand.objectiveCompletedCallback.Bind(stand.EvacuateEndCallback);
            Hunt(target, stand, wave, interval);
            // Called after the hunt has been added, whereas Flight calls its change first.
            // LastStand passes none, so nothing is called there.
            change?.Invoke(target, stand);
        });

    /// <summary>
    /// Shared by Stand and Gas. Surviving needs no particular place, so the objective may begin
    /// anywhere.
    /// </summary>
    private static void Endure(SurviveGivenTime stand, float seconds)
    {
        stand.SurviveTime = seconds;
        stand.objectiveGeneralData.CanSpawnAnywhere = true;
    }
}
