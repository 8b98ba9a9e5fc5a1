namespace Grimsquad.Screens;

/// <summary>Switches and sliders for music and for everything else.</summary>
internal static class SoundSwitches
{
    public const float Height = 2 * RowHeight;

    private const float RowHeight = 64;

    private static GameData game => GameData.Instance;

    public static void AddSoundSwitches(this SceneObject panel, Place place) => panel.AddRect("Sound", place, rows =>
        rows.Add<OptionsPanelAudioSlidersHandler>(sound =>
        {
            (sound.MsxSlider, sound.MsxSwitch) =
                AddRow(rows, 0, Localizer.text("SOUND_MUSIC"), game.Player.musicEnabled, sound.ToggleMsxMute);
            (sound.SfxSlider, sound.SfxSwitch) = AddRow(rows, 1, Localizer.text("SOUND_EFFECTS"),
                game.Player.soundEnabled, sound.ToggleSfxMute);
        }));

    private static (Slider, Toggle) AddRow(SceneObject rows, int line, string name, bool isOn, Action toggle)
    {
        float middle = (line + 0.5f) * RowHeight - Height / 2;
        rows.AddText(name, Lettering.Label, Place.Left(0, middle));
        float switchWidth = ToggleFace.Size.X + 16;
        return (rows.AddSlider(0, Place.Right(switchWidth, middle, 270 - switchWidth, 60)),
            rows.AddToggle(isOn, Place.Right(0, middle), _ => toggle()));
    }
}
