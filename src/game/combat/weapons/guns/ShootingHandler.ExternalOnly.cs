using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>Options that only external code sets, and the code that they need.</summary>
public partial class ShootingHandler
{
    private const float CloseRange = 3;

    /// <summary>The muzzle for targets closer than 3 m.</summary>
    [ExternalOnly] public Transform? bulletSpawnShort;

    /// <summary>Bullets fly where the turned part points, as far as to the target, instead of to the target itself.</summary>
    [ExternalOnly] public bool shootForward;

    /// <summary>Seconds without a shot after which a clip that is less than half full is reloaded; 0 or less is never.</summary>
    [SetOutside] public float autoReloadAfterSeconds = -1;

    /// <summary>Shows the shots left in the clip, or the progress of its reload.</summary>
    [ExternalOnly] public Image? reloadIndicator;
    [ExternalOnly] public SceneObject? reloadIndicatorBase;

    /// <summary>
    /// Plays shots without a direction, and quieter with distance: full volume up to the first distance in
    /// metres, lowest from the second on.
    /// </summary>
    [ExternalOnly] public bool EnableAudioAttenuationOnPlayerDistance;
    [SetOutside] public float AttenuationVolumeRangeMin = 1, AttenuationVolumeRangeMax = 13;

    /// <inheritdoc cref="Launch"/>
    [ExternalOnly]
    public BulletHandler SpawnedEnemyHandlerBullet(Hit hit, float bulletForce, SceneObject bullet, int number) =>
        Launch(bullet, hit, bulletForce, number);

    /// <inheritdoc cref="AimAtTarget"/>
    [ExternalOnly] protected void SetTargetForPlayerShoot(BulletHandler bullet, int number, int count) => AimAtTarget(bullet, number);

    private bool isTargetClose => !_specs!.isStream && getDistanceToTarget() is > -1 and < CloseRange;

    /// <summary>False if there is nothing to aim at in this way.</summary>
    private bool AimForward(BulletHandler bullet)
    {
        if (rotatedTransform is not { } part || !_target.collider.IsAlive())
            return false;
        var target = _target.collider.bounds.center;
        bullet.setTarget((part.position + part.forward * Vector3.Distance(target, part.position)) with { Y = target.Y });
        return true;
    }

    private void UpdateExtras()
    {
        if (_magazine == _clip)
            reloadIndicatorBase?.SetActive(true);
        reloadIndicator?.fillAmount = _clip.filled;
        if (autoReloadAfterSeconds > 0 && !isReloading() && _pace.lastAttack > 0
            && Time.now - _pace.lastAttack > autoReloadAfterSeconds && _clip.pelletsLeft < _specs!.clipSize / 2)
            startReload(instantReload: false);
    }

    private void SoundAttackHeardBy(SceneObject player)
    {
        float distance = Vector3.DistanceSquared(player.transform.position, transform.position);
        AudioManager.Instance?.playSound(SoundConfig.getSpecs(attackSound), IsLoop: false, Att: VolumeFrom(distance));
    }

    private float VolumeFrom(float distanceSquared)
    {
        float least = AttenuationVolumeRangeMin * AttenuationVolumeRangeMin, most = AttenuationVolumeRangeMax * AttenuationVolumeRangeMax;
        return Math.Clamp(most - distanceSquared, least, most) / most;
    }
}
