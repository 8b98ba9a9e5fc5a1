using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>What others notice of a shot: the flash, the sound and the noise. Also marks the target.</summary>
public partial class ShootingHandler
{
    /// <summary>Seconds between two noises that enemies hear.</summary>
    private const float NoisePause = 1;

    /// <summary>
    /// Plays shots without a direction, and quieter with distance: full volume up to the first distance in
    /// metres, lowest from the second on.
    /// </summary>
    public bool EnableAudioAttenuationOnPlayerDistance;
    public float AttenuationVolumeRangeMin = 1, AttenuationVolumeRangeMax = 13;

    /// <summary>Mark under the target.</summary>
    public Template? targetingIndicatorPrefab;

    private protected SceneObject? _weaponMuzzleFlash;
    private float _flashEnds, _nextSoundSourceTimeStamp;
    private AISoundSource? _aiSoundSource;
    private TargetMark? _targetMark;

    private void EquipMuzzleFlash(WeaponSpecs specs)
    {
        SceneObject.Destroy(_weaponMuzzleFlash);
        _weaponMuzzleFlash = null;
        if (bulletSpawn == null || specs.flash is not { } template)
            return;
        var turn = specs.muzzleFlashRotation;
        _weaponMuzzleFlash = template.Create(Vector3.Zero, Headings.ToRotation(turn.X, turn.Y, turn.Z), bulletSpawn.sceneObject);
        _weaponMuzzleFlash.SetActive(false);
    }

    private void turnOnMuzzleFlashShootEffect()
    {
        var specs = _specs!;
        if (_weaponMuzzleFlash == null || specs.muzzleFlashTime <= 0)
            return;
        if (specs.muzzleFlashScaleParicleStartSize)
        {
            float share = 1 - MathF.Cos((float)_magazine.burstNumber / (specs.maxSegmentsAtATime - 1) * MathF.PI / 2);
            _weaponMuzzleFlash.transform.localScale =
                new Vector3(float.Lerp(specs.muzzleFlashMinParicleStartSize, specs.muzzleFlashMaxParicleStartSize, share));
        }
        // Restarts the effect, even if the last flash is still visible.
        _weaponMuzzleFlash.SetActive(false);
        _weaponMuzzleFlash.SetActive(true);
        _flashEnds = Time.now + specs.muzzleFlashTime;
    }

    private void ShowTarget()
    {
        if (_weaponMuzzleFlash is { activeSelf: true } && Time.now >= _flashEnds)
            _weaponMuzzleFlash.SetActive(false);
        _targetMark?.Show(_evacuationHasStarted ? null : getTarget(), _targetCollider);
    }

    protected override void playAttackSound()
    {
        if (!isReloading())
            base.playAttackSound();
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

    /// <summary>Lets enemies around hear the shot.</summary>
    private void MakeNoise()
    {
        if (_aiSoundSource == null || _specs!.soundSourceDistance <= 0 || Time.now < _nextSoundSourceTimeStamp)
            return;
        _nextSoundSourceTimeStamp = Time.now + NoisePause;
        _aiSoundSource.GenerateAISoundSource(transform.position, _specs.soundSourceDistance);
    }
}
