/*
 * Passes the bullet's owner along as the attacker, so damage over time is credited to the shooter.
 * Targets without a StatusEffectHandler are left alone.
 */
namespace Grimsquad.Combat;

/// <summary>Lays an effect on whoever the bullet hits.</summary>
public sealed class TargetStatusEffect : BulletHitReaction
{
    public StatusEffectIds status;
    public float duration, dps;

    private BulletHandler _bullet = null!;

    public override void react(SceneObject target) =>
        target.Get<StatusEffectHandler>()?.applyStatusEffect(status, duration, dps, _bullet.getOwner(), isDamageFromGear: false);

    protected override void Awake() => _bullet = Get<BulletHandler>()!;
}
