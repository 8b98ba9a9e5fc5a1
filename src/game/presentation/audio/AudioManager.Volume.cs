namespace Grimsquad.Presentation;

/// <summary>The player's volumes, and the fade-out of all sound while the game is paused.</summary>
public sealed partial class AudioManager
{
    private const string GlobalVolume = "GlobalVolume";

    private static readonly Wait DownStep = Wait.RealSeconds(0.05f), UpStep = Wait.RealSeconds(0.1f);

    private Routine? _fade;

    /// <summary>Keeps the sound on during the next pause. The next fade-in resets it.</summary>
    public bool staysOnInPause { get; set; }

    /// <summary>Applies the profile's volumes and switches to the mixer.</summary>
    public void SetVolumes()
    {
        var player = game.Player;
        AudioMixer.Set("SfxVolume", FloatToDb(player.SfxVolume, 20));
        AudioMixer.Set("MsxVolume", FloatToDb(player.MsxVolume, 30));
        AudioMixer.Set("MuteMsx", FloatToDb(player.musicEnabled ? 1 : 0, 30));
        AudioMixer.Set("MuteSfx", FloatToDb(player.soundEnabled ? 1 : 0, 30));
    }

    public void FadeOut()
    {
        _fade?.Stop();
        if (!staysOnInPause)
            _fade = StartRoutine(Lower());
    }

    public void FadeIn()
    {
        _fade?.Stop();
        _fade = StartRoutine(Raise());
        staysOnInPause = false;
    }

    private static IEnumerator<Wait?> Lower()
    {
        for (float level = AudioMixer.Get(GlobalVolume); level > -60;)
        {
            AudioMixer.Set(GlobalVolume, level -= 5);
            yield return DownStep;
        }
    }

    private static IEnumerator<Wait?> Raise()
    {
        for (float level = AudioMixer.Get(GlobalVolume); level < 0;)
        {
            AudioMixer.Set(GlobalVolume, Math.Min(level += 20, 0));
            yield return UpStep;
        }
    }
}
