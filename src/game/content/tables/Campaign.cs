/*
 * Holds the campaign as data and checks that what it refers to exists. Mission builds each mission
 * from its arguments and looks up the rest by id in the tables at the top: title, hint, local
 * character, giants' hit share and stars. Static fields are set in the order of the text, so those
 * tables and Difficulty have to stay above Galaxy, whose making reads them. Check later walks
 * through the finished Galaxy, the errands and the city maps, and collects faults.
 */
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using static Grimsquad.Core.EnemyIds;

namespace Grimsquad.Content;

/// <summary>The campaign's chapters and their difficulty. balance.md explains the numbers.</summary>
public sealed class Campaign : ContentSubject
{
    /// <summary>
    /// The second star of each chapter mission. In the first four, a careful first run is fast enough. Later times are for players who go
    /// out to meet the enemies.
    /// </summary>
    private static readonly Dictionary<string, StarCondition> OwnStars = new()
    {
        ["OldTown1"] = Stars.WinWithin(seconds: 240),
        ["OldTown2"] = Stars.WinWithin(seconds: 190),
        ["OldTown3"] = Stars.WinWithin(seconds: 190),
        ["OldTown4"] = Stars.WinWithin(seconds: 190),
        ["OldTown5"] = Stars.WinWithin(seconds: 105),
        ["Harbour1"] = Stars.Kill(enemies: 90),
        ["Harbour2"] = Stars.WinWithGear(VantorSkills.Grenade, level: 2),
        ["Harbour3"] = Stars.WinWithin(seconds: 145),
        ["Harbour4"] = Stars.KillAs(VantorSkills.CharacterAssaultRifle, level: 3, enemies: 50),
        ["Harbour5"] = Stars.WinAs(VantorSkills.CharacterAssaultRifle, level: 5),
        ["Hospital1"] = Stars.WinWithin(seconds: 110),
        ["Hospital2"] = Stars.WinWithin(seconds: 160),
        ["Hospital3"] = Stars.WinWithin(seconds: 165),
        ["Hospital4"] = Stars.WinWithin(seconds: 195),
        ["Hospital5"] = Stars.WinWithin(seconds: 160),
    };

    /// <summary>The mission whose third star asks for more than a share of the health: the player has to stay unhurt.</summary>
    private const string UnhurtMission = "OldTown4";

    /// <summary>Titles of the missions.</summary>
    private static readonly Dictionary<string, string> Titles = new()
    {
        ["OldTown1"] = "MISSION_MARKET_DAY", ["OldTown2"] = "MISSION_LAST_TRAM", ["OldTown3"] = "MISSION_PREMIERE",
        ["OldTown4"] = "MISSION_HIGH_WATER", ["OldTown5"] = "MISSION_BELL",
        ["Harbour1"] = "MISSION_OCCUPIED", ["Harbour2"] = "MISSION_CLOCK", ["Harbour3"] = "MISSION_SAFE_PASSAGE",
        ["Harbour4"] = "MISSION_GRILL", ["Harbour5"] = "MISSION_SILENCE",
        ["Hospital1"] = "MISSION_VISITING", ["Hospital2"] = "MISSION_MEALS", ["Hospital3"] = "MISSION_PRESSURE",
        ["Hospital4"] = "MISSION_BREATH", ["Hospital5"] = "MISSION_WHISTLE",
    };

    /// <summary>
    /// Characters who are at home in a mission: their weapons deal double damage there, and the mission's hint says so to players who have
    /// them.
    /// </summary>
    private static readonly Dictionary<string, CharacterIds> Locals = new()
    {
        ["Harbour3"] = CharacterIds.CHARACTER_SHOTGUN, ["Hospital2"] = CharacterIds.CHARACTER_FLAMETHROWER,
        ["Hospital4"] = CharacterIds.CHARACTER_MACHINE_GUN,
    };

    /// <summary>
    /// Hints in place of those that the missions' enemies would bring, since others nearby have the same, or something else is new there.
    /// </summary>
    private static readonly Dictionary<string, string> Hints = new()
    {
        ["Harbour2"] = "HINT_RELOAD", ["Harbour3"] = "HINT_SURVIVORS", ["Hospital4"] = "HINT_CORNERS",
    };

    /// <summary>Where players meet their first giant, staying in its ring costs them less.</summary>
    private static readonly Dictionary<string, float> MildGiants = new() { ["OldTown1"] = 0.1f };

