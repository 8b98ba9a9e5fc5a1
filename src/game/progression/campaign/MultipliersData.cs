namespace Grimsquad.Progression;

/// <summary>How the campaign grows: factors by the number of missions behind the player.</summary>
public sealed class MultipliersData
{
    public Curve EnemyExpMultiplier = new(), ObjectiveExpMultiplier = new(), HunterPointsMultiplier = new();
    public Curve EnemyHealthMultiplier = new(), EliteEnemyHealthMultiplier = new();
    public Curve EnemyDamageMultiplier = new(), EliteEnemyDamageMultiplier = new();
}
