namespace Grimsquad.Combat;

public abstract partial class AttackHandler
{
    /// <summary>Runs after each attack that has landed.</summary>
    [ExternalOnly] public Action? attackCallback;

    /// <summary>Seconds from an attack to its sound.</summary>
    [ExternalOnly] public float attackSoundDelay;

    /// <inheritdoc cref="isFiring"/>
    [ExternalOnly] public bool GetIsFiring() => isFiring();

    [ExternalOnly] public void updateIsFiringState() => _pace.Update(interval);

    /// <summary>Changes the range in the record itself, so for everybody who shares it.</summary>
    [ExternalOnly] public void setRange(float range) => getSpecs()!.range = range;
}