    /// <summary>By the number of completed missions.</summary>
    private static readonly MultipliersData Difficulty = new()
    {
        EnemyHealthMultiplier = new(
            (0, 0.95f), (1, 0.95f), (2, 0.8f), (3, 1.08f), (4, 1.21f), (5, 1.34f), (9, 1.37f), (10, 1.27f), (12, 1.4f), (13, 1.3f),
            (14, 1.46f), (15, 1.02f), (16, 1.02f), (19, 1.1f), (21, 1.13f), (22, 1.08f), (23, 1.15f), (24, 1.16f),
            (29, 1.23f), (35, 1.32f), (36, 1.34f), (37, 1.2f), (38, 1.37f), (39, 1.39f), (50, 1.7f), (60, 2.05f), (80, 2.47f),
            (100, 2.67f), (120, 2.86f), (250, 3.12f)),
        EnemyDamageMultiplier = new(
            (0, 0.4f), (1, 0.45f), (2, 0.2f), (3, 0.5f), (4, 0.7f), (5, 0.85f), (9, 0.92f), (10, 0.95f), (12, 1.15f), (13, 1.1f),
            (14, 0.9f), (15, 1.08f), (16, 1.1f), (19, 1.19f), (21, 1.21f), (22, 1.18f), (23, 1.23f), (29, 1.31f),
            (35, 1.38f), (36, 1.39f), (37, 1.29f), (38, 1.42f), (39, 1.43f), (50, 1.75f), (60, 2.1f), (80, 2.7f),
            (100, 3), (120, 3.2f), (250, 3.6f)),
        // Falls in late missions, whose crowds leave less time for giants
        EliteEnemyHealthMultiplier = new((0, 7), (2, 11), (4, 12), (5, 11), (11, 18), (13, 18), (14, 15), (15, 18), (16, 18), (40, 19),
            (60, 15), (120, 11), (250, 10)),
        EliteEnemyDamageMultiplier = new((0, 1.3f), (4, 1.1f), (11, 1.1f), (13, 1.25f), (14, 1), (15, 1.3f), (20, 1.3f),
            (60, 1.9f), (250, 2.6f)),
        EnemyExpMultiplier = new((0, 1), (10, 1.15f), (25, 1.4f), (60, 2), (120, 3), (250, 5)),
        ObjectiveExpMultiplier = new((0, 2.7f), (1, 1.43f), (10, 1.7f), (25, 2.3f), (60, 4), (120, 6), (250, 10)),
        HunterPointsMultiplier = new((0, 1)),
    };

