namespace Grimsquad.Enemies;

/// <summary>The parts of a giant's aura that its attacks use.</summary>
public sealed class GiantAura : Component
{
    /// <summary>Spreads over the ground where the giant lands after a leap.</summary>
    public SceneObject? landing;

    /// <summary>Circle around its head while it is dazed.</summary>
    public SceneObject? stars;

    /// <summary>Point ahead before it charges.</summary>
    public ChargeIndicatorArrows? arrows;

    /// <summary>Flies up behind it during a charge.</summary>
    public SceneObject? dust;

    /// <summary>Rise from its body in its last stand.</summary>
    public SceneObject? embers;
}
