namespace Grimsquad.Progression;

/// <summary>Difficulty factors by the number of missions won.</summary>
public sealed class MultipliersData
{
    public Curve EnemyExpMultiplier = new(), ObjectiveExpMultiplier = new(), HunterPointsMultiplier = new();
    public Curve EnemyHealthMultiplier = new(), EliteEnemyHealthMultiplier = new();
    public Curve EnemyDamageMultiplier = new(), EliteEnemyDamageMultiplier = new();

    /// <summary>The increase in enemies at once, from a mission's start to its end.</summary>
    public Curve Unrest = new((0, 0));
}
