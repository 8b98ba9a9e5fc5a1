using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>The sound settings of a panel: sliders and switches for music and effects. Changes are heard at once.</summary>
public sealed class OptionsPanelAudioSlidersHandler : Component
{
    private const float TestPause = 0.2f;

    public Slider? MsxSlider, SfxSlider;

    /// <summary>Shown while music or effects are off.</summary>
    [ExternalOnly] public Image? MsxMuteImage, SfxMuteImage;

    /// <summary>Switches that follow changes made elsewhere.</summary>
    public Toggle? MsxSwitch, SfxSwitch;

    private float LastSfxSliderSoundPlayedTime = -1;
    private bool _isUnsaved;

    private static GameData game => GameData.Instance;

    public void MsxSliderValueChanged(float value)
    {
        _isUnsaved = true;
        game.SetMsxVolume(value);
        AudioManager.Instance?.SetVolumes();
    }

    /// <summary>Sets the volume of effects, and plays a sound as a sample.</summary>
    public void SfxSliderValueChanged(float value)
    {
        _isUnsaved = true;
        game.SetSfxVolume(value);
        AudioManager.Instance?.SetVolumes();
        if (Time.realNow - LastSfxSliderSoundPlayedTime < TestPause)
            return;
        LastSfxSliderSoundPlayedTime = Time.realNow;
        AudioManager.Instance?.playSound(SoundIds.SOUND_PLAYER_WEAPON);
    }

    public void ToggleMsxMute() => Switch(game.Player.soundEnabled, !game.Player.musicEnabled);
    public void ToggleSfxMute() => Switch(!game.Player.soundEnabled, game.Player.musicEnabled);

    /// <summary>Saves the volumes when the panel closes.</summary>
    public void SaveMsxAndSfxSliders() => game.savePlayerData(true);

    protected override void OnEnable() => ShowSwitches();

    protected override void Start()
    {
        // Changes are handled only after the sliders are set, so that opening the panel makes no sound.
        MsxSlider?.value = game.Player.MsxVolume;
        SfxSlider?.value = game.Player.SfxVolume;
        MsxSlider?.onChanged.Bind(MsxSliderValueChanged);
        SfxSlider?.onChanged.Bind(SfxSliderValueChanged);
        ShowSwitches();
    }

    protected override void OnDisable()
    {
        if (_isUnsaved && GameData.Find() != null)
            SaveMsxAndSfxSliders();
        _isUnsaved = false;
    }

    private void Switch(bool sound, bool music)
    {
        game.setSoundOptions(sound, music);
        ShowSwitches();
    }

    private void ShowSwitches()
    {
        MsxSwitch?.Set(game.Player.musicEnabled, tells: false);
        SfxSwitch?.Set(game.Player.soundEnabled, tells: false);
        MsxMuteImage?.enabled = !game.Player.musicEnabled;
        SfxMuteImage?.enabled = !game.Player.soundEnabled;
    }
}
