using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The end of a life: it is counted and told once, and a body is left behind.</summary>
public partial class HealthHandler
{
    private const float EffectHeight = 0.1f;

    /// <summary>
    /// The kind of enemy as which its death is counted, for one life. SpawnerUtils sets it for enemies, and AIHandler for units such as
    /// turrets. AIHandler also clears it when it removes a unit whose death mustn't be counted.
    /// </summary>
    public EnemyIds countedAs = EnemyIds.ENEMY_NONE;

    /// <summary>Whether it dies with all effects and is switched off. Otherwise only the callbacks run, and others do the rest.</summary>
    public bool useGenericDeath;

    /// <summary>The body that is left behind, and the effect at the place of death.</summary>
    public PoolIds PooledZombieExplosion = PoolIds.POOLED_PLAIN_ZOMBIE_EXPLOSION, deathEffect = PoolIds.POOLED_UNNASSIGNED;
    public float deathEffectScale = 1;
    public SoundIds BasicDeathSound = SoundIds.SOUND_NONE, AdditionalDeathSound = SoundIds.SOUND_NONE;

    /// <summary>Whether its death has been reported. Some units are only switched off in a later frame.</summary>
    private bool _hasDied;
    private List<Action<SceneObject>>? _onDeathCallbacks;

    /// <summary>The last hit that killed it.</summary>
    public Hit fatalHit { get; private set; } = new(0);

    [ExternalOnly] public WeaponIds getFatalHitWeaponId() => fatalHit.weapon;
    [ExternalOnly] public string getFatalHitSourceStringId() => fatalHit.credit;

    /// <summary>Adds a callback for the next death. All are removed when the object is disabled.</summary>
    public void addOnDeathCallback(Action<SceneObject> callback)
    {
        _onDeathCallbacks ??= [];
        if (!_onDeathCallbacks.Contains(callback))
            _onDeathCallbacks.Add(callback);
    }

    public void removeOnDeathCallback(Action<SceneObject> callback) => _onDeathCallbacks?.Remove(callback);

    private void Die(Hit hit)
    {
        (health, fatalHit) = (0, hit);
        if (hideHealthBarOnDeath)
            healthBarRoot?.SetActive(false);
        if (useGenericDeath)
            kill();
        else
            onDeath();
        if (type == HealthType.TYPE_HOSTILE)
            fight?.onEnemyDeath?.Invoke(sceneObject, hit);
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
            body.Get<Corpse>()?.CopyLooks(sceneObject);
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
        if (type == HealthType.TYPE_HOSTILE && isLastDamageFromPlayer)
            fight?.AIKillCallback?.Invoke();
        // A callback may remove others from the list.
        for (int i = 0; i < _onDeathCallbacks?.Count; i++)
            _onDeathCallbacks[i](sceneObject);
        _onDeathCallbacks = null;
        PlayHere(BasicDeathSound);
        PlayHere(AdditionalDeathSound);
    }
}
