/*
 * Plays the landing as one timed sequence: Start triggers the fall, the film camera and the gear
 * lock, and the routine it starts ends the film at touchdown, after 2 seconds, and the lock once
 * he stands, 1 second later. While this component exists, PlayerController.isInPlay is false.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// Lands the player by parachute at the start of a mission. He can't shoot until he stands, and then this component is destroyed.
/// </summary>
public sealed class ParachuteLandingAnimationHandler : Component
{
    internal const string CanopyPath = "ParachuteLandingAnimation";
    private const string Id = "ParachuteLanding";
    private const float FallSeconds = 2, RiseSeconds = 1, SinkSeconds = 1.6f;

    private Animator _animator = null!;
    private Fight? _fight;

    protected override void Start()
    {
        (_animator, _fight) = (Get<Animator>()!, Fight.Instance);
        if (transform.FindDeepChild("Spine_03") is { } back)
            Resources.Load<Template>(CanopyPath)?.Create(parent: back.sceneObject);
        _animator.SetTrigger("Land");
        _animator.SetBool("isGrounded", false);
        _fight?.actionCamera?.Film(transform.position);
        if (!PictureSettings.isMotionReduced && _fight?.actionCamera?.Get<CameraRig>() is { } film)
            RoofView.Sink(film, SinkSeconds);
        // Held under Id until the routine releases it with the same Id, so other holders of the
        // lock aren't affected.
        _fight?.gearLock.Set(true, Id);
        AudioManager.Instance?.playSound(SoundIds.SOUND_VOICE_DEPLOYING);
        StartRoutine(cleanupAfterAnimation());
    }

    private IEnumerator<Wait?> cleanupAfterAnimation()
    {
        yield return Wait.Seconds(FallSeconds);
        Get<HealthHandler>()?.FoldBar();
        _fight?.actionCamera?.Stop();
        VirtualCameraShake.Shake(1.5f, 8, 0.3f);
        _animator.SetBool("isGrounded", true);
        yield return Wait.Seconds(RiseSeconds);
        _fight?.gearLock.Set(false, Id);
        // Removes only this component, not the player, which lets isInPlay become true.
        SceneObject.Destroy(this);
    }
}
