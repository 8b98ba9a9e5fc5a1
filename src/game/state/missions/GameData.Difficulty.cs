/*
 * Passes the enemies' difficulty through to the factors of the current run and stores nothing
 * itself. Each getter returns a product worked out at the last change.
 */
using Grimsquad.Progression;


namespace Grimsquad.State;

/// <summary>The difficulty of the current mission, kept by <see cref="DifficultyFactors"/>.</summary>
public sealed partial class GameData
{
    public float getHealthDifficultyMultiplier() => run.difficulty[MultiplierType.EnemyHealth];
    public float getDamageDifficultyMultiplier() => run.difficulty[MultiplierType.EnemyDamage];
    public float getEliteHealthDifficultyMultiplier() => run.difficulty[MultiplierType.EliteEnemyHealth];
    public float getEliteDamageDifficultyMultiplier() => run.difficulty[MultiplierType.EliteEnemyDamage];

    /// <summary>
    /// A source's second value replaces its first: 1.5, then 2, leaves 2. That change ignores the
    /// duration, and a timer already started still removes the factor.
    /// </summary>
    public void addOrChangeDifficultyMultiplier(MultiplierType multiplierType, object source, float multiplier, float duration) =>
        run.difficulty.Set(multiplierType, source, multiplier, duration);

    public void ClearAllMultipliersBesidesFirstOne() => run.difficulty.KeepOnlyMission();
    public void setMultipliersForLiveEvent(Tournament tournament) => run.difficulty.SetMission(tournament);
    public static Curve getAnimationCurveFromSwrveString(string swrveString) => DifficultyFactors.ReadCurve(swrveString);
}
