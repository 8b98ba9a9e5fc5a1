/*
 * Adds the look and sound of a steady beam to the firing that the base class does. Each frame the
 * base update runs first, then its firing state switches line and sound together. While it fires,
 * a cast now and then measures the beam's length, which a field keeps in between. Without a line
 * renderer, neither beam nor sound starts.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The gun of a beam turret. The beam is only visual and ends at the first obstacle; invisible bullets do the damage.</summary>
public sealed class EnergyTurretShootingHandler : ShootingHandler
{
    private const float CheckPause = 0.1f, BeamRadius = 0.5f, Depth = 1.25f;
    private const int Mask =
        ~(1 << Layers.Player | 1 << Layers.RobotFriend | 1 << Layers.IgnoreRaycast
        | 1 << Layers.Bullet | 1 << Layers.Debris | 1 << Layers.Thrown | 1 << Layers.TerrainPlane);

    /// <summary>The beam, along the muzzle's z axis.</summary>
    public LineRenderer? shootingEffect;
    public SoundIds EnergyTurretShot = SoundIds.SOUND_NONE;
    public AudioSource? LoopedEnergySoundAudioSourceRef;

    private float _particleClipDistance, _checkHitTime;
    private bool _energyTurretShotSoundIsPlaying;

    protected override void Start()
    {
        base.Start();
        _particleClipDistance = getRange();
    }

    protected override void Update()
    {
        base.Update();
        if (shootingEffect == null)
            return;
        bool isOn = isFiring();
        shootingEffect.enabled = isOn;
        Sound(isOn);
        if (!isOn)
            return;
        // The time begins at 0, so the first firing frame measures; later ones reuse that length
        // for 0.1 s.
        if (Time.now >= _checkHitTime)
        {
            _checkHitTime = Time.now + CheckPause;
            _particleClipDistance = Measure();
        }
        shootingEffect.SetPoints([Vector3.Zero, new Vector3(0, 0, _particleClipDistance)]);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // Update doesn't run while disabled, so the loop would play on.
        Sound(false);
    }

    private float Measure()
    {
        float range = getRange();
        var way = UnitVector.Of(rotatedTransform!.forward with { Y = 0 });
        if (!Physics.SphereCast(transform.position + Vector3.UnitY, BeamRadius, way, out var hit, range, Mask))
            return range;
        float distance = Vector3.Distance(bulletSpawns[0].position, hit.collider.bounds.center);
        // Only a hit with health lets the beam sink in, even past the range: with range 10, a
        // centre 9.5 m away gives 10.75, but a wall's centre at 12 m gives 10.
        return MathF.Min(range, distance) + (hit.sceneObject.Get<HealthHandler>() != null ? Depth : 0);
    }

    private void Sound(bool isOn)
    {
        // Update calls this every frame; only a change may pass, or the shot and its loop would
        // start anew each time.
        if (_energyTurretShotSoundIsPlaying == isOn)
            return;
        _energyTurretShotSoundIsPlaying = isOn;
        if (!isOn)
        {
            LoopedEnergySoundAudioSourceRef?.Stop();
            return;
        }
        AudioManager.Instance?.playSoundAtPosition(EnergyTurretShot, transform.position);
        LoopedEnergySoundAudioSourceRef?.Play();
    }
}
