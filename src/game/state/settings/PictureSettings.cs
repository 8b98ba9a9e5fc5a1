namespace Grimsquad.State;

/// <summary>The player's picture settings. Changes apply at once and are written with the next save.</summary>
public static class PictureSettings
{
    private const string QualityKey = "Picture.Quality", FullScreenKey = "Picture.FullScreen", FrameRateKey = "Picture.FrameRate",
        LessMotionKey = "Picture.LessMotion", ShadowsKey = "Picture.Shadows";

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

    /// <summary>Whether a quality was ever chosen, by the player or by the game.</summary>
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

    public static bool hasShadows
    {
        get => Screen.hasShadows;
        set
        {
            Screen.hasShadows = value;
            Preferences.SetInt(ShadowsKey, value ? 1 : 0);
        }
    }

    /// <summary>The highest frame rate; 0 is that of the screen.</summary>
    public static int frameRate
    {
        get => Screen.frameRate;
        set
        {
            Screen.frameRate = Math.Max(0, value);
            Preferences.SetInt(FrameRateKey, Screen.frameRate);
        }
    }

    /// <summary>Whether things fade instead of moving or shaking.</summary>
    public static bool isMotionReduced
    {
        get => _isMotionReduced;
        set
        {
            _isMotionReduced = value;
            Preferences.SetInt(LessMotionKey, value ? 1 : 0);
        }
    }

    /// <summary>Applies the choices of earlier runs. It needs the game's settings.</summary>
    public static void Apply()
    {
        QualityManager.SetQualitySettings(Preferences.GetInt(QualityKey, QualityManager.HIGH_QUALITY));
        Screen.isFullScreen = Preferences.GetInt(FullScreenKey, 1) == 1;
        Screen.hasShadows = Preferences.GetInt(ShadowsKey, 1) == 1;
        TakeFrameRate();
        _isMotionReduced = Preferences.GetInt(LessMotionKey) == 1;
    }

    /// <summary>Applies the player's frame rate instead of the quality level's.</summary>
    private static void TakeFrameRate()
    {
        if (Preferences.Has(FrameRateKey))
            Screen.frameRate = Math.Max(0, Preferences.GetInt(FrameRateKey));
    }
}
