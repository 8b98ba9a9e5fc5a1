/*
 * Each evaluation rates an attack by the handler's state and picks a target without committing to
 * it. ExecuteAction then hands that target to the handler, whose own Update turns the enemy and
 * starts the blow or shot.
 */
namespace Grimsquad.Combat;

/// <summary>Chooses a target in range, and prevents other actions from interrupting an attack.</summary>
public sealed class AttackAIAction : AIAction
{
    private const float SearchPause = 0.5f;

    private float _nextTargetCheckTime;
    private SceneObject? _targetToAttack;
    private int _targetPriority;

    public override float EvaluateAction()
    {
        // A blow struck while running leaves this false; CanMakeAttack then brings the result to 0
        // until the animation ends.
        if (_attackHandler!.IsAttacking())
            return Importance.Attacking;
        _targetToAttack = _attackHandler.GetTarget();
        if (_targetToAttack == null && Time.now >= _nextTargetCheckTime)
        {
            // Set before the result is known, so a search that finds nobody also waits.
            _nextTargetCheckTime = Time.now + SearchPause;
            _targetToAttack =
                LevelInfo.Instance?.findClosestPriorityAdjusted(transform.position,
                    true, HealthType.TYPE_FRIENDLY, _attackHandler.GetRange());
            _targetPriority = PriorityOf(_targetToAttack);
        }
        // An enemy that can't be seen comes closer instead of throwing.
        bool canAttack = _attackHandler.CanMakeAttack()
            && (_attackHandler.IsInMeleeRange(_targetToAttack) || _attackHandler.CanShootAt(_targetToAttack));
        return canAttack ? Importance.Opponent : 0;
    }

    public override void ExecuteAction()
    {
        // The target may have died since it was chosen.
        if (_targetToAttack.IsAlive())
            _attackHandler!.SetTarget(_targetToAttack);
    }

    protected override void InitAction() => _healthHandler.attackedCallback += WasAttacked;

    protected override void OnEnable()
    {
        _attackHandler!.SetTarget(null);
        _nextTargetCheckTime = Time.now;
    }

    private void WasAttacked(SceneObject? attacker)
    {
        // Equal priority is enough to switch: against a current 2, an attacker with 1 is ignored
        // and one with 2 takes over.
        if (attacker == null || (_targetToAttack != null && PriorityOf(attacker) < _targetPriority))
            return;
        _targetToAttack = attacker;
        _targetPriority = PriorityOf(attacker);
    }

    /// <summary>
    /// Objects without an AttackTarget count as 0.
    /// </summary>
    private static int PriorityOf(SceneObject? target) => target?.Get<AttackTarget>()?.attackerPriority ?? 0;
}
