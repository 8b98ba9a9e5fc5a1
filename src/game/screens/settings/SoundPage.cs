/*
 * Adds volume sliders and mute switches to a settings column, with one
 * OptionsPanelAudioSlidersHandler on that column to hold the sliders.
 */
namespace Grimsquad.Screens;

/// <summary>The settings for the volume of music and effects.</summary>
internal static class SoundPage
{
    public static void Build(SceneObject page) => page.Add<OptionsPanelAudioSlidersHandler>(sound =>
    {
        sound.SfxSlider = page.AddLevel(Localizer.text("SOUND_EFFECTS"));
        sound.MsxSlider = page.AddLevel(Localizer.text("SOUND_MUSIC"));
        var game = GameData.Instance;
        // The callback drops the new value and just toggles, so the switch must start from the
        // player's current state.
        page.AddSwitch(Localizer.text("SETTINGS_EFFECTS_ON"), game.Player.soundEnabled, _ => sound.ToggleSfxMute());
        page.AddSwitch(Localizer.text("SETTINGS_MUSIC_ON"), game.Player.musicEnabled, _ => sound.ToggleMsxMute());
    });
}
