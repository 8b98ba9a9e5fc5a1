using System.Globalization;
using Grimsquad.Combat;
using Grimsquad.Devtools;
using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Bench;

/// <summary>The real game without a window, as a new player starts it.</summary>
internal static class NewGame
{
    public const float Step = 1 / 60f;

    /// <summary>The folder with all profiles of this measurement.</summary>
    public static readonly string Folder = Directory.CreateTempSubdirectory("grimsquad-bench-").FullName;

    /// <summary>Starts the game, and runs it up to the first mission.</summary>
    public static void Begin(int seed)
    {
        World.Reset();
        string folder = Path.Combine(Folder, $"{seed}");
        if (Directory.Exists(folder))
            Directory.Delete(folder, recursive: true);
        Folders.Use(folder);
        Preferences.Reload();
        Launch.seed = seed;
        Chance.Seed(seed);
        GameScenes.Register();
        Scenes.Load(SceneNames.First);
        RunUntil(static () => LevelController.Instance is { gameRunning: true });
    }

    /// <summary>Starts a mission or live event at once, with the profile in the current folder.</summary>
    public static void BeginMission(int seed, int mission, TournamentGameMode? live)
    {
        World.Reset();
        Preferences.Reload();
        Screen.Set(1280, 720);
        (Launch.seed, Launch.mission, Launch.liveEvent) = (seed, mission, live);
        Chance.Seed(seed);
        Chance.Sparkle.Seed(seed);
        Scenes.Load("Mission");
    }

    /// <summary>Lets the able program play a mission or live event to its end.</summary>
    /// <param name="play">The mission's number, or the live event's name in options. It is played with the cards of mission 12.</param>
    /// <param name="look">Called in each frame of the fight, with the frame's number and the leader.</param>
    public static void Watch(string play, int seed, int mostFrames, Action<int, SceneObject> look)
    {
        Folders.Use(Directory.CreateTempSubdirectory("grimsquad-bench-").FullName);
        bool isMission = int.TryParse(play, CultureInfo.InvariantCulture, out int mission);
        BeginMission(seed, isMission ? mission : 12, isMission ? null : Array.Find(EventMode.All, mode => mode.option == play)!.id);
        var player = new Autoplayer(talent: Talent.Able);
        for (int frame = 0; frame < mostFrames && player.road.Count == 0; frame++)
        {
            player.Act();
            World.Frame(Step);
            if (Fight.Instance is { gameRunning: true, player: { } leader } && !AlphaFadeTrigger.isFilm)
                look(frame, leader);
        }
    }

    /// <summary>Runs the game until a condition holds. Throws if that takes too long.</summary>
    public static void RunUntil(Func<bool> condition)
    {
        for (int i = 0; i < 5000 && !condition(); i++)
        {
            World.Frame(Step);
            if (i > 10)
                Thread.Sleep(1); // some things are loaded in the background
        }
        if (!condition())
            throw new TimeoutException("The game didn't get as far as it should.");
    }
}
