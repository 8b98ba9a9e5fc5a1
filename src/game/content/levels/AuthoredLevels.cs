using Grimsquad.Mapgen;
using Grimsquad.Progression;

namespace Grimsquad.Content.Levels;

/// <summary>The hand-made levels. Each is compiled to its file's format when it is first asked for, and is played from that.</summary>
internal sealed class AuthoredLevels : ContentSubject
{
    private static readonly (string name, Lazy<byte[]> file)[]
        Firsts = [Of(new MarketDay()), Of(new LastTram()), Of(new Premiere()), Of(new HighWater()), Of(new TheBell())],
        Agains = [Of(new MarketByNight()), Of(new BackToTheTram()), Of(new AfterTheShow()), Of(new LowWater()), Of(new MorningAfter())];

    private static IEnumerable<(string name, Lazy<byte[]> file)> all => Firsts.Concat(Agains);

    /// <summary>Offers each level under its name, and whatever levels are made of.</summary>
    internal override void Register()
    {
        LevelEntities.Register();
        foreach (var (name, file) in all)
            Resources.Add(name, () => file.Value);
    }

    internal override void Check(ContentFaults faults)
    {
        foreach (var (name, _) in all)
        {
            try
            {
                Level.LoadLevelData(name);
            }
            catch (Exception fault) when (fault is LevelFault or InvalidDataException)
            {
                faults.Add($"The level {name} can't be played. {fault.Message}");
            }
        }
        foreach (var again in Missions().Select(static mission => mission.Again!))
        {
            faults.CheckText(again.TitleId);
            faults.CheckText(again.HintId);
        }
    }

    /// <summary>
    /// Where each town is come back to among the generated missions, counted from 0, and then every fifty missions. Nothing of the chapters is
    /// replaced.
    /// </summary>
    private static readonly int[] Returns = [17, 25, 32, 40, 48];

    /// <summary>The rails run from left to right on the map, and up in the picture.</summary>
    private const float AlongRails = -90;

    /// <summary>The missions that are played on them, in their order.</summary>
    public static CampaignMissionConfig[] Missions() => [.. Firsts.Select(static (level, index) => new CampaignMissionConfig
    {
        levelFilename = level.name, TitleId = Campaign.TitleOf($"OldTown{index + 1}"), CampaignLoopableIndex = Returns[index],
        starConditions = [.. Campaign.StarsOf($"OldTown{index + 1}")],
        Again = new()
        {
            levelFilename = Agains[index].name, TitleId = $"{Campaign.TitleOf($"OldTown{index + 1}")}_AGAIN", HintId = $"{Campaign.TitleOf($"OldTown{index + 1}")}_WHY",
            JoystickMoveAngle = Agains[index].name == nameof(BackToTheTram) ? AlongRails : -45,
        },
    })];

    private static (string, Lazy<byte[]>) Of(LevelPlan plan) => (plan.GetType().Name, new Lazy<byte[]>(() => LevelCompiler.Compile(plan)));
}
