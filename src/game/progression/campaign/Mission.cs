using Grimsquad.Presentation;

namespace Grimsquad.Progression;

public enum MissionType { Campaign, LiveEvent }

/// <summary>An enemy in a mission's mix, with its relative frequency.</summary>
public readonly record struct WeightedEnemy(EnemyIds EnemyId, float Weight, bool Elite = false);

/// <summary>The definition of a mission in the campaign or an event.</summary>
public sealed class Mission
{
    /// <summary>The key of its saved progress. City map missions derive their seed from it.</summary>
    public string id = "";

    public MissionType MissionType;

    /// <summary>The file of its hand-made level; empty for a generated city.</summary>
    public string levelFile = "";

    public List<ObjectiveData> ObjectivesData = [];

    /// <summary>The order in which objectives open.</summary>
    public List<ObjectiveDependency> ObjectivesDependencies = [];

    /// <summary>Up to three conditions; each star's number is its index here.</summary>
    public List<StarCondition> StarsConditionsList = [];

    public WeightedEnemy[] EasyModeWeights = [];

    public DayTimeConfig DayTimeConfig = DayTimes.Day;

    /// <summary>Whether the time of day is drawn at random.</summary>
    public bool RandomDayTime;
    public DayTimeConfig[] DayTimeConfigsToChooseFrom = [];

    /// <summary>The time of day that was chosen for the current mission.</summary>
    public DayTimeConfig DayTimeConfigToPick = DayTimes.Day;

    /// <summary>The id of its title. Without it, the first objective's name is the title.</summary>
    public string TitleId = "";

    /// <summary>The id of its hint.</summary>
    public string HintId = "";

    /// <summary>The hunter points, before the difficulty's factor.</summary>
    public int hunterPoints;

    /// <summary>The number of supply boxes; 0 draws a number, a negative value means none.</summary>
    public int NewCampaignDropBoxes;

    /// <summary>
    /// The seed for the number of supply boxes: in play and in the mission's popup, its index in the campaign, from 0. Missions that only
    /// lie on the city map get one from their id.
    /// </summary>
    public int MissionSeed;

    /// <summary>The player's landing tile in a generated city; (0, 0) is random.</summary>
    [ExternalOnly] public Vector2Int PlayerGridSpawnPoint;

    /// <summary>The tiles of the objectives; without them they are random.</summary>
    public Vector2Int[] ObjectivesGridSpawnPoints = [];

    /// <summary>Whether the mission replaces the enemies of its hand-made level by its own.</summary>
    public bool BringsOwnDead;

    /// <summary>The character that the mission is made for. That character deals double damage in it.</summary>
    public CharacterIds preferedCharacter = CharacterIds.CHARACTER_NONE;

    /// <summary>The share of full health that a giant's special attack costs people who stay in its ring or lane.</summary>
    public float GiantsHitShare = UsualGiantsHitShare;

    internal const float UsualGiantsHitShare = 0.2f;

    /// <summary>The angle between the stick's directions and the map's, in degrees.</summary>
    public float JoystickMoveAngle = -45;

    /// <summary>The number of supply boxes on the map.</summary>
    public int CampaignDropBoxes =>
        MissionType == MissionType.LiveEvent ? 0
        : NewCampaignDropBoxes >= 1 ? NewCampaignDropBoxes
        : randomDropBoxesCount();

    /// <summary>The objects of its objectives, once they are created.</summary>
    public IEnumerable<SceneObject> objectiveObjects =>
        ObjectivesData.Select(static entry => entry.ObjectiveGameObject).OfType<SceneObject>();

    /// <summary>The mission's title.</summary>
    public string GetTitle() =>
        TitleId != "" ? Localizer.text(TitleId) : ObjectivesData.Count > 0 ? ObjectivesData[0].ObjectiveDataAsset.Describe() : "";

    /// <summary>
    /// The headline of its results: one of an objective, or a general one if no objective has any. The objectives and the headlines of each
    /// take turns every five missions, since the same task hardly ever comes twice in between. So players seldom see one again soon.
    /// </summary>
    /// <param name="missionsBefore">The number of missions before this one.</param>
    public string GetHeadline(int missionsBefore)
    {
        string[][] choices = [.. ObjectivesData.Select(static entry => entry.ObjectiveDataAsset.GetHeadlines())
            .Where(static headlines => headlines.Length > 0).DefaultIfEmpty(Localizer.text("SUMMARY_WON").Split('|'))];
        int turn = missionsBefore / 5;
        string[] headlines = choices[turn % choices.Length];
        return headlines[turn % headlines.Length];
    }

    /// <summary>Returns a copy to play, so that changes to objectives don't affect the definition.</summary>
    public Mission ForPlay()
    {
        var played = (Mission)MemberwiseClone();
        played.ObjectivesData = ObjectivesData.ConvertAll(static entry => entry.Copy());
        return played;
    }

    private int randomDropBoxesCount()
    {
        int five = Weight("FiveChestsWeight", 10), four = Weight("FourChestsWeight", 15), three = Weight("ThreeChestsWeight", 35),
            two = Weight("TwoChestsWeight", 40);
        int draw = new Generator(MissionSeed).Range(0, five + four + three + two);
        // The limits are included. So with weights of 10, 15, 35 and 40, five boxes come in 11 % of the missions and two in 39 %.
        return draw <= five ? 5 : draw <= five + four ? 4 : draw <= five + four + three ? 3 : 2;

        static int Weight(string attribute, int value) => SWRVE.GetResourceAttribute("CampaignDropBoxes", attribute, value);
    }
}
