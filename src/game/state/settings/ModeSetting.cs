namespace Grimsquad.State;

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

/// <summary>What kind of build this is. It applies itself when the first scene wakes, and is read for the rest of the run.</summary>
[Order(-1000)]
public sealed class ModeSetting : Component
{
    /// <summary>A Factory build forgets everything, the profile too, at each start.</summary>
    public GameVersion version = GameVersion.Formal;

    public GameConsole console;
    public Channel channel;
    public LocalLanguage language;
    public float sfxVolume;

    /// <summary>Whether anything is logged. By a setting, the lowest level has only what may be wrong.</summary>
    public GameLogLevel logLevel;

    /// <summary>The most frames in a second, in place of what the player has chosen.</summary>
    public FrameRate frameRate;

    public bool isOversea;

    /// <summary>Whether the game talks to its publisher.</summary>
    public bool isOnline;

    /// <summary>The game goes on while another window has the keyboard.</summary>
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
        Log.level = logLevel == GameLogLevel.NoLog ? LogLevel.None : LogLevel.Info;
        Screen.runsInBackground = runInBackground;
    }

    protected override void OnDestroy()
    {
        if (inst == this)
            inst = null;
    }
}
