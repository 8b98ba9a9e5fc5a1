using Grimsquad.Presentation;

namespace Grimsquad.Progression;

/// <summary>
/// Varies the generated chapters if the setting <c>Campaign.TakesTurns</c> is on: each kind of mission has several forms, and neighbouring
/// missions differ in enemies, giants and time of day.
/// </summary>
public sealed partial class GalaxyCampaign
{
    /// <summary>The missions whose objectives and stars are used in turn, by kind. Null stands for a generated mission.</summary>
    public IReadOnlyDictionary<MissionType, Mission?[]> forms = new Dictionary<MissionType, Mission?[]>();

    /// <summary>The mixes of enemies, used in turn.</summary>
    public WeightedEnemy[][] casts = [];

    private static bool takesTurns => SWRVE.GetResourceAttribute("Campaign", "TakesTurns", false);

    private void TakeTurn(Mission mission, MissionType kind, int chapterNumber, int missionIndex)
    {
        if (FormOf(kind, chapterNumber) is { } form)
        {
            (mission.ObjectivesData, mission.ObjectivesDependencies) = ([.. form.ObjectivesData], [.. form.ObjectivesDependencies]);
            mission.StarsConditionsList = [.. form.StarsConditionsList];
            (mission.TitleId, mission.HintId) = (form.TitleId, form.HintId);
        }
        mission.EasyModeWeights = casts[(chapterNumber * GeneratedChapterSize + missionIndex) % casts.Length];
        mission.DayTimeConfig = HoursOf(chapterNumber)[missionIndex];
    }

    private Mission? FormOf(MissionType kind, int chapterNumber) =>
        forms.TryGetValue(kind, out var choices) ? choices[(chapterNumber + (int)kind) % choices.Length] : null;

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
}
