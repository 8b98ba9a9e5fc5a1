using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>
/// The attack of giants that throw: it plants itself and throws several projectiles at a time, in a fan with gaps to stand in. Then it is
/// out of breath.
/// </summary>
public sealed class BarrageAIAction : SpecialAIAction
{
    private const int Bullets = 5;

    /// <summary>The angle of the fan in degrees.</summary>
    private const float Spread = 80;

    private const float Seconds = 3, ThrowPause = 0.9f, Cooldown = 6;

    /// <summary>The factor on the damage of each projectile, since several can hit somebody who stands near.</summary>
    private const float DamageShare = 0.6f;

    private bool _isThrowing;
    private float _until, _ready;

    /// <summary>The enemy's usual number of projectiles and pause between throws.</summary>
    private int _usualBullets;
    private float _usualPause;

    public override string? warning => _isThrowing ? "GIANT_THROWING" : null;

    public override float EvaluateAction()
    {
        if (_isThrowing)
            return Importance.Attacking;
        if (attacksLeft == 0 && (Time.now < _ready || isBusyFighting))
            return 0;
        ChooseTarget(searches: true);
        return !_attackHandler!.IsInRangedRange(target) ? 0 : attacksLeft > 0 ? Importance.Unstoppable : Importance.Giant;
    }

    public override void ExecuteAction()
    {
        if (_isThrowing)
            return;
        Begin(mayStrike: true);
        (_isThrowing, _until) = (true, Time.now + (attacksLeft > 0 ? LongerInFury : 1) * Seconds);
        var attack = _attackHandler!;
        (_usualBullets, _usualPause) = (attack.numberOfBullets, attack.rangedDelayBetweenAttacks);
        (attack.numberOfBullets, attack.bulletsSpreadAngle, attack.rangedDelayBetweenAttacks) = (Bullets, Spread, ThrowPause);
        attack.rangedDamage *= DamageShare;
        attack.SetTarget(target);
    }

    public override void StopAction()
    {
        if (!_isThrowing)
            return;
        (_isThrowing, _ready) = (false, Time.now + Cooldown);
        _attackHandler!.rangedDamage /= DamageShare;
        (_attackHandler.numberOfBullets, _attackHandler.rangedDelayBetweenAttacks) = (_usualBullets, _usualPause);
        End();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _ready = Time.now + Cooldown / 2;
    }

    protected override void Update()
    {
        if (!_isThrowing || Time.now < _until)
            return;
        StopAction();
        _ready += WearOut();
    }
}
