using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>Extras that a template can give to a shooter. No gun of the game has one of them.</summary>
public partial class ShootingHandler
{
    /// <summary>Seconds without a shot after which a clip that is less than half full is reloaded; 0 or less is never.</summary>
    public float autoReloadAfterSeconds = -1;

    /// <summary>Shows the shots left in the clip, or the progress of its reload.</summary>
    public Image? reloadIndicator;
    public SceneObject? reloadIndicatorBase;

    /// <summary>
    /// Plays shots without a direction, and quieter with distance: full volume up to the first distance in
    /// metres, lowest from the second on.
    /// </summary>
    public bool EnableAudioAttenuationOnPlayerDistance;
    public float AttenuationVolumeRangeMin = 1, AttenuationVolumeRangeMax = 13;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (_magazine == _clip)
            reloadIndicatorBase?.SetActive(true);
        reloadIndicator?.fillAmount = _clip.filled;
        if (autoReloadAfterSeconds > 0 && !isReloading() && _pace.lastAttack > 0
            && Time.now - _pace.lastAttack > autoReloadAfterSeconds && _clip.pelletsLeft < _specs!.clipSize / 2)
            startReload(instantReload: false);
    }

    private protected override void SoundAttack()
    {
        if (EnableAudioAttenuationOnPlayerDistance && Fight.Instance?.player is { } player)
            AudioManager.Instance?.playSound(SoundConfig.getSpecs(attackSound), IsLoop: false,
                Att: VolumeFrom(Vector3.DistanceSquared(player.transform.position, transform.position)));
        else
            base.SoundAttack();
    }

    private float VolumeFrom(float distanceSquared)
    {
        float least = AttenuationVolumeRangeMin * AttenuationVolumeRangeMin, most = AttenuationVolumeRangeMax * AttenuationVolumeRangeMax;
        return Math.Clamp(most - distanceSquared, least, most) / most;
    }
}
