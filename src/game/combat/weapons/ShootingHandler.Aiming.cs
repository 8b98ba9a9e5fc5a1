namespace Grimsquad.Combat;

/// <summary>The target of the shots, the muzzle where a pellet starts, and the direction in which it flies.</summary>
public partial class ShootingHandler
{
    private protected const float BarrelWidth = 0.1f;
    private const int InTheWay = 1 << Layers.Default | 1 << Layers.Enemy;

    /// <summary>Metres ahead at which the spread is measured.</summary>
    private const float Beyond = 10;

    /// <summary>The usual muzzle, and several that take turns.</summary>
    public Transform? bulletSpawn;
    public Transform[] bulletSpawns = [];

    private protected Collider? _targetCollider;

    /// <summary>Place to shoot at without a target.</summary>
    private Vector3? _attackTargetPosition;
    private int _bulletSpawnIndex;

    // Target

    public override void setTarget(SceneObject? target)
    {
        _attackTargetPosition = null;
        base.setTarget(target);
        _targetCollider = target?.Get<Collider>();
        if (target == null)
            _targetMark?.Show(null);
    }

    /// <summary>Sets a place as the target.</summary>
    public void setTarget(Vector3 point)
    {
        setTarget(null);
        _attackTargetPosition = point;
    }

    /// <summary>Sets the place ahead as the target if there is none.</summary>
    public void setForwardTargetIfNull()
    {
        if (getTarget() == null)
            setTarget(GetPointAhead());
    }

    /// <summary>The place ahead that is shot at without a target.</summary>
    protected virtual Vector3 GetPointAhead() => transform.position + transform.forward * getRange();

    /// <summary>Metres to the target; -1 without one.</summary>
    public float getDistanceToTarget() =>
        getTarget() == null || !_targetCollider.IsAlive() ? -1 : Vector3.Distance(transform.position, _targetCollider.bounds.center);

    // Muzzle

    private void setSpawnPositionToBullet(SceneObject bullet)
    {
        findBulletSpawnPosition();
        bullet.transform.position = FindStart();
        bullet.transform.localRotation = Quaternion.Identity;
    }

    /// <summary>Switches to the next muzzle, if there are several.</summary>
    private void findBulletSpawnPosition()
    {
        if (bulletSpawns.Length == 0)
            return;
        bulletSpawn = bulletSpawns[_bulletSpawnIndex++ % bulletSpawns.Length];
        _weaponMuzzleFlash?.transform.SetParent(bulletSpawn, keepWorldPlace: false);
    }

    private Vector3 FindStart()
    {
        if (closeMuzzle is { } close)
            return close.position;
        if (bulletSpawn == null)
            return transform.position + transform.forward;
        return _specs!.isStream ? StartFrom(bulletSpawn) - transform.forward : StartFrom(bulletSpawn);
    }

    /// <summary>The muzzle, or the shooter's middle if the muzzle is blocked.</summary>
    private protected Vector3 StartFrom(Transform spawn) =>
        MuzzleOf(spawn) is var muzzle && IsMuzzleFree(muzzle) ? muzzle : transform.position with { Y = muzzle.Y };

    private protected virtual Vector3 MuzzleOf(Transform spawn) => spawn.position;

    /// <summary>
    /// Whether nothing is between the shooter and the muzzle, such as a close enemy or a wall through which the gun reaches.
    /// </summary>
    private protected virtual bool IsMuzzleFree(Vector3 muzzle)
    {
        var start = transform.position with { Y = muzzle.Y };
        return !Physics.SphereCast(start, BarrelWidth, Ways.To(start, muzzle), out _, Vector3.Distance(start, muzzle), InTheWay);
    }

    // Direction

    private void Aim(BulletHandler bullet, int number)
    {
        int count = _specs!.nrOfBullets;
        if (FindPointAhead() is { } ahead)
            bullet.setTarget(ahead);
        else if (_attackTargetPosition is { } point)
            bullet.setTarget(Scatter(point, number, count));
        else
            SetTargetForPlayerShoot(bullet, number, count);
    }

    /// <summary>Aims a pellet at the target. The player's pellets also spread around it.</summary>
    protected virtual void SetTargetForPlayerShoot(BulletHandler bullet, int number, int count) => bullet.setTarget(getTarget()!);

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

    private Vector3 Along(float angle) => Vector3.Transform(GetLineOfFire() * Beyond, Headings.ToRotation(angle));

    /// <summary>The direction around which pellets spread.</summary>
    public virtual Vector3 GetLineOfFire() => transform.forward;

    /// <summary>Angle of a pellet in a fan around the line of fire. A single pellet deviates by the factor.</summary>
    private protected float SpreadAngle(int number, int count, float factor)
    {
        float step = _specs!.spreadOfFire?.GetValue(currentAttackDuration) ?? 0;
        return count > 1 ? step * (number * factor - (count - 1) / 2f) : step * factor;
    }
}