    /// <summary>
    /// A mission's id is its key in the tables above, and an id that is missing there quietly gets
    /// the default. OldTown1 finds its title, a giants' hit share of 0.1 and a second star for 240
    /// seconds, but no hint and no local character. An id without a star of its own also gets 240
    /// seconds. The weights of the enemies need not add up to 1; those of Harbour1 come to 10. With
    /// is called once a chapter's missions are set, so it can work on them.
    /// </summary>
    public static readonly GalaxyCampaign Galaxy = new(
        new Chapter
        {
            Missions =
            [
                Mission("OldTown1", DayTimes.Day, [Objectives.Medicine, Objectives.Giant, Objectives.LandingZone], (ENEMY_ZOMBIE_PLAIN, 1)),
                Mission("OldTown2", DayTimes.Dusk, [Objectives.Ammunition, Objectives.LandingZone], (ENEMY_ZOMBIE_PLAIN, 5),
                    (ENEMY_ZOMBIE_RUNNER, 1)),
                Mission("OldTown3", DayTimes.Night, [Objectives.Horde, Objectives.Fuel, Objectives.LandingZone], (ENEMY_ZOMBIE_PLAIN, 5),
                    (ENEMY_ZOMBIE_RUNNER, 2), (ENEMY_ZOMBIE_ANARCHIST, 0.4f)),
                Mission("OldTown4", DayTimes.RainyDay, [Objectives.Survivors, Objectives.RunningGiant, Objectives.LandingZone],
                    (ENEMY_ZOMBIE_PLAIN, 5), (ENEMY_ZOMBIE_HOUSEWIFE, 2)),
                Mission("OldTown5", DayTimes.RainyNight, [Objectives.Barricade, Objectives.Giant, Objectives.RunningGiant],
                    (ENEMY_ZOMBIE_PLAIN, 4), (ENEMY_ZOMBIE_RUNNER, 3), (ENEMY_ZOMBIE_ANARCHIST, 2)),
            ],
        }.With(Cities.LanternHill, hunterPoints: 10),
        new Chapter
        {
            Missions =
            [
                Mission("Harbour1", DayTimes.Day, [Objectives.Bandages, Objectives.GiantPunk, Objectives.LandingZone],
                    (ENEMY_ZOMBIE_PLAIN, 7), (ENEMY_ZOMBIE_PUNK, 1), (ENEMY_ZOMBIE_RUNNER, 1), (ENEMY_ZOMBIE_ANARCHIST, 1)),
                Mission("Harbour2", DayTimes.Dusk,
                    [Objectives.HordeInTime, Objectives.Cases, Objectives.Farewell, Objectives.QuickLandingZone],
                    (ENEMY_ZOMBIE_PLAIN, 7), (ENEMY_ZOMBIE_RUNNER, 1), (ENEMY_ZOMBIE_HOUSEWIFE, 1.5f)),
                Mission("Harbour3", DayTimes.Night, [Objectives.PowerCut, Objectives.Engineer], (ENEMY_ZOMBIE_PLAIN, 8),
                    (ENEMY_ZOMBIE_FIREFIGHTER, 1), (ENEMY_ZOMBIE_HOUSEWIFE, 1), (ENEMY_ZOMBIE_ANARCHIST, 1)),
                Mission("Harbour4", DayTimes.RainyDay, [Objectives.Delivery, Objectives.BurgerStand, Objectives.LandingZone],
                    (ENEMY_ZOMBIE_PLAIN, 9), (ENEMY_ZOMBIE_ANARCHIST, 2), (ENEMY_ZOMBIE_RUNNER, 1)),
                Mission("Harbour5", DayTimes.RainyNight, [Objectives.Mast, Objectives.Bomb, Objectives.GiantHousewife],
                    (ENEMY_ZOMBIE_PLAIN, 12), (ENEMY_ZOMBIE_BOMBER, 1), (ENEMY_ZOMBIE_RUNNER, 2)),
            ],
        }.With(Cities.Brineside, hunterPoints: 15),
        new Chapter
        {
            RankNeededToUnlock = 6,
            Missions =
            [
                Mission("Hospital1", DayTimes.Dusk, [Objectives.Row, Objectives.Cases, Objectives.HollowLandingZone],
                    (ENEMY_ZOMBIE_PLAIN, 14), (ENEMY_ZOMBIE_TOXIC, 0.7f), (ENEMY_ZOMBIE_HOUSEWIFE, 1)),
                Mission("Hospital2", DayTimes.Night, [Objectives.Truck, Objectives.GiantFirefighter, Objectives.LandingZone],
                    (ENEMY_ZOMBIE_PLAIN, 5),
                    (ENEMY_ZOMBIE_PUNK, 1), (ENEMY_ZOMBIE_FIREFIGHTER, 0.7f), (ENEMY_ZOMBIE_RUNNER, 2), (ENEMY_ZOMBIE_ANARCHIST, 2)),
                Mission("Hospital3", DayTimes.Day, [Objectives.Swarm, Objectives.Pumps, Objectives.LandingZone], (ENEMY_ZOMBIE_PLAIN, 12),
                    (ENEMY_ZOMBIE_FOOTBALLER, 0.7f), (ENEMY_ZOMBIE_ANARCHIST, 2)),
                Mission("Hospital4", DayTimes.RainyNight, [Objectives.Gas, Objectives.Survivors, Objectives.LandingZone],
                    (ENEMY_ZOMBIE_PLAIN, 8), (ENEMY_ZOMBIE_TOXIC, 1), (ENEMY_ZOMBIE_RUNNER, 3), (ENEMY_ZOMBIE_BOMBER, 1)),
                Mission("Hospital5", DayTimes.Searchlight, [Objectives.Cellar, Objectives.GiantFootballer, Objectives.LastStand],
                    (ENEMY_ZOMBIE_PLAIN_2, 8), (ENEMY_ZOMBIE_FOOTBALLER, 0.4f), (ENEMY_ZOMBIE_FIREFIGHTER_2, 0.7f),
                    (ENEMY_ZOMBIE_RUNNER, 3)),
            ],
        }.With(Cities.Meridian, hunterPoints: 20))
    {
        // An object initialiser runs after the constructor, so the constructor gets the chapters
        // but can't see any of the values set from here on.
        ChestRewards = StarChests.All,
        EasyModeMultipliers = Difficulty,
        LiveEventLeagueExpMultiplier = new Curve((0, 1), (4, 3)),

        // For the missions after the chapters
        surviveObjectives = [Objectives.LongStand, Objectives.LongHold],
        eliminateEnemiesObjective = Objectives.GreatHorde,
        eliminateEliteObjectives = // each twice, in an order that brings three different ones
        [
            Objectives.GiantHousewife, Objectives.GiantFootballer, Objectives.RunningGiant, Objectives.GiantFirefighter, Objectives.Giant,
            Objectives.GiantPunk, Objectives.GiantHousewife, Objectives.Giant, Objectives.GiantPunk, Objectives.GiantFootballer,
            Objectives.RunningGiant, Objectives.GiantFirefighter,
        ],
        destroySwarmObjective = Objectives.AnySwarm,
        pickUpItemsObjective = Objectives.Luggage,
        pickUpMissionTemplates = Encores.Errands,
        titleOf = Encores.TitleOf,
        evacuateObjective = Objectives.LandingZone,
        evacuateShortObjective = Objectives.QuickLandingZone,
        dayTimeConfigs = // in an order that seldom brings the same twice in a row
        [
            DayTimes.Day, DayTimes.Dusk, DayTimes.RainyDay, DayTimes.Day,
            DayTimes.RainyNight, DayTimes.Night, DayTimes.Dusk, DayTimes.Night,
        ],
        FinishMissionStarConditionScript = Stars.FinishMission,
        FinishMissionInGivenTimeStarConditionScript = Stars.FinishMission,
        KillXEnemiesStarConditionScript = Stars.KillMany,
        LifeMaintainStarConditionScript = Stars.LifeMaintain,
        HintsIds = // the order suits the first fifteen missions
        [
            "HINT_HOUSEWIVES", "HINT_CORNERS", "HINT_CRATES", "HINT_RUNNERS", "HINT_RELOAD",
            "HINT_THROWERS", "HINT_TOXIC", "HINT_GIANTS", "HINT_FOOTBALLERS", "HINT_BOMBERS",
        ],
    };

