/*
 * Kills running games at varied moments and checks that the next start still finds the saved
 * coins. Each game is a process of its own that prints the coins it loaded and then a line after
 * each save. Kill returns the last printed number, which is the least that the same folder must
 * yield in the next round.
 */
using System.Diagnostics;

namespace Grimsquad.Tests.State;

[Collection("Processes")]
public sealed class KilledSaveTests : IDisposable
{
    private const int Rounds = 10;

    /// <summary>They are killed at the same time, each with a folder of its own.</summary>
    private readonly DataFolder[] _folders = [new(true), new(true), new(true), new(true), new(true)];

    public void Dispose() => Array.ForEach(_folders, folder => folder.Dispose());

    [Fact]
    public void NothingSavedIsLostWhenTheGameIsKilled()
    {
        var safe = new int[_folders.Length];
        for (int round = 0; round < Rounds; round++)
        {
            Process[] games = Array.ConvertAll(_folders, Start);
            for (int i = 0; i < games.Length; i++)
            {
                int loaded = int.Parse(games[i].StandardOutput.ReadLine()!);
                if (round > 0)
                    Assert.InRange(loaded, safe[i], safe[i] + 1); // the last save may not have been printed
                // Between 1 and 4 saves are awaited, and the extra delay grows with round and game
                // up to 3905 microseconds, so that the kills hit different points of a save.
                safe[i] = Kill(games[i], afterSaves: 1 + round % 4, thenWait: TimeSpan.FromMicroseconds(round * 397 + i * 83));
                Assert.True(safe[i] > loaded, $"The game told of {safe[i]} coins after it loaded {loaded}.");
                Assert.Empty(Directory.GetFiles(_folders[i].path, "*.broken*"));
            }
        }
    }

    private static Process Start(DataFolder folder) =>
        Process.Start(new ProcessStartInfo("dotnet",
            ["exec", typeof(Program).Assembly.Location, folder.path]) { RedirectStandardOutput = true })!;

    /// <summary>Returns the last number of saved coins that the game printed.</summary>
    private static int Kill(Process game, int afterSaves, TimeSpan thenWait)
    {
        string? last = null;
        for (int i = 0; i < afterSaves; i++)
            last = game.StandardOutput.ReadLine();
        Thread.Sleep(thenWait);
        game.Kill();
        // Lines printed before the kill can still be in the pipe, and they count as saved too.
        while (game.StandardOutput.ReadLine() is { } line)
            last = line;
        game.WaitForExit();
        game.Dispose();
        return int.Parse(last!);
    }
}
