/*
 * Walks the whole ladder of the battle pass, checks both text ids of each level and reports a
 * level whose challenge can't be met. CanBeDone decides that by comparing the level's parameters
 * with the modes, divisions and active skills that the game has. A challenge type without its own
 * arm there may have no parameter, or just the one for events or missions, so a new type with
 * other parameters is reported until it gets an arm.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using static Grimsquad.Content.VantorSkills;
using static Grimsquad.Progression.EBattlePassChallengeTypes;

namespace Grimsquad.Events;

/// <summary>Checks the battle pass, whose challenges partly depend on the live events.</summary>
public sealed class PassCheck : ContentSubject
{
    internal override void Check(ContentFaults faults)
    {
        for (int i = 0; i < PassLadders.Whole.AllLevels.Count; i++)
        {
            var level = PassLadders.Whole.AllLevels[i];
            faults.CheckText(level.LockitId);
            faults.CheckText(level.PraiseId);
            // For example, reaching a league level in all events fails with a target of 2, because
            // its limit is 1, while the variant for one event allows as many as there are modes.
            if (!CanBeDone(level))
            {
                string asked = string.Join(" and ", level.ParametersToMeet.Select(static parameter => parameter.ParamValue));
                // Levels are counted from 1 here, so index 0 is reported as level 1.
                faults.Add($"Nobody can do level {i + 1} of the pass: no mission counts {level.Challenge} with {asked}.");
            }
        }
    }

    /// <summary>Tells whether any mission can fulfil the level's challenge.</summary>
    public static bool CanBeDone(BattlePassLevel level) => level.Challenge switch
    {
        BPC_WIN_X_DAILY_TOURNAMENTS_IN_EVENTS => level.ParametersToMeet is [] || level.ParametersToMeet is [var mode]
            && EventCalendar.Modes.Any(known => mode == BattlePassChallengeParameters.Mode($"{known}")),
        BPC_REACH_LEAGUE_LEVEL_IN_EVENT or BPC_REACH_LEAGUE_LEVEL_IN_ALL_EVENTS =>
            level.TargetValue <= (level.Challenge == BPC_REACH_LEAGUE_LEVEL_IN_EVENT ? EventCalendar.Modes.Length : 1)
            && level.ParametersToMeet is [var asked]
            && Leagues.Divisions.Skip(1).Any(division => asked == BattlePassChallengeParameters.League(division.nameId)),
        BPC_BE_FIRST_IN_3_DAILY_EVENTS_DURING_SAME_DAY or BPC_WIN_DAILY_EVENT_X_DAYS_IN_A_ROW => level.ParametersToMeet is [],
        BPC_KILL_X_ENEMIES_USING_PARTICULAR_SKILL => level.ParametersToMeet is [var gear]
            && SkillsDictionary.Values.Any(card =>
                card.Category == SkillCategory.ActiveSkill && gear == BattlePassChallengeParameters.Skill(card.Id)),
        BPC_GET_ALL_STARS_IN_X_MISSIONS_IN_A_ROW =>
            level.ParametersToMeet.All(static asked => asked == BattlePassChallengeParameters.Mission),
        _ => level.ParametersToMeet is [] || level.ParametersToMeet is [var kind]
            && (kind == BattlePassChallengeParameters.Event || kind == BattlePassChallengeParameters.Mission),
    };
}
