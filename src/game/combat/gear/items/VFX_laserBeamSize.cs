using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The beam before an orbital strike. It gets thinner, and below a certain radius the strike begins.</summary>
public sealed class VFX_laserBeamSize : Component
{
    private const float ThinEnough = 0.5f, ShotBeforeImpact = 0.35f;

    /// <summary>Seconds that the impact stays after the strike, before it goes back to its pool.</summary>
    private const float ImpactSeconds = 1.5f;

    public ParticleEmitter laserBeamEffect = null!;
    public SceneObject shootEffect = null!;

    /// <summary>Visible until the impact, and the effects that the impact activates.</summary>
    public SceneObject? spikes;
    public SceneObject[] impactEffects = [];

    private bool _coroutineStarted;

    /// <summary>Sets the beam's radius, in each frame before the strike.</summary>
    /// <param name="explosionDelay">Seconds between the thin beam and the impact.</param>
    public void setRadiusOfEffect(float newRadius, float explosionDelay)
    {
        laserBeamEffect.sceneObject.SetActive(true);
        laserBeamEffect.radius = newRadius;
        if (newRadius > ThinEnough || _coroutineStarted)
            return;
        _coroutineStarted = true;
        StartRoutine(Strike(explosionDelay));
    }

    public void reset()
    {
        _coroutineStarted = false;
        laserBeamEffect.sceneObject.SetActive(false);
        shootEffect.SetActive(false);
        spikes?.SetActive(true);
        foreach (var effect in impactEffects)
            effect.SetActive(false);
    }

    protected override void OnEnable()
    {
        reset();
        laserBeamEffect.sceneObject.SetActive(true);
    }

    private IEnumerator<Wait?> Strike(float delay)
    {
        yield return Wait.Seconds(MathF.Max(0, delay - ShotBeforeImpact));
        shootEffect.SetActive(true);
        yield return Wait.Seconds(MathF.Min(delay, ShotBeforeImpact));
        spikes?.SetActive(false);
        foreach (var effect in impactEffects)
            effect.SetActive(true);
        laserBeamEffect.sceneObject.SetActive(false);
        CameraRig.active?.Get<CameraFollow>()?.shake(0.1f, 1);
        AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_ORBITAL_STRIKE_EXPLOSION, transform.position);
        yield return Wait.Seconds(ImpactSeconds);
        sceneObject.SetActive(false);
    }
}
