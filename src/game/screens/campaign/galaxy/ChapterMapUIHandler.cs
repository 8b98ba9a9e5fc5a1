using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// One page of the mission map: a chapter's missions from left to right, joined by a path that continues on the next page.
/// </summary>
public sealed class ChapterMapUIHandler : Component
{
    private const int MostMissions = 8;

    /// <summary>Y position at which a notice at the page's edge covers no island.</summary>
    private const float BeneathIslands = -252;

    /// <summary>Space between the outer islands and the page's left and right edges.</summary>
    private const float Margin = 336;

    /// <summary>Height difference between the lowest and the highest island, and the least difference between neighbours.</summary>
    private const float Height = 250, Difference = 150;

    /// <summary>Space at the bottom of the page for the cards and a hint.</summary>
    private const float Foot = 236;

    private static GameData game => GameData.Instance;

    public event Action<Mission, int>? PlanetSelected;
    public event Action<string>? UnavailablePlanetSelected;

    private readonly List<PlanetUIHandler> planetsUIHandlers = [];
    private readonly List<PlanetLinkUIHandler> planetLinks = [];
    private Group _islands = null!;
    private LockedChapterInfoHandler LockedChapterInfo = null!;
    private Vector2 _noticePlace;

    /// <summary>Whether the last island of the previous chapter shows its name, which needs the notice's place.</summary>
    private bool _hasNameBefore;

    public int currentChapterNumber { get; private set; }

    private float width => ((RectTransform)transform).size.X;

    /// <summary>Distance between the first and the last island.</summary>
    private float spread => width - 2 * Margin;

    /// <summary>Distance between the pages of two chapters. It leaves the next chapter's first island in sight.</summary>
    public static float StepFor(float width) => width - 2 * Margin + 312;

    /// <summary>Positions of a chapter's islands relative to the page's centre. They are the same every time.</summary>
    /// <param name="width">Distance between the first and the last island.</param>
    public static Vector2[] GetPlanetsLocalPositions(int chapterNumber, float width)
    {
        int count = game.getCampaign().GetChapterMissionsCount(chapterNumber);
        var positions = new Vector2[count];
        var chance = new Generator(chapterNumber * 1234);
        positions[0].Y = chance.Range(0, Height);
        for (int i = 1; i < count; i++)
        {
            chance.Seed(chapterNumber + 1234 * i);
            float before = positions[i - 1].Y, down = Math.Max(0, before - Difference), up = Math.Max(0, Height - before - Difference);
            bool goesUp = down <= 0 || up > 0 && chance.Range(0, down + up) > down;
            float y = goesUp ? before + Difference + chance.Range(0, up) : before - Difference - chance.Range(0, down);
            positions[i] = new Vector2(width / (count - 1) * i, y);
        }
        var middle = new Vector2(width / 2, positions.Average(static position => position.Y));
        return Array.ConvertAll(positions, position => position - middle);
    }

    /// <summary>Assigns the district's islands to the missions, in an order that depends on the chapter.</summary>
    public static int[] GetCityMiniatures(int chapterNumber, int missionsCount)
    {
        var chance = new Generator(chapterNumber);
        int[] order = [.. Enumerable.Range(0, missionsCount)];
        for (int k = missionsCount; k >= 2; k--)
        {
            int other = chance.Range(0, k);
            (order[k - 1], order[other]) = (order[other], order[k - 1]);
        }
        return order;
    }

    public PlanetUIHandler GetPlanetHandler(int planetNumber) => planetsUIHandlers[planetNumber - 1];

    /// <summary>
    /// Fades the islands by the page's distance from the centre, in pages. The next page's islands are faintly visible at the edge, where
    /// its notice moves into sight unless it would cover the next mission's name.
    /// </summary>
    public void SetDistance(float pages)
    {
        _islands.alpha = pages < 0 ? Math.Max(0, 1 + 1.5f * pages) : 1 - 0.45f * Math.Min(1, pages);
        float aside = Math.Clamp(pages, 0, 1);
        ((RectTransform)LockedChapterInfo.transform).anchoredPosition = Vector2.Lerp(_noticePlace,
            new Vector2(_noticePlace.X - 126, BeneathIslands), aside);
        LockedChapterInfo.sceneObject.SetActive(LockedChapterInfo.isWanted && !(_hasNameBefore && aside > 0.5f));
    }

