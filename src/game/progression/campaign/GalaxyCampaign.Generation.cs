using Grimsquad.Presentation;

namespace Grimsquad.Progression;

/// <summary>
/// Generates the chapters after the defined ones. Each has five missions: either one of the forms that are written for its kind, or one
/// that is made here. Neighbouring missions differ in objectives, enemies, giants and time of day. The same numbers always give the same
/// missions, so none of them is saved.
/// </summary>
public sealed partial class GalaxyCampaign
{
    /// <summary>The kinds of generated missions.</summary>
    public enum MissionType { SURVIVE_1, SURVIVE_2, ELIMINATE_ENEMIES,
        ELIMINATE_ELITES, DESTROY_SWARM, PICK_UP, PICK_UP_ITEMS_FROM_ENEMIES }

    /// <summary>The missions whose objectives and stars are used in turn, by kind. Null stands for a mission that is made here.</summary>
    public IReadOnlyDictionary<MissionType, Mission?[]> forms = new Dictionary<MissionType, Mission?[]>();

    /// <summary>The mixes of enemies, used in turn.</summary>
    public WeightedEnemy[][] casts = [];

    public ObjectiveDataAsset eliminateEnemiesObjective = null!;
    public ObjectiveDataAsset[] eliminateEliteObjectives = [], destroySwarmObjectives = [], pickUpItemsObjectives = [];
    public ObjectiveDataAsset evacuateObjective = null!, evacuateShortObjective = null!;

    public StarConditionScript FinishMissionStarConditionScript = null!, FinishMissionInGivenTimeStarConditionScript = null!;
    public StarConditionScript LifeMaintainStarConditionScript = null!, KillXEnemiesStarConditionScript = null!;
    public IReadOnlyList<DayTimeConfig> dayTimeConfigs = DayTimes.All;

    /// <summary>Ids of hints for missions.</summary>
    public string[] HintsIds = [];

    /// <summary>Returns a defined chapter, or generates one.</summary>
    public Chapter GetChapter(int chapterNumber) =>
        chapterNumber <= Chapters.Count ? Chapters[chapterNumber - 1] : GenerateChapter(chapterNumber);

    public int GetChapterMissionsCount(int chapterNumber) =>
        chapterNumber <= Chapters.Count ? Chapters[chapterNumber - 1].Missions.Count : GeneratedChapterSize;

    public Chapter GenerateChapter(int chapterNumber) =>
        new() { Missions = [.. Enumerable.Range(0, GeneratedChapterSize).Select(index => GenerateMission(chapterNumber, index))] };

    /// <param name="missionIndex">From 0 to 4.</param>
    public Mission GenerateMission(int chapterNumber, int missionIndex)
    {
        Utils.setRandomSeed((uint)(missionIndex * 37 + chapterNumber * 941 + 37));
        var kind = GetMissionType(chapterNumber, missionIndex);
        var mission = new Mission
        {
            id = NumberToStringPool.Get[missionIndex],
            EasyModeWeights = casts[(chapterNumber * GeneratedChapterSize + missionIndex) % casts.Length],
            DayTimeConfig = HoursOf(chapterNumber)[missionIndex],
            MissionSeed = GetChapterFirstPlanetNumber(chapterNumber) + missionIndex - 1,
        };
        if (FormOf(kind, chapterNumber) is { } form)
        {
            (mission.ObjectivesData, mission.ObjectivesDependencies) = ([.. form.ObjectivesData], [.. form.ObjectivesDependencies]);
            mission.StarsConditionsList = [.. form.StarsConditionsList];
            (mission.TitleId, mission.HintId) = (form.TitleId, form.HintId);
        }
        else
        {
            mission.ObjectivesData = GenerateObjectives(chapterNumber, kind, mission.ObjectivesDependencies);
            mission.StarsConditionsList = GenerateStarCondition(kind);
        }
        return mission;
    }

