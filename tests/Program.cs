using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Tests.Content;
using Grimsquad.Tests.Services;

namespace Grimsquad.Tests;

/// <summary>What this assembly does when a test runs it by itself, in a data folder.</summary>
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

    /// <summary>To be killed.</summary>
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
                Console.WriteLine(GameData.Instance.getCoins()); // what the last run left
            isLoaded = true;
            GameData.Instance.addCoins(1, "test");
            GameData.Instance.finalSavePlayerData();
            Console.WriteLine(GameData.Instance.getCoins()); // this much is safe from now on
        }
    }
}
