/*
 * Lays out a compact block of two labelled volume sliders in fixed rows and hands them to one
 * OptionsPanelAudioSlidersHandler.
 */
namespace Grimsquad.Screens;

/// <summary>How loud the music is, and everything else.</summary>
internal static class SoundSliders
{
    public const float Height = 2 * RowHeight;

    private const float RowHeight = 64;

    public static void AddSoundSliders(this SceneObject panel, Place place) => panel.AddRect("Sound", place, rows =>
        rows.Add<OptionsPanelAudioSlidersHandler>(sound =>
        {
            sound.MsxSlider = AddRow(rows, 0, Localizer.text("SOUND_MUSIC"));
            sound.SfxSlider = AddRow(rows, 1, Localizer.text("SOUND_EFFECTS"));
        }));

    private static Slider AddRow(SceneObject rows, int line, string name)
    {
        // Offset of the row's middle from the block's middle: row 0 gives 32 - 64 = -32, row 1
        // gives 96 - 64 = 32.
        float middle = (line + 0.5f) * RowHeight - Height / 2;
        rows.AddText(name, Lettering.Label, Place.Left(0, middle));
        return rows.AddSlider(0, Place.Right(0, middle, 270, 60));
    }
}
