using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>What a hit does, and how one dies of it.</summary>
public partial class HealthHandler
{
    private const float EffectHeight = 0.1f;

    private WeaponIds fatalHitWeaponId = WeaponIds.NOT_SET;
    private string fatalHitSourceStringId = "", fatalHitSource = "";
    private Vector3 fatalHitVector;

    public WeaponIds getFatalHitWeaponId() => fatalHitWeaponId;

    /// <summary>What killed it, as kills are counted: a gear's card, or the name of the player's weapon.</summary>
    public string getFatalHitSourceStringId() => fatalHitSourceStringId;

    /// <summary>Hurts, or heals by what is below 0. The dead feel nothing, and neither does anybody while play stands.</summary>
    /// <param name="force">Throws the body if it dies.</param>
    /// <param name="sourceId">The gear that did it; nothing for weapons.</param>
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
            {
                _isLeadersPrey = true;
                attacker!.Get<PlayerShootingHandler>()?.NoteHit();
            }
            _totalDamage += damage;
        }
        if (health <= 0)
            Die(force, attacker, isDamageFromGear, sourceId, weaponId);
    }

    /// <summary>Dies at once and leaves play; a body stays behind.</summary>
    public void kill()
    {
        onDeath();
        var place = transform.position;
        if (PoolConfig.Take(deathEffect) is { } effect)
        {
            effect.transform.position = place with { Y = EffectHeight };
            float size = 1;
            effect.Get<ScaleableEffect>()?.setScale(deathEffectScale * size); // or it would be as large as for the last one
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
        // Splinters and frost name no weapon; they count as the leader's own.
        (fatalHitWeaponId, fatalHitSource, fatalHitVector) = (weaponId == WeaponIds.NOT_SET && !isDamageFromGear ? gun.id : weaponId, sourceId, force);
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
        // A call may take others off the list.
        for (int i = 0; i < _onDeathCallbacks?.Count; i++)
            _onDeathCallbacks[i](sceneObject);
        _onDeathCallbacks = null;
        PlayHere(BasicDeathSound);
        PlayHere(AdditionalDeathSound);
    }
}
