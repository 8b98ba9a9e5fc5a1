namespace Grimsquad.Combat;

/// <summary>Where the pellets of a shot really go.</summary>
public partial class ShootingHandler
{
    /// <summary>Pellets scatter about a point so far behind the one that is aimed at.</summary>
    private const float Beyond = 10;

    /// <summary>The aim of a pellet that was sent to a point, scattered as the weapon scatters.</summary>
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

    /// <summary>A fan about the line of fire; a single pellet strays to either side by the factor.</summary>
    private protected float SpreadAngle(int number, int count, float factor)
    {
        float step = _specs!.spreadOfFire?.GetValue(currentAttackDuration) ?? 0;
        return count > 1 ? step * (number * factor - (count - 1) / 2f) : step * factor;
    }

    private Vector3 Along(float angle) => Vector3.Transform(GetLineOfFire() * Beyond, Headings.ToRotation(angle));
}
