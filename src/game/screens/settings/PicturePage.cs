namespace Grimsquad.Screens;

/// <summary>The settings for picture quality and effects.</summary>
internal static class PicturePage
{
    private static readonly int[] FrameRates = [0, 60, 30];

    private static GameData game => GameData.Instance;

    public static void Build(SceneObject page)
    {
        page.AddChoice(0, Localizer.text("PICTURE_QUALITY"),
            [Localizer.text("PICTURE_LOW"), Localizer.text("PICTURE_MEDIUM"), Localizer.text("PICTURE_HIGH")],
            PictureSettings.quality, static level => PictureSettings.quality = level);
        page.AddSwitch(1, Localizer.text("PICTURE_FULL_SCREEN"), PictureSettings.isFullScreen,
            static isOn => PictureSettings.isFullScreen = isOn);
        page.AddChoice(2, Localizer.text("PICTURE_FRAMES"), [Localizer.text("PICTURE_FRAMES_ALL"), "60", "30"],
            Math.Max(0, Array.IndexOf(FrameRates, PictureSettings.frameRate)),
            static choice => PictureSettings.frameRate = FrameRates[choice]);
        page.AddSwitch(3, Localizer.text("PICTURE_LESS_MOTION"), PictureSettings.isMotionReduced,
            static isOn => PictureSettings.isMotionReduced = isOn, Localizer.text("PICTURE_LESS_MOTION_HINT"));
        page.AddSwitch(4, Localizer.text("PICTURE_BLOOD"), game.Player.PlayerBloodVisible, static isOn =>
        {
            game.EditPlayer().PlayerBloodVisible = isOn;
            game.savePlayerData(true);
        });
    }
}
