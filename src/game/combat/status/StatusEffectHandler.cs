/*
 * Runs the status effects of one unit from application to end. Awake creates the visuals switched
 * off, applyStatusEffect starts a record and shows its visual, and Update deals the damage each
 * frame until the time is up or the unit dies. Finish then hides the visual and, for frost,
 * releases the unit through Hold, which also tells the listeners of frozen.
 */
namespace Grimsquad.Combat;

/// <summary>The status effects on a unit. While it is frozen it can't move, think or attack.</summary>
public sealed class StatusEffectHandler : Component, IResetable
{
    public StatusEffect[] effects = [];

    /// <summary>Runs when the unit is frozen, and when it is free again.</summary>
    public event Action<bool>? frozen;

    private HealthHandler? _healthHandler;

    /// <summary>Whom to blame for the damage in each frame: the last attacker, even if his attack had no effect here.</summary>
    private Hit _hit = new(0);

    public StatusEffect? getEffect(StatusEffectIds id)
    {
        foreach (var record in effects)
        {
            if (record.id == id)
                return record;
        }
        return null;
    }

    [ExternalOnly] public bool isEffectActive(StatusEffectIds id) => getEffect(id)?.isActive() ?? false;

    [ExternalOnly]
    public bool hasActiveEffect()
    {
        foreach (var record in effects)
        {
            if (record.isActive())
                return true;
        }
        return false;
    }

    public void applyStatusEffect(StatusEffectIds id, float duration, float dps, SceneObject? attacker, bool isDamageFromGear)
    {
        // Stored before the checks, so the blame passes to this attacker for effects already
        // running too.
        _hit = _hit with { from = attacker, isFromGear = isDamageFromGear };
        if (_healthHandler?.isDead() == true || getEffect(id) is not { } record)
            return;
        record.effect?.SetActive(true);
        // With a resistance of 1 a first effect ends at once, yet shouldFinish is set, so the next
        // Update still releases the unit.
        record.start(duration, dps);
        if (id != StatusEffectIds.STATUS_FROZEN)
            return;
        _hit = _hit with { source = Hit.FrozenSource };
        if (Get<Body>() is { } body)
            (body.velocity, body.angularVelocity) = (Vector3.Zero, Vector3.Zero);
        // Listeners hear true again at each further application, not just the first.
        Hold(true);
    }

    public void effectEnded(StatusEffectIds id)
    {
        if (id == StatusEffectIds.STATUS_FROZEN)
            Hold(false);
    }

    /// <summary>
    /// Finishes every record, even one that never ran, so a unit with a frost record reports frozen
    /// as false here.
    /// </summary>
    public void reset()
    {
        foreach (var record in effects)
        {
            record.end();
            Finish(record);
        }
    }

    protected override void Awake()
    {
        foreach (var record in effects)
        {
            if (record.effectPrefab != null)
                record.effect = MakeEffect(record, record.effectPrefab);
        }
    }

    protected override void Start() => _healthHandler = Get<HealthHandler>();

    protected override void Update()
    {
        foreach (var record in effects)
        {
            // Ending the record first lets the check below finish it in the same frame.
            if (_healthHandler?.isDead() == true)
                record.end();
            if (!record.isActive())
            {
                if (record.shouldFinish)
                    Finish(record);
                continue;
            }
            // Negative while no damage was given, since the record starts at -1. With 20 a second
            // and a resistance of 0.25, it is 15.
            float tick = record.getTotalDps();
            if (tick > 0)
                _healthHandler?.getHit(_hit with { damage = tick * Time.delta, type = record.damageType });
        }
    }

    private SceneObject MakeEffect(StatusEffect record, Template template)
    {
        var effect = template.Create(record.offset, parent: sceneObject);
        // A body with bounds of 1 by 2 by 1 gives frost a factor of 0.6 on each axis.
        var size = effect.transform.localScale * record.scale;
        // Frost is scaled to the body.
        if (record.id == StatusEffectIds.STATUS_FROZEN && Get<Collider>() is { } body)
            size *= body.bounds.size / 2 * 1.2f * new Vector3(1, 0.5f, 1);
        effect.transform.localScale = size;
        effect.SetActive(false);
        return effect;
    }

    private void Finish(StatusEffect record)
    {
        record.shouldFinish = false;
        record.effect?.SetActive(false);
        effectEnded(record.id);
    }

    private void Hold(bool isHeld)
    {
        if (Get<Animator>() is { } animator)
            animator.enabled = !isHeld;
        frozen?.Invoke(isHeld);
    }
}
