using Grimsquad.Mapgen;
using Grimsquad.Progression;

namespace Grimsquad.Content.Levels;

/// <summary>The hand-made levels. Each is compiled to its file's format when it is first asked for, and is played from that.</summary>
internal sealed class AuthoredLevels : ContentSubject
{
    private static readonly (string name, Lazy<byte[]> file)[] All = [Of(new MarketDay()), Of(new LastTram()), Of(new Premiere()), Of(new HighWater()), Of(new TheBell())];

    /// <summary>Offers each level under its name, and whatever levels are made of.</summary>
    internal override void Register()
    {
        LevelEntities.Register();
        foreach (var (name, file) in All)
            Resources.Add(name, () => file.Value);
    }

    internal override void Check(ContentFaults faults)
    {
        foreach (var (name, _) in All)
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
    }

    /// <summary>
    /// Where each comes again among the generated missions, counted from 0, and then every fifty missions. Nothing of the chapters is
    /// replaced.
    /// </summary>
    private static readonly int[] Returns = [17, 25, 32, 40, 48];

    /// <summary>Two generators, a show and a helicopter take longer than all other levels.</summary>
    private const int SecondsOfPremiere = 160;

    /// <summary>The missions that are played on them, in their order.</summary>
    public static CampaignMissionConfig[] Missions() => [.. All.Select(static (level, index) => new CampaignMissionConfig
    {
        levelFilename = level.name, TitleId = Campaign.TitleOf($"OldTown{index + 1}"), CampaignLoopableIndex = Returns[index],
        SecondsOfReturn = level.name == nameof(Premiere) ? SecondsOfPremiere : 120,
        starConditions = [.. Campaign.StarsOf($"OldTown{index + 1}")],
    })];

    private static (string, Lazy<byte[]>) Of(LevelPlan plan) => (plan.GetType().Name, new Lazy<byte[]>(() => LevelCompiler.Compile(plan)));
}
