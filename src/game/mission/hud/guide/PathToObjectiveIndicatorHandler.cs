using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Footprints that run along the way to each objective, again and again. They are there only if
/// <see cref="PathToObjectivesArrowsHandler.isWanted"/> is false.
/// </summary>
public sealed class PathToObjectiveIndicatorHandler : Component
{
    private const float WayToGround = 5, Lifetime = 1.2f;

    /// <summary>The print of a right foot that points along z.</summary>
    public Template footParticle = null!;

    /// <summary>Prints in a trail, and the number of trails.</summary>
    [SetOutside] public int maxParticlesCount = 10, poolContainersCount = 3;
    [SetOutside] public float distanceBetweenParticles = 1.75f, particleYOffset = 0.1f, delayBetweenParticles = 0.1f;

    /// <summary>The size of the first print, and how much each further one grows.</summary>
    [SetOutside] public float baseSize = 1.25f, sizeModifier = 0.1f;

    private readonly List<Objective> currentObjectives = [];
    private readonly List<Vector3> navMeshPath = [];
    private SceneObject[][] _trails = [];
    private float refreshTimer, refreshTime = 2;

    protected override void Awake()
    {
        if (PathToObjectivesArrowsHandler.isWanted)
            sceneObject.SetActive(false);
    }

    protected override void Start()
    {
        _trails = [.. Enumerable.Range(0, poolContainersCount)
            .Select(_ => Enumerable.Range(0, maxParticlesCount).Select(_ => footParticle.Create(parent: sceneObject)).ToArray())];
        foreach (var print in _trails.SelectMany(static trail => trail))
            print.transform.localScale = Vector3.Zero;
        MissionController.Instance!.ObjectivesStatusChanged += ListObjectives;
        ListObjectives();
    }

    protected override void OnDestroy() => MissionController.Instance?.ObjectivesStatusChanged -= ListObjectives;

    protected override void Update()
    {
        refreshTimer += Time.delta;
        if (refreshTimer < refreshTime || Fight.leader is not { } player)
            return;
        refreshTimer = refreshTime = 0;
        for (int i = 0; i < currentObjectives.Count && i < _trails.Length; i++)
        {
            if (currentObjectives[i].ShouldShowIndicator
                && Navigation.TryNearest(currentObjectives[i].GetIndicatorDestinationPosition(), WayToGround, out var ground)
                && Navigation.FindPath(player.transform.position, ground, navMeshPath) is PathStatus.Complete or PathStatus.Partial)
                Show(_trails[i], LayOut(_trails[i]));
        }
    }

    /// <summary>Shows one trail for each open objective.</summary>
    private void ListObjectives()
    {
        PathToObjectivesArrowsHandler.ListActive(currentObjectives);
        for (int i = 0; i < _trails.Length; i++)
        {
            foreach (var print in _trails[i])
                print.SetActive(i < currentObjectives.Count);
        }
    }

    /// <summary>Places prints along the path and returns their number. The rest of each leg stays empty.</summary>
    private int LayOut(SceneObject[] trail)
    {
        int count = 0;
        for (int i = 1; i < navMeshPath.Count; i++)
        {
            Vector3 from = navMeshPath[i - 1], way = navMeshPath[i] - from;
            float length = way.Length();
            for (float at = distanceBetweenParticles; at <= length && count < trail.Length; at += distanceBetweenParticles)
            {
                var print = trail[count++].transform;
                print.position = from + way / length * at + new Vector3(0, particleYOffset, 0);
                print.rotation = Headings.Look(way);
            }
        }
        return count;
    }

    private void Show(SceneObject[] trail, int count)
    {
        for (int i = 0; i < count; i++)
        {
            var print = trail[i].transform;
            float size = baseSize + sizeModifier * i;
            var whole = new Vector3(i % 2 == 0 ? size : -size, size, size);
            Tweens.Kill(print);
            Tween.Float(0, 1, Lifetime, share => print.localScale = whole * MathF.Sin(share * MathF.PI))
                .SetDelay(delayBetweenParticles * (i + 1))
                .SetTarget(print);
        }
        refreshTime = Math.Max(delayBetweenParticles * (count - 1) + Lifetime + 0.1f, refreshTime);
    }
}
