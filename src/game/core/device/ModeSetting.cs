namespace Grimsquad.Core;

public enum GameVersion { None, Formal, Dev, Debug, Free, Factory, AutoTest }

public enum GameConsole { None, Mobile, Web, TV, PC }

public enum Channel
{
    None, Steam, Google, AppstoreChina, Huawei, MiGlobal, Oppo, Samsung, Transsian, CafeBazaar, AppstoreGlobal, CPS,
    Game4399, HYKB, YXW, TapTap, YYB, YYH,
}

public enum LocalLanguage { Auto, English, Chinese, ChineseSimplified, ChineseTraditional, Russian }

public enum GameLogLevel { NoLog, Error, Base, Messages, Main, All }

public enum FrameRate { Auto = -1, Default = 0, FPS60 = 60, FPS45 = 45, FPS30 = 30, FPS90 = 90 }

/// <summary>The kind of build. It is applied when the first scene starts, and read during the whole run.</summary>
public sealed class ModeSetting : Component
{
    /// <summary>A Factory build deletes all data at each start, including the profile.</summary>
    [SetOutside] public GameVersion version = GameVersion.Formal;

    public GameConsole console;
    [ExternalOnly] public Channel channel;
    [ExternalOnly] public LocalLanguage language;
    [ExternalOnly] public float sfxVolume;

    /// <summary>Any level except NoLog switches the log on.</summary>
    public GameLogLevel logLevel;

    /// <summary>The highest frame rate. It replaces the player's choice.</summary>
    [ExternalOnly] public FrameRate frameRate;

    public bool isOversea;

    /// <summary>Whether the game connects to its publisher.</summary>
    public bool isOnline;

    /// <summary>Whether the game continues while its window isn't active.</summary>
    public bool runInBackground;

    public static ModeSetting? inst { get; private set; }

    protected override void Awake()
    {
        inst = this;
        sceneObject.SurviveScenes();
        if (version == GameVersion.Factory)
            SaveManager.ClearSaveData();
        SaveManager.GameVersion = version;
        SaveManager.GameConsole = console;
        SaveManager.GameChannel = channel;
        SaveManager.GameLanguage = language;
        SaveManager.LogLevel = logLevel;
        SaveManager.FrameRate = frameRate;
        SaveManager.Played++;
        SaveManager.SoundVolume = sfxVolume;
        if (frameRate != FrameRate.Default)
            Screen.frameRate = Math.Max(0, (int)frameRate);
        Log.level = logLevel switch { GameLogLevel.NoLog => LogLevel.None, GameLogLevel.Error => LogLevel.Warning, _ => LogLevel.Info };
        Screen.runsInBackground = runInBackground;
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }
}
