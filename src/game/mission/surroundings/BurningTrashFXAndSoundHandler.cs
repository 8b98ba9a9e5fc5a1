using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>A fire in the street. It burns while the player can see it, and crackles while he is near. In the rain it only glows.</summary>
public sealed class BurningTrashFXAndSoundHandler : Component
{
    private const float Heard = 10, Seen = 25;

    /// <summary>One of the fire's emitters. All on its object are switched with it.</summary>
    public ParticleEmitter FireParticleSystem = null!;
    public VFX_lavaSplashGenerator? Flares;
    public AudioSourceAndClips FireAudioSourceAndClips = new();

    private bool _enabled;
    private int _clip = -1;

    protected override void Start()
    {
        // In scenes without a mission it always burns.
        var level = LevelController.Instance;
        if (level != null)
            Switch(false);
        enabled = level != null && level.weather is not { enabled: true, isSnow: false };
    }

    protected override void Update()
    {
        Switch(AwakeNearPlayer.IsNear(transform.position, Seen));
        bool isNear = AwakeNearPlayer.IsNear(transform.position, Heard);
        if (isNear == _enabled)
            return;
        _enabled = isNear;
        var source = FireAudioSourceAndClips.AudioSourceRef;
        if (!isNear)
            source?.Stop();
        else if (source?.clip != null)
            source.Play(); // each fire keeps its own sound
        else
            FireAudioSourceAndClips.PlaySoundLoop(ref _clip);
    }

    private void Switch(bool isOn)
    {
        FireParticleSystem.sceneObject.SetActive(isOn);
        Flares?.enabled = isOn;
    }
}
