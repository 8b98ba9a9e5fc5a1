using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>
/// The only objective of a live event's mission. It keeps the time and the score, and the spawners of its enemies are on the same object.
/// The <see cref="LiveEventModeController"/> decides what a run is worth.
/// </summary>
public abstract class LiveEventMode : Objective
{
    /// <summary>Ticks of the timer in a second.</summary>
    public const int TIMER_UPDATE_RATE = 100;

    private const float NearGround = 15;
    private const int TriesPerPoint = 20;

    /// <summary>The number of places around the city from which enemies come.</summary>
    public int spawnPointsCount = 1;

    /// <summary>Marks these places, if there is one.</summary>
    public Template? centerGameObject;

    /// <summary>Items that enemies drop in this mode.</summary>
    internal readonly List<FadingPickups> pickups = [];

    private readonly List<EnemySpawner> _spawners = [], _stopped = [];
    private float _timerUpdateTime;
    private int _timer;

    protected static GameData game => GameData.Instance;

    protected LiveEventMode() => objectiveGeneralData.CanSpawnAnywhere = true;

    public Tournament tournament { get; private set; } = null!;

    /// <summary>The definition of the mode.</summary>
    public EventMode kind => EventMode.Of(tournament.gameMode);

    public override string LocalizedObjectiveName => tournament == null ? base.LocalizedObjectiveName : description.Split('\n')[0];

    /// <summary>The task in this tournament or stage. The first line is its title.</summary>
    public string description => tournament.isSpecialTournament ? GetSpecialEventStartDescription() : GetStartDescription();

    /// <summary>The score that the stage requires; 0 for a tournament. For practice, it is the first stage's.</summary>
    public int currentSpecialEventGoal { get; private set; }

    /// <summary>The reward of the stage, as the player was told before; null for a tournament.</summary>
    public CustomReward? stageReward { get; private set; }

    /// <summary>Higher is better, unless the mode is timed.</summary>
    public abstract int GetScore();

    /// <summary>Returns the task in a tournament. The first line is its title.</summary>
    public abstract string GetStartDescription();

    /// <inheritdoc cref="GetStartDescription"/>
    public abstract string GetSpecialEventStartDescription();

    /// <summary>Returns the seconds that have passed, or that are left.</summary>
    public float getActualTime() => (float)_timer / TIMER_UPDATE_RATE;

    /// <summary>Seconds since the mode has started.</summary>
    public float secondsPlayed { get; private set; }

    protected override void objectiveUpdate() => secondsPlayed += Time.delta;

    protected void SetTimer(float seconds) => _timer = (int)MathF.Round(seconds * TIMER_UPDATE_RATE);

    protected void increaseTimer(float deltaTime) => Count(deltaTime, 1);
    protected void decreaseTimer(float deltaTime) => Count(deltaTime, -1);

    /// <summary>Finds places around the finished city from which a path leads to the player.</summary>
    public void calculateSpawnerSpawnPoints(Rect map)
    {
        var points = FindSpawnPoints(map);
        if (centerGameObject != null)
            points.ForEach(point => centerGameObject.Create(point + Vector3.UnitY * 0.05f, parent: sceneObject));
        foreach (var spawner in _spawners)
            spawner.AttachSpawnPoints(points);
    }

    /// <summary>Stops the spawners while a result is shown. A player who revives meets the same waves again.</summary>
    public void toggleEnemySpawners(bool isActive)
    {
        if (!isActive)
            _stopped.AddRange(_spawners.Where(static spawner => spawner.IsSpawnerActive()));
        foreach (var spawner in _stopped)
            spawner.SetSpawnerActive(isActive);
        if (isActive)
            _stopped.Clear();
    }

    protected static string Lines(string text) => text.Replace("\\n", "\n");

    protected override void objectiveAwake()
    {
        tournament = game.run.tournament ?? throw new InvalidOperationException("A mode needs a tournament.");
        if (tournament.isSpecialTournament)
            (currentSpecialEventGoal, stageReward) = (game.GetCurrentStageGoal(), SpecialEvent.reward);
        else if (kind.league == null)
            currentSpecialEventGoal = kind.stageGoals[0];
        sceneObject.GetAllInChildren(_spawners, includeInactive: true);
    }

    private void Count(float deltaTime, int by)
    {
        for (_timerUpdateTime += deltaTime; _timerUpdateTime >= 1f / TIMER_UPDATE_RATE; _timerUpdateTime -= 1f / TIMER_UPDATE_RATE)
            _timer = by > 0 && _timer == int.MaxValue ? _timer : Math.Max(0, _timer + by);
    }

    /// <summary>Finds a place in each equal part of the circle, about three quarters of the way from the middle to the edge.</summary>
    private List<Vector3> FindSpawnPoints(Rect map)
    {
        List<Vector3> points = [];
        var player = Fight.leader!.transform.position;
        float step = 360f / Math.Max(1, spawnPointsCount), first = Chance.Range(0, 359);
        for (int i = 0; points.Count < spawnPointsCount && i < spawnPointsCount * TriesPerPoint; i++)
        {
            var way = Headings.ToDirection(first + step * i + Chance.Range(-step / 8, step / 8));
            var edge = way * Math.Min(map.width / 2 / Math.Max(1e-3f, MathF.Abs(way.X)),
                map.height / 2 / Math.Max(1e-3f, MathF.Abs(way.Z)));
            var place = new Vector3(map.center.X, 0, map.center.Y) + edge / Chance.Range(1.25f, 1.5f) + edge / 8 * Chance.Range(-1f, 1f);
            if (Navigation.TryNearest(place, NearGround, out var ground) && Navigation.Connects(ground, player))
                points.Add(ground);
        }
        return points;
    }
}
