/*
 * Builds one line each for music and for effects, with a name, a volume slider and an on/off
 * toggle, and gives both controls to the OptionsPanelAudioSlidersHandler on the column.
 */
namespace Grimsquad.Screens;

/// <summary>Switches and sliders for music and for everything else.</summary>
internal static class SoundSwitches
{
    public const float Height = 2 * RowHeight;

    private const float RowHeight = 64;

    private static GameData game => GameData.Instance;

    public static void AddSoundSwitches(this SceneObject panel, Place place) => panel.AddColumn(place, 0, static rows =>
        rows.Add<OptionsPanelAudioSlidersHandler>(sound =>
        {
            (sound.MsxSlider, sound.MsxSwitch) =
                AddRow(rows, Localizer.text("SOUND_MUSIC"), game.Player.musicEnabled, sound.ToggleMsxMute);
            (sound.SfxSlider, sound.SfxSwitch) =
                AddRow(rows, Localizer.text("SOUND_EFFECTS"), game.Player.soundEnabled, sound.ToggleSfxMute);
        }));

    private static (Slider, Toggle) AddRow(SceneObject rows, string name, bool isOn, Action toggle)
    {
        var row = rows.AddLine(Place.AlongTop(0, RowHeight), 16);
        row.AddText(name, Lettering.Label).Grow();
        // The toggle's new value is dropped and the action just flips the setting, so isOn has to
        // match the player's current state.
        return (row.AddSlider(0, Place.Left(0, 0, 170, 60)), row.AddToggle(isOn, Place.Left(0, 0), _ => toggle()));
    }
}
