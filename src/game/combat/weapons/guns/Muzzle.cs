namespace Grimsquad.Combat;

/// <summary>
/// Finds where pellets start: at the muzzle, or in the shooter's middle if something is between the two, such as a close enemy or a wall
/// through which the gun reaches.
/// </summary>
internal static class Muzzle
{
    /// <summary>Metres from a soldier within which shots from his side need help to hit what is right before him.</summary>
    public const float ArmsLength = 1.5f;
    private const float BarrelWidth = 0.1f;
    private const int InTheWay = 1 << Layers.Default | 1 << Layers.Enemy;

    public static Vector3 FindStart(Transform shooter, Vector3 muzzle)
    {
        var middle = shooter.position with { Y = muzzle.Y };
        return IsFree(middle, muzzle, InTheWay) ? muzzle : middle;
    }

    /// <summary>
    /// The same for a gun in a soldier's hands. He holds it at his side, so that a shot from there would miss an enemy right before him.
    /// A stream of fire is wide enough.
    /// </summary>
    public static Vector3 FindStartInHands(Transform soldier, Vector3 muzzle, bool isStream)
    {
        muzzle = Raise(soldier, muzzle);
        var middle = soldier.position with { Y = muzzle.Y };
        bool isEnemyClose = !isStream && Physics.SphereCast(middle, BarrelWidth, soldier.forward, out _, ArmsLength, 1 << Layers.Enemy);
        return isEnemyClose ? middle : FindStart(soldier, muzzle);
    }

    /// <summary>Moves a start to the soldier's middle if only a shot from there passes a corner beside his gun.</summary>
    public static Vector3 PassCorner(Transform soldier, Vector3 start, Vector3 goal)
    {
        var middle = soldier.position with { Y = start.Y };
        return start == middle || IsFree(start, goal) || !IsFree(middle, goal) ? start : middle;
    }

    private static bool IsFree(Vector3 start, Vector3 goal, int obstacles = 1 << Layers.Default)
    {
        goal.Y = start.Y;
        return !Physics.SphereCast(start, BarrelWidth, UnitVector.FromTo(start, goal), out _, Vector3.Distance(start, goal), obstacles);
    }

    /// <summary>
    /// A running soldier fires before the animation has raised the gun, so the shot starts where the muzzle is going to be.
    /// </summary>
    private static Vector3 Raise(Transform soldier, Vector3 muzzle)
    {
        const float Aside = 0.28f, Ahead = 1, Sway = 0.12f; // the same for all guns
        var place = soldier.ToLocal(muzzle);
        return MathF.Abs(place.X - Aside) < Sway ? muzzle : soldier.ToWorld(new Vector3(Aside, place.Y, Ahead));
    }
}
