using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>
/// The attack of giants that throw: it plants itself and throws several projectiles at a time, in a fan with gaps to stand in. If none hits
/// the player, it is out of breath.
/// </summary>
public sealed class BarrageAIAction : SpecialAIAction
{
    private const int Bullets = 5;

    /// <summary>The angle of the fan in degrees.</summary>
    private const float Spread = 80;

    private const float Seconds = 2.5f, ThrowPause = 0.9f, Cooldown = 4;

    /// <summary>The number of hits that cost as much as a leap: somebody who stands still is hit once by each throw.</summary>
    private const int HitsLikeLeap = 3;

    private float _until, _ready;

    /// <summary>How the enemy usually throws.</summary>
    private (int bullets, float spread, float pause, float damage) _usual;

    public override string? warning => isUnderWay ? "GIANT_THROWING" : null;

    public override float EvaluateAction()
    {
        if (isUnderWay)
            return Importance.Attacking;
        if (!MayBegin(_ready))
            return 0;
        ChooseTarget(searches: true);
        return !_attackHandler!.CanShootAt(target) ? 0 : attacksLeft > 0 ? Importance.Unstoppable : Importance.Giant;
    }

    public override void ExecuteAction()
    {
        if (isUnderWay)
            return;
        Begin(mayStrike: true);
        _until = Time.now + LengthOf(Seconds);
        var attack = _attackHandler!;
        _usual = (attack.numberOfBullets, attack.bulletsSpreadAngle, attack.rangedDelayBetweenAttacks, attack.rangedDamage);
        float damage = target!.Get<HealthHandler>() is { } victim ? GiantsDamageTo(victim) / HitsLikeLeap / attack.damageFactor : 0;
        ThrowLike((Bullets, Spread, ThrowPause, damage));
        attack.SetTarget(target);
    }

    public override void StopAction()
    {
        if (!isUnderWay)
            return;
        _ready = Time.now + Cooldown;
        ThrowLike(_usual);
        End();
    }

    private void ThrowLike((int bullets, float spread, float pause, float damage) manner)
    {
        var attack = _attackHandler!;
        (attack.numberOfBullets, attack.bulletsSpreadAngle, attack.rangedDelayBetweenAttacks, attack.rangedDamage) = manner;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _ready = Time.now + Cooldown / 2;
    }

    protected override void Update()
    {
        if (!isUnderWay || Time.now < _until)
            return;
        _attackHandler!.SetTarget(null);
        if (Time.now < _attackHandler.landsAt)
            return; // it may still hit
        StopAction();
        _ready += WearOut();
    }
}
