/*
 * Builds rows that start from the current settings and write each change back at once. Most go
 * through PictureSettings, while the one for blood edits the player's data and saves it. A small
 * component beside the quality options keeps the shown resolution up to date.
 */
namespace Grimsquad.Screens;

/// <summary>The settings for picture quality and effects.</summary>
internal static class PicturePage
{
    /// <summary>
    /// In the order of the options' names below, since the index of a choice is looked up here.
    /// </summary>
    private static readonly int[] FrameRates = [0, 60, 30];

    private static GameData game => GameData.Instance;

    public static void Build(SceneObject page)
    {
        // The text before the options starts empty. Resolution sits on that text's own object,
        // where it finds the Text to fill.
        page.AddOptions(Localizer.text("PICTURE_QUALITY"),
            [Localizer.text("PICTURE_LOW"), Localizer.text("PICTURE_MEDIUM"), Localizer.text("PICTURE_HIGH")],
            PictureSettings.quality, static level => PictureSettings.quality = level)
            .AddBefore("", Look.Soft).Grow().sceneObject.Add<Resolution>();
        page.AddSwitch(Localizer.text("PICTURE_SHADOWS"), PictureSettings.hasShadows,
            static isOn => PictureSettings.hasShadows = isOn);
        page.AddSwitch(Localizer.text("PICTURE_FULL_SCREEN"), PictureSettings.isFullScreen,
            static isOn => PictureSettings.isFullScreen = isOn);
        // IndexOf gives -1 for a rate that isn't listed, such as 144, and Max turns that into the
        // first option.
        page.AddOptions(Localizer.text("PICTURE_FRAMES"), [Localizer.text("PICTURE_FRAMES_ALL"), "60", "30"],
            Math.Max(0, Array.IndexOf(FrameRates, PictureSettings.frameRate)),
            static choice => PictureSettings.frameRate = FrameRates[choice]);
        page.AddSwitch(Localizer.text("PICTURE_LESS_MOTION"), PictureSettings.isMotionReduced,
            static isOn => PictureSettings.isMotionReduced = isOn, Localizer.text("PICTURE_LESS_MOTION_HINT"));
        page.AddSwitch(Localizer.text("PICTURE_BLOOD"), game.Player.PlayerBloodVisible, static isOn =>
        {
            game.EditPlayer().PlayerBloodVisible = isOn;
            game.savePlayerData(true);
        });
    }

    /// <summary>Shows the resolution of the 3D picture, which follows from the quality and the window's size.</summary>
    private sealed class Resolution : Component
    {
        private (int width, int height, float fineness) _shown;

        protected override void Update()
        {
            var now = (Screen.width, Screen.height, Screen.fineness);
            if (now == _shown)
                return;
            _shown = now;
            // Rounds up to whole pixels: a width of 1366 at a fineness of 0.75 gives 1024.5, shown
            // as 1025.
            Get<Text>()!.text = $"{MathF.Ceiling(Screen.width * Screen.fineness)} × {MathF.Ceiling(Screen.height * Screen.fineness)}";
        }
    }
}
