using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Setup;
using Grimsquad.Tests.Content;
using Grimsquad.Tests.Services;

namespace Grimsquad.Tests;

/// <summary>The entry point for tests that start this assembly as a process of its own. The first argument is its data folder.</summary>
internal static class Program
{
    private static void Main(string[] args)
    {
        Folders.Use(args[0]);
        if (args.Length == 3 && args[1] == MoodyPublisher.Command)
            MoodyPublisher.Serve(args[2]);
        else if (args.Length > 1)
            Console.WriteLine(ScriptedFight.Play(int.Parse(args[1], CultureInfo.InvariantCulture)));
        else
            SaveInEveryFrame();
    }

    /// <summary>Saves in every frame until the test kills the process.</summary>
    private static void SaveInEveryFrame()
    {
        Tables.Register();
        LastingObjects.Create();
        bool isLoaded = false;
        for (int frame = 0; frame < 2000; frame++)
        {
            World.Frame(1 / 60f);
            if (GameData.Instance.Player == null)
                continue;
            if (!isLoaded)
                Console.WriteLine(GameData.Instance.purse.coins.amount); // the coins that the previous run saved
            isLoaded = true;
            GameData.Instance.purse.coins.Add(1, "test");
            GameData.Instance.finalSavePlayerData();
            Console.WriteLine(GameData.Instance.purse.coins.amount); // these coins must survive a kill from now on
        }
    }
}
