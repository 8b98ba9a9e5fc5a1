namespace Grimsquad.Combat;

/// <summary>How the pellets of a shot spread.</summary>
internal static class PelletSpread
{
    /// <summary>Metres beyond the aim at which the spread is measured.</summary>
    private const float Beyond = 10;

    /// <summary>The aim of a pellet in a shot at a place.</summary>
    /// <param name="number">The pellet's number in its shot.</param>
    /// <param name="way">The line of fire, around which pellets spread.</param>
    /// <param name="seconds">How long the gun has been firing.</param>
    public static Vector3 AroundPlace(Vector3 place, WeaponSpecs gun, int number, Vector3 way, float seconds)
    {
        var offset = Vector3.Zero;
        if (gun.dispersion > 0)
            offset = Beside(Chance.Range(-gun.dispersion, gun.dispersion));
        if (gun.scatter.isSome || gun.nrOfBullets > 1)
            offset += Beside(FindAngle(gun, number, gun.scatter.isSome ? gun.scatter.Draw() : 1, seconds));
        return (place + offset) with { Y = place.Y };

        Vector3 Beside(float angle) => Vector3.Transform(way * Beyond, Headings.ToRotation(angle));
    }

    /// <summary>The aim of a pellet in a soldier's shot at somebody.</summary>
    public static Vector3 AroundTarget(Vector3 target, WeaponSpecs gun, int number, Vector3 shooter)
    {
        float angle = FindAngle(gun, number, gun.aimedScatter.Draw(), seconds: 0);
        return (target + Vector3.Transform(target - shooter, Headings.ToRotation(angle))) with { Y = target.Y - 0.5f };
    }

    /// <summary>Angle of a pellet in a fan around the line of fire. A single pellet deviates by the factor.</summary>
    private static float FindAngle(WeaponSpecs gun, int number, float factor, float seconds)
    {
        float step = gun.spreadOfFire?.GetValue(seconds) ?? 0;
        return gun.nrOfBullets > 1 ? step * (number * factor - (gun.nrOfBullets - 1) / 2f) : step * factor;
    }
}
