using Grimsquad.Content;
using static Grimsquad.Progression.EBattlePassChallengeTypes;

namespace Grimsquad.Progression;

/// <summary>What a level of the pass counts. A day's tournament is won by who is first on its board.</summary>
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

/// <summary>Something that a mission must have, or that it had: its kind, or what killed in it.</summary>
public readonly record struct BattlePassChallengeParameters(string ParamName, string ParamValue)
{
    public const string SkillName = "SKILL_ID", ModeName = "GAMEMODE", LeagueName = "LEAGUE";

    public static readonly BattlePassChallengeParameters Mission = new("LEVEL_TYPE", "MISSION"), Event = new("LEVEL_TYPE", "EVENT");

    /// <summary>The card of the gear that killed.</summary>
    public static BattlePassChallengeParameters Skill(string id) => new(SkillName, id);

    /// <summary>The mode of a tournament.</summary>
    public static BattlePassChallengeParameters Mode(string id) => new(ModeName, id);

    /// <summary>A league that was reached, by its plain name.</summary>
    public static BattlePassChallengeParameters League(string name) => new(LeagueName, name);

    /// <summary>What is said for it in the middle of a sentence; nothing where each has a sentence of its own.</summary>
    internal string text => ParamName switch
    {
        SkillName => Localizer.text($"SKILL_{ParamValue}"),
        ModeName => Localizer.text(ParamValue),
        LeagueName when Leagues.Find(ParamValue) is { } league => Localizer.text(league.nameId),
        _ => "",
    };
}

/// <summary>A challenge, and its rewards: one for everybody, and one for who has bought the pass.</summary>
public sealed class BattlePassLevel(EBattlePassChallengeTypes challenge, int targetValue, PlayerReward basicReward, PlayerReward vipReward, params BattlePassChallengeParameters[] parametersToMeet)
{
    public EBattlePassChallengeTypes Challenge { get; } = challenge;
    public int TargetValue { get; } = targetValue;
    public PlayerReward BasicReward { get; } = basicReward;
    public PlayerReward VipReward { get; } = vipReward;
    public IReadOnlyList<BattlePassChallengeParameters> ParametersToMeet { get; } = parametersToMeet;

    /// <summary>Only live events bring it.</summary>
    public bool isOfEvents => Challenge is >= BPC_WIN_X_DAILY_TOURNAMENTS_IN_EVENTS and <= BPC_WIN_DAILY_EVENT_X_DAYS_IN_A_ROW || ParametersToMeet.Contains(BattlePassChallengeParameters.Event);

    /// <summary>One mission has to reach the target; less than that counts for nothing.</summary>
    public bool IsSingleMissionChallenge { get; init; }

    /// <summary>The text that says what is to be done. Each kind of mission has a sentence of its own, and so has a target of one.</summary>
    public string LockitId => Challenge + (ParametersToMeet.Contains(BattlePassChallengeParameters.Event) ? "_EVENT" : "")
        + (ParametersToMeet.Any(static asked => asked.ParamName == BattlePassChallengeParameters.ModeName) ? "_MODE" : "") + (IsSingleMissionChallenge ? "_AT_ONCE" : "") + (TargetValue == 1 ? "_ONCE" : "");

    public string GetDescription() => Tell(LockitId);

    /// <summary>What is said of it once it is done.</summary>
    public string GetPraise() => Tell(PraiseId);

    public string PraiseId => $"{Challenge}_DONE";

    /// <summary>Whether something that a mission brought is what is asked for.</summary>
    public bool Accepts(EBattlePassChallengeTypes type, IReadOnlyList<BattlePassChallengeParameters> parameters) =>
        type == Challenge && ParametersToMeet.All(parameters.Contains);

    private string Tell(string textId) => string.Format(Localizer.text(textId), TargetValue, string.Concat(ParametersToMeet.Select(static asked => asked.text)));
}

/// <summary>A ladder: its levels, in the order in which they are done.</summary>
public sealed class BattlePassLevels(params BattlePassLevel[] levels)
{
    public IReadOnlyList<BattlePassLevel> AllLevels { get; } = levels;

    /// <summary>The pass's last reward, for as long as the player lacks that card.</summary>
    public PlayerRewardSkill? RewardToOverrideLastRewardWith { get; init; }
}
