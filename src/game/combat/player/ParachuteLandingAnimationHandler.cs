using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// Lands the player by parachute at the start of a mission. He can't shoot until he stands, and then this component is destroyed.
/// </summary>
public sealed class ParachuteLandingAnimationHandler : Component
{
    private const float FallSeconds = 2, RiseSeconds = 1, SinkSeconds = 1.6f;

    private Animator _animator = null!;

    protected override void Start()
    {
        _animator = Get<Animator>()!;
        if (transform.FindDeepChild("Spine_03") is { } back)
            Resources.Load<Template>("ParachuteLandingAnimation")?.Create(parent: back.sceneObject);
        _animator.SetTrigger("Land");
        _animator.SetBool("isGrounded", false);
        Fight.Instance?.FilmAction(transform.position);
        if (!PictureSettings.isMotionReduced && Fight.Instance?.actionShotCamera?.Get<CameraRig>() is { } film)
            RoofView.Sink(film, SinkSeconds);
        SwitchControls(false);
        AudioManager.Instance?.playSound(SoundIds.SOUND_VOICE_DEPLOYING);
        StartRoutine(cleanupAfterAnimation());
    }

    private IEnumerator<Wait?> cleanupAfterAnimation()
    {
        yield return Wait.Seconds(FallSeconds);
        Get<HealthHandler>()?.FoldBar();
        Fight.Instance?.actionShotCamera?.SetActive(false);
        Fight.Instance?.SetCameraShake(1.5f, 8, 0.3f, true);
        _animator.SetBool("isGrounded", true);
        yield return Wait.Seconds(RiseSeconds);
        SwitchControls(true);
        SceneObject.Destroy(this);
    }

    private static void SwitchControls(bool areOn)
    {
        TargetAimJoystickHandler.Instance?.SetInteractable(areOn);
        Fight.Instance?.SetAllSkillsInteractable(areOn);
    }
}
