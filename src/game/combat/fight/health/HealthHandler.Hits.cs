namespace Grimsquad.Combat;

/// <summary>
/// What a hit does: the rules for its damage, and one report of it. Everything that shows or counts hits listens to that: bars, numbers,
/// the body that flinches, sounds, and the gun that has hit.
/// </summary>
public partial class HealthHandler
{
    /// <param name="attacker">May be null.</param>
    /// <param name="damage">May be changed for everything that follows.</param>
    public delegate void OnHitDelegate(SceneObject? attacker, ref float damage);

    /// <summary>Whether the last hit came from the player's own weapon.</summary>
    public bool isLastDamageFromPlayer;

    /// <summary>
    /// Runs on each hit, except blasts and healing, so that the victim can turn on the attacker. If there is no attacker, an enemy stops
    /// chasing its target.
    /// </summary>
    public Action<SceneObject?>? attackedCallback;

    /// <summary>Runs at the start of each hit and may change its damage.</summary>
    public event OnHitDelegate? onHitAction;

    /// <summary>Tells what a hit has done. If it was fatal, the victim dies right after that.</summary>
    public event HitListener? wasHit;

    /// <summary>
    /// Whether it is an enemy whom a squad-mate, a turret, another enemy or a film's bomb has hit last. Numbers and bars for that would
    /// only distract the player from his own hits.
    /// </summary>
    public bool isOthersVictim { get; private set; }

    /// <summary>Factor on all damage, until the next reset.</summary>
    public float StunModeHitDamageMultiplier { get; set; } = 1;

    /// <summary>Takes damage or heals. Dead units can't be hit, and no unit can while play is paused.</summary>
    public virtual void getHit(Hit hit)
    {
        if (isDead() || fight is { gameRunning: false })
            return;
        float damage = health;
        if (!hit.isDeadly) // nothing lessens or answers a deadly hit
        {
            damage = hit.damage * (fight?.squad.ShareOf(hit.from) ?? 1);
            onHitAction?.Invoke(hit.from, ref damage);
            damage *= StunModeHitDamageMultiplier;
        }
        isLastDamageFromPlayer = hit.IsByWeaponOf(fight?.player);
        isOthersVictim = IsByOthers(hit);
        if (damage >= 0 && hit.type != DamageType.TYPE_AOE) // healing is no attack
            attackedCallback?.Invoke(hit.from);

        float before = health, taken = _godMode.isOn ? MathF.Min(0, damage) : damage; // the invulnerable can still be healed
        health = MathF.Max(MathF.Min(health - taken, _currentMax), _minHealth);
        _totalDamage += MathF.Max(0, taken);
        var report = new HitReport(this, hit, damage, before - health);
        wasHit?.Invoke(report);
        fight?.NoticeHit(report);
        if (health <= 0)
            Die(hit);
    }

    private bool IsByOthers(Hit hit) => type == HealthType.TYPE_HOSTILE
        && (hit.source == GameData.airStrikeVisual || hit.from is { } attacker && attacker != fight?.player);
}
