namespace Grimsquad.Enemies;

/// <summary>Marks an enemy as an elite.</summary>
public sealed class EliteEnemyHandler : Component;
