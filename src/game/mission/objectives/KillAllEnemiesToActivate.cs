namespace Grimsquad.Missions;

/// <summary>Kill all enemies that come from a spawner of a hand-made level. Kills before the objective opens count as well.</summary>
public sealed class KillAllEnemiesToActivate : Objective
{
    /// <summary>Null for the nearest one.</summary>
    public CustomMapSpawner? _customMapSpawner;

    /// <summary>All enemies of the spawner must die; otherwise the number below.</summary>
    [SetOutside] public bool AutoReadFromSpawner = true;
    [ExternalOnly] public int OverrideWithValue;

    private int _killCount;

    private int _enemiesToKill => AutoReadFromSpawner ? _customMapSpawner?.GetTotalNumberOfEnemiesToSpawn() ?? 0 : OverrideWithValue;

    public override Vector3 GetIndicatorDestinationPosition() => _customMapSpawner?.GetAnyEnemy()?.transform.position ?? transform.position;

    protected override void objectiveStart()
    {
        ShouldShowIndicator = true;
        if (_customMapSpawner == null)
        {
            List<CustomMapSpawner> doors = [];
            Scenes.FindAll(doors);
            _customMapSpawner = doors.MinBy(door => Vector3.DistanceSquared(door.transform.position, transform.position));
        }
        if (AutoReadFromSpawner && _enemiesToKill < 0)
            Debug.LogError("OBJECTIVE ERROR: Kill All Enemies To Activate - WRONG Custom Map Spawner Enemy Wave Settings - Infitine Enemies LOOP Detected");
        else if (!AutoReadFromSpawner && _enemiesToKill < 1)
            Debug.LogError("OBJECTIVE ERROR: Kill All Enemies To Activate - Wrong Override with value setting");
        _customMapSpawner?.addOnEnemyDiedCallback(() => _killCount++);
    }

    protected override float updateObjectiveProgress() => _enemiesToKill < 1 ? 1 : Math.Min(1, (float)_killCount / _enemiesToKill);
}
