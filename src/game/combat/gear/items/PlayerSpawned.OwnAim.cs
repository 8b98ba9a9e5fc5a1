namespace Grimsquad.Combat;

/// <summary>Gear that starts at the muzzle and chooses its own target. No gear of the game does this at present.</summary>
public sealed partial class PlayerSpawned
{
    private const float AheadDistance = 10;

    /// <summary>Flies ahead, or to the player's closest target.</summary>
    public bool setTarget, autoTargeting;

    private SceneObject? _target;
    private Vector3 _playerForward;

    private bool aimsItself => setTarget || autoTargeting;

    private Vector3 ChooseWay(ShootingHandler gun)
    {
        var ahead = player.transform.forward;
        if (!autoTargeting)
            return ahead;
        _target = gun.getClosestTarget();
        return _playerForward = _target == null ? ahead : Ways.Of((_target.transform.position - player.transform.position) with { Y = 0 });
    }

    private void FlyToTarget(MovementHandler mover, ShootingHandler gun)
    {
        if (gun.getTarget() is { } current)
        {
            mover.setTarget(current);
        }
        else if (_target.IsAlive())
        {
            player.transform.forward = _playerForward;
            mover.setTarget(_target);
        }
        else
        {
            mover.setTarget(player.transform.position + player.transform.forward * AheadDistance);
        }
    }
}
