using System.Globalization;
using Grimsquad.Events;

namespace Grimsquad.State;

/// <summary>The stats that difficulty factors scale.</summary>
public enum MultiplierType { EnemyHealth, EliteEnemyHealth, EnemyDamage, EliteEnemyDamage }

/// <summary>The mission's difficulty. Each kind is the product of factors from several sources; the first factor is the mission's own.</summary>
public sealed partial class GameData
{
    private sealed class Factors
    {
        public readonly List<(object source, float factor)> list = new(5);
        public float product;

        public void Multiply()
        {
            product = 1;
            foreach (var (_, factor) in list)
                product *= factor;
        }
    }

    private readonly Factors[] _multipliers = [new(), new(), new(), new()];

    public float getHealthDifficultyMultiplier() => _multipliers[(int)MultiplierType.EnemyHealth].product;
    public float getDamageDifficultyMultiplier() => _multipliers[(int)MultiplierType.EnemyDamage].product;
    public float getEliteHealthDifficultyMultiplier() => _multipliers[(int)MultiplierType.EliteEnemyHealth].product;
    public float getEliteDamageDifficultyMultiplier() => _multipliers[(int)MultiplierType.EliteEnemyDamage].product;

    /// <summary>
    /// Sets a source's factor. A new factor with a duration, in seconds of game time, ends by itself. It takes effect at the next change of its kind.
    /// </summary>
    public void addOrChangeDifficultyMultiplier(MultiplierType multiplierType, object source, float multiplier, float duration)
    {
        if (!Enum.IsDefined(multiplierType))
            throw new ArgumentOutOfRangeException(nameof(multiplierType), multiplierType, "There is no such difficulty factor.");
        var factors = _multipliers[(int)multiplierType];
        int at = factors.list.FindIndex(entry => entry.source == source);
        if (at >= 0)
            factors.list[at] = (source, multiplier);
        else
            factors.list.Add((source, multiplier));

        if (at < 0 && duration > 0)
            StartRoutine(removeMultiplier(factors, source, duration));
        else
            factors.Multiply();
    }

    /// <summary>Removes all factors except the mission's own, when the mission begins.</summary>
    public void ClearAllMultipliersBesidesFirstOne()
    {
        foreach (var factors in _multipliers)
        {
            if (factors.list.Count > 1)
                factors.list.RemoveRange(1, factors.list.Count - 1);
            factors.Multiply();
        }
    }

    /// <summary>Sets the difficulty of live events: that of the campaign's start, or that of the special event's stage.</summary>
    public void setMultipliersForLiveEvent(Tournament tournament)
    {
        float Stage(string attribute) => tournament.isSpecialTournament ? SpecialEvent.FactorOf(attribute) : 1;
        SetMissionFactors(Stage("EnemyHealthMultiplier"), Stage("EliteEnemyHealthMultiplier"),
            Stage("EnemyDamageMultiplier"), Stage("EliteEnemyDamageMultiplier"));
    }

    /// <summary>Reads a curve such as "[0-1][10-1.5]": pairs of a whole-numbered time and a value. Invalid pairs are skipped.</summary>
    public static Curve getAnimationCurveFromSwrveString(string swrveString)
    {
        var curve = new Curve();
        foreach (string piece in swrveString.Replace(" ", "").Replace("[", "").Split(']', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = piece.Split('-');
            if (parts.Length >= 2
                && int.TryParse(parts[0], NumberStyles.Integer, CultureInfo.InvariantCulture, out int time)
                && float.TryParse(parts[1], NumberStyles.Float, CultureInfo.InvariantCulture, out float value))
                curve.Add(time, value);
        }
        return curve;
    }

    private void SetMissionFactors(float health, float eliteHealth, float damage, float eliteDamage)
    {
        addOrChangeDifficultyMultiplier(MultiplierType.EnemyHealth, this, health, 0);
        addOrChangeDifficultyMultiplier(MultiplierType.EliteEnemyHealth, this, eliteHealth, 0);
        addOrChangeDifficultyMultiplier(MultiplierType.EnemyDamage, this, damage, 0);
        addOrChangeDifficultyMultiplier(MultiplierType.EliteEnemyDamage, this, eliteDamage, 0);
    }

    private void ClearMultipliers()
    {
        foreach (var factors in _multipliers)
            factors.list.Clear();
    }

    private static IEnumerator<Wait?> removeMultiplier(Factors factors, object source, float duration)
    {
        yield return Wait.Seconds(duration);
        factors.list.RemoveAll(entry => entry.source == source);
        factors.Multiply();
    }
}
