/*
 * Starts the configured status effect on whatever the bullet hit, in the name of the bullet's
 * owner; a target without a StatusEffectHandler is left alone.
 */
namespace Grimsquad.Combat;

/// <summary>Applies a status effect to the victim of the bullet.</summary>
public sealed class TargetStatusEffect : BulletHitReaction
{
    public StatusEffectIds status;
    public float duration;
    [ExternalOnly] public float dps;

    private BulletHandler _bullet = null!;

    public override void react(SceneObject target) =>
        target.Get<StatusEffectHandler>()?.applyStatusEffect(status, duration, dps, _bullet.getOwner(), isDamageFromGear: false);

    protected override void Awake() => _bullet = Get<BulletHandler>()!;
}
