using System.Globalization;
using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>The stats that difficulty factors scale.</summary>
public enum MultiplierType { EnemyHealth, EliteEnemyHealth, EnemyDamage, EliteEnemyDamage }

/// <summary>
/// The difficulty of a mission: a factor for each of the enemies' stats. It is the product of the mission's own factor and those
/// that sources such as spawners add during play.
/// </summary>
/// <param name="host">Ends the factors that last only for some time.</param>
public sealed class DifficultyFactors(Component host)
{
    private sealed class Factor
    {
        /// <summary>The mission's own factor comes first.</summary>
        public readonly List<(object source, float factor)> parts = new(5);
        public float product = 1;

        public void Multiply()
        {
            product = 1;
            foreach (var (_, factor) in parts)
                product *= factor;
        }
    }

    private readonly Factor[] _factors = [new(), new(), new(), new()];

    public float this[MultiplierType stat] => _factors[(int)stat].product;

    /// <summary>Sets a source's factor.</summary>
    /// <param name="duration">
    /// Seconds of game time after which a new factor ends by itself. Only code outside the game sets it, to prepare a factor for a wave:
    /// it takes effect with the next change of the same stat. 0 sets a factor at once, until the mission ends.
    /// </param>
    public void Set(MultiplierType multiplierType, object source, float value, float duration = 0)
    {
        if (!Enum.IsDefined(multiplierType))
            throw new ArgumentOutOfRangeException(nameof(multiplierType), multiplierType, "There is no such difficulty factor.");
        var factor = _factors[(int)multiplierType];
        int at = factor.parts.FindIndex(part => part.source == source);
        if (at >= 0)
            factor.parts[at] = (source, value);
        else
            factor.parts.Add((source, value));

        if (at < 0 && duration > 0)
            host.CallLater(duration, () => Remove(factor, source));
        else
            factor.Multiply();
    }

    /// <summary>Removes all factors except the mission's own.</summary>
    public void KeepOnlyMission()
    {
        foreach (var factor in _factors)
        {
            if (factor.parts.Count > 1)
                factor.parts.RemoveRange(1, factor.parts.Count - 1);
            factor.Multiply();
        }
    }

    /// <summary>Makes the mission as hard as the campaign's curves say for a number of missions that were won before.</summary>
    /// <param name="isTuned">Whether the factors in the settings apply as well.</param>
    public void SetMission(MultipliersData curves, int missionsBefore, bool isTuned)
    {
        SetMission(
            curves.EnemyHealthMultiplier.Evaluate(missionsBefore) * Tuned("EnemyHealthMultiplier") * TunedCurve("HealthCurve"),
            curves.EliteEnemyHealthMultiplier.Evaluate(missionsBefore) * Tuned("EliteEnemyHealthMultiplier"),
            curves.EnemyDamageMultiplier.Evaluate(missionsBefore) * Tuned("EnemyDamageMultiplier") * TunedCurve("DamageCurve"),
            curves.EliteEnemyDamageMultiplier.Evaluate(missionsBefore) * Tuned("EliteEnemyDamageMultiplier"));

        float Tuned(string attribute) => isTuned ? SWRVE.GetResourceAttribute("Campaign", attribute, 1f) : 1;

        float TunedCurve(string attribute) =>
            isTuned && ReadCurve(SWRVE.GetResourceAttribute("Campaign", attribute, "[0-1][10000-1]")) is { keys.Count: > 0 } curve
                ? curve.Evaluate(missionsBefore) : 1;
    }

    /// <summary>Makes a live event as hard as the campaign's start, or as its stage of the special event.</summary>
    public void SetMission(Tournament tournament) => SetMission(
        tournament.GetEnemyFactor("EnemyHealthMultiplier"), tournament.GetEnemyFactor("EliteEnemyHealthMultiplier"),
        tournament.GetEnemyFactor("EnemyDamageMultiplier"), tournament.GetEnemyFactor("EliteEnemyDamageMultiplier"));

    /// <summary>Reads a curve such as "[0-1][10-1.5]": pairs of a whole-numbered time and a value. Invalid pairs are skipped.</summary>
    public static Curve ReadCurve(string text)
    {
        var curve = new Curve();
        foreach (string piece in text.Replace(" ", "").Replace("[", "").Split(']', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = piece.Split('-');
            if (parts.Length >= 2
                && int.TryParse(parts[0], NumberStyles.Integer, CultureInfo.InvariantCulture, out int time)
                && float.TryParse(parts[1], NumberStyles.Float, CultureInfo.InvariantCulture, out float value))
                curve.Add(time, value);
        }
        return curve;
    }

    private void SetMission(float health, float eliteHealth, float damage, float eliteDamage)
    {
        Set(MultiplierType.EnemyHealth, this, health);
        Set(MultiplierType.EliteEnemyHealth, this, eliteHealth);
        Set(MultiplierType.EnemyDamage, this, damage);
        Set(MultiplierType.EliteEnemyDamage, this, eliteDamage);
    }

    private static void Remove(Factor factor, object source)
    {
        factor.parts.RemoveAll(part => part.source == source);
        factor.Multiply();
    }
}
