using Grimsquad.Events;
using Grimsquad.Missions;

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
