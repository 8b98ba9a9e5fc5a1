using Grimsquad.Content;

namespace Grimsquad.Tests;

/// <summary>A test with the game's tables and a new profile for which the whole game is open, in a data folder of its own.</summary>
public abstract class GameFixture : WorldFixture
{
    protected readonly DataFolder folder = new();
    protected readonly GameData game;

    protected GameFixture()
    {
        CryptoPrefs.SetString("PlayerLanguage", "en"); // as somebody chose who reads the tests
        Tables.Create();
        game = Tables.AddGameData();
        player.hasAllUnlocks = true;
    }

    protected PlayerData player => game.Player;

    public override void Dispose()
    {
        try
        {
            base.Dispose(); // fails after unexpected errors in the log
        }
        finally
        {
            folder.Dispose();
        }
    }
}
