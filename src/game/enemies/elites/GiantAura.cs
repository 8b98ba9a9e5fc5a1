namespace Grimsquad.Enemies;

/// <summary>The parts of a giant's aura that its attacks use.</summary>
public sealed class GiantAura : Component
{
    /// <summary>Spreads over the ground where the giant lands after a leap.</summary>
    public SceneObject? landing;

    /// <summary>Circle around its head while it is dazed after a leap.</summary>
    public SceneObject? stars;

    /// <summary>Rise from its body in its last stand.</summary>
    public SceneObject? embers;
}
