namespace Grimsquad.Progression;

/// <summary>Difficulty factors by the number of missions won.</summary>
public sealed class MultipliersData
{
    public Curve EnemyExpMultiplier = new(), ObjectiveExpMultiplier = new(), HunterPointsMultiplier = new();
    public Curve EnemyHealthMultiplier = new(), EliteEnemyHealthMultiplier = new();
    public Curve EnemyDamageMultiplier = new(), EliteEnemyDamageMultiplier = new();
}
