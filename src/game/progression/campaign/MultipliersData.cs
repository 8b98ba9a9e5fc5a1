namespace Grimsquad.Progression;

/// <summary>How the campaign grows: factors by the number of missions behind the player.</summary>
public sealed class MultipliersData
{
    public Curve EnemyExpMultiplier = new(), ObjectiveExpMultiplier = new(), HunterPointsMultiplier = new();
    public Curve EnemyHealthMultiplier = new(), EliteEnemyHealthMultiplier = new();
    public Curve EnemyDamageMultiplier = new(), EliteEnemyDamageMultiplier = new();

    /// <summary>How many more of the dead come at once at a mission's end than at its start.</summary>
    public Curve Unrest = new((0, 0));
}
