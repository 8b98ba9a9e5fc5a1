namespace Grimsquad.Combat;

/// <summary>Members for code outside the game, which itself uses none of them.</summary>
public abstract partial class AttackHandler
{
    /// <inheritdoc cref="isFiring"/>
    public bool GetIsFiring() => isFiring();

    public void updateIsFiringState() => _pace.Update(interval);

    /// <summary>Changes the range in the record itself, so for everybody who shares it.</summary>
    public void setRange(float range) => getSpecs()!.range = range;
}
