using Grimsquad.Core;
using Grimsquad.Missions;
using Grimsquad.State;

namespace Grimsquad.Bench;

/// <summary>The real game, as a new player meets it, without a window.</summary>
internal static class NewGame
{
    public const float Step = 1 / 60f;

    /// <summary>Where all profiles of this measurement are.</summary>
    public static readonly string Folder = Directory.CreateTempSubdirectory("grimsquad-bench-").FullName;

    /// <summary>Starts it, up to the first mission.</summary>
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

    /// <summary>Runs on until the game has come somewhere, or throws.</summary>
    public static void RunUntil(Func<bool> condition)
    {
        for (int i = 0; i < 5000 && !condition(); i++)
        {
            World.Frame(Step);
            if (i > 10)
                Thread.Sleep(1); // some things are made in the background
        }
        if (!condition())
            throw new TimeoutException("The game didn't get as far as it should.");
    }
}
