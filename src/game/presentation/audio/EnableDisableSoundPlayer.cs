namespace Grimsquad.Presentation;

/// <summary>Lets one hear that its object appears and goes.</summary>
public sealed class EnableDisableSoundPlayer : Component
{
    public SoundIds EnableSoundId = SoundIds.SOUND_NONE, DisableSoundId = SoundIds.SOUND_NONE;

    protected override void OnEnable() => Play(EnableSoundId);

    protected override void OnDisable() => Play(DisableSoundId);

    private static void Play(SoundIds sound)
    {
        if (sound != SoundIds.SOUND_NONE)
            AudioManager.Instance?.playSound(sound);
    }
}
