using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Progression;

/// <summary>
/// What keeps the chapters beyond the defined ones from being the same again: by the setting <c>Campaign.TakesTurns</c> each kind of
/// mission has several forms, and missions in a row differ in who comes and at what hour.
/// </summary>
public sealed partial class GalaxyCampaign
{
    /// <summary>For each kind the missions whose tasks and stars are taken over, in turn. None stands for what is generated.</summary>
    public IReadOnlyDictionary<MissionType, Mission?[]> forms = new Dictionary<MissionType, Mission?[]>();

    /// <summary>Who comes, in turn.</summary>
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

    /// <summary>Each hour once, and the first one isn't the last of the chapter before.</summary>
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
        DayTimeConfig[] hours = [.. Enumerable.Range(0, GeneratedChapterSize).Select(index => dayTimeConfigs[index % dayTimeConfigs.Count]).OrderBy(_ => order.value)];
        // A chapter ends by night if its last mission is about the dark.
        if (FormOf(MissionType.SURVIVE_2, chapterNumber) is { DayTimeConfig.IsNight: true } && Array.FindIndex(hours, static hour => hour.IsNight) is >= 0 and var night)
            (hours[night], hours[^1]) = (hours[^1], hours[night]);
        return hours;
    }
}
