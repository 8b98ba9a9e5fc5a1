namespace Grimsquad.Combat;

/// <summary>Runs at whom it hunts for as long as its condition holds, such as over the last metres.</summary>
public sealed class SpurtAIAction : AIConditionalAction
{
    /// <summary>Times its usual speed.</summary>
    public float speedFactor = 1.6f;

    private float _speed, _pace;

    /// <summary>As much as the hunt, and it comes behind that.</summary>
    protected override float evaluationValue => _attackHandler?.GetTarget() != null ? 1 : 0;

    public override void ExecuteAction()
    {
        if (_attackHandler?.GetTarget() is not { } target)
            return;
        if (_speed == 0)
        {
            (_speed, _pace) = (_navMeshAgent.speed, _aiController.moveAnimationSpeed);
            // Unrest has it hurry already; it doesn't run the faster for that.
            _navMeshAgent.speed = Math.Max(_speed, _aiController.baseSpeed * speedFactor);
            _aiController.moveAnimationSpeed *= _navMeshAgent.speed / _speed;
        }
        _aiController.SetDestination(target.transform.position);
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
