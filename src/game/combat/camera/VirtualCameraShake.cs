namespace Grimsquad.Combat;

/// <summary>Shakes what the rig on its object films, for a time.</summary>
public sealed class VirtualCameraShake : Component
{
    private const float LongestTime = 60;

    /// <summary>The rig's noise at rest.</summary>
    public float defaultAmplitudeGain, defaultFrequencyGain;

    private CameraRig _rig = null!;
    private float shakeAmplitudeGain, shakeFrequencyGain, shakeTime, _since;
    private bool shakeFading, _isShaking;

    /// <param name="time">In seconds; below 0 it is a minute.</param>
    /// <param name="fading">Dies down, instead of ending at once.</param>
    public void SetCameraShake(float amplitude, float freq, float time, bool fading)
    {
        if (PictureSettings.isMotionReduced)
            return;
        (shakeAmplitudeGain, shakeFrequencyGain, shakeTime, shakeFading) = (amplitude, freq, time < 0 ? LongestTime : time, fading);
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
