namespace Grimsquad.Missions;

/// <summary>What must be done for a star. One object serves all missions that ask for it, with a parameter each.</summary>
public abstract class StarConditionScript;

/// <summary>Ends the mission, within the parameter's seconds if there is one.</summary>
public sealed class FinishMissionStarCondition : StarConditionScript;

/// <summary>Ends the mission within the parameter's seconds.</summary>
public sealed class FinishMissionInGivenTimeStarCondition : StarConditionScript;

/// <summary>Kills as many as the parameter says.</summary>
public sealed class KillXEnemiesStarCondition : StarConditionScript;

/// <summary>Never falls below the parameter's share of the health.</summary>
public sealed class LifeMaintainStarCondition : StarConditionScript;

/// <summary>A star of a mission: its condition and that condition's parameter.</summary>
public sealed class StarCondition(StarConditionScript script, string parameter)
{
    public StarConditionScript StarConditionScript = script;
    public string StarConditionParam = parameter;
}
