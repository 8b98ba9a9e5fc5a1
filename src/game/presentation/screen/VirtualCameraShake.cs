namespace Grimsquad.Presentation;

/// <summary>Shakes the picture of the camera rig on its object.</summary>
public sealed class VirtualCameraShake : Component
{
    private const float LongestTime = 60;

    /// <summary>The rig's noise without a shake.</summary>
    [ExternalOnly] public float defaultAmplitudeGain, defaultFrequencyGain;

    private CameraRig _rig = null!;
    private float shakeAmplitudeGain, shakeFrequencyGain, shakeTime, _since;
    private bool shakeFading, _isShaking;

    /// <summary>Shakes the picture of the active camera, less and less.</summary>
    public static void Shake(float amplitude, float frequency, float seconds) =>
        CameraRig.active?.Get<VirtualCameraShake>()?.SetCameraShake(amplitude, frequency, seconds, fading: true);

    /// <param name="time">In seconds; below 0 it lasts a minute.</param>
    /// <param name="fading">Fades out instead of ending abruptly.</param>
    public void SetCameraShake(float amplitude, float freq, float time, bool fading)
    {
        if (PictureSettings.isMotionReduced)
            return;
        shakeAmplitudeGain = amplitude;
        shakeFrequencyGain = freq;
        shakeTime = time < 0 ? LongestTime : time;
        shakeFading = fading;
        (_isShaking, _since) = (true, 0);
        SetGains(0);
    }

    public void StopCameraShake()
    {
        _isShaking = false;
        SetGains(1);
    }

    protected override void Awake() => _rig = Get<CameraRig>()!;

    protected override void Update()
    {
        if (!_isShaking)
            return;
        _since += Time.delta;
        if (_since >= shakeTime)
            StopCameraShake();
        else if (shakeFading)
            SetGains(_since / shakeTime);
    }

    protected override void OnDisable() => StopCameraShake();

    private void SetGains(float share) => (_rig.noiseAmplitude, _rig.noiseFrequency) =
        (float.Lerp(shakeAmplitudeGain, defaultAmplitudeGain, share), float.Lerp(shakeFrequencyGain, defaultFrequencyGain, share));
}
