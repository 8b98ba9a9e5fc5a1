using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Keeps an arrow beside the player, and a path for it, for each open objective.</summary>
public sealed class PathToObjectivesArrowsHandler : Component
{
    private const float RefreshTime = 0.2f;

    /// <summary>The squared distance in metres from a path's end to its target at which it counts as arriving.</summary>
    private const float EndSquared = 10;
    private const float WayToGround = 5;

    /// <summary>Arrows within CoveredWithin degrees get rows of their own, and keep them until they are FreeBeyond degrees apart.</summary>
    private const float CoveredWithin = 40, FreeBeyond = 55;

    /// <summary>The template of an arrow, with an <see cref="IndicatePosition"/>.</summary>
    public Template indicatePositionArrow = null!;

    /// <summary>The template of a mark on the way, for <see cref="WayMarks"/>.</summary>
    public Template wayMark = null!;

    private static MissionRun run => GameData.Instance.run;

    /// <summary>True if arrows lead the way; otherwise footprints do.</summary>
    public static bool isWanted => SWRVE.GetResourceAttribute("Gameplay", "ArrowIndicating", true);

    private readonly List<Objective> currentObjectives = [];
    private readonly List<IndicatePosition> indicateArrowsPool = [];
    private readonly List<GuidedWay> navMeshPathPool = [];

    /// <summary>True while an arrow leads the player.</summary>
    public bool isLeading => indicateArrowsPool.Exists(static arrow => arrow.heading != null);

    private float refreshTimer;

    /// <summary>Seconds that an arrow waits before it appears; null for the usual.</summary>
    private float? _delay;

    /// <summary>Sets the seconds that an arrow waits before it appears.</summary>
    public void SetArrowDelay(float delay)
    {
        _delay = delay;
        indicateArrowsPool.ForEach(arrow => arrow.SetIndicatorDelay(delay));
    }

    public void ResetArrowDelay()
    {
        _delay = null;
        indicateArrowsPool.ForEach(static arrow => arrow.ResetIndicatorDelay());
    }

    /// <summary>Finds all ways anew in the next frame, because an objective now leads somewhere else.</summary>
    public void LookAgain() => refreshTimer = RefreshTime;

    /// <summary>Replaces the content of a list with the open objectives, in their order.</summary>
    internal static void ListActive(List<Objective> into)
    {
        into.Clear();
        foreach (var entry in run.mission?.ObjectivesData ?? [])
        {
            if (entry.Objective.IsObjectiveActive)
                into.Add(entry.Objective);
        }
    }

    protected override void Awake()
    {
        if (!isWanted)
            sceneObject.SetActive(false);
    }

    protected override void Start()
    {
        for (int i = 0; i < run.mission?.ObjectivesData.Count; i++)
        {
            var arrow = indicatePositionArrow.Create(parent: sceneObject).Get<IndicatePosition>()!;
            if (_delay is { } delay)
                arrow.SetIndicatorDelay(delay);
            indicateArrowsPool.Add(arrow);
            navMeshPathPool.Add(arrow.way);
            sceneObject.AddChild("Way").Add<WayMarks>(marks => (marks.mark, marks.arrow) = (wayMark, arrow));
        }
        LevelController.Instance?.briefing.isArrowFor = LeadsTo;
        MissionController.Instance?.ObjectivesStatusChanged += ShowArrows;
        ShowArrows();
    }

    protected override void OnDestroy() => MissionController.Instance?.ObjectivesStatusChanged -= ShowArrows;

    protected override void Update()
    {
        refreshTimer += Time.delta;
        for (int i = 0; i < currentObjectives.Count; i++)
        {
            if (!currentObjectives[i].ShouldShowIndicator)
                indicateArrowsPool[i].SetShouldIndicate(false);
            else if (refreshTimer < RefreshTime || !Refresh(i))
                return;
        }
        refreshTimer = 0;
        SetRows();
    }

    private bool LeadsTo(SceneObject enemy)
    {
        for (int i = 0; i < currentObjectives.Count; i++)
        {
            if (currentObjectives[i].soughtEnemy == enemy && indicateArrowsPool[i].heading != null)
                return true;
        }
        return false;
    }

    private void SetRows()
    {
        for (int i = 0; i < currentObjectives.Count; i++)
        {
            int row = 0;
            while (IsTaken(row, i))
                row++;
            indicateArrowsPool[i].row = row;
        }
    }

    /// <summary>True if an earlier arrow hovers in that row and points nearly the same way.</summary>
    private bool IsTaken(int row, int index)
    {
        var arrow = indicateArrowsPool[index];
        for (int i = 0; i < index; i++)
        {
            var other = indicateArrowsPool[i];
            if (other.row == row && arrow.heading is { } heading && other.heading is { } taken
                && MathF.Abs(Headings.Between(heading, taken)) < (arrow.row == row ? CoveredWithin : FreeBeyond))
                return true;
        }
        return false;
    }

    /// <summary>Finds the path to an objective. Returns false if there is none; the next frame tries again.</summary>
    private bool Refresh(int index)
    {
        var way = navMeshPathPool[index];
        var destination = currentObjectives[index].GetIndicatorDestinationPosition();
        bool isReached = Fight.leader is { } player && Navigation.TryNearest(destination, WayToGround, out var ground)
            && way.Lead(player.transform.position, ground);
        indicateArrowsPool[index].SetShouldIndicate(isReached && Vector3.DistanceSquared(way.end, destination) < EndSquared);
        return isReached;
    }

    private void ShowArrows()
    {
        ListActive(currentObjectives);
        for (int i = 0; i < indicateArrowsPool.Count; i++)
            indicateArrowsPool[i].LeadTo(i < currentObjectives.Count ? currentObjectives[i] : null);
        LookAgain();
    }
}
