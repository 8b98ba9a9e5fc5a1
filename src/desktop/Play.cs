using System.Diagnostics;
using System.Security.Cryptography;
using Grimsquad.Core;
using Grimsquad.Devtools;
using Grimsquad.Screens;
using Grimsquad.Services;
using Grimsquad.State;

namespace Grimsquad.Desktop;

/// <summary>Runs the game from its first scene to its end, with or without a window.</summary>
internal sealed class Play(Options options)
{
    public const string ProgramName = "Grimsquad";

    /// <summary>The length of frames that don't follow the clock, in seconds.</summary>
    private const float FixedStep = 1 / 60f;

    /// <summary>The number of frames drawn before a screenshot, because parts of the picture build up over several frames.</summary>
    private const int StagedFrames = 12;

    /// <summary>The time at which a run with a seed starts. It is evening, so that a long run reaches the next day.</summary>
    private static readonly DateTime Evening = new(2027, 3, 5, 15, 30, 0, DateTimeKind.Utc);

    private readonly FrameReport? _report = options.report == null ? null : new FrameReport();
    private readonly Autoplayer? _autoplayer = options.isAutoplay
        ? new Autoplayer(options.missions, options.talent, options.timeline == null ? null : new Timeline(options.timeline),
            options.isSpender) : null;
    private SoundRecorder? _recorder;
    private volatile bool _wasInterrupted;

    /// <summary>Whether the quality is still to be chosen by speed. Runs with --frames are compared, so they keep theirs.</summary>
    private bool _isQualityOpen;

    private double _loadingScreenSeconds = double.MaxValue;

    public void Run()
    {
        using var folder = DataFolder.Open(options);
        DataFolder.Prepare(options);
        Prepare();
        Console.CancelKeyPress += (_, interrupt) => interrupt.Cancel = _wasInterrupted = true;
        using var recorder = options.record == null ? null : new SoundRecorder(options.record);
        _recorder = recorder;
        Scenes.Load(options.scene ?? SceneNames.First);
        if (options.isHeadless)
            RunHeadless();
        else
            RunInWindow();

        var mission = MissionReport.Take() ?? _autoplayer?.reports.LastOrDefault();
        World.End();
        Preferences.Save();
        Http.Finish();
        _report?.Write(options.report!, mission, _autoplayer);
    }

    /// <summary>Shows in a window why the player's files can't be opened, since players may have no terminal.</summary>
    public void ShowRefusal(string cause)
    {
        // The interface needs settings, too, and the player's have to stay untouched.
        var settings = Directory.CreateTempSubdirectory(ProgramName);
        try
        {
            Folders.Use(settings.FullName);
            Launch.language = SystemLanguage.Get();
            using var window = new Window(options.width, options.height, ProgramName);
            using var view = new GameView(window, report: null);
            MessagePopup.Show(Localizer.text("SAVE_CLOSED_TITLE"), $"{Localizer.text("SAVE_CLOSED_MESSAGE")}\n\n{cause}",
                (Localizer.text("QUIT"), World.Quit));
            RunInTime(window, view);
        }
        finally
        {
            settings.Delete(recursive: true);
        }
    }

    /// <summary>Tells the game how it was started, and connects it to the system.</summary>
    private void Prepare()
    {
        if (options.isPlayed)
        {
            Outside.computer = Computer.GetId(); // automatic players' profiles don't belong to a computer
            ReminderWatch.Stop();
            KeySettings.Apply(); // automatic players press the usual keys
        }
        if (!options.isHeadless)
        {
            Outside.open = SystemOpener.Open;
            Outside.ask = SystemDialogs.Ask;
            Notices.areShown = options.isPlayed && SystemNotices.exist;
        }
        Launch.seed = options.seed;
        (Launch.mission, Launch.rank, Launch.page) = (options.mission, options.rank, options.page);
        (Launch.count, Launch.district, Launch.dayTime) = (options.count, options.district, options.dayTime);
        Launch.enemy = options.enemy;
        Launch.isAutoplay = options.isAutoplay;
        Launch.liveEvent = options.liveEvent;
        Launch.language = SystemLanguage.Get();
        Launch.pictures = options.pictures == null ? null : Directory.CreateDirectory(options.pictures).FullName;
        int seed = options.seed ?? Environment.TickCount;
        Chance.Seed(seed);
        Chance.Sparkle.Seed(seed);
        if (options is { isHeadless: true, seed: not null })
            Utils.deviceClock = static () => Evening.AddSeconds(Time.realNow);
        if (!options.hasConsole)
            return;
        KxConsole.WakeUp();
        // If the game read from a terminal, it couldn't run in its background.
        if (Console.IsInputRedirected)
            OutsideDoor.Open(Console.In, Console.Out);
    }

