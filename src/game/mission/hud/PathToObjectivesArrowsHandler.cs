namespace Grimsquad.Missions;

/// <summary>Keeps an arrow by the player for each objective that can be done now, and a path for each arrow.</summary>
public sealed class PathToObjectivesArrowsHandler : Component
{
    private const float RefreshTime = 0.2f;

    /// <summary>A path counts as leading there if it ends so near; squared.</summary>
    private const float EndSquared = 10;
    private const float WayToGround = 5;

    /// <summary>Arrows within so many degrees cover each other, and stay in their rows until they are farther apart.</summary>
    private const float CoveredWithin = 40, FreeBeyond = 55;

    /// <summary>Has an <see cref="IndicatePosition"/>.</summary>
    public Template indicatePositionArrow = null!;

    /// <summary>Whether arrows lead the way, or else footprints.</summary>
    public static bool isWanted => SWRVE.GetResourceAttribute("Gameplay", "ArrowIndicating", true);

    private readonly List<Objective> currentObjectives = [];
    private readonly List<IndicatePosition> indicateArrowsPool = [];
    private readonly List<List<Vector3>> navMeshPathPool = [];
    private readonly List<Vector3> _found = [];

    private float refreshTimer;

    /// <summary>How long an arrow waits before it shows.</summary>
    public void SetArrowDelay(float delay) => indicateArrowsPool.ForEach(arrow => arrow.SetIndicatorDelay(delay));

    public void ResetArrowDelay() => indicateArrowsPool.ForEach(static arrow => arrow.ResetIndicatorDelay());

    /// <summary>Adds the objectives that can be done now to an emptied list, in their order.</summary>
    internal static void ListActive(List<Objective> into)
    {
        into.Clear();
        foreach (var entry in GameData.Instance.GetCurrentMission()?.ObjectivesData ?? [])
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
        for (int i = 0; i < GameData.Instance.GetCurrentMission()?.ObjectivesData.Count; i++)
        {
            var arrow = indicatePositionArrow.Create(parent: sceneObject).Get<IndicatePosition>()!;
            List<Vector3> path = [];
            arrow.SetNavMeshPath(path);
            indicateArrowsPool.Add(arrow);
            navMeshPathPool.Add(path);
        }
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

    /// <summary>Whether one of the arrows before it hovers in that row and leads nearly the same way.</summary>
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

    /// <summary>False if there is no way at all; it is tried again in the next frame.</summary>
    private bool Refresh(int index)
    {
        var path = navMeshPathPool[index];
        var destination = currentObjectives[index].GetIndicatorDestinationPosition();
        _found.Clear();
        if (LevelController.Instance?.player is { } player && Navigation.TryNearest(destination, WayToGround, out var ground))
            Navigation.FindPath(player.transform.position, ground, _found);
        path.Clear();
        path.AddRange(_found);
        indicateArrowsPool[index].SetShouldIndicate(LeadsTo(path, destination));
        return path.Count > 0;
    }

    private static bool LeadsTo(List<Vector3> path, Vector3 destination) =>
        path.Count > 0 && Vector3.DistanceSquared(path[^1], destination) < EndSquared;

    private void ShowArrows()
    {
        ListActive(currentObjectives);
        for (int i = 0; i < indicateArrowsPool.Count; i++)
        {
            bool isUsed = i < currentObjectives.Count;
            indicateArrowsPool[i].sceneObject.SetActive(isUsed);
            if (isUsed)
                indicateArrowsPool[i].SetArrowColor(currentObjectives[i].ObjectiveColor);
        }
    }
}
