namespace Grimsquad.Progression;

/// <summary>A hand-made mission: its level file and stars.</summary>
public sealed class CampaignMissionConfig
{
    public string levelFilename = "";

    /// <summary>The id of its title.</summary>
    public string TitleId = "";

    /// <summary>The id of its introduction. Without it, the mission shows the hint for its number.</summary>
    public string HintId = "";
    public StarCondition[] starConditions = [];
    public float JoystickMoveAngle = -45;

    /// <summary>The number of supply boxes in the level.</summary>
    public int CampaignDropBoxes => CountBoxes(levelFilename);

    /// <summary>Its index, from 0 to 49, in the repeating part of the campaign.</summary>
    public int CampaignLoopableIndex;

    /// <summary>The mission that replaces it when it returns, on another level in the same town.</summary>
    public CampaignMissionConfig? Again;

    /// <summary>Whether this is a returning mission. It uses the enemies of the mission that it replaces.</summary>
    private bool _isReturn;

    /// <summary>Reads the number of supply boxes from a level file, which has it in its fifth byte.</summary>
    internal static int CountBoxes(string levelFile) =>
        levelFile != "" && Resources.Load<byte[]>(levelFile) is { Length: > 4 } file ? file[4] : 0;

    /// <summary>Creates the mission's definition. It takes what only generated missions have from the one that it replaces.</summary>
    public Mission ToMission(Mission replaced) => new()
    {
        MissionType = MissionType.Campaign,
        levelFile = levelFilename,
        StarsConditionsList = [.. starConditions],
        EasyModeWeights = _isReturn ? replaced.EasyModeWeights : [new WeightedEnemy(EnemyIds.ENEMY_ZOMBIE_PLAIN, 1)],
        BringsOwnDead = _isReturn,
        NewCampaignDropBoxes = CampaignDropBoxes,
        JoystickMoveAngle = JoystickMoveAngle,
        HintId = HintId,
        hunterPoints = replaced.hunterPoints,
        GiantsHitShare = replaced.GiantsHitShare,
    };

    /// <summary>Returns the mission as it returns later: its stars need more health and less time.</summary>
    internal CampaignMissionConfig Harder()
    {
        var harder = (CampaignMissionConfig)(Again ?? this).MemberwiseClone();
        harder._isReturn = true;
        harder.starConditions =
            Array.ConvertAll(starConditions, static star => star.StarConditionScript.Harden(star.StarConditionParam));
        return harder;
    }
}

/// <summary>The hand-made missions, grouped by zone.</summary>
public sealed class CampaignConfig
{
    private const int LoopLength = 50;

    public sealed class CampaignZoneConfig
    {
        public CampaignMissionConfig[] missions = [];
    }

    public CampaignZoneConfig[] zones = [];

    /// <summary>
    /// The mission with an index, counted from 0 over all zones. After the last one, earlier missions return in a
    /// harder form, if settings allow it.
    /// </summary>
    public CampaignMissionConfig? GetMissionConfig(int globalMissionIndex)
    {
        var all = zones.SelectMany(zone => zone.missions);
        if (all.ElementAtOrDefault(globalMissionIndex) is { } defined)
            return defined;
        return SWRVE.GetResourceAttribute("Features", "MixNewOldCampaign", true)
            ? all.FirstOrDefault(mission => mission.CampaignLoopableIndex == globalMissionIndex % LoopLength)?.Harder()
            : null;
    }

    [ExternalOnly]
    public int GetGlobalMissionIndex(int zoneIndex, int localMissionIndex) =>
        zoneIndex >= 0 && zoneIndex < zones.Length && localMissionIndex >= 0 && localMissionIndex < zones[zoneIndex].missions.Length
            ? zones.Take(zoneIndex).Sum(zone => zone.missions.Length) + localMissionIndex
            : -1;
}
