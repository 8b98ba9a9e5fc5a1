namespace Grimsquad.Mapgen;

/// <summary>Marks a piece of the ground. What bursts on ground bursts on it.</summary>
public sealed class LevelPiece : Component;
