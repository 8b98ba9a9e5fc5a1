using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>A gate that opens for good. It plays a sound or an alarm, switches its lamp from red to green, and then moves.</summary>
public class GateOpeningHandler : Component
{
    public Animator? AnimatorRef;
    public AudioSource? AudioSourceRef;
    [ExternalOnly] public AudioClip? GateOpeningAudioClip;
    public SceneObject? RedLightParent, GreenLightParent;

    /// <summary>Seconds before anything happens.</summary>
    [ExternalOnly] public float Delay;

    /// <summary>Seconds before the gate moves.</summary>
    public float AnimationStartDelay;
    public string AnimationTriggerName = "";

    /// <summary>Blocks the way while the gate is shut.</summary>
    public Collider? barrier;

    private bool _isOpening;

    public void OpenTheGate()
    {
        if (_isOpening)
            return;
        _isOpening = true;
        AudioSourceRef ??= Get<AudioSource>();
        AnimatorRef ??= sceneObject.GetInChildren<Animator>();
        StartRoutine(Open());
    }

    private IEnumerator<Wait?> Open()
    {
        yield return Wait.Seconds(Delay);
        if (GateOpeningAudioClip != null && AudioSourceRef != null)
        {
            AudioSourceRef.clip = GateOpeningAudioClip;
            AudioSourceRef.Play();
        }
        else
        {
            AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_ALARM, transform.position);
        }
        RedLightParent?.SetActive(false);
        GreenLightParent?.SetActive(true);
        yield return Wait.Seconds(AnimationStartDelay);
        AnimatorRef?.SetTrigger(AnimationTriggerName);
        if (barrier != null)
            barrier.enabled = false;
    }
}
