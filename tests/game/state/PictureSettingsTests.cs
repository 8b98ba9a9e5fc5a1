/*
 * Tests that picture settings reach the static Screen, survive a reload of Preferences and yield
 * to a ModeSetting of the build. Screen and Preferences are shared by all tests, so Dispose has to
 * put them back.
 */
namespace Grimsquad.Tests.State;

public sealed class PictureSettingsTests : GameFixture
{
    public override void Dispose()
    {
        Preferences.DeleteAll();
        Screen.Set(1280, 720);
        // Runs after the preferences are deleted, so the defaults are applied and not a test's
        // values.
        PictureSettings.Apply();
        base.Dispose();
    }

    [Fact]
    public void PictureSettingsAreSaved()
    {
        (PictureSettings.quality, PictureSettings.isFullScreen, PictureSettings.frameRate) = (QualityManager.MED_QUALITY, true, 90);
        PictureSettings.hasShadows = false;
        // After saving, Screen gets other values than the saved ones, so only Apply can bring them
        // back.
        Preferences.Save();
        (Screen.fineness, Screen.isFullScreen, Screen.frameRate, Screen.hasShadows) = (0.5f, false, 0, true);

        Preferences.Reload();
        PictureSettings.Apply();
        Assert.Equal((0.75f, true, 90, false), (Screen.fineness, Screen.isFullScreen, Screen.frameRate, Screen.hasShadows));
    }

    [Theory]
    [InlineData(QualityManager.LOW_QUALITY, 0.5f)]
    [InlineData(QualityManager.MED_QUALITY, 0.75f)]
    [InlineData(QualityManager.HIGH_QUALITY, 1)]
    public void AQualityLevelDoesNotChangeTheFrameRate(int level, float fineness)
    {
        Screen.frameRate = 0;
        PictureSettings.quality = level;
        Assert.Equal((fineness, 0), (Screen.fineness, Screen.frameRate));
    }

    [Fact]
    public void ABuildCanSetFrameRateLogLevelAndBackgroundMode()
    {
        PictureSettings.frameRate = 90;
        _ = new SceneObject("Settings", settings => settings.Add<ModeSetting>());
        // A ModeSetting without values leaves the player's 90 alone; the one below replaces it
        // with 30.
        Assert.Equal((90, LogLevel.None, false), (Screen.frameRate, Log.level, Screen.runsInBackground));
        _ = new SceneObject("Settings", settings => settings.Add<ModeSetting>(mode =>
            (mode.frameRate, mode.logLevel, mode.runInBackground) = (FrameRate.FPS30, GameLogLevel.Error, true)));
        Assert.Equal((30, LogLevel.Warning, true), (Screen.frameRate, Log.level, Screen.runsInBackground));
    }

    /// <summary>
    /// Numbers compare only within a family: Adreno 640, 506 and 308 give 2, 1 and 0, while the
    /// PowerVR with its 8320 gets 0.
    /// </summary>
    [Theory]
    [InlineData("Adreno (TM) 640", 2)]
    [InlineData("Adreno (TM) 506", 1)]
    [InlineData("Adreno (TM) 308", 0)]
    [InlineData("Mali-T830 MP1", 2)] // 8301
    [InlineData("Mali-T720", 1)]
    [InlineData("Mali-G71", 2)]
    [InlineData("PowerVR Rogue GE8320", 0)]
    public void PhonesAreRatedByTheirProcessor(string processor, int level) =>
        Assert.Equal(level, QualityManager.CalculateQualityLevelAdroid(processor));
}
