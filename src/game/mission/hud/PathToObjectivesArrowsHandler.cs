using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Keeps an arrow beside the player, and a path for it, for each open objective.</summary>
public sealed class PathToObjectivesArrowsHandler : Component
{
    private const float RefreshTime = 0.2f;

    /// <summary>The squared distance in metres from a path's end to its target at which it counts as arriving.</summary>
    private const float EndSquared = 10;
    private const float WayToGround = 5;

    /// <summary>
    /// When another way becomes a little shorter, an arrow would turn to and fro. So it only turns by more degrees than this after the
    /// other way has been the shorter one for some seconds, and by so many metres and such a share of its length.
    /// </summary>
    private const float SharpTurn = 25, SettledSeconds = 1, Advantage = 5, AdvantageShare = 0.2f;

    /// <summary>A corner counts as within sight if a straight walk ends this many metres from it at most.</summary>
    private const float Graze = 0.5f;

    /// <summary>Arrows within CoveredWithin degrees get rows of their own, and keep them until they are FreeBeyond degrees apart.</summary>
    private const float CoveredWithin = 40, FreeBeyond = 55;

    /// <summary>The template of an arrow, with an <see cref="IndicatePosition"/>.</summary>
    public Template indicatePositionArrow = null!;

    private static MissionRun run => GameData.Instance.run;

    /// <summary>True if arrows lead the way; otherwise footprints do.</summary>
    public static bool isWanted => SWRVE.GetResourceAttribute("Gameplay", "ArrowIndicating", true);

    private readonly List<Objective> currentObjectives = [];
    private readonly List<IndicatePosition> indicateArrowsPool = [];
    private readonly List<List<Vector3>> navMeshPathPool = [];
    private readonly List<Vector3> _found = [];

    /// <summary>For each arrow, the time when it turns to another way; infinite while it has none.</summary>
    private readonly List<float> _turnsAt = [];

    private float refreshTimer;

    /// <summary>Sets the seconds that an arrow waits before it appears.</summary>
    public void SetArrowDelay(float delay) => indicateArrowsPool.ForEach(arrow => arrow.SetIndicatorDelay(delay));

    public void ResetArrowDelay() => indicateArrowsPool.ForEach(static arrow => arrow.ResetIndicatorDelay());

    /// <summary>Replaces the content of a list with the open objectives, in their order.</summary>
    internal static void ListActive(List<Objective> into)
    {
        into.Clear();
        foreach (var entry in run.data.mission?.ObjectivesData ?? [])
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
        for (int i = 0; i < run.data.mission?.ObjectivesData.Count; i++)
        {
            var arrow = indicatePositionArrow.Create(parent: sceneObject).Get<IndicatePosition>()!;
            List<Vector3> path = [];
            arrow.SetNavMeshPath(path);
            indicateArrowsPool.Add(arrow);
            navMeshPathPool.Add(path);
            _turnsAt.Add(0);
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
        var path = navMeshPathPool[index];
        var destination = currentObjectives[index].GetIndicatorDestinationPosition();
        _found.Clear();
        if (LevelController.Instance?.player is { } player && Navigation.TryNearest(destination, WayToGround, out var ground))
            Navigation.FindPath(player.transform.position, ground, _found);
        if (!LeadsTo(path, destination) || !KeepsWay(index, path))
        {
            path.Clear();
            path.AddRange(_found);
        }
        indicateArrowsPool[index].SetShouldIndicate(LeadsTo(path, destination));
        return path.Count > 0;
    }

    /// <summary>Whether an arrow stays with its way for now, although another one has been found.</summary>
    private bool KeepsWay(int index, List<Vector3> path)
    {
        if (path.Count == 0 || _found.Count == 0)
            return false;
        path[0] = _found[0]; // where the player is now
        while (path.Count > 2 && IsStraight(path[0], path[2]))
            path.RemoveAt(1); // he has passed this corner
        bool isSharp = IndicatePosition.FindWay(path, path[0]) is { } old && IndicatePosition.FindWay(_found, path[0]) is { } next
            && MathF.Abs(Headings.Between(old, next)) > SharpTurn;
        if (isSharp && float.IsInfinity(_turnsAt[index]))
            _turnsAt[index] = Time.now + SettledSeconds;
        if (isSharp && (Time.now < _turnsAt[index] || Rejoins(path) && IsAboutAsGood(path)))
            return true;
        _turnsAt[index] = float.PositiveInfinity;
        return false;
    }

    /// <summary>Leads a way around what has come between the player and its next corner. Returns false if it can't.</summary>
    private static bool Rejoins(List<Vector3> path)
    {
        if (IsStraight(path[0], path[1]))
            return true;
        if (!Paths.Lead(path[0], path[1]))
            return false;
        path.InsertRange(1, Paths.corners[1..^1]);
        return true;
    }

    private bool IsAboutAsGood(List<Vector3> path)
    {
        float found = Paths.LengthOf(_found);
        return Paths.LengthOf(path) < found + MathF.Max(Advantage, found * AdvantageShare);
    }

    private static bool IsStraight(Vector3 from, Vector3 to) =>
        !Navigation.Raycast(from, to, out var end) || Vector3.Distance(end, to) < Graze;

    private static bool LeadsTo(List<Vector3> path, Vector3 destination) =>
        path.Count > 0 && Vector3.DistanceSquared(path[^1], destination) < EndSquared;

    private void ShowArrows()
    {
        ListActive(currentObjectives);
        for (int i = 0; i < indicateArrowsPool.Count; i++)
        {
            bool isUsed = i < currentObjectives.Count;
            _turnsAt[i] = 0; // it may have got another objective
            indicateArrowsPool[i].sceneObject.SetActive(isUsed);
            if (isUsed)
                indicateArrowsPool[i].SetArrowColor(currentObjectives[i].ObjectiveColor);
        }
    }
}