    /// <summary>The first missions use hand-made levels, all others generated cities.</summary>
    public static readonly CampaignConfig HandMade = new() { zones = [new() { missions = Levels.AuthoredLevels.Missions() }] };

    /// <param name="tasks">Done one after the other; optional ones can be done at any time.</param>
    internal static Mission Mission(string id, DayTimeConfig time, ObjectiveDataAsset[] tasks,
        params (EnemyIds kind, float weight)[] mix) => new()
    {
        id = id,
        TitleId = TitleOf(id),
        DayTimeConfig = time,
        HintId = Hints.GetValueOrDefault(id, ""),
        preferedCharacter = Locals.GetValueOrDefault(id, CharacterIds.CHARACTER_NONE),
        GiantsHitShare = MildGiants.GetValueOrDefault(id, Progression.Mission.UsualGiantsHitShare),
        ObjectivesData = [.. tasks.Select(static task => new ObjectiveData(task))],
        ObjectivesDependencies = Chain([.. Enumerable.Range(0, tasks.Length).Where(index => !tasks[index].IsOptional)]),
        EasyModeWeights = Array.ConvertAll(mix, entry => new WeightedEnemy(entry.kind, entry.weight)),
        StarsConditionsList = StarsOf(id),
    };

    /// <summary>The title of a mission; empty if it is named after its first objective.</summary>
    internal static string TitleOf(string id) => Titles.GetValueOrDefault(id, "");

    /// <summary>The three stars of a mission. The third asks for a share of the health that is never lost.</summary>
    internal static List<StarCondition> StarsOf(string id) =>
        [Stars.Win(), OwnStars.GetValueOrDefault(id) ?? Stars.WinWithin(seconds: 240),
            id == UnhurtMission ? Stars.WinUnhurt() : Stars.KeepHealth(0.5f)];

    /// <summary>
    /// Makes each required objective wait for the required one before it. The numbers are positions
    /// in the mission's full list, and optional ones are already left out. Skip(1) shifts the
    /// count, so that order[index] is the neighbour before child. With four tasks of which the
    /// second is optional, order is 0, 2, 3 and the pairs are 0 before 2 and 2 before 3. A single
    /// required task gives an empty list.
    /// </summary>
    private static List<ObjectiveDependency> Chain(int[] order) =>
        [.. order.Skip(1).Select((child, index) => new ObjectiveDependency(order[index], child))];

