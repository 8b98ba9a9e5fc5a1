using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Walks the player to the current objective and fires at enemies in reach, for developers.</summary>
[Order(10)] // runs after the player's own controls, which stop him
public sealed class AutomaticWalk : Component
{
    private const float Arrival = 1;

    /// <summary>An area's radius is divided by this to get the distance from its middle at which he stops.</summary>
    private const float Inwards = 1.5f;

    private readonly List<Vector3> _corners = [];
    private ThirdPersonCharacter _character = null!;
    private SceneObject? _objective;
    private Vector3 _destination;

    protected override void Awake()
    {
        _character = Get<ThirdPersonCharacter>()!;
        _character.IsAiOn = true;
    }

    protected override void Update()
    {
        if (LevelController.Instance is not { gameRunning: true } || Get<PlayerController>() is { isFrozen: true }
            || MissionController.Instance?.GetCurrentObjective() is not { } objective)
            return;
        var here = transform.position;
        if (_objective != objective.sceneObject)
        {
            _objective = objective.sceneObject;
            _destination = _objective.transform.position
                + UnitVector.FromTo(_objective.transform.position, here) * (objective.GetIndicatorRange() / Inwards);
        }
        if (Vector3.DistanceSquared(here, _destination) < Arrival)
            _character.Stop();
        else if (Navigation.FindPath(here, _destination, _corners) != PathStatus.Invalid && _corners.Count > 1)
            _character.Move(UnitVector.FromTo(here, _corners[1]) * 0.5f, 2); // half a step, twice as fast
        Fire();
    }

    protected override void OnDestroy()
    {
        _character.IsAiOn = false;
        _character.Stop();
    }

    private void Fire()
    {
        if (Get<PlayerShootingHandler>() is not { enabled: true } gun || !gun.mayAttack)
            return;
        if (gun.getTarget() == null)
            gun.setClosestTarget();
        if (gun.getTarget() != null)
            TargetAimJoystickHandler.Instance?.AutomaticFireTrigger();
    }
}
