using static Grimsquad.Progression.EBattlePassChallengeTypes;

namespace Grimsquad.Progression;

/// <summary>The kinds of challenges. Nothing counts for those of tournaments and leagues, so no series has them.</summary>
public enum EBattlePassChallengeTypes
{
    BPC_KILL_X_ENEMIES,
    BPC_KILL_X_ENEMIES_USING_PARTICULAR_SKILL,
    BPC_FINISH_MISSION_WITHOUT_USING_WEAPON,
    BPC_FINISH_MISSION_WITHOUT_USING_GEAR,
    BPC_USE_3_TYPES_OF_GEAR_TO_KILL_X_ENEMIES_DURING_ONE_MISSION,
    BPC_FINISH_MISSION_WITHOUT_EMPTYING_CLIP,
    BPC_FINISH_MISSION_WITHOUT_GETTING_HIT,
    BPC_GET_ALL_STARS_IN_X_MISSIONS_IN_A_ROW,
    BPC_WIN_X_DAILY_TOURNAMENTS_IN_EVENTS,
    BPC_BE_FIRST_IN_3_DAILY_EVENTS_DURING_SAME_DAY,
    BPC_REACH_LEAGUE_LEVEL_IN_EVENT,
    BPC_REACH_LEAGUE_LEVEL_IN_ALL_EVENTS,
    BPC_WIN_DAILY_EVENT_X_DAYS_IN_A_ROW,
    BPC_KILL_X_ENEMIES_USING_WEAPON,
    BPC_KILL_X_ENEMIES_USING_GEAR,
}

/// <summary>A condition or a fact of a mission: its kind, or the weapon of a kill.</summary>
public readonly record struct BattlePassChallengeParameters(string ParamName, string ParamValue)
{
    private const string SkillName = "SKILL_ID";

    public static readonly BattlePassChallengeParameters Mission = new("LEVEL_TYPE", "MISSION"), Event = new("LEVEL_TYPE", "EVENT");

    /// <summary>The card of the gear that killed.</summary>
    public static BattlePassChallengeParameters Skill(string id) => new(SkillName, id);

    /// <summary>The condition's text within a sentence; empty if the challenge has a sentence of its own.</summary>
    internal string text => ParamName == SkillName ? Localizer.text($"SKILL_{ParamValue}") : "";
}

/// <summary>A level of the battle pass: its challenge, the free reward, and the reward for owners of the pass.</summary>
public sealed class BattlePassLevel(EBattlePassChallengeTypes challenge, int targetValue, PlayerReward basicReward, PlayerReward vipReward,
    params BattlePassChallengeParameters[] parametersToMeet)
{
    public EBattlePassChallengeTypes Challenge { get; } = challenge;
    public int TargetValue { get; } = targetValue;
    public PlayerReward BasicReward { get; } = basicReward;
    public PlayerReward VipReward { get; } = vipReward;
    public IReadOnlyList<BattlePassChallengeParameters> ParametersToMeet { get; } = parametersToMeet;

    /// <summary>Whether it can only be completed in live events.</summary>
    public bool isOfEvents => ParametersToMeet.Contains(BattlePassChallengeParameters.Event);

    /// <summary>Whether a single mission has to reach the target.</summary>
    public bool IsSingleMissionChallenge { get; init; }

    /// <summary>The id of its description. Kinds of missions and a target of one have their own sentences.</summary>
    public string LockitId => Challenge + (isOfEvents ? "_EVENT" : "") + (IsSingleMissionChallenge ? "_AT_ONCE" : "")
        + (TargetValue == 1 ? "_ONCE" : "");

    public string GetDescription() => Tell(LockitId);

    /// <summary>The text shown after its completion.</summary>
    public string GetPraise() => Tell(PraiseId);

    public string PraiseId => $"{Challenge}_DONE";

    /// <summary>Whether a result of a mission counts for this challenge.</summary>
    public bool Accepts(EBattlePassChallengeTypes type, IReadOnlyList<BattlePassChallengeParameters> parameters) =>
        type == Challenge && ParametersToMeet.All(parameters.Contains);

    private string Tell(string textId) =>
        string.Format(Localizer.text(textId), TargetValue, string.Concat(ParametersToMeet.Select(static asked => asked.text)));
}

/// <summary>A series of levels in their order.</summary>
public sealed class BattlePassLevels(params BattlePassLevel[] levels)
{
    public IReadOnlyList<BattlePassLevel> AllLevels { get; } = levels;

    /// <summary>The last reward, for as long as the player lacks its card.</summary>
    public PlayerRewardSkill? RewardToOverrideLastRewardWith { get; init; }
}
