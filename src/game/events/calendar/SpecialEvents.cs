/*
 * Sets up the special event of each month: five stages with a mode each, and a card. The static
 * tables combine into one year, in which the months differ only in name, card, modes and scheme,
 * while costs, rewards and the way to find goals are common. Register hands the year to
 * SpecialEvent, AddTables gives the map's schemes and the stages to the game data, and Check
 * reports entries that don't fit together. Goals and missions come from EventMode, so a mode needs
 * an entry there before a month can use it.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using static Grimsquad.State.TournamentGameMode;

namespace Grimsquad.Events;

/// <summary>The special events of a year, and their common settings.</summary>
public sealed class SpecialEvents : ContentSubject
{
    /// <summary>From January on. The killing feast comes late, because strong enemies suit it.</summary>
    private static readonly SpecialMonth[] Months =
    [
        new("SPECIAL_EVENT_FROST", VantorSkills.FreezingGrenade, HORDE, CHALLENGE_RUSH, HORDE, CHALLENGE_RUSH, KILLING_FEAST),
        new("SPECIAL_EVENT_LANTERNS", VantorSkills.CharacterChinese, GATHER_LANTERNS, CHALLENGE_RUSH, HORDE, KILLING_FEAST,
            GATHER_LANTERNS) { scheme = "ChineseNewYear" },
        new("SPECIAL_EVENT_THAW", VantorSkills.CharacterShotgunSheriff, CHALLENGE_RUSH, HORDE, CHALLENGE_RUSH, KILLING_FEAST, HORDE),
        new("SPECIAL_EVENT_NIGHT_SHIFT", VantorSkills.CharacterMachineGun, HORDE, CHALLENGE_RUSH, HORDE, KILLING_FEAST, CHALLENGE_RUSH),
        new("SPECIAL_EVENT_MARKET", VantorSkills.CharacterShotgunSheriff,
            GATHER_PRESENTS, HORDE, CHALLENGE_RUSH, GATHER_PRESENTS, KILLING_FEAST),
        new("SPECIAL_EVENT_EVENINGS", VantorSkills.CharacterGrenadeLauncher, CHALLENGE_RUSH, HORDE, CHALLENGE_RUSH, HORDE, KILLING_FEAST),
        new("SPECIAL_EVENT_HEAT", VantorSkills.CharacterShotgunSheriff, HORDE, CHALLENGE_RUSH, HORDE, KILLING_FEAST, CHALLENGE_RUSH),
        new("SPECIAL_EVENT_HARBOUR", VantorSkills.OrbitalStrike, CHALLENGE_RUSH, HORDE, CHALLENGE_RUSH, KILLING_FEAST, HORDE),
        new("SPECIAL_EVENT_HARVEST", VantorSkills.CharacterShotgunSheriff,
            GATHER_PRESENTS, CHALLENGE_RUSH, HORDE, GATHER_PRESENTS, KILLING_FEAST),
        new("SPECIAL_EVENT_MASKS", VantorSkills.CharacterChinese, GATHER_LANTERNS, HORDE, CHALLENGE_RUSH, KILLING_FEAST, GATHER_LANTERNS),
        new("SPECIAL_EVENT_FOG", VantorSkills.CharacterShotgunSheriff, HORDE, CHALLENGE_RUSH, HORDE, CHALLENGE_RUSH, KILLING_FEAST),
        new("SPECIAL_EVENT_PARCELS", VantorSkills.CharacterSanta, GATHER_PRESENTS, HORDE, CHALLENGE_RUSH, KILLING_FEAST,
            GATHER_PRESENTS) { scheme = "Christmas" },
    ];

    /// <summary>
    /// Must stay below Months, because static fields are set in the order of the text and this one
    /// reads Months. Each list has one entry per stage, so a sixth stage needs one more in all of
    /// them, in each month and in each mode's stageGoals. The rewards end with a comma, which
    /// leaves the fifth place blank: the last stage gives the card.
    /// </summary>
    private static readonly SpecialYear Year = new()
    {
        months = Months, goalOf = GoalOf,
        costs = "1, 1, 1, 1, 1", factors = "1.0, 1.0, 1.1, 1.2, 1.3", seconds = "120, 120, 120, 120, 120",
        rewards = "400 COINS, 10 GEMS, 900 COINS, 20 GEMS, ", inPlaceOfCard = "120 GEMS",
        alternativeRewards = "300 COINS, 4 GEMS, 500 COINS, 6 GEMS, 15 GEMS",
    };

    /// <summary>The event's looks on the events map.</summary>
    public static readonly SpecialLiveEventScheme[] Schemes =
    [
        new() { SwrveSchemeName = "Default", island = GATHER_LANTERNS },
        new() { SwrveSchemeName = "Generic", island = KILLING_FEAST, leader = CharacterIds.CHARACTER_GRENADE_LAUNCHER },
        new() { SwrveSchemeName = "Christmas", island = GATHER_PRESENTS },
        new() { SwrveSchemeName = "ChineseNewYear", island = GATHER_LANTERNS, leader = CharacterIds.CHARACTER_CHINESE },
    ];

    /// <summary>The stage that belongs to each mode.</summary>
    public static readonly List<SpecialEventStage> Stages = [.. EventMode.All.Select(static mode =>
        new SpecialEventStage { ModeNumber = (int)mode.id - 1, Mission = (mode.stageMission ?? mode.mission).Value,
            DescriptionId = mode.stageId })];

    private static int GoalOf(TournamentGameMode mode, int stage)
    {
        int[] goals = EventMode.Of(mode).stageGoals;
        // Stages count from 1, and those out of range get the nearest goal. With 90, 95, 100, 105,
        // 105 for the killing feast, stage 2 gives 95, stage 0 gives 90 and stage 9 gives 105. An
        // empty list would make Clamp throw, as its upper bound would be below 1.
        return goals[Math.Clamp(stage, 1, goals.Length) - 1];
    }

    internal override void Register() => SpecialEvent.year = Year;

    internal override void AddTables(GameData game)
    {
        // Schemes are added to those already there, while the stages replace the whole table. A
        // second call for the same game would add the schemes again.
        game.specialLiveEventSchemes.AddRange(Schemes);
        game.SpecialLiveEventStagesLookupHelper.SpecialEventStagesLookupTable = Stages;
    }

    internal override void Check(ContentFaults faults)
    {
        // The costs decide how many stages a month must have: five entries, split at the commas,
        // make 5.
        int stages = Year.costs.Split(',').Length;
        if (Months.Length != 12)
            faults.Add($"There are {Months.Length} special events; each month of the year needs one.");
        foreach (var month in Months)
        {
            faults.CheckText(month.nameId);
            if (month.stages.Length != stages)
                faults.Add($"{month.nameId} has {month.stages.Length} stages; it needs {stages}, the last of which gives its card.");
            // Zip pairs each stage with the next, so a pair of equal modes means two in a row. A
            // mode may come twice if another lies between, as the lanterns do at the first and
            // fifth stage. Distinct keeps a mode from being reported twice for one month.
            foreach (var mode in month.stages.Distinct()
                .Where(mode => month.stages.Count(other => other == mode) > 2
                    || month.stages.Zip(month.stages.Skip(1)).Contains((mode, mode))))
                faults.Add($"{month.nameId} has the mode {mode} twice in a row, or more than twice.");
        }
        // EventMode.Of throws for a mode without an entry, so a gap is reported here first. NONE
        // is exempt, as it can't be played.
        foreach (var mode in Enum.GetValues<TournamentGameMode>().Except(EventMode.All.Select(static mode => mode.id))
            .Where(static mode => mode != NONE))
            faults.Add($"The mode {mode} of live events has no entry in {nameof(EventMode)}.");
        foreach (var mode in EventMode.All)
            mode.Check(faults);
    }
}
