using Grimsquad.Mapgen;
using Grimsquad.Missions;

namespace Grimsquad.Progression;

/// <summary>A hand-made mission: its level file and stars.</summary>
public sealed class CampaignMissionConfig
{
    public string levelFilename = "";

    /// <summary>The id of its name.</summary>
    public string TitleId = "";

    /// <summary>The id of why one is there. Without it the mission has the hint of its number.</summary>
    public string HintId = "";
    public StarCondition[] starConditions = [];
    public float JoystickMoveAngle = -45;

    /// <summary>How many lie in the level.</summary>
    public int CampaignDropBoxes => Level.GetCampaignDropBoxesCount(levelFilename);

    /// <summary>Its place, from 0 to 49, in the loop that the campaign goes on with.</summary>
    public int CampaignLoopableIndex;

    /// <summary>What is played in its place when it comes again, if the setting <c>Campaign.ReturnsAreNew</c> asks for it: another level file in the same town.</summary>
    public CampaignMissionConfig? Again;

    /// <summary>It comes again as another one, and brings the dead of the mission whose place it takes.</summary>
    public bool isReturn { get; private set; }

    /// <summary>The mission for a player who knows the place: stars ask for more health and less time.</summary>
    internal CampaignMissionConfig Harder()
    {
        bool isNew = SWRVE.GetResourceAttribute("Campaign", "ReturnsAreNew", false);
        var harder = (CampaignMissionConfig)(isNew && Again != null ? Again : this).MemberwiseClone();
        harder.isReturn = isNew;
        int seconds = SWRVE.GetResourceAttribute("SecondsOfReturn", harder.levelFilename, 120);
        harder.starConditions = Array.ConvertAll(starConditions, star => star switch
        {
            { StarConditionScript: LifeMaintainStarCondition } => new StarCondition(star.StarConditionScript, "0.75"),
            { StarConditionScript: FinishMissionStarCondition, StarConditionParam: not "" } => new StarCondition(star.StarConditionScript, NumberToStringPool.Get[seconds]),
            _ => new StarCondition(star.StarConditionScript, star.StarConditionParam),
        });
        return harder;
    }
}

/// <summary>The hand-made missions, zone by zone.</summary>
public sealed class CampaignConfig
{
    private const int LoopLength = 50;

    public sealed class CampaignZoneConfig
    {
        public CampaignMissionConfig[] missions = [];
    }

    public CampaignZoneConfig[] zones = [];

    /// <summary>The mission at a place counted from 0 through all zones. Beyond them old ones come again, harder, if they are mixed in.</summary>
    public CampaignMissionConfig? GetMissionConfig(int globalMissionIndex)
    {
        var all = zones.SelectMany(zone => zone.missions);
        if (all.ElementAtOrDefault(globalMissionIndex) is { } defined)
            return defined;
        return SWRVE.GetResourceAttribute("Features", "MixNewOldCampaign", true)
            ? all.FirstOrDefault(mission => mission.CampaignLoopableIndex == globalMissionIndex % LoopLength)?.Harder()
            : null;
    }

    public int GetGlobalMissionIndex(int zoneIndex, int localMissionIndex) =>
        zoneIndex >= 0 && zoneIndex < zones.Length && localMissionIndex >= 0 && localMissionIndex < zones[zoneIndex].missions.Length
            ? zones.Take(zoneIndex).Sum(zone => zone.missions.Length) + localMissionIndex
            : -1;
}
