/*
 * Builds a large profile in a temporary folder and times two things: turning it into text, and a
 * whole save after a small change. The folder is set before the game's objects are created, and
 * frames run until the player's data exists, since PlayLong writes straight into it. The folder is
 * deleted once the figures are printed.
 */
using Grimsquad.Content;
using Grimsquad.Setup;

namespace Grimsquad.Bench;

/// <summary>Measures what a frame pays for saving the profile of an experienced player. The limit is 5 ms.</summary>
internal static class ProfileBench
{
    private const int Missions = 200;

    public static void Run(string[] args)
    {
        string folder = Directory.CreateTempSubdirectory("grimsquad-bench-").FullName;
        Folders.Use(folder);
        Log.level = LogLevel.Warning;
        Tables.Register();
        LastingObjects.Create();
        while (GameData.Instance.Player == null)
            World.Frame(1 / 60f);
        var game = GameData.Instance;
        PlayLong(game);

        string text = "";
        // Keeps the last text, whose length is printed later as the saved size.
        var encoding = Measure.Time(300, () => text = ProfileText.Write(game.Player));
        var save = Measure.Time(300, () =>
        {
            // Changes the purse before every save, so no save repeats the contents of the one
            // before; the change is part of the measured time.
            game.purse.coins.Add(1, "bench", uploads: true);
            game.finalSavePlayerData();
        });
        Measure.Print(new
        {
            jsonBytes = Json.WriteBytes(game.Player).Length, savedBytes = text.Length,
            encodeMsMedian = encoding.median, encodeMsP99 = encoding.p99,
            saveMsMedian = save.median, saveMsP99 = save.p99, allocatedBytesPerSave = save.bytesPerRun,
        });
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Gives the player every card at a high level, and 200 missions with everything that is saved about them.</summary>
    private static void PlayLong(GameData game)
    {
        // Goes through the whole skill table, so the profile grows with the number of cards in the
        // game.
        foreach (string card in VantorSkills.SkillsDictionary.Keys)
        {
            game.cards.Add(card, Chance.Range(1, 900));
            game.cards.Upgrade(card, Chance.Range(5, 20));
            game.cards.Buy(card);
            game.cards.BuyBeforeUnlock(card);
        }
        foreach (var enemy in Enum.GetValues<EnemyIds>())
            game.Player.killCounts.Increase(enemy, Chance.Range(10, 9000));
        for (int mission = 0; mission < Missions; mission++)
        {
            game.setLevelAsCompleted(mission);
            game.missions.Finish(mission, Chance.Range(0, 3));
            game.stars.OpenBox(mission, Chance.Range(0, 3));
            for (int star = 0; star < 3; star++)
                game.stars.Win(mission, star);
            // The mission number at the end keeps the keys distinct even if the random part
            // repeats: 42 and mission 7 give "0000002a-7".
            game.Player.missionData[$"{Chance.Range(0, int.MaxValue):x8}-{mission}"] =
                new SavedMissionData { isFinished = true, completedObjectives = (byte)Chance.Range(0, 8) };
        }
    }
}
