namespace Grimsquad.Combat;

/// <summary>The spread of pellets.</summary>
public partial class ShootingHandler
{
    /// <summary>Metres ahead at which the spread is measured.</summary>
    private const float Beyond = 10;

    /// <summary>The aim of a pellet with the weapon's spread.</summary>
    private Vector3 Scatter(Vector3 point, int number, int count)
    {
        var specs = _specs!;
        var offset = Vector3.Zero;
        if (specs.dispersion > 0)
            offset = Along(Chance.Range(-specs.dispersion, specs.dispersion));
        if (specs.scatter.isSome)
            offset += Along(SpreadAngle(number, count, specs.scatter.Draw()));
        else if (count > 1)
            offset += Along(SpreadAngle(number, count, 1));
        return (point + offset) with { Y = point.Y };
    }

    /// <summary>Angle of a pellet in a fan around the line of fire. A single pellet deviates by the factor.</summary>
    private protected float SpreadAngle(int number, int count, float factor)
    {
        float step = _specs!.spreadOfFire?.GetValue(currentAttackDuration) ?? 0;
        return count > 1 ? step * (number * factor - (count - 1) / 2f) : step * factor;
    }

    private Vector3 Along(float angle) => Vector3.Transform(GetLineOfFire() * Beyond, Headings.ToRotation(angle));
}
