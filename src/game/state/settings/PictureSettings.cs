namespace Grimsquad.State;

/// <summary>What the player has chosen for the picture. A change is seen at once, and written with the next save.</summary>
public static class PictureSettings
{
    private const string QualityKey = "Picture.Quality", FullScreenKey = "Picture.FullScreen", FrameRateKey = "Picture.FrameRate", LessMotionKey = "Picture.LessMotion";

    private static bool _isMotionReduced;

    /// <summary>From <see cref="QualityManager.LOW_QUALITY"/> to <see cref="QualityManager.HIGH_QUALITY"/>.</summary>
    public static int quality
    {
        get => QualityManager.selectedQuality;
        set
        {
            QualityManager.SetQualitySettings(value);
            Preferences.SetInt(QualityKey, QualityManager.selectedQuality);
            TakeFrameRate();
        }
    }

    /// <summary>Whether there was ever a choice, the game's own first one included.</summary>
    public static bool hasQuality => Preferences.Has(QualityKey);

    public static bool isFullScreen
    {
        get => Screen.isFullScreen;
        set
        {
            Screen.isFullScreen = value;
            Preferences.SetInt(FullScreenKey, value ? 1 : 0);
        }
    }

    /// <summary>The most frames in a second; 0 is as many as the screen shows.</summary>
    public static int frameRate
    {
        get => Screen.frameRate;
        set
        {
            Screen.frameRate = Math.Max(0, value);
            Preferences.SetInt(FrameRateKey, Screen.frameRate);
        }
    }

    /// <summary>Things fade, but don't move or shake.</summary>
    public static bool isMotionReduced
    {
        get => _isMotionReduced;
        set
        {
            _isMotionReduced = value;
            Preferences.SetInt(LessMotionKey, value ? 1 : 0);
        }
    }

    /// <summary>Takes up what was chosen in earlier runs. The game's settings have to be there.</summary>
    public static void Apply()
    {
        QualityManager.SetQualitySettings(Preferences.GetInt(QualityKey, QualityManager.HIGH_QUALITY));
        Screen.isFullScreen = Preferences.GetInt(FullScreenKey) == 1;
        TakeFrameRate();
        _isMotionReduced = Preferences.GetInt(LessMotionKey) == 1;
    }

    /// <summary>The player's own choice goes before that of a level.</summary>
    private static void TakeFrameRate()
    {
        if (Preferences.Has(FrameRateKey))
            Screen.frameRate = Math.Max(0, Preferences.GetInt(FrameRateKey));
    }
}