    /// <summary>A chapter has four different kinds and ends with a long survival mission. This doesn't affect other draws.</summary>
    public static MissionType GetMissionType(int chapterNumber, int missionIndex)
    {
        uint before = Utils.getRandomSeed();
        Utils.setRandomSeed((uint)(chapterNumber * 97));
        List<MissionType> pool =
        [
            MissionType.ELIMINATE_ELITES, MissionType.PICK_UP, MissionType.SURVIVE_1, MissionType.ELIMINATE_ENEMIES,
            MissionType.PICK_UP_ITEMS_FROM_ENEMIES, MissionType.DESTROY_SWARM,
        ];
        List<MissionType> kinds = [];
        while (kinds.Count < GeneratedChapterSize - 1)
        {
            var drawn = Draw(pool);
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

    private Mission? FormOf(MissionType kind, int chapterNumber)
    {
        var choices = forms[kind];
        return choices[(chapterNumber + (int)kind) % choices.Length];
    }

    private List<ObjectiveData> GenerateObjectives(int chapterNumber, MissionType kind, List<ObjectiveDependency> dependencies)
    {
        switch (kind)
        {
            case MissionType.ELIMINATE_ENEMIES:
                return List(eliminateEnemiesObjective);
            case MissionType.ELIMINATE_ELITES:
                var left = GiantsOf(chapterNumber);
                return List(Take(left), Take(left), Take(left));
            case MissionType.DESTROY_SWARM:
                dependencies.AddRange([new(0, 3), new(1, 3), new(2, 3)]);
                return List([.. destroySwarmObjectives, evacuateShortObjective]);
            case MissionType.PICK_UP_ITEMS_FROM_ENEMIES:
                dependencies.AddRange([new(0, 1), new(1, 2)]);
                return List([.. pickUpItemsObjectives, evacuateObjective]);
            default:
                throw new ArgumentException($"All missions of the kind {kind} need a form.");
        }

        static List<ObjectiveData> List(params ObjectiveDataAsset[] assets) => [.. assets.Select(static asset => new ObjectiveData(asset))];
    }

    /// <summary>The giants of a chapter. Two neighbouring chapters share none.</summary>
    private List<ObjectiveDataAsset> GiantsOf(int chapterNumber)
    {
        var order = new Generator(chapterNumber / 2);
        var halves = eliminateEliteObjectives.OrderBy(_ => order.value).Chunk((eliminateEliteObjectives.Length + 1) / 2).ToArray();
        return [.. halves[chapterNumber % halves.Length]];
    }

    private List<StarCondition> GenerateStarCondition(MissionType kind)
    {
        var (script, parameter) = kind switch
        {
            MissionType.ELIMINATE_ENEMIES => (FinishMissionInGivenTimeStarConditionScript, "60"),
            MissionType.ELIMINATE_ELITES => (FinishMissionInGivenTimeStarConditionScript, "120"),
            MissionType.DESTROY_SWARM => (FinishMissionInGivenTimeStarConditionScript, "180"),
            _ => Utils.random(2) == 0
                ? (FinishMissionInGivenTimeStarConditionScript, "120") : (KillXEnemiesStarConditionScript, Draw("120", "150")),
        };
        return [new(FinishMissionStarConditionScript, ""), new(script, parameter), new(LifeMaintainStarConditionScript, "0.75")];
    }

    /// <summary>The times of day of a chapter's missions, each once. The first differs from the last one of the previous chapter.</summary>
    private DayTimeConfig[] HoursOf(int chapterNumber)
    {
        var hours = Shuffle(chapterNumber);
        if (hours[0] == Shuffle(chapterNumber - 1)[^1])
            (hours[0], hours[1]) = (hours[1], hours[0]);
        return hours;
    }

    private DayTimeConfig[] Shuffle(int chapterNumber)
    {
        var order = new Generator(chapterNumber);
        DayTimeConfig[] hours = [.. Enumerable.Range(0, GeneratedChapterSize).Select(index => dayTimeConfigs[index % dayTimeConfigs.Count])
            .OrderBy(_ => order.value)];
        // If the last mission needs darkness, the chapter ends at night.
        if (FormOf(MissionType.SURVIVE_2, chapterNumber) is { DayTimeConfig.IsNight: true }
            && Array.FindIndex(hours, static hour => hour.IsNight) is >= 0 and var night)
            (hours[night], hours[^1]) = (hours[^1], hours[night]);
        return hours;
    }

    /// <summary>Draws an element and removes it from the list.</summary>
    private static T Take<T>(List<T> left)
    {
        var drawn = Draw(left);
        left.Remove(drawn);
        return drawn;
    }

    private static T Draw<T>(params IReadOnlyList<T> from) => from[Utils.random(from.Count)];
}
