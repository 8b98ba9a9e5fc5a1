namespace Grimsquad.Progression;

/// <summary>Says in English what a challenge asks for, put together from what it names. Settings have each kind of challenge speak the player's language instead.</summary>
internal static class ChallengeTemplates
{
    /// <summary>By the kind of challenge. {0} is its target.</summary>
    private static readonly string[] All =
    [
        "KILL {0} ENEMIES",
        "KILL {0} ENEMIES USING [SKILL_ID] IN [LEVEL_TYPE]",
        "FINISH {0} [LEVEL_TYPE](S) WITHOUT USING WEAPON",
        "FINISH {0} [LEVEL_TYPE](S) WITHOUT USING GEAR",
        "USE 3 TYPES OF GEAR TO KILL {0} ENEMIES",
        "FINISH {0} [LEVEL_TYPE]S WITHOUT EMPTYING MAG IN A WEAPON",
        "FINISH {0} [LEVEL_TYPE] WITHOUT GETTING ANY DAMAGE",
        "GET ALL STARS IN {0} MISSIONS IN A ROW",
        "WIN {0} [GAMEMODE] DAILY TOURNAMENTS IN EVENTS",
        "BE FIRST IN ALL DAILY TOURNAMENTS IN EVENTS DURING SAME DAY",
        "PROMOTE TO [LEAGUE] LEAGUE IN {0} EVENTS",
        "PROMOTE TO [LEAGUE] LEAGUE IN ALL 3 EVENTS",
        "WIN DAILY TOURNAMENT IN EVENTS {0} IN A ROW",
        "KILL {0} ENEMIES USING WEAPON IN [LEVEL_TYPE]",
        "KILL {0} ENEMIES USING ANY GEAR IN [LEVEL_TYPE]",
    ];

    /// <summary>What no level names, in the order in which it goes, and what stands there instead.</summary>
    private static readonly (string part, string instead)[] Unused =
        [("IN [LEVEL_TYPE]", ""), ("[LEVEL_TYPE]", "MISSION"), ("[GAMEMODE]", ""), ("[LEAGUE] LEAGUE", ""), ("USING [SKILL_ID]", "")];

    public static string Describe(BattlePassLevel level)
    {
        string text = All[(int)level.Challenge];
        foreach (var (name, value) in level.ParametersToMeet)
            text = text.Replace($"[{name}]", name == BattlePassChallengeParameters.SkillName ? value.Replace("STATUS_EFFECT_FROZEN", "FREEZING GRENADE") : value);
        foreach (var (part, instead) in Unused)
            text = text.Replace(part, instead);
        return level.IsSingleMissionChallenge ? text + " DURING SINGLE MISSION" : text;
    }
}
