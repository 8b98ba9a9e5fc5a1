namespace Grimsquad.Combat;

/// <summary>Sprints towards its target while its condition holds, such as over the last metres.</summary>
public sealed class SpurtAIAction : AIConditionalAction
{
    /// <summary>
    /// It runs to where its target will be then. Enemies slow down before their destination, so one that runs to where its target is never
    /// catches somebody who runs away.
    /// </summary>
    private const float SecondsAhead = 0.5f;

    /// <summary>Factor on the usual speed.</summary>
    public float speedFactor = 1.6f;

    private float _speed, _pace;

    protected override float evaluationValue => _attackHandler?.GetTarget() != null ? Importance.Run : 0;

    public override void ExecuteAction()
    {
        if (_attackHandler?.GetTarget() is not { } target)
            return;
        if (_speed == 0)
        {
            (_speed, _pace) = (_navMeshAgent.speed, _aiController.moveAnimationSpeed);
            // It may hurry already; this doesn't add to the sprint.
            _navMeshAgent.speed = Math.Max(_speed, _aiController.baseSpeed * speedFactor);
            _aiController.moveAnimationSpeed *= _navMeshAgent.speed / _speed;
        }
        _aiController.SetDestination(target.transform.position + SecondsAhead * (target.Get<Body>()?.velocity ?? Vector3.Zero));
    }

    public override void StopAction()
    {
        if (_speed == 0)
            return;
        (_navMeshAgent.speed, _aiController.moveAnimationSpeed) = (_speed, _pace);
        _speed = 0;
    }

    protected override void OnDisable() => StopAction();
}
