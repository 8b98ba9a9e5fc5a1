using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>
/// Kill a number of enemies. Kills by the whole squad count, and the counter at the top of the screen shows them. While none of the enemies
/// that count is in the picture, an arrow leads to the nearest one.
/// </summary>
public abstract class KillObjective : Objective
{
    private const float LookSeconds = 0.5f;

    public int enemiesToKill = 10;

    protected int killCount;

    private readonly List<SceneObject> _watched = [];
    private readonly ArrowGoal _goal = new();
    private float _nextLook;

    public override bool ShouldUseTypeWriter => false;
    public override string LocalizedObjectiveName => string.Format(Localizer.text(ObjectiveName), enemiesToKill);

    public override Vector3 GetIndicatorDestinationPosition() =>
        (_goal.chosen.IsAlive() ? _goal.chosen : playerGameObject ?? sceneObject).transform.position;

    internal override SceneObject? soughtEnemy => _goal.chosen;

    protected override void objectiveAwake()
    {
        SpawnerUtils.EnemySpawned += Watch;
        useTopCounter();
    }

    protected override void objectiveUpdate()
    {
        if (Time.now < _nextLook || playerGameObject is not { } player)
            return;
        _nextLook = Time.now + LookSeconds;
        ShouldShowIndicator = !IsAnyInPicture(player.transform.position) && FindNearest(player.transform.position);
    }

    protected override float updateObjectiveProgress() => (float)killCount / enemiesToKill;

    protected override (string text, Color color) counterNote => (Localizer.text("COUNTER_KILLED"), Look.Bone);
    protected override void updateTopCounter() => writeTopCounter(Count(killCount, enemiesToKill));

    /// <summary>True if the deaths of enemies that appear now should be counted.</summary>
    protected virtual bool watches => true;

    private bool IsAnyInPicture(Vector3 player)
    {
        foreach (var enemy in _watched)
        {
            if (PictureEdge.Encloses(player, enemy.transform.position))
                return true;
        }
        return false;
    }

    private bool FindNearest(Vector3 from)
    {
        foreach (var enemy in _watched)
            _goal.Consider(enemy);
        return _goal.Choose(from) != null;
    }

    private void Watch(SceneObject enemy)
    {
        if (!watches || enemy.Get<HealthHandler>() is not { } health)
            return;
        health.addOnDeathCallback(CountDeath);
        _watched.Add(enemy);
        health.addOnDisableCallback(() => _watched.Remove(enemy));
    }

    private void CountDeath(SceneObject enemy)
    {
        // One blast may kill more enemies than needed.
        if (!IsObjectiveActive || IsObjectiveCompleted || killCount >= enemiesToKill)
            return;
        killCount++;
        updateTopCounter();
        punchTopCounter();
    }
}
