using System.Diagnostics;
using System.Security.Cryptography;
using Grimsquad.Core;
using Grimsquad.Desktop.Drawing;
using Grimsquad.Desktop.UserInterface;
using Grimsquad.Devtools;
using Grimsquad.Services;
using Grimsquad.State;

namespace Grimsquad.Desktop;

/// <summary>Runs the game from its first scene to its end, with or without a window.</summary>
internal sealed class Play(Options options)
{
    public const string ProgramName = "Grimsquad", TrialsFolder = "trials";

    /// <summary>The preference that marks a profile as made up for a trial.</summary>
    private const string MadeUpKey = "MadeByTrial";

    /// <summary>The systems' error codes for a file that another program has locked.</summary>
    private const int WindowsSharing = 32, LinuxLocked = 11, MacLocked = 35;

    private const float HeadlessStep = 1 / 60f;

    /// <summary>The number of frames drawn before a screenshot, because parts of the picture build up over several frames.</summary>
    private const int StagedFrames = 12;

    /// <summary>An unchanged picture is shown again after this many frames.</summary>
    private const int ShownAgain = 30;

    /// <summary>The time at which a run with a seed starts. It is evening, so that a long run reaches the next day.</summary>
    private static readonly DateTime Evening = new(2027, 3, 5, 15, 30, 0, DateTimeKind.Utc);

    private readonly FrameReport? _report = options.report == null ? null : new FrameReport();
    private readonly Autoplayer? _autoplayer = options.isAutoplay
        ? new Autoplayer(options.missions, options.talent, options.timeline == null ? null : new Timeline(options.timeline),
            options.isSpender) : null;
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
            Outside.computer = Computer.GetId(); // automatic players' profiles don't belong to a computer
            ReminderWatch.Stop();
        }
        if (!options.isHeadless)
            (Outside.open, Outside.ask, Notices.areShown) = (SystemOpener.Open, SystemDialogs.Ask, options.isPlayed && SystemNotices.exist);
        // The first scene is the first to need the settings, and reading JSON for the first time is slow.
        var settings = Task.Run(Overrides.LoadShipped);
        (Launch.seed, Launch.count, Launch.enemy, Launch.liveEvent, Launch.language) =
            (options.seed, options.count, options.enemy, options.liveEvent, SystemLanguage.Get());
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
            // If the game read from a terminal, it couldn't run in its background.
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

    /// <summary>Moves trials to a folder of their own, unless the chosen folder only has made-up profiles.</summary>
    private void KeepTrialsApart()
    {
        if (options.isTrial)
        {
            if (options.data == null || Preferences.GetString(LocalSave.Key) != "" && !Preferences.Has(MadeUpKey))
                MoveToTrials();
            Preferences.SetInt(MadeUpKey, 1);
        }
        else if (options.isPlayed)
            Preferences.Delete(MadeUpKey); // from now on it is a real profile
    }

    /// <summary>Switches to the folder for trials and copies the player's overrides there.</summary>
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

    /// <summary>
    /// Locks the data folder, as two games would overwrite each other's progress. The system releases the lock even if the program is
    /// killed.
    /// </summary>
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
            // A game that was just killed may take a moment to release the lock.
            if (patience > 0)
            {
                Thread.Sleep(100);
                return ClaimFolder(patience - 1);
            }
            throw new UsageException($"Another game is running with the data in {Folders.data}; --data takes another folder.");
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            // The game can be played without saving, and tells the player so.
            Log.Warning($"Nothing can be written to {Folders.data}: {problem.Message}");
            return null;
        }
    }

    private void TakeSettings(Task settings)
    {
        settings.GetAwaiter().GetResult();
        Overrides.Load(); // picture settings can be overridden, too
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
        // A screenshot of a certain frame always shows the same moment, so its frames have a fixed length. Most of them aren't drawn.
        bool isStaged = options.frames != null && options.screenshot != null;
        bool isNew = true;
        Action drawAll = () =>
        {
            // Screenshots are also taken while another window covers the game.
            bool isSeen = window.isSeen || isStaged || options.screenshot != null || Screen.wantedPicture != null;
            renderer.Draw(isSeen);
            isNew = isSeen && interfaceRenderer.Draw(renderer.isWindowEmpty, renderer.still);
        };
        Action drawPictures = () => renderer.Draw(isWindowSeen: false);
        Action draw = _report == null ? drawAll : () => _report.Draw(drawAll);
        var loading = new LoadingFrame(window, renderer, interfaceRenderer);
        window.shown = _report == null ? null : _report.Show;
        // Runs with --frames are compared with each other, so their quality isn't chosen by speed.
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
                // The scenery is still being merged.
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
            SaveWantedPicture(renderer, interfaceRenderer);
            // An unchanged picture is shown again now and then, in case the system has lost it.
            if (!isNew && window.isSeen && frame % ShownAgain == 0)
            {
                interfaceRenderer.CopyToWindow();
                isNew = true;
            }
            window.Show(isNew);
        }
    }

    private static void SaveWantedPicture(WorldRenderer renderer, InterfaceRenderer interfaceRenderer)
    {
        if (Screen.wantedPicture is not { } picture)
            return;
        interfaceRenderer.CopyToWindow();
        renderer.SaveScreenshot(picture);
        Screen.wantedPicture = null;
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
