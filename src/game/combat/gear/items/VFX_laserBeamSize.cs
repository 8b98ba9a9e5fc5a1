using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>The beam that comes down before an orbital strike. It narrows; when it is thin enough, the strike is under way.</summary>
public sealed class VFX_laserBeamSize : Component
{
    private const float ThinEnough = 0.5f, ShotBeforeImpact = 0.35f;

    public ParticleEmitter laserBeamEffect = null!;
    public SceneObject shootEffect = null!;

    /// <summary>Seen until the impact, and what that switches on.</summary>
    public SceneObject? spikes;
    public SceneObject[] impactEffects = [];

    /// <summary>How long the impact stays after the strike; then it goes back to its pool.</summary>
    public float impactSeconds = 1.5f;

    private bool _coroutineStarted;

    /// <summary>Called in each frame before the strike.</summary>
    /// <param name="explosionDelay">How long after the beam is thin enough it strikes.</param>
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
        yield return Wait.Seconds(impactSeconds);
        sceneObject.SetActive(false);
    }
}
