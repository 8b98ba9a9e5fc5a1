using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>Kill all who come through a door of a hand-made level. Who died before it could be done counts as well.</summary>
public sealed class KillAllEnemiesToActivate : Objective
{
    /// <summary>None for the nearest one.</summary>
    public CustomMapSpawner? _customMapSpawner;

    /// <summary>How many must die; 0 for all that the door brings.</summary>
    public int OverrideWithValue;

    private int _enemiesToKill = -1, _killCount;

    public override Vector3 GetIndicatorDestinationPosition() => _customMapSpawner?.GetAnyEnemy()?.transform.position ?? _customMapSpawner?.transform.position ?? transform.position;

    protected override void objectiveStart()
    {
        ShouldShowIndicator = true;
        if (_customMapSpawner == null)
        {
            List<CustomMapSpawner> doors = [];
            Scenes.FindAll(doors);
            _customMapSpawner = doors.MinBy(door => Vector3.DistanceSquared(door.transform.position, transform.position));
        }
        _enemiesToKill = OverrideWithValue > 0 ? OverrideWithValue : _customMapSpawner?.GetTotalNumberOfEnemiesToSpawn() ?? 0;
        if (_enemiesToKill < 1)
            Debug.LogWarning($"{ObjectiveName} has no door through which a number of enemies comes, so it is done at once.");
        _customMapSpawner?.addOnEnemyDiedCallback(() => _killCount++);
    }

    protected override float updateObjectiveProgress() => _enemiesToKill < 1 ? 1 : Math.Min(1, (float)_killCount / _enemiesToKill);
}
