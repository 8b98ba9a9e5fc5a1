using Grimsquad.Mapgen;
using Grimsquad.Progression;

namespace Grimsquad.Content.Levels;

/// <summary>The hand-made levels. Each is compiled into its file format when first needed.</summary>
internal sealed class AuthoredLevels : ContentSubject
{
    private static readonly (string name, Lazy<byte[]> file)[]
        Firsts = [Of(new MarketDay()), Of(new LastTram()), Of(new Premiere()), Of(new HighWater()), Of(new TheBell())],
        Agains = [Of(new MarketByNight()), Of(new BackToTheTram()), Of(new AfterTheShow()), Of(new LowWater()), Of(new MorningAfter())];

    private static IEnumerable<(string name, Lazy<byte[]> file)> all => Firsts.Concat(Agains);

    /// <summary>Registers each level under its name, and the entities that levels use.</summary>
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
    /// Places of the second visits among the generated missions, counted from 0; each repeats every fifty missions. The chapters' own
    /// missions stay as they are.
    /// </summary>
    private static readonly int[] SecondVisitIndices = [17, 25, 32, 40, 48];

    /// <summary>Direction of the controls in the level whose rails run upwards on the screen.</summary>
    private const float AlongRails = -90;

    /// <summary>The missions of these levels, in order.</summary>
    public static CampaignMissionConfig[] Missions() => [.. Firsts.Select(static (level, index) => new CampaignMissionConfig
    {
        levelFilename = level.name, TitleId = Campaign.TitleOf($"OldTown{index + 1}"), CampaignLoopableIndex = SecondVisitIndices[index],
        starConditions = [.. Campaign.StarsOf($"OldTown{index + 1}")],
        Again = new()
        {
            levelFilename = Agains[index].name, TitleId = $"{Campaign.TitleOf($"OldTown{index + 1}")}_AGAIN",
            HintId = $"{Campaign.TitleOf($"OldTown{index + 1}")}_WHY",
            JoystickMoveAngle = Agains[index].name == nameof(BackToTheTram) ? AlongRails : -45,
        },
    })];

    private static (string, Lazy<byte[]>) Of(LevelPlan plan) => (plan.GetType().Name, new Lazy<byte[]>(() => LevelCompiler.Compile(plan)));
}
