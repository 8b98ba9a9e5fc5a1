namespace Grimsquad.Platform;

/// <summary>Keeps the walkable surface off the colliders of its object and of all below, even flat ones and triggers.</summary>
public sealed class NotWalkable : Component;
