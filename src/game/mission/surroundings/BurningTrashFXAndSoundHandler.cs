using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>A fire in the street. It crackles and throws sparks while the player is near, unless it rains.</summary>
public sealed class BurningTrashFXAndSoundHandler : Component
{
    private const float Reach = 10;

    public ParticleEmitter FireParticleSystem = null!;
    public VFX_lavaSplashGenerator? Flares;
    public AudioSourceAndClips FireAudioSourceAndClips = new();

    private static int _lastClip = -1;

    private bool _enabled;

    protected override void Start()
    {
        Switch(false);
        enabled = LevelController.Instance is { } level && level.rain is not { enabled: true, isSnow: false };
    }

    protected override void Update()
    {
        bool isNear = AwakeNearPlayer.IsNear(transform.position, Reach);
        if (isNear == _enabled)
            return;
        Switch(isNear);
        if (isNear)
            FireAudioSourceAndClips.PlaySoundLoop(ref _lastClip);
        else
            FireAudioSourceAndClips.AudioSourceRef?.Stop();
    }

    private void Switch(bool isOn)
    {
        _enabled = FireParticleSystem.enabled = isOn;
        Flares?.enabled = isOn;
    }
}
