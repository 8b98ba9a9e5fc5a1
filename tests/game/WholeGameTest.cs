using Grimsquad.Content;

namespace Grimsquad.Tests;

/// <summary>A test with the whole state of the game in a folder of its own, as at the very first start.</summary>
public abstract class WholeGameTest : WorldTest
{
    protected readonly string folder = Directory.CreateTempSubdirectory("grimsquad").FullName;

    protected WholeGameTest()
    {
        Folders.Use(folder);
        Preferences.Reload();
        Tables.Register();
    }

    protected static GameData game => GameData.Instance;
    protected static PlayerData player => GameData.Instance.Player;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Starts the game and waits for the profile.</summary>
    protected static void StartGame()
    {
        LastingObjects.Create();
        for (int i = 0; i < 1000 && GameData.Instance.Player == null; i++)
        {
            RunFrames(1);
            Thread.Sleep(i / 20); // a real server needs real time
        }
        Assert.NotNull(GameData.Instance.Player);
    }

    /// <summary>Ends the game as a player would, and starts it anew.</summary>
    protected static void Restart()
    {
        RunFrames(1);
        World.End();
        Preferences.Reload();
        StartGame();
    }
}
