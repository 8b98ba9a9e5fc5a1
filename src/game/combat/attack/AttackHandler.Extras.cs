namespace Grimsquad.Combat;

/// <summary>Extras for weapons from outside the game, and for tests. No weapon of the game uses one of them at present.</summary>
public abstract partial class AttackHandler
{
    public float attackIntervalModifier = 1;

    /// <summary>Runs after each attack that has landed.</summary>
    public Action? attackCallback;

    /// <summary>Time when the current series of attacks began; null between two.</summary>
    private float? _seriesBegan;

    /// <summary>Seconds for which a series of attacks goes on. The spread of a gun can grow with it.</summary>
    private protected virtual float currentAttackDuration => Time.now - _seriesBegan ?? 0;

    /// <summary>Begins a series of attacks, unless one goes on already.</summary>
    public virtual void attackStarted() => _seriesBegan ??= Time.now;

    public virtual void attackEnded() => _seriesBegan = null;

    /// <summary>Factor on the seconds between two attacks.</summary>
    public virtual float getFirerateModifier() => attackIntervalModifier;

    /// <inheritdoc cref="isFiring"/>
    public bool GetIsFiring() => isFiring();

    public void updateIsFiringState() => _pace.Update(interval);

    /// <summary>Changes the range in the record itself, so for everybody who shares it.</summary>
    public void setRange(float range) => getSpecs()!.range = range;
}