    public void RefreshChapter() => SetChapter(currentChapterNumber);

    /// <summary>Shows a chapter. The page stays empty if the chapter doesn't exist.</summary>
    public void SetChapter(int chapterNumber)
    {
        currentChapterNumber = chapterNumber;
        var campaign = game.getCampaign();
        bool isThere = chapterNumber >= 1 && chapterNumber <= campaign.GetChaptersAmount();
        sceneObject.SetActive(isThere);
        if (!isThere)
            return;
        var missions = campaign.GetChapter(chapterNumber).Missions;
        int count = Math.Min(MostMissions, missions.Count), first = campaign.GetChapterFirstPlanetNumber(chapterNumber),
            next = campaign.GetPlayerCurrentMissionNumber() - first;
        var positions = GetPlanetsLocalPositions(chapterNumber, spread);
        // The next mission has its name below its island, which needs more room.
        if (next >= 0 && next < count)
            positions[next].Y = Math.Max(positions[next].Y, Foot + PlanetUIHandler.CurrentReach - ((RectTransform)transform).size.Y / 2);
        for (int i = 0; i < MostMissions; i++)
        {
            planetsUIHandlers[i].sceneObject.SetActive(i < count);
            planetLinks[i].sceneObject.SetActive(i < count - 1);
        }
        ShowMissions(missions, first, positions.AsSpan(0, count));
        if (chapterNumber < campaign.GetChaptersAmount())
            JoinNextChapter(planetLinks[count - 1], positions[count - 1]);
        _noticePlace = positions[0] + new Vector2(-10, -210);
        LockedChapterInfo.SetChapter(chapterNumber);
        _hasNameBefore = next == -1 && !game.missions.IsWon(first - 2);
    }

    private void ShowMissions(IReadOnlyList<Mission> missions, int first, ReadOnlySpan<Vector2> positions)
    {
        int[] miniatures = GetCityMiniatures(currentChapterNumber, missions.Count);
        for (int i = 0; i < positions.Length; i++)
        {
            var planet = planetsUIHandlers[i];
            planet.rectTransform.anchoredPosition = positions[i];
            planet.roomAtLeft = positions[i].X + width / 2 + ChaptersScrollView.Left - MenuPanel.Left;
            planet.SetMission(missions[i], first + i, miniatures[i]);
            if (planet.isCurrent)
                planet.transform.SetAsLastSibling(); // its name overlaps its neighbours
            if (i < positions.Length - 1)
                planetLinks[i].Join(positions[i], positions[i + 1], game.isLevelAvailable(first + i));
        }
    }

    /// <summary>Leads the path from the last island to the next chapter's first one, also if a rank still locks that chapter.</summary>
    private void JoinNextChapter(PlanetLinkUIHandler link, Vector2 last)
    {
        var beyond = GetPlanetsLocalPositions(currentChapterNumber + 1, spread)[0] + new Vector2(StepFor(width), 0);
        link.Join(last, beyond, game.getCampaign().GetMissionChapterNumber(game.missionsWon + 1) > currentChapterNumber);
        link.sceneObject.SetActive(true);
    }

    protected override void Awake()
    {
        var islands = sceneObject.AddRect("Islands", Place.Fill());
        _islands = islands.Add<Group>();
        for (int i = 0; i < MostMissions; i++)
            planetLinks.Add(islands.AddRect<PlanetLinkUIHandler>($"PlanetLink {i + 1}", Place.Center(0, 0, 10, 10)));
        for (int i = 0; i < MostMissions; i++)
        {
            var planet = PlanetUIHandler.Add(islands, $"Planet {i + 1}");
            planet.PlanetSelected += (mission, number) => PlanetSelected?.Invoke(mission, number);
            planet.UnavailablePlanetSelected += why => UnavailablePlanetSelected?.Invoke(why);
            planetsUIHandlers.Add(planet);
        }
        LockedChapterInfo = LockedChapterInfoHandler.Add(sceneObject);
    }
}
