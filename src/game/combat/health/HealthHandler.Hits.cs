using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>Hits and death.</summary>
public partial class HealthHandler
{
    private const float EffectHeight = 0.1f;

    private WeaponIds fatalHitWeaponId = WeaponIds.NOT_SET;
    private string fatalHitSourceStringId = "", fatalHitSource = "";
    private Vector3 fatalHitVector;

    public WeaponIds getFatalHitWeaponId() => fatalHitWeaponId;

    /// <summary>Source of the fatal hit as kills are counted: the card of a piece of gear, or the name of the player's weapon.</summary>
    public string getFatalHitSourceStringId() => fatalHitSourceStringId;

    /// <summary>Takes damage; a negative value heals. Dead units can't be hit, and no unit can while play is paused.</summary>
    /// <param name="force">Throws the body if the hit is fatal.</param>
    /// <param name="sourceId">Id of the gear that caused it; empty for weapons.</param>
    public virtual void getHit(Vector3 force, float damage, DamageType damageType, SceneObject? attacker,
        bool isDamageFromGear = false, string sourceId = "", WeaponIds weaponId = WeaponIds.NOT_SET)
    {
        if (isDead() || level is { gameRunning: false })
            return;
        var player = level?.player;
        if (sceneObject == player && damage > 0)
            GameData.Instance.increaseSessionPlayerGotHitCount();

        onHitAction?.Invoke(attacker, ref damage);
        isLastDamageFromPlayer = attacker != null && attacker == player && !isDamageFromGear;
        if (damage > 0)
            ShowHit(damageType);
        damage *= StunModeHitDamageMultiplier;
        if (damageType != DamageType.TYPE_AOE)
            attackedCallback?.Invoke(attacker);
        if (displayDamage)
            StackDamage(damage, sourceId);
        if (_godMode && damage >= 0)
            damage = 0;

        float before = health;
        health = MathF.Max(MathF.Min(health - damage, _currentMax), _minHealth);
        if (health != before)
            healthBar?.ChangeHealth(before - health);
        if (damage > 0)
        {
            if (isLastDamageFromPlayer)
                attacker!.Get<PlayerShootingHandler>()?.NoteHit();
            _totalDamage += damage;
        }
        if (health <= 0)
            Die(force, attacker, isDamageFromGear, sourceId, weaponId);
    }

    /// <summary>Dies at once and is switched off. A body is left behind.</summary>
    public void kill()
    {
        onDeath();
        var place = transform.position;
        if (PoolConfig.Take(deathEffect) is { } effect)
        {
            effect.transform.position = place with { Y = EffectHeight };
            effect.Get<ScaleableEffect>()?.setScale(deathEffectScale); // it may still have the size of the last death
        }
        if (PoolConfig.Take(PooledZombieExplosion) is { } body)
        {
            body.transform.position = place;
            body.Get<AddExplosionForce>()?.SetFatalHitPower(fatalHitVector, fatalHitSource, fatalHitWeaponId);
            body.Get<Corpse>()?.TakeAfter(sceneObject);
            body.transform.localScale *= giantScale;
        }
        onHitAction = null;
        sceneObject.SetActive(false);
    }

    private void Die(Vector3 force, SceneObject? attacker, bool isDamageFromGear, string sourceId, WeaponIds weaponId)
    {
        health = 0;
        if (hideHealthBarOnDeath)
            healthBarRoot?.SetActive(false);

        var gun = GameData.Instance.getActiveWeapon();
        // Splinters and frost name no weapon, so they count as the player's own.
        (fatalHitWeaponId, fatalHitSource, fatalHitVector) =
            (weaponId == WeaponIds.NOT_SET && !isDamageFromGear ? gun.id : weaponId, sourceId, force);
        string source = isDamageFromGear ? sourceId : gun.GetName();
        fatalHitSourceStringId = source == "" && attacker?.Get<AttackIdentifier>() is { } identifier ? identifier.AttackSkillId.Id : source;

        if (useGenericDeath)
            kill();
        else
            onDeath();
        if (type != HealthType.TYPE_HOSTILE || level == null)
            return;
        level.onEnemyDeath?.Invoke(sceneObject, attacker, source, isDamageFromGear);
        if (isLastDamageFromPlayer)
            level.AIKillCallback?.Invoke();
    }

    private void onDeath()
    {
        // A callback may remove others from the list.
        for (int i = 0; i < _onDeathCallbacks?.Count; i++)
            _onDeathCallbacks[i](sceneObject);
        _onDeathCallbacks = null;
        PlayHere(BasicDeathSound);
        PlayHere(AdditionalDeathSound);
    }
}
