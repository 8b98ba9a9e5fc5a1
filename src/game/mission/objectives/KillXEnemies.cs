namespace Grimsquad.Missions;

/// <summary>Kill a number of enemies.</summary>
public sealed class KillXEnemies : KillObjective;
