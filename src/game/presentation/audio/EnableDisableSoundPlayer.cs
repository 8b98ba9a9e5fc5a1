namespace Grimsquad.Presentation;

/// <summary>Lets its object be heard as it appears and as it goes, but not when its scene ends.</summary>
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

/// <summary>The two sounds, which many objects can share.</summary>
public sealed record ScriptableObjectEnableDisableSoundConfig(SoundIds EnableSoundId = SoundIds.SOUND_NONE, SoundIds DisableSoundId = SoundIds.SOUND_NONE);