    /// <summary>
    /// Adds each problem to the faults and goes on, so that one run can report many. It looks up
    /// enemies in their config table, which has to be filled by then.
    /// </summary>
    internal override void Check(ContentFaults faults)
    {
        // The two lists of a chapter may overlap; Union visits a mission that is in both only
        // once, so its faults aren't reported twice.
        foreach (var mission in Galaxy.Chapters.SelectMany(static chapter => chapter.Missions.Union(chapter.GetAllMissions())))
        {
            // The test for length is needed because Any finds nothing wrong in an empty mix. A
            // weight of 0.4 passes and 0 does not. However many entries are bad, the mission gets
            // one message.
            if (mission.EasyModeWeights.Length == 0 || mission.EasyModeWeights.Any(static entry =>
                entry.Weight <= 0 || EnemyConfig.getSpecs(entry.EnemyId) == null))
                faults.Add($"The mission {mission.id} needs enemies of the table, each with a weight above 0.");
            // With optional objectives alone, Chain would get an empty order and the mission would
            // hold nothing that the player must do.
            if (mission.ObjectivesData.Count == 0 || mission.ObjectivesData.TrueForAll(static entry => entry.isOptional))
                faults.Add($"The mission {mission.id} needs an objective that is not optional.");
            // An empty title is allowed here: such a mission is named after its first objective,
            // and CheckTexts below looks at the names of the objectives.
            if (mission.TitleId != "")
                faults.CheckText(mission.TitleId);
            // The id of the hint is built from the name of the enum member, so Harbour3 needs the
            // text HINT_CHARACTER_SHOTGUN. Whoever adds a character to Locals has to add such a
            // text, and renaming the member changes the id.
            if (mission.preferedCharacter != CharacterIds.CHARACTER_NONE)
                faults.CheckText($"HINT_{mission.preferedCharacter}");
            CheckTexts(mission.ObjectivesData, faults);
        }
        // The errands are templates for missions after the chapters and are handed to Galaxy apart
        // from them, so they get a loop of their own.
        foreach (var errand in Encores.Errands)
        {
            // Unlike a chapter's mission, an errand has no exception for an empty title.
            faults.CheckText(errand.TitleId);
            CheckTexts(errand.ObjectivesData, faults);
        }
        // The list counts from 0 but chapters count from 1, hence i + 1 for the district and in
        // the messages: the first round, with i at 0, is about chapter 1.
        for (int i = 0; i < Galaxy.Chapters.Count; i++)
        {
            // The district decides which name is checked and, further down, which houses the
            // chapter's map may use.
            int district = City.Districts.OfChapter(i + 1);
            faults.CheckText(City.Districts.NameIdOf(district));
            // Cast turns the tiles into a sequence that can be queried, in which a cell may be
            // null. Such a cell, or a tile without decorations, counts as an empty list. OfType
            // then keeps road decorations and passes over all other kinds.
            foreach (var decoration in Galaxy.Chapters[i].tileArray.Cast<CityTile?>().SelectMany(static tile => tile?.decorations ?? [])
                .OfType<RoadDecorationDefinition>())
            {
                // The things on roads are looked up in one table for all districts, unlike the
                // houses below. A missing thing is reported for each place where it stands on the
                // map.
                if (!City.Miniature.RoadThings.ContainsKey(decoration.thing))
                    faults.Add($"The city map of chapter {i + 1} has a \"{decoration.thing}\" in its streets, which the city lacks.");
            }
            // Walks over the same tiles again for their types. OfType also drops nulls, so empty
            // cells and tiles without a type need no test of their own.
            foreach (var type in Galaxy.Chapters[i].tileArray.Cast<CityTile?>().Select(static tile => tile?.tileType)
                .OfType<CityTileTypeDefinition>())
            {
                faults.CheckText(type.nameId);
                // The house must belong to the district of this very chapter. A block that is fine
                // in one chapter can therefore be a fault once it is used in the map of another.
                if (!City.Miniature.HousesOf(district).Contains(type.house))
                    faults.Add($"The city map of chapter {i + 1} has a block \"{type.house}\", which its district lacks.");
            }
        }
    }

    /// <summary>Each objective needs a name. Those that a mission can be about also need headlines for its results.</summary>
    private static void CheckTexts(List<ObjectiveData> objectives, ContentFaults faults)
    {
        // Serves both the missions of the chapters and the errands, so a rule added here holds for
        // both.
        foreach (var entry in objectives)
        {
            // The name of the main prefab doubles as the id of the objective's text, so renaming
            // the prefab also changes which texts are needed.
            string name = entry.ObjectiveDataAsset.MainPrefab.name;
            faults.CheckText(name);
            // A required objective named X needs the texts X and X_WON, an optional one just X.
            // The landing zone is told by the name of its prefab, not by its asset, so any other
            // asset whose prefab has the same name is let off too.
            if (!entry.isOptional && name != Objectives.LandingZone.MainPrefab.name)
                faults.CheckText($"{name}_WON");
        }
    }
}
