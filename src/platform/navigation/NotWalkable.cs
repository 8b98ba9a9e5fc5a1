namespace Grimsquad.Platform;

/// <summary>Excludes the colliders of this object and its children from the walkable surface, even flat ones and triggers.</summary>
public sealed class NotWalkable : Component;
