using Grimsquad.Progression;
using static Grimsquad.Content.VantorSkills;
using static Grimsquad.Progression.EBattlePassChallengeTypes;

namespace Grimsquad.Content;

/// <summary>
/// The levels of the battle pass. Kills count for one level at a time, so casual players need days for the first series and about a month
/// for each later one. Challenges that depend on luck are left out, because an impossible level would block all others.
/// </summary>
public sealed class PassLadders : ContentSubject
{
    private static readonly BattlePassChallengeParameters InEvents = BattlePassChallengeParameters.Event;

    private static readonly PlayerReward
        Small = new PlayerRewardChest(Chests.SmallChest),
        Medium = new PlayerRewardChest(Chests.MediumChest),
        Large = new PlayerRewardChest(Chests.LargeChest);

    /// <summary>
    /// For each level the free reward first, then the pass reward. Profiles store their progress and open rewards by the level's number, so
    /// a challenge can be replaced, but no level ever goes.
    /// </summary>
    public static readonly BattlePassLevels Whole = new(
        new(BPC_KILL_X_ENEMIES, 100, Coins(300), Medium),
        new(BPC_KILL_X_ENEMIES_USING_WEAPON, 150, Gems(5), Coins(1500)),
        new(BPC_KILL_X_ENEMIES_USING_GEAR, 40, Small, Gems(15)),
        new(BPC_KILL_X_ENEMIES, 300, Coins(500), Medium),
        new(BPC_GET_ALL_STARS_IN_X_MISSIONS_IN_A_ROW, 1, Gems(5), Gems(20)), // 5
        new(BPC_KILL_X_ENEMIES_USING_WEAPON, 300, Small, Medium),
        new(BPC_KILL_X_ENEMIES_USING_PARTICULAR_SKILL, 30, Coins(800), Coins(2500), With(Grenade)),
        new(BPC_KILL_X_ENEMIES, 500, Gems(10), Large),
        new(BPC_USE_3_TYPES_OF_GEAR_TO_KILL_X_ENEMIES_DURING_ONE_MISSION, 40, Small, Gems(25)),
        new(BPC_GET_ALL_STARS_IN_X_MISSIONS_IN_A_ROW, 2, Medium, Medium), // 10
        new(BPC_KILL_X_ENEMIES, 600, Coins(1000), Coins(3500)),
        new(BPC_KILL_X_ENEMIES_USING_GEAR, 150, Gems(10), Medium),
        new(BPC_KILL_X_ENEMIES_USING_WEAPON, 120, Small, Gems(25), InEvents),
        new(BPC_KILL_X_ENEMIES_USING_WEAPON, 500, Coins(1200), Medium),
        new(BPC_KILL_X_ENEMIES_USING_PARTICULAR_SKILL, 60, Gems(10), Large, With(VantorSkills.Turret)), // 15
        new(BPC_FINISH_MISSION_WITHOUT_USING_GEAR, 1, Small, Gems(30)),
        new(BPC_KILL_X_ENEMIES, 800, Coins(1500), Coins(5000)),
        new(BPC_KILL_X_ENEMIES_USING_GEAR, 60, Gems(10), Medium, InEvents),
        new(BPC_KILL_X_ENEMIES_USING_WEAPON, 150, Small, Medium, InEvents),
        new(BPC_GET_ALL_STARS_IN_X_MISSIONS_IN_A_ROW, 2, Medium, Gems(30)), // 20
        new(BPC_KILL_X_ENEMIES_USING_WEAPON, 700, Coins(2000), Medium),
        new(BPC_KILL_X_ENEMIES_USING_WEAPON, 200, Gems(10), Large, InEvents),
        new(BPC_USE_3_TYPES_OF_GEAR_TO_KILL_X_ENEMIES_DURING_ONE_MISSION, 80, Small, Coins(6000)),
        new(BPC_KILL_X_ENEMIES_USING_GEAR, 200, Gems(15), Gems(35)),
        new(BPC_KILL_X_ENEMIES, 1000, Coins(2500), Medium), // 25
        new(BPC_FINISH_MISSION_WITHOUT_USING_WEAPON, 1, Small, Medium),
        new(BPC_KILL_X_ENEMIES_USING_PARTICULAR_SKILL, 80, Gems(15), Gems(40), With(Grenade)),
        new(BPC_KILL_X_ENEMIES_USING_WEAPON, 900, Small, Large),
        new(BPC_KILL_X_ENEMIES, 1200, Medium, Large),
        // 30; three in a row would block one player in seven for two weeks.
        new(BPC_GET_ALL_STARS_IN_X_MISSIONS_IN_A_ROW, 2, Large, Gems(100)));

    /// <summary>
    /// The first series. It is short, so that its character comes days before the rank that also brings him. No other pack has him.
    /// </summary>
    public static readonly BattlePassLevels First = new([.. Whole.AllLevels.Take(8)])
    {
        RewardToOverrideLastRewardWith = new PlayerRewardSkill(CharacterChinese) { isAheadOfRank = true },
    };

    private static PlayerReward Coins(int amount) => new PlayerRewardSC(amount);

    private static PlayerReward Gems(int amount) => new PlayerRewardHC(amount);

    private static BattlePassChallengeParameters With(Skill gear) => BattlePassChallengeParameters.Skill(gear.Id);

    internal override void Register() => Resources.Add(BattlePassManager.LaddersPath, static () => new[] { First, Whole });

    internal override void Check(ContentFaults faults)
    {
        for (int i = 0; i < Whole.AllLevels.Count; i++)
        {
            var level = Whole.AllLevels[i];
            faults.CheckText(level.LockitId);
            faults.CheckText(level.PraiseId);
            if (!CanBeDone(level))
            {
                string asked = string.Join(" and ", level.ParametersToMeet.Select(static parameter => parameter.ParamValue));
                faults.Add($"Nobody can do level {i + 1} of the pass: no mission counts {level.Challenge} with {asked}.");
            }
        }
    }

    /// <summary>Tells whether any mission can fulfil the level's challenge.</summary>
    public static bool CanBeDone(BattlePassLevel level) => level.Challenge switch
    {
        >= BPC_WIN_X_DAILY_TOURNAMENTS_IN_EVENTS and <= BPC_WIN_DAILY_EVENT_X_DAYS_IN_A_ROW => false,
        BPC_KILL_X_ENEMIES_USING_PARTICULAR_SKILL => level.ParametersToMeet is [var gear]
            && SkillsDictionary.Values.Any(card =>
                card.Category == SkillCategory.ActiveSkill && gear == BattlePassChallengeParameters.Skill(card.Id)),
        BPC_GET_ALL_STARS_IN_X_MISSIONS_IN_A_ROW =>
            level.ParametersToMeet.All(static asked => asked == BattlePassChallengeParameters.Mission),
        _ => level.ParametersToMeet is [] || level.ParametersToMeet is [var kind]
            && (kind == InEvents || kind == BattlePassChallengeParameters.Mission),
    };
}