    private void TakeSettings()
    {
        PictureSettings.Apply();
        if (options.quality is { } quality)
            QualityManager.SetQualitySettings(quality);
        if (options.hasSize || !options.isPlayed)
            Screen.isFullScreen = false;
    }

    private void RunHeadless()
    {
        Screen.Set(options.width, options.height);
        TakeSettings();
        for (int frame = 0; !IsOver(frame); frame++)
            Step(FixedStep, static seconds => World.Frame(seconds));
    }

    private void RunInWindow()
    {
        _ = Task.Run(WarmUp);
        using var window = new Window(options.width, options.height, ProgramName, fitsScreen: options.isPlayed && !options.hasSize);
        using var speakers = _recorder == null ? SoundDevice.Open() : null;
        using var view = new GameView(window, _report) { isAlwaysDrawn = options.screenshot != null };
        _isQualityOpen = options.quality == null && options.frames == null && !PictureSettings.hasQuality;
        TakeSettings();
        if (options is { frames: { } frames, screenshot: not null })
            RunToPicture(window, view, frames);
        else
            RunInTime(window, view);
        if (options.screenshot != null)
            view.Save(options.screenshot);
    }

    /// <summary>The loop of the game.</summary>
    private void RunInTime(Window window, GameView view)
    {
        Action<float> runFrame = view.RunFrame;
        long last = Stopwatch.GetTimestamp();
        for (int frame = 0; !IsOver(frame) && !IsClosed(window); frame++)
        {
            window.ReadInput(takesControls: _autoplayer == null);
            long now = Stopwatch.GetTimestamp();
            if (window.isResting)
                window.Show(isNew: false);
            else
            {
                Step((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds, runFrame);
                ChooseQuality(view);
                view.Show();
            }
            last = now;
        }
    }

    /// <summary>Whether the player has closed the window, and the game has nothing to ask before.</summary>
    private static bool IsClosed(Window window)
    {
        if (!window.shouldClose)
            return false;
        if (World.mayClose?.Invoke() ?? true)
            return true;
        window.Raise(); // the player may have closed it from the task bar
        return false;
    }

    /// <summary>
    /// Runs up to the frame of a screenshot. All frames have the same length, so that it always shows the same moment.
    /// Only the last ones are drawn.
    /// </summary>
    private void RunToPicture(Window window, GameView view, int frames)
    {
        for (int frame = 0; !IsOver(frame) && !window.shouldClose; frame++)
        {
            window.ReadInput(takesControls: _autoplayer == null);
            if (frame < frames - StagedFrames)
            {
                Step(FixedStep, view.RunUnseenFrame);
                continue;
            }
            view.Prepare();
            Step(FixedStep, view.RunFrame);
            view.Show();
        }
    }

    /// <summary>Advances the game by a frame, and records and measures it if the options say so.</summary>
    private void Step(float seconds, Action<float> runFrame)
    {
        _autoplayer?.Act();
        _report?.BeginFrame();
        runFrame(seconds);
        _recorder?.RecordFrame();
        _report?.EndFrame();
    }

    /// <summary>
    /// Chooses the quality for a new player by the shortest time in which this system draws the loading screen.
    /// It measures until the game has loaded, and chooses a lower level for this run alone: other programs may have been busy.
    /// </summary>
    private void ChooseQuality(GameView view)
    {
        if (!_isQualityOpen)
            return;
        if (Scenes.active.name == SceneNames.Loading)
        {
            _loadingScreenSeconds = Math.Min(_loadingScreenSeconds, view.Measure());
            return;
        }
        if (_loadingScreenSeconds == double.MaxValue)
            return;
        _isQualityOpen = false;
        int level = QualityManager.LevelFor(_loadingScreenSeconds);
        if (level == QualityManager.HIGH_QUALITY)
            PictureSettings.quality = level;
        else
            QualityManager.SetQualitySettings(level);
    }

    /// <summary>Loads what the first scenes need, on another thread while the system opens the window.</summary>
    private static void WarmUp()
    {
        ProfileText.Read(ProfileText.Write(new PlayerData()));
        MD5.HashData([]);
        typeof(PlayerData).Assembly.GetTypes();
        Fonts.Get(FontWeight.Bold);
    }

    private bool IsOver(int frame) => World.isQuitting || _wasInterrupted || frame == options.frames;
}
