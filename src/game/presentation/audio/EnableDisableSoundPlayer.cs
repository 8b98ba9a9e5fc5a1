namespace Grimsquad.Presentation;

/// <summary>Plays a sound when its object is enabled and another when it is disabled, except at the end of the scene.</summary>
public sealed class EnableDisableSoundPlayer : Component
{
    public ScriptableObjectEnableDisableSoundConfig EnableDisableSoundConfig = new();

    protected override void OnEnable() => AudioManager.Instance?.playSound(EnableDisableSoundConfig.EnableSoundId);

    protected override void OnDisable()
    {
        if (!SceneChange.isTransitioning)
            AudioManager.Instance?.playSound(EnableDisableSoundConfig.DisableSoundId);
    }
}

/// <summary>The two sounds, which many objects may share.</summary>
public sealed record ScriptableObjectEnableDisableSoundConfig(SoundIds EnableSoundId = SoundIds.SOUND_NONE,
    SoundIds DisableSoundId = SoundIds.SOUND_NONE);
