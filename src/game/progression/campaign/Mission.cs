using Grimsquad.Missions;

namespace Grimsquad.Progression;

public enum MissionType { Campaign, LiveEvent }

/// <summary>An enemy of a mission's mix and how often it comes, in relation to the others.</summary>
public readonly record struct WeightedEnemy(EnemyIds EnemyId, float Weight, bool Elite = false);

/// <summary>A mission as the campaign or an event defines it.</summary>
public sealed class Mission
{
    /// <summary>The key of its saved progress; a city-map mission's seed comes from it.</summary>
    public string id = "";

    public MissionType MissionType;
    public List<ObjectiveData> ObjectivesData = [];

    /// <summary>Up to three; a star's index is its place.</summary>
    public List<StarCondition> StarsConditionsList = [];

    public WeightedEnemy[] EasyModeWeights = [];

    /// <summary>Before the campaign's difficulty.</summary>
    public int hunterPoints;

    /// <summary>How many drop boxes there are; 0 lets them be drawn.</summary>
    public int NewCampaignDropBoxes;

    /// <summary>Between the stick's directions and the map's, in degrees.</summary>
    public float JoystickMoveAngle = -45;
}
