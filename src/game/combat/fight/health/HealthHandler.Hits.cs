using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The way of a hit: damage, reaction, death, and the count of the kill.</summary>
public partial class HealthHandler
{
    private const float EffectHeight = 0.1f;

    private static readonly int GotHit = Animator.Hash("GotHit");

    /// <summary>
    /// The kind of enemy as which its death is counted, for one life. SpawnerUtils sets it for enemies, and AIHandler for units such as
    /// turrets. AIHandler also clears it when it removes a unit whose death mustn't be counted.
    /// </summary>
    public EnemyIds countedAs = EnemyIds.ENEMY_NONE;

    /// <summary>The last hit that killed it.</summary>
    public Hit fatalHit { get; private set; } = new(0);

    /// <summary>
    /// Whether it is an enemy whom a squad-mate, a turret, another enemy or a film's bomb has hit last. Numbers and bars for that would only
    /// distract the player from his own hits.
    /// </summary>
    public bool isOthersVictim { get; private set; }

    public WeaponIds getFatalHitWeaponId() => fatalHit.weapon;
    public string getFatalHitSourceStringId() => fatalHit.credit;

    /// <summary>Takes damage or heals. Dead units can't be hit, and no unit can while play is paused.</summary>
    public virtual void getHit(Hit hit)
    {
        if (isDead() || level is { gameRunning: false })
            return;
        var player = level?.player;
        if (sceneObject == player && hit.damage > 0)
            game.run.data.tally.hitsTaken++;

        float damage = hit.damage;
        if (!hit.isDeadly) // nothing can lessen or answer it
            onHitAction?.Invoke(hit.from, ref damage);
        isLastDamageFromPlayer = hit.IsByWeaponOf(player);
        if (damage > 0)
            React(hit);
        damage = hit.isDeadly ? health : damage * StunModeHitDamageMultiplier;
        if (hit.type != DamageType.TYPE_AOE)
            attackedCallback?.Invoke(hit.from);
        isOthersVictim = IsByOthers(hit);
        if (displayDamage && !isOthersVictim)
            _number?.Add(damage, isCold: hit.source == StatusEffectHandler.FrozenSource);
        if (_godMode.isOn && damage >= 0)
            damage = 0;

        float before = health;
        health = MathF.Max(MathF.Min(health - damage, _currentMax), _minHealth);
        if (health != before)
            healthBar?.ChangeHealth(before - health);
        if (damage > 0)
        {
            _totalDamage += damage;
            if (isLastDamageFromPlayer)
                player!.Get<PlayerShootingHandler>()?.enemyHit();
        }
        if (health <= 0)
            Die(hit);
    }

    private bool IsByOthers(Hit hit) => type == HealthType.TYPE_HOSTILE
        && (hit.source == GameData.airStrikeVisual || hit.from is { } attacker && attacker != level?.player);

    private void React(Hit hit)
    {
        hitParticleEffect?.Play();
        _animator?.SetTrigger(GotHit);
        if (hit.type != DamageType.TYPE_POISON) // poison hits in every frame
            _flinch?.Begin(hit.from);
    }

    private void Die(Hit hit)
    {
        (health, fatalHit) = (0, hit);
        if (hideHealthBarOnDeath)
            healthBarRoot?.SetActive(false);
        if (useGenericDeath)
            kill();
        else
            onDeath();
        if (type != HealthType.TYPE_HOSTILE || level == null)
            return;
        level.onEnemyDeath?.Invoke(sceneObject, hit);
        if (isLastDamageFromPlayer)
            level.AIKillCallback?.Invoke();
    }

    /// <summary>Dies, if it hasn't yet, and is switched off. A body is left behind.</summary>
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
            body.Get<AddExplosionForce>()?.SetFatalHitPower(fatalHit);
            body.Get<Corpse>()?.TakeAfter(sceneObject);
        }
        onHitAction = null;
        sceneObject.SetActive(false);
    }

    /// <summary>Counts the kill in the mission and the profile, then tells the listeners. Happens once in each life.</summary>
    private void onDeath()
    {
        if (_hasDied)
            return;
        _hasDied = true;
        if (countedAs != EnemyIds.ENEMY_NONE)
            game.recordKill(countedAs, sceneObject, fatalHit.weapon, fatalHit.credit);
        countedAs = EnemyIds.ENEMY_NONE;
        // A callback may remove others from the list.
        for (int i = 0; i < _onDeathCallbacks?.Count; i++)
            _onDeathCallbacks[i](sceneObject);
        _onDeathCallbacks = null;
        PlayHere(BasicDeathSound);
        PlayHere(AdditionalDeathSound);
    }
}
