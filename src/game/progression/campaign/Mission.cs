using Grimsquad.Missions;
using Grimsquad.Presentation;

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

    /// <summary>What must be done before what.</summary>
    public List<ObjectiveDependency> ObjectivesDependencies = [];

    /// <summary>Up to three; a star's index is its place.</summary>
    public List<StarCondition> StarsConditionsList = [];

    public WeightedEnemy[] EasyModeWeights = [];

    public DayTimeConfig DayTimeConfig = DayTimes.Day;

    /// <summary>Takes one of the times below instead, by chance.</summary>
    public bool RandomDayTime;
    public DayTimeConfig[] DayTimeConfigsToChooseFrom = [];

    /// <summary>The time chosen when the mission began.</summary>
    public DayTimeConfig DayTimeConfigToPick = DayTimes.Day;

    /// <summary>The id of a name of its own; the first thing to do stands for others.</summary>
    public string TitleId = "";

    /// <summary>The id of a text that helps with it.</summary>
    public string HintId = "";

    /// <summary>Before the campaign's difficulty.</summary>
    public int hunterPoints;

    /// <summary>How many drop boxes there are; 0 lets them be drawn, and below it there are none.</summary>
    public int NewCampaignDropBoxes;

    /// <summary>Fixes the draw of the drop boxes.</summary>
    public int MissionSeed;

    /// <summary>The tile of a generated city that the player lands on; (0, 0) leaves it to chance.</summary>
    public Vector2Int PlayerGridSpawnPoint;

    /// <summary>A tile for each place that the objectives need; none leave them to chance.</summary>
    public Vector2Int[] ObjectivesGridSpawnPoints = [];

    /// <summary>It is played on a hand-made level, whose dead make way for those of its mix.</summary>
    public bool BringsOwnDead;

    /// <summary>Who it is made for; he hits twice as hard in it.</summary>
    public CharacterIds preferedCharacter = CharacterIds.CHARACTER_NONE;

    /// <summary>Between the stick's directions and the map's, in degrees.</summary>
    public float JoystickMoveAngle = -45;

    /// <summary>How many drop boxes lie on the map: the same each time it is asked.</summary>
    public int CampaignDropBoxes => MissionType == MissionType.LiveEvent || NewCampaignDropBoxes < 0 ? 0 : NewCampaignDropBoxes >= 1 ? NewCampaignDropBoxes : randomDropBoxesCount();

    /// <summary>What it is about, in a few words.</summary>
    public string GetTitle() => TitleId != "" ? Localizer.text(TitleId) : ObjectivesData.Count > 0 ? ObjectivesData[0].ObjectiveDataAsset.Describe() : "";

    /// <summary>The places that its objectives, which must be in play, need on the map.</summary>
    public int GetRequiredSpawnPoints() => ObjectivesData.Sum(static entry => entry.Objective.GetRequiredPlacesCount());

    /// <summary>The mission as it is played: what happens to its objectives leaves the definition as it is.</summary>
    public Mission ForPlay()
    {
        var played = (Mission)MemberwiseClone();
        played.ObjectivesData = ObjectivesData.ConvertAll(static entry => entry.Copy());
        return played;
    }

    private int randomDropBoxesCount()
    {
        int five = Weight("FiveChestsWeight", 10), four = Weight("FourChestsWeight", 15), three = Weight("ThreeChestsWeight", 35), two = Weight("TwoChestsWeight", 40);
        int draw = new Generator(MissionSeed).Range(0, five + four + three + two);
        return draw <= five ? 5 : draw <= five + four ? 4 : draw <= five + four + three ? 3 : 2;

        static int Weight(string attribute, int value) => SWRVE.GetResourceAttribute("CampaignDropBoxes", attribute, value);
    }
}
