/*
 * Builds missions on demand from a seed that is computed from the chapter's number and the
 * mission's index. GetChapter and GetMission come here for numbers beyond the defined chapters.
 * GenerateMission picks the kind, then draws objectives, stars, enemies and time of day. These
 * steps share the random state in Utils, so each result depends on how many draws came before it.
 * GetMissionType works from a seed of its own and then puts the state back. The objective,
 * template and script fields have to be filled before a mission is generated.
 */
using Grimsquad.Presentation;
using static Grimsquad.Core.EnemyIds;

namespace Grimsquad.Progression;

/// <summary>
/// Generates the chapters after the defined ones. Each has five missions made from templates. The same numbers always give the same
/// missions, so none of them is saved.
/// </summary>
public sealed partial class GalaxyCampaign
{
    /// <summary>The kinds of generated missions.</summary>
    public enum MissionType { SURVIVE_1, SURVIVE_2, ELIMINATE_ENEMIES,
        /// <summary>
        /// Inside this class the name hides the namespace's MissionType, so generated missions keep
        /// the default there, Campaign. The order counts too, since FormOf calculates with the
        /// number of a kind.
        /// </summary>
        ELIMINATE_ELITES, DESTROY_SWARM, PICK_UP, PICK_UP_ITEMS_FROM_ENEMIES }

    /// <summary>The kinds of enemies that join the runners of generated missions.</summary>
    public static readonly IReadOnlyList<EnemyIds> GeneratedEnemies =
    [
        ENEMY_ZOMBIE_ANARCHIST_2, ENEMY_ZOMBIE_BOMBER_2, ENEMY_ZOMBIE_FIREFIGHTER, ENEMY_ZOMBIE_FOOTBALLER, ENEMY_ZOMBIE_HOUSEWIFE_2,
        ENEMY_ZOMBIE_PUNK_2, ENEMY_ZOMBIE_TOXIC_2,
    ];

    /// <summary>The objectives of <see cref="MissionType.SURVIVE_1"/> and <see cref="MissionType.SURVIVE_2"/>.</summary>
    public ObjectiveDataAsset[] surviveObjectives = [];
    public ObjectiveDataAsset[] eliminateEliteObjectives = [];
    /// <summary>
    /// A null here passes GenerateObjectives unnoticed and fails only when the asset is read, as in
    /// Mission.GetTitle.
    /// </summary>
    public ObjectiveDataAsset eliminateEnemiesObjective = null!, destroySwarmObjective = null!, pickUpItemsObjective = null!;
    public ObjectiveDataAsset evacuateObjective = null!, evacuateShortObjective = null!;

    /// <summary>Missions whose objectives are copied.</summary>
    public Mission[] pickUpMissionTemplates = [];

    public StarConditionScript FinishMissionStarConditionScript = null!, FinishMissionInGivenTimeStarConditionScript = null!;
    public StarConditionScript LifeMaintainStarConditionScript = null!, KillXEnemiesStarConditionScript = null!;
    public IReadOnlyList<DayTimeConfig> dayTimeConfigs = DayTimes.All;

    /// <summary>
    /// Returns the id of the title of a generated mission in a chapter. If it is empty, the first objective's name is the title.
    /// </summary>
    public Func<Mission, int, string> titleOf = static (_, _) => "";

    /// <summary>Ids of hints for missions.</summary>
    public string[] HintsIds = [];

    /// <summary>Returns a defined chapter, or generates one.</summary>
    public Chapter GetChapter(int chapterNumber) =>
        chapterNumber <= Chapters.Count ? Chapters[chapterNumber - 1] : GenerateChapter(chapterNumber);

    /// <summary>
    /// Answers without generating anything, so the random state stays as it is.
    /// </summary>
    public int GetChapterMissionsCount(int chapterNumber) =>
        chapterNumber <= Chapters.Count ? Chapters[chapterNumber - 1].Missions.Count : GeneratedChapterSize;

