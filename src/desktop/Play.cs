using System.Diagnostics;
using System.Security.Cryptography;
using Grimsquad.Core;
using Grimsquad.Desktop.Drawing;
using Grimsquad.Desktop.UserInterface;
using Grimsquad.Devtools;
using Grimsquad.Services;
using Grimsquad.State;

namespace Grimsquad.Desktop;

/// <summary>Plays the game from its first scene until it is left, in a window or without one.</summary>
internal sealed class Play(Options options)
{
    public const string ProgramName = "Grimsquad", TrialsFolder = "trials";

    /// <summary>The setting that marks a folder whose profile was made up by a trial.</summary>
    private const string MadeUpKey = "MadeByTrial";

    /// <summary>What the systems call a file that another program holds.</summary>
    private const int WindowsSharing = 32, LinuxLocked = 11, MacLocked = 35;

    private const float HeadlessStep = 1 / 60f;

    /// <summary>So many frames are drawn before one that is saved, for what the picture remembers.</summary>
    private const int StagedFrames = 12;

    /// <summary>Frames after which a window shows the same picture once more.</summary>
    private const int ShownAgain = 30;

    /// <summary>Where the clock of a run with a seed starts: an evening, so that a longer one sees the next day.</summary>
    private static readonly DateTime Evening = new(2027, 3, 5, 15, 30, 0, DateTimeKind.Utc);

    private readonly FrameReport? _report = options.report == null ? null : new FrameReport();
    private readonly Autoplayer? _autoplayer = options.isAutoplay
        ? new Autoplayer(options.missions, options.talent, options.timeline == null ? null : new Timeline(options.timeline), options.isSpender) : null;
    private SoundRecorder? _recorder;
    private volatile bool _wasInterrupted;

    public void Run()
    {
        if (options.data != null)
            Folders.Use(options.data);
        else
            Folders.UseDefaults(ProgramName);
        using var claim = ClaimFolder();
        KeepTrialsApart();
        if (options.isPlayed)
        {
            Outside.computer = Computer.GetId(); // what a program plays is no player's profile
            ReminderWatch.Stop();
        }
        if (!options.isHeadless)
            (Outside.open, Outside.ask, Notices.areShown) = (SystemOpener.Open, SystemDialogs.Ask, options.isPlayed && SystemNotices.exist);
        // Nobody asks for them before the first scene, and the system's reader takes its time to wake.
        var settings = Task.Run(Overrides.LoadShipped);
        (Launch.seed, Launch.count, Launch.enemy, Launch.liveEvent, Launch.language) = (options.seed, options.count, options.enemy, options.liveEvent, SystemLanguage.Get());
        Launch.pictures = options.pictures == null ? null : Directory.CreateDirectory(options.pictures).FullName;
        int seed = options.seed ?? Environment.TickCount;
        Chance.Seed(seed);
        Chance.Sparkle.Seed(seed);
        if (options is { isHeadless: true, seed: not null })
            Utils.deviceClock = static () => Evening.AddSeconds(Time.realNow);
        KeySettings.Apply();

        Console.CancelKeyPress += (_, interrupt) => interrupt.Cancel = _wasInterrupted = true;
        using var recorder = options.record == null ? null : new SoundRecorder(options.record);
        _recorder = recorder;
        if (options.hasConsole)
        {
            KxConsole.WakeUp();
            // From a terminal, reading would stop a game that runs in the background.
            if (Console.IsInputRedirected)
                OutsideDoor.Open(Console.In, Console.Out);
        }
        Scenes.Load(options.scene ?? SceneNames.First);
        if (options.isHeadless)
            RunHeadless(settings);
        else
            RunInWindow(settings);

        var mission = MissionReport.Take() ?? _autoplayer?.reports.LastOrDefault();
        World.End();
        Preferences.Save();
        Http.Finish();
        _report?.Write(options.report!, mission, _autoplayer);
    }

    /// <summary>Gives trials a folder of their own, unless the chosen one has no profile but those of trials.</summary>
    private void KeepTrialsApart()
    {
        if (options.isTrial)
        {
            if (options.data == null || Preferences.GetString(GameData.profileKey) != "" && !Preferences.Has(MadeUpKey))
                MoveToTrials();
            Preferences.SetInt(MadeUpKey, 1);
        }
        else if (options.isPlayed)
            Preferences.Delete(MadeUpKey); // from now on it is a player's
    }

    /// <summary>The player's own balance also counts in trials.</summary>
    private static void MoveToTrials()
    {
        string own = Path.Combine(Folders.data, Overrides.FileName);
        Folders.Use(Path.Combine(Folders.data, TrialsFolder));
        string copy = Path.Combine(Folders.data, Overrides.FileName);
        Directory.CreateDirectory(Folders.data);
        File.Delete(copy);
        if (File.Exists(own))
            File.Copy(own, copy);
    }

