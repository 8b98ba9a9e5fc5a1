namespace Grimsquad.Combat;

/// <summary>Extras that a template can give to a shooter. No gun of the game has one of them at present.</summary>
public partial class ShootingHandler
{
    private const float CloseRange = 3;

    /// <summary>The muzzle for targets closer than 3 m.</summary>
    public Transform? bulletSpawnShort;

    /// <summary>Bullets fly in the direction of the turned part to the target's distance, instead of to the target itself.</summary>
    public bool shootForward;

    /// <summary>Seconds without a shot after which a clip that is less than half full is reloaded; 0 or less is never.</summary>
    public float autoReloadAfterSeconds = -1;

    /// <summary>Shows the shots left, or the progress of the reload.</summary>
    public Image? reloadIndicator;
    public SceneObject? reloadIndicatorBase;

    private Transform? closeMuzzle =>
        bulletSpawnShort != null && !_specs!.isStream && getDistanceToTarget() is > -1 and < CloseRange ? bulletSpawnShort : null;

    private Vector3? FindPointAhead()
    {
        if (!shootForward || rotatedTransform is not { } part || !_targetCollider.IsAlive())
            return null;
        var target = _targetCollider.bounds.center;
        return (part.position + part.forward * Vector3.Distance(target, part.position)) with { Y = target.Y };
    }

    private void ReloadInPause(WeaponSpecs specs)
    {
        if (autoReloadAfterSeconds > 0 && !isReloading() && _attackStamp > 0 && Time.now - _attackStamp > autoReloadAfterSeconds
            && _clip.pelletsLeft < specs.clipSize / 2)
            startReload(instantReload: false);
    }
}