    public Chapter GenerateChapter(int chapterNumber) =>
        new() { Missions = [.. Enumerable.Range(0, GeneratedChapterSize).Select(index => GenerateMission(chapterNumber, index))] };

    /// <param name="missionIndex">From 0 to 4.</param>
    public Mission GenerateMission(int chapterNumber, int missionIndex)
    {
        // The index adds at most 4 * 37 = 148, less than the 941 between chapters, so no two
        // missions share a seed. Chapter 12 with index 2 gives 74 + 11292 + 37 = 11403.
        Utils.setRandomSeed((uint)(missionIndex * 37 + chapterNumber * 941 + 37));
        var kind = GetMissionType(chapterNumber, missionIndex);
        // The order of these draws decides what comes
        var objectives = GenerateObjectives(kind, out var dependencies);
        var stars = GenerateStarCondition(kind);
        var enemies = GenerateMissionEnemies();
        var time = Draw(dayTimeConfigs);
        // GetMission replaces this MissionSeed by the mission's number minus 1. Missions taken
        // from GetChapter keep the product, which is 0 for the first one of a chapter.
        var mission = new Mission
        {
            id = NumberToStringPool.Get[missionIndex],
            ObjectivesData = objectives,
            ObjectivesDependencies = dependencies,
            StarsConditionsList = stars,
            EasyModeWeights = enemies,
            DayTimeConfig = time,
            MissionSeed = chapterNumber * missionIndex,
        };
        // Comes last, so that titleOf can look at the objectives, stars and enemies of the
        // mission.
        mission.TitleId = titleOf(mission, chapterNumber);
        return mission;
    }

    /// <summary>A chapter has four different kinds and ends with a long survival mission. This doesn't affect other draws.</summary>
    public static MissionType GetMissionType(int chapterNumber, int missionIndex)
    {
        // GenerateMission has already set its own seed. If it weren't restored below, the five
        // missions of a chapter would all draw on from the same state, the one that the chapter's
        // seed leads to.
        uint before = Utils.getRandomSeed();
        Utils.setRandomSeed((uint)(chapterNumber * 97));
        // Draws pick by position, so a new order or another entry can change the kinds in existing
        // chapters.
        List<MissionType> pool =
        [
            MissionType.ELIMINATE_ELITES, MissionType.PICK_UP, MissionType.SURVIVE_1, MissionType.ELIMINATE_ENEMIES,
            MissionType.PICK_UP_ITEMS_FROM_ENEMIES, MissionType.DESTROY_SWARM,
        ];
        List<MissionType> kinds = [];
        while (kinds.Count < GeneratedChapterSize - 1)
        {
            var drawn = Draw(pool);
            // The short survival mission can only come second or third. Otherwise it could follow
            // the long one that ends the previous generated chapter, or come right before this
            // chapter's own. It stays in the pool for a later place, and the loop ends because
            // other kinds are left.
            if (drawn == MissionType.SURVIVE_1 && kinds.Count is 0 or 3)
                continue;
            pool.Remove(drawn);
            kinds.Add(drawn);
        }
        kinds.Add(MissionType.SURVIVE_2);
        Utils.setRandomSeed(before);
        return kinds[missionIndex];
    }

    /// <summary>The hint for a mission. It depends only on the mission's number.</summary>
    public string GetRandomMissionHint(int missionNumber) => HintsIds[new Generator(missionNumber * 12345).Range(0, HintsIds.Length)];