    /// <summary>Two games with one profile would undo each other's progress. The system lets go of the claim however the program ends.</summary>
    private static FileStream? ClaimFolder(int patience = 20)
    {
        string file = Path.Combine(Folders.data, "in-use");
        if (File.Exists(Folders.data))
            throw new UsageException($"{Folders.data} is a file; --data takes a folder.");
        try
        {
            Directory.CreateDirectory(Folders.data);
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException problem) when ((problem.HResult & 0xFFFF) is WindowsSharing or LinuxLocked or MacLocked)
        {
            // One that was killed just now may take a moment to go.
            if (patience > 0)
            {
                Thread.Sleep(100);
                return ClaimFolder(patience - 1);
            }
            throw new UsageException($"Another game is running with the data in {Folders.data}; --data takes another folder.");
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            // One can play on a disk that takes nothing. The game says that it can't save.
            Log.Warning($"Nothing can be written to {Folders.data}: {problem.Message}");
            return null;
        }
    }

    private void TakeSettings(Task settings)
    {
        settings.GetAwaiter().GetResult();
        Overrides.Load(); // the player's own count here, too
        PictureSettings.Apply();
        if (options.quality is { } quality)
            QualityManager.SetQualitySettings(quality);
    }

    private void RunHeadless(Task settings)
    {
        Screen.Set(options.width, options.height);
        TakeSettings(settings);
        for (int frame = 0; !IsOver(frame); frame++)
        {
            _autoplayer?.Act();
            _report?.BeginFrame();
            World.Frame(HeadlessStep);
            _recorder?.RecordFrame();
            _report?.EndFrame();
        }
    }

    private void RunInWindow(Task settings)
    {
        _ = Task.Run(WarmUp);
        using var window = new Window(options.width, options.height, ProgramName, fitsScreen: options.isPlayed && !options.hasSize);
        using var speakers = _recorder == null ? SoundDevice.Open() : null;
        using var renderer = new WorldRenderer();
        using var interfaceRenderer = new InterfaceRenderer();
        // The picture of a certain frame shows the same moment each time, however long the frames before it took: few of them are drawn.
        bool isStaged = options.frames != null && options.screenshot != null;
        bool isNew = true;
        Action drawAll = () =>
        {
            bool isSeen = window.isSeen || isStaged || options.screenshot != null || Screen.wantedPicture != null; // a picture shows this moment, whatever lies over the window
            renderer.Draw(isSeen);
            isNew = isSeen && interfaceRenderer.Draw(renderer.isWindowEmpty, renderer.still);
        };
        Action drawPictures = () => renderer.Draw(isWindowSeen: false);
        Action draw = _report == null ? drawAll : () => _report.Draw(drawAll);
        var loading = new LoadingFrame(window, renderer, interfaceRenderer);
        window.shown = _report == null ? null : _report.Show;
        // A run of so many frames is there to be compared, and draws as it is told.
        bool isQualityOpen = options.quality == null && options.frames == null && !PictureSettings.hasQuality;
        TakeSettings(settings);
        long last = Stopwatch.GetTimestamp();
        for (int frame = 0; !IsOver(frame) && !window.shouldClose; frame++)
        {
            window.ReadInput(takesControls: _autoplayer == null);
            if (window.isResting)
            {
                window.Show(isNew: false);
                last = Stopwatch.GetTimestamp();
                continue;
            }
            _autoplayer?.Act();
            long now = Stopwatch.GetTimestamp();
            _report?.BeginFrame();
            float seconds = isStaged ? HeadlessStep : (float)Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            if (isStaged && frame < options.frames - StagedFrames)
            {
                World.Frame(seconds, drawPictures);
                _report?.EndFrame();
                continue;
            }
            while (isStaged && !renderer.Prepare())
            {
                // Parts of the scenery are still being put together.
            }
            if (Scenes.isLoadDue && interfaceRenderer.isAlive)
                loading.Run(seconds, draw);
            else
                World.Frame(seconds, draw);
            _recorder?.RecordFrame();
            _report?.EndFrame();
            last = now;
            if (isQualityOpen && Scenes.active.name == SceneNames.Loading && isNew)
            {
                isQualityOpen = false;
                PictureSettings.quality = QualityManager.LevelFor(interfaceRenderer.Measure());
            }
            if (options.screenshot != null && (IsOver(frame + 1) || window.shouldClose))
                Screen.wantedPicture = options.screenshot;
            if (Screen.wantedPicture is { } picture)
            {
                interfaceRenderer.CopyToWindow();
                renderer.SaveScreenshot(picture);
                Screen.wantedPicture = null;
            }
            // Now and then also what was there before, in case another window lay over it.
            if (!isNew && window.isSeen && frame % ShownAgain == 0)
            {
                interfaceRenderer.CopyToWindow();
                isNew = true;
            }
            window.Show(isNew);
        }
    }

    /// <summary>The system takes a while to open a window. Meanwhile another thread loads what the first scenes would have to wait for.</summary>
    private static void WarmUp()
    {
        ProfileText.Read(ProfileText.Write(new PlayerData()));
        MD5.HashData([]);
        typeof(PlayerData).Assembly.GetTypes();
        Fonts.Get(FontWeight.Bold);
    }

    private bool IsOver(int frame) => World.isQuitting || _wasInterrupted || frame == options.frames;
}
