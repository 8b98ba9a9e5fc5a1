using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Events;

/// <summary>
/// The one objective of a live event's mission. It keeps the time and the score; the spawners that bring its enemies stand on the same
/// object. What it is worth is up to the <see cref="LiveEventModeController"/>.
/// </summary>
public abstract class LiveEventMode : Objective
{
    /// <summary>Ticks of its timer in a second.</summary>
    public const int TIMER_UPDATE_RATE = 100;

    private const float NearGround = 15;
    private const int TriesPerPoint = 20;

    /// <summary>From how many places around the city its enemies come.</summary>
    public int spawnPointsCount = 1;

    /// <summary>What marks these places, if anything does.</summary>
    public Template? centerGameObject;

    /// <summary>How hard they hit, over the player's rank.</summary>
    public Curve damageByRank = new((0, 1));

    /// <summary>What the dead leave in this mode.</summary>
    internal readonly List<FadingPickups> pickups = [];

    private readonly List<EnemySpawner> _spawners = [], _stopped = [];
    private float _timerUpdateTime;
    private int _timer;

    protected LiveEventMode() => objectiveGeneralData.CanSpawnAnywhere = true;

    public Tournament tournament { get; private set; } = null!;

    /// <summary>What goes for it.</summary>
    public EventMode kind => EventMode.Of(tournament.gameMode);

    public override string LocalizedObjectiveName => tournament == null ? base.LocalizedObjectiveName : description.Split('\n')[0];

    /// <summary>What is to be done in this tournament or stage; the first line is its title.</summary>
    public string description => tournament.isSpecialTournament ? GetSpecialEventStartDescription() : GetStartDescription();

    /// <summary>The score that the stage asks for; 0 for a tournament.</summary>
    public int currentSpecialEventGoal { get; private set; }

    /// <summary>Higher is better, unless the mode is timed.</summary>
    public abstract int GetScore();

    /// <summary>Says before it begins what is to be done; the first line is its title.</summary>
    public abstract string GetStartDescription();

    /// <inheritdoc cref="GetStartDescription"/>
    public abstract string GetSpecialEventStartDescription();

    /// <summary>In seconds: what has passed, or what is left.</summary>
    public float getActualTime() => (float)_timer / TIMER_UPDATE_RATE;

    /// <summary>From when it could be done on.</summary>
    public float secondsPlayed { get; private set; }

    protected override void objectiveUpdate() => secondsPlayed += Time.delta;

    protected void SetTimer(float seconds) => _timer = (int)MathF.Round(seconds * TIMER_UPDATE_RATE);

    protected void increaseTimer(float deltaTime) => Count(deltaTime, 1);
    protected void decreaseTimer(float deltaTime) => Count(deltaTime, -1);

    /// <summary>Once the city is there: finds places around it from which one can walk to the player.</summary>
    public void calculateSpawnerSpawnPoints(Rect map)
    {
        var points = FindSpawnPoints(map);
        if (centerGameObject != null)
            points.ForEach(point => centerGameObject.Create(point + Vector3.UnitY * 0.05f, parent: sceneObject));
        foreach (var spawner in _spawners)
            spawner.AttachSpawnPoints(points);
    }

    /// <summary>Nobody comes while a result is shown. Whoever gets up meets those again that were on their way.</summary>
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
        tournament = GameData.Instance.getSessionTournament() ?? throw new InvalidOperationException("A mode needs a tournament.");
        if (tournament.isSpecialTournament)
            currentSpecialEventGoal = GameData.Instance.GetCurrentStageGoal();
        sceneObject.GetAllInChildren(_spawners, includeInactive: true);
    }

    private void Count(float deltaTime, int by)
    {
        for (_timerUpdateTime += deltaTime; _timerUpdateTime >= 1f / TIMER_UPDATE_RATE; _timerUpdateTime -= 1f / TIMER_UPDATE_RATE)
            _timer = by > 0 && _timer == int.MaxValue ? _timer : Math.Max(0, _timer + by);
    }

    /// <summary>One in each equal part of the circle, about three quarters of the way from the middle to the edge.</summary>
    private List<Vector3> FindSpawnPoints(Rect map)
    {
        List<Vector3> points = [];
        var player = LevelController.Instance!.player!.transform.position;
        float step = 360f / Math.Max(1, spawnPointsCount), first = Chance.Range(0, 359);
        for (int i = 0; points.Count < spawnPointsCount && i < spawnPointsCount * TriesPerPoint; i++)
        {
            var way = Headings.ToDirection(first + step * i + Chance.Range(-step / 8, step / 8));
            var edge = way * Math.Min(map.width / 2 / Math.Max(1e-3f, MathF.Abs(way.X)), map.height / 2 / Math.Max(1e-3f, MathF.Abs(way.Z)));
            var place = new Vector3(map.center.X, 0, map.center.Y) + edge / Chance.Range(1.25f, 1.5f) + edge / 8 * Chance.Range(-1f, 1f);
            if (Navigation.TryNearest(place, NearGround, out var ground) && Paths.Lead(ground, player))
                points.Add(ground);
        }
        return points;
    }
}