    /// <summary>
    /// Elite missions take three draws here, pick-up missions one and the other kinds none. Another
    /// draw for a kind would shift the stars, enemies and time of its missions.
    /// </summary>
    private List<ObjectiveData> GenerateObjectives(MissionType kind, out List<ObjectiveDependency> dependencies)
    {
        dependencies = [];
        switch (kind)
        {
            case MissionType.SURVIVE_1:
                return List(surviveObjectives[0]);
            case MissionType.SURVIVE_2:
                return List(surviveObjectives[1]);
            case MissionType.ELIMINATE_ENEMIES:
                return List(eliminateEnemiesObjective);
            case MissionType.ELIMINATE_ELITES:
                // The three draws are independent, so the same objective can come more than once.
                return List(Draw(eliminateEliteObjectives), Draw(eliminateEliteObjectives), Draw(eliminateEliteObjectives));
            case MissionType.DESTROY_SWARM:
                // The evacuation, at index 3, has all three swarms as parents, while the swarms
                // themselves are open from the start.
                dependencies = [new(0, 3), new(1, 3), new(2, 3)];
                return List(destroySwarmObjective, destroySwarmObjective, destroySwarmObjective, evacuateShortObjective);
            case MissionType.PICK_UP:
                var template = Draw(pickUpMissionTemplates);
                // The lists are new, but their ObjectiveData entries are the template's own.
                // Mission.ForPlay copies the entries before play changes them.
                dependencies = [.. template.ObjectivesDependencies];
                return [.. template.ObjectivesData];
            case MissionType.PICK_UP_ITEMS_FROM_ENEMIES:
                dependencies = [new(0, 1), new(1, 2)];
                return List(pickUpItemsObjective, pickUpItemsObjective, evacuateObjective);
            default:
                return [];
        }

        static List<ObjectiveData> List(params ObjectiveDataAsset[] assets) => [.. assets.Select(static asset => new ObjectiveData(asset))];
    }

    private List<StarCondition> GenerateStarCondition(MissionType kind)
    {
        // Only the matching arm draws. For both pick-up kinds, the first draw chooses between time
        // and kills, and only kills take a second one for the number.
        var (script, parameter) = kind switch
        {
            MissionType.SURVIVE_1 => (KillXEnemiesStarConditionScript, Draw("75", "90", "120")),
            MissionType.SURVIVE_2 => (KillXEnemiesStarConditionScript, Draw("180", "200")),
            MissionType.ELIMINATE_ENEMIES => (FinishMissionInGivenTimeStarConditionScript, "60"),
            MissionType.ELIMINATE_ELITES => (FinishMissionInGivenTimeStarConditionScript, "120"),
            MissionType.DESTROY_SWARM => (FinishMissionInGivenTimeStarConditionScript, "180"),
            MissionType.PICK_UP or MissionType.PICK_UP_ITEMS_FROM_ENEMIES => Utils.random(2) == 0
                ? (FinishMissionInGivenTimeStarConditionScript, "120") : (KillXEnemiesStarConditionScript, Draw("120", "150")),
            _ => (FinishMissionInGivenTimeStarConditionScript, "90"),
        };
        return [new(FinishMissionStarConditionScript, ""), new(script, parameter), new(LifeMaintainStarConditionScript, "0.75")];
    }

    /// <summary>Mostly runners, and three other kinds.</summary>
    private static WeightedEnemy[] GenerateMissionEnemies()
    {
        List<EnemyIds> left = [.. GeneratedEnemies];
        var mix = new WeightedEnemy[4];
        mix[0] = new WeightedEnemy(ENEMY_ZOMBIE_RUNNER, 10);
        for (int i = 1; i < mix.Length; i++)
        {
            int drawn = Utils.random(left.Count);
            // The weights from 1 to 3 add up to between 3 and 9 beside the runners' 10, so runners
            // make up between 10/19, about 53 %, and 10/13, about 77 %.
            mix[i] = new WeightedEnemy(left[drawn], Utils.random(3) + 1);
            // Keeps the three kinds different. The list is a copy, so GeneratedEnemies stays
            // whole.
            left.RemoveAt(drawn);
        }
        return mix;
    }

    /// <summary>
    /// Takes either a list or single values. An empty list throws, so the arrays and dayTimeConfigs
    /// need at least one entry.
    /// </summary>
    private static T Draw<T>(params IReadOnlyList<T> from) => from[Utils.random(from.Count)];
}
