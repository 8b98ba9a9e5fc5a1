namespace Grimsquad.Progression;

/// <summary>
/// The campaign: its chapters and its difficulty. Missions are numbered from 1 over all chapters. After the defined chapters it continues
/// with generated ones of five missions.
/// </summary>
public sealed partial class GalaxyCampaign
{
    private const int GeneratedChapterSize = 5;

    public readonly List<Chapter> Chapters;
    public MultipliersData EasyModeMultipliers = new();

    /// <summary>Chests for stars, ordered by the stars needed. After the last one, its step repeats.</summary>
    public List<StarsRewardChest> ChestRewards = [];

    /// <summary>The factor for experience from kills in live events, by league.</summary>
    public Curve LiveEventLeagueExpMultiplier = new();

    private readonly List<Mission> planets = [];
    private readonly List<int> missionsChapterNumbers = [];

    /// <summary>The number of each chapter's first mission. The last entry is the first mission after the defined chapters.</summary>
    private readonly List<int> chaptersFirstMissionsNumbers = [1];

    private readonly Dictionary<string, int> cityMissionsChapterNumbers = [];

    private readonly Dictionary<EnemyIds, int> _firstMissionsWith = [];

    private static GameData game => GameData.Instance;

    /// <summary>The total number of stars that a chest needs. Chests are counted from 0.</summary>
    public int GetStarsRequired(int chest) => chest < ChestRewards.Count ? ChestRewards[chest].StarsAmount
        : ChestRewards[^1].StarsAmount + (chest - ChestRewards.Count + 1) * (ChestRewards[^1].StarsAmount - ChestRewards[^2].StarsAmount);

    public GalaxyCampaign(params List<Chapter> chapters)
    {
        Chapters = chapters;
        for (int i = 0; i < chapters.Count; i++)
        {
            planets.AddRange(chapters[i].Missions);
            missionsChapterNumbers.AddRange(Enumerable.Repeat(i + 1, chapters[i].Missions.Count));
            chaptersFirstMissionsNumbers.Add(planets.Count + 1);
            var size = chapters[i].GetMapSize();
            for (int place = 0; place < size.x * size.y; place++)
            {
                var at = new Vector2Int(place / size.y, place % size.y);
                if (chapters[i].tileArray[at.x, at.y] is not { } tile)
                    continue;
                tile.position = at;
                if (tile.mission is not { } mission)
                    continue;
                mission.MissionSeed = Utils.getStableHash(mission.id);
                if (!cityMissionsChapterNumbers.TryAdd(mission.id, i + 1))
                    Debug.LogWarning(
                        $"Mission {mission.id} is assigned to more then 1 tile! Conflict found on ({at.x}, {at.y}) in chapter {i + 1}");
            }
        }
        for (int i = 0; i < planets.Count; i++)
            planets[i].MissionSeed = i; // also for those that the city map shows
    }

    private int firstBeyond => chaptersFirstMissionsNumbers[^1];

    public Mission getDefinedMission(int planetNumber) => planets[planetNumber - 1];

    /// <summary>Returns the mission with a number, from 1.</summary>
    public Mission GetMission(int number)
    {
        if (number <= planets.Count)
            return getDefinedMission(number);
        int chapter = GetMissionChapterNumber(number);
        var mission = GenerateMission(chapter, number - GetChapterFirstPlanetNumber(chapter));
        mission.MissionSeed = number - 1;
        return mission;
    }

    /// <summary>The number of the first mission with a kind of enemy, which has to come in some mission.</summary>
    public int GetFirstMissionWith(EnemyIds enemy)
    {
        for (int chapter = 1; !_firstMissionsWith.ContainsKey(enemy); chapter++)
        {
            foreach (var (index, mission) in GetChapter(chapter).Missions.Index())
            {
                foreach (var entry in mission.EasyModeWeights)
                    _firstMissionsWith.TryAdd(entry.EnemyId, GetChapterFirstPlanetNumber(chapter) + index);
            }
        }
        return _firstMissionsWith[enemy];
    }

    public int GetDefinedChaptersAmount() => Chapters.Count;

    /// <summary>The index of a mission in the campaign, from 0; -1 if it only lies on the city map.</summary>
    public int GetMissionIndex(Mission mission) => planets.IndexOf(mission);

    public int GetMissionChapterNumber(int missionNumber) =>
        missionNumber <= missionsChapterNumbers.Count
            ? missionsChapterNumbers[missionNumber - 1]
            : Chapters.Count + 1 + (missionNumber - firstBeyond) / GeneratedChapterSize;

    /// <summary>The chapter of a city map mission; for other missions the last defined chapter.</summary>
    public int GetMissionChapterNumber(Mission mission) => cityMissionsChapterNumbers.GetValueOrDefault(mission.id, Chapters.Count);

    public int GetChapterFirstPlanetNumber(int chapterNumber) =>
        chapterNumber <= Chapters.Count
            ? chaptersFirstMissionsNumbers[chapterNumber - 1]
            : chaptersFirstMissionsNumbers[^2] + GeneratedChapterSize * (chapterNumber - Chapters.Count);

    /// <summary>The number of the locked chapter that a rank will open; 0 if there is none.</summary>
    public int FindChapterOpenedBy(int rank) =>
        1 + Chapters.FindIndex(chapter => chapter.IsLockedByRank() && chapter.RankNeededToUnlock == rank);

    /// <summary>The city map's block with a mission.</summary>
    public CityTile? GetTile(Mission mission) =>
        Chapters.SelectMany(static chapter => chapter.tileArray.Cast<CityTile?>()).FirstOrDefault(tile => tile?.mission?.id == mission.id);

    /// <summary>The number of chapters on the map: the defined ones, or one more than the player has reached.</summary>
    public int GetChaptersAmount()
    {
        int next = game.missions.highest + 2;
        return next >= firstBeyond ? GetMissionChapterNumber(next) + 1 : Chapters.Count;
    }

    /// <summary>The number of the next mission. If the next chapter needs a higher rank, it is the last mission won.</summary>
    public int GetPlayerCurrentMissionNumber()
    {
        int done = game.missionsWon;
        int chapter = GetMissionChapterNumber(done + 1);
        int rankNeeded = chapter <= Chapters.Count ? Chapters[chapter - 1].RankNeededToUnlock : 0;
        int next = rankNeeded > game.Player.progressionClaimedRankNumber ? done : done + 1;
        return Math.Min(next, GetChapterFirstPlanetNumber(GetChaptersAmount() + 1) - 1);
    }
}
