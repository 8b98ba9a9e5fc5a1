namespace Grimsquad.Combat;

public abstract partial class AttackHandler
{
    /// <summary>Runs after each attack that has landed.</summary>
    [ExternalOnly] public Action? attackCallback;

    /// <summary>Seconds from an attack to its sound.</summary>
    [ExternalOnly] public float attackSoundDelay;

    /// <summary>The equipped weapon's record; null if none is equipped yet.</summary>
    [ExternalOnly] public WeaponSpecs? GetSpecs() => _specs;

    /// <summary>Starts or ends a burst.</summary>
    [ExternalOnly]
    public void setForceFire(bool state)
    {
        if (state)
            StartBurst();
        else
            EndBurst();
    }

    /// <inheritdoc cref="EndBurst"/>
    [ExternalOnly] public void FireBurstHasEnded() => EndBurst();

    /// <inheritdoc cref="isBurstOver"/>
    [ExternalOnly] public bool HasFireBurstEnded() => isBurstOver;

    /// <inheritdoc cref="Land"/>
    [ExternalOnly] protected void delayedAttack() => Land();

    /// <inheritdoc cref="mayAttack"/>
    [ExternalOnly] public bool isTargetingAllowed() => mayAttack;

    /// <inheritdoc cref="BeginSeries"/>
    [ExternalOnly] public void attackStarted() => BeginSeries();

    /// <inheritdoc cref="EndSeries"/>
    [ExternalOnly] public void attackEnded() => EndSeries();

    /// <summary>Notes that one of its bullets has hurt somebody.</summary>
    [ExternalOnly] public virtual void enemyHit() { }

    /// <inheritdoc cref="isFiring"/>
    [ExternalOnly] public bool GetIsFiring() => isFiring();

    [ExternalOnly] public void updateIsFiringState() => _pace.Update(interval);

    /// <summary>Changes the range in the record itself, so for everybody who shares it.</summary>
    [ExternalOnly] public void setRange(float range) => getSpecs()!.range = range;
}
