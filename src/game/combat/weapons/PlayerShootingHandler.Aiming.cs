namespace Grimsquad.Combat;

/// <summary>Where the player's shots start, and how they follow his aim.</summary>
public sealed partial class PlayerShootingHandler
{
    private const float ArmsLength = 1.5f;

    private Vector3? aimedPoint => _motor is { isAiming: true } ? _motor.aimPoint : null;

    /// <summary>The point that the player aims at, so that shots pass exactly through the sight.</summary>
    protected override Vector3 GetPointAhead()
    {
        if (aimedPoint is not { } point)
            return base.GetPointAhead();
        var muzzle = FindMuzzle();
        return muzzle + LineTo(point, muzzle) * Math.Clamp(Vector3.Distance(muzzle, point with { Y = muzzle.Y }), 1, getRange());
    }

    public override Vector3 GetLineOfFire() => aimedPoint is { } point ? LineTo(point, FindMuzzle()) : base.GetLineOfFire();

    private Vector3 LineTo(Vector3 point, Vector3 muzzle)
    {
        // For points this close, the player's own direction counts.
        var way = (point - muzzle) with { Y = 0 };
        bool isAhead = Vector3.DistanceSquared(point with { Y = 0 }, transform.position with { Y = 0 }) > ArmsLength * ArmsLength;
        return isAhead && way != Vector3.Zero ? Vector3.Normalize(way) : transform.forward;
    }

    private Vector3 FindMuzzle() => bulletSpawn != null ? StartFrom(bulletSpawn) : transform.position;

    /// <summary>
    /// The muzzle's place. A running player fires before the animation has raised the gun, so the shot starts
    /// where the muzzle is going to be.
    /// </summary>
    private protected override Vector3 MuzzleOf(Transform spawn)
    {
        const float Aside = 0.28f, Ahead = 1, Sway = 0.12f; // the same for all guns
        var place = transform.ToLocal(spawn.position);
        return MathF.Abs(place.X - Aside) < Sway ? spawn.position : transform.ToWorld(new Vector3(Aside, place.Y, Ahead));
    }

    /// <summary>
    /// Whether nothing is between the player and the muzzle. Guns are held at his side, so a shot from there would
    /// miss an enemy right before him.
    /// </summary>
    private protected override bool IsMuzzleFree(Vector3 muzzle) => base.IsMuzzleFree(muzzle) && (_specs!.isStream
        || !Physics.SphereCast(transform.position with { Y = muzzle.Y },
            BarrelWidth, transform.forward, out _, ArmsLength, 1 << Layers.Enemy));

    protected override void SetTargetForPlayerShoot(BulletHandler bullet, int number, int count)
    {
        var middle = _targetCollider.IsAlive() ? _targetCollider.bounds.center : getTarget()!.transform.position;
        if (order.followsMuzzle && aimedPoint is { } seen)
            middle = seen with { Y = middle.Y };
        if (_specs!.isStream && bulletSpawn != null)
            middle.Y = bulletSpawn.position.Y;
        else if (_specs.aimedScatter.isSome)
            middle = getRotatedVectorWithSpread(middle, SpreadAngle(number, count, _specs.aimedScatter.Draw()));
        bullet.setTarget(middle);
    }

    private Vector3 getRotatedVectorWithSpread(Vector3 middle, float angle)
    {
        var way = Vector3.Transform(middle - transform.position, Headings.ToRotation(angle));
        return (middle + way) with { Y = middle.Y - 0.5f };
    }
}
