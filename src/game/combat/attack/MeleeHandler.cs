/*
 * Spreads a blow's damage over time if there is a dpsEffect; otherwise the base class strikes
 * once. Land, reached through base.Update, switches the effect on and sets its end, and Update
 * then hurts the target frame by frame. The effect's active flag alone marks a blow in progress,
 * so switching it off stops the damage.
 */
namespace Grimsquad.Combat;

/// <summary>
/// The blow of a unit with an <see cref="AIHandler"/>. With a damage effect it hurts the target for as long as the effect lasts
/// and the target stays in reach.
/// </summary>
public sealed class MeleeHandler : AttackHandler
{
    private const float Reach = 1.5f;

    public SceneObject? dpsEffect;
    public float dpsEffectDuration;

    private float _ends;

    public MeleeHandler() => maxAngleDelta = -1;

    public override void reset()
    {
        base.reset();
        dpsEffect?.SetActive(false);
    }

    protected override void Start()
    {
        base.Start();
        // Must follow base.Start, which equips the weapon and so fills _specs.
        _contactDelay = _specs?.meleeContactDelay ?? 0;
        if (_specs is { isMeleeAttack: false })
            Debug.LogError("Assigned a ranged attack for a melee attack handler!", sceneObject);
    }

    private protected override void Land()
    {
        if (dpsEffect == null)
        {
            base.Land();
        }
        else if (getTarget() != null)
        {
            dpsEffect.SetActive(true);
            // Landing again while the effect is on postpones the end, and attackCallback runs once
            // for both.
            _ends = Time.now + dpsEffectDuration;
        }
    }

    protected override void Update()
    {
        base.Update();
        if (dpsEffect is not { activeSelf: true })
            return;
        if (Time.now >= _ends)
        {
            dpsEffect.SetActive(false);
            attackCallback?.Invoke();
        }
        else if (getTarget() is { } target && Vector3.Distance(target.transform.position, transform.position)
            < _specs!.range * Reach + _target.radius + _selfColliderRadius)
        {
            // 30 damage over 2 seconds gives 0.3 in a frame of 0.02 seconds. Time out of reach
            // isn't made up.
            float damage = getDamage() * dmgModifier * Time.delta / dpsEffectDuration;
            _target.health?.getHit(new Hit(damage, _specs.damageType) { from = sceneObject });
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // Ends the blow without attackCallback.
        dpsEffect?.SetActive(false);
    }
}
