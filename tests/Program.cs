using Grimsquad.Content;

namespace Grimsquad.Tests;

/// <summary>What this assembly does when it is run by itself: a game that saves in every frame, to be killed.</summary>
internal static class Program
{
    private static void Main(string[] args)
    {
        Folders.Use(args[0]);
        Tables.Register();
        LastingObjects.Create();
        for (int frame = 0; frame < 2000; frame++)
        {
            World.Frame(1 / 60f);
            if (GameData.Instance.Player == null)
                continue;
            GameData.Instance.addCoins(1, "test");
            GameData.Instance.finalSavePlayerData();
            Console.WriteLine(GameData.Instance.getCoins()); // this much is safe from now on
        }
    }
}
