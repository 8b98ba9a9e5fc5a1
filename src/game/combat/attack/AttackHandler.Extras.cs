namespace Grimsquad.Combat;

/// <summary>Members for code outside the game, which itself sets and calls none of them.</summary>
public abstract partial class AttackHandler
{
    /// <summary>Runs after each attack that has landed.</summary>
    public Action? attackCallback;

    /// <summary>Seconds from an attack to its sound.</summary>
    public float attackSoundDelay;

    /// <inheritdoc cref="isFiring"/>
    public bool GetIsFiring() => isFiring();

    public void updateIsFiringState() => _pace.Update(interval);

    /// <summary>Changes the range in the record itself, so for everybody who shares it.</summary>
    public void setRange(float range) => getSpecs()!.range = range;
}
