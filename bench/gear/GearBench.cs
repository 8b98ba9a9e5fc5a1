/*
 * Times frames of a fight in which nobody should die, so that the load stays even. Run loads the
 * horde, places the gear and squad-mates in rings around the player, lets the fight develop for
 * 1500 frames, and then measures 1200. Protect runs before each frame, in the warm-up as well as
 * in the measurement, but outside the measured span.
 */
using System.Diagnostics;
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Missions;

namespace Grimsquad.Bench;

/// <summary>
/// Measures ten turrets, ten mines and four squad-mates against a horde of 200 that can't be killed, so that everything fires all the time.
/// </summary>
internal static class GearBench
{
    private const int Hunters = 200, Turrets = 10, Mines = 10, Mates = 4, WarmUp = 1500, Frames = 1200;

    public static void Run(string[] args)
    {
        GameScenes.Register();
        Folders.Use(Directory.CreateTempSubdirectory("grimsquad-bench-").FullName);
        (Launch.seed, Launch.count) = (3, Hunters);
        Scenes.Load("Horde");
        // The level and its player must exist before the next lines use them.
        RunFrames(600);
        var level = LevelController.Instance!;
        GameData.Instance.Player.boughtSkillsIds = [.. VantorSkills.SkillsDictionary.Keys];
        level.player!.Get<HealthHandler>()!.SetGodMode(true, "Bench");
        SquadMates.Provide(level.sceneObject);

        // All rings share this centre. Turrets stand 4 metres away at every 36 degrees; mines lie
        // at 2 metres, turned by 18 degrees to fall between the turrets' directions.
        var place = level.player.transform.position;
        for (int i = 0; i < Turrets; i++)
            EquipmentConfig.getSpecs(EquipmentIds.TURRET)!.template!.Create(place + Headings.ToDirection(i * 360 / Turrets) * 4)
                .Get<Activatable>()!.activate(-1);
        for (int i = 0; i < Mines; i++)
            PoolConfig.getSpecs(PoolIds.POOLED_FRAG_MINE)!.template!.Create(place + Headings.ToDirection(i * 360 / Mines + 18) * 2)
                .Get<ProximityExploder>()!.detectionRange = 0;
        for (int i = 0; i < Mates; i++)
            GhostController.Instance!.spawnGhost($"{i}", place + Headings.ToDirection(i * 360 / Mates) * 2, 0, 0, "", 1);
        RunFrames(WarmUp);

        List<AIController> minds = [];
        Scenes.FindAll(minds);
        var times = new double[Frames];
        long bytes = 0;
        int quiet = 0;
        for (int i = 0; i < Frames; i++)
        {
            // Called before the clock and the allocation counter are read, so its search isn't
            // part of the figures.
            Protect();
            long start = Stopwatch.GetTimestamp(), before = GC.GetAllocatedBytesForCurrentThread();
            World.Frame(1 / 60f);
            long taken = GC.GetAllocatedBytesForCurrentThread() - before;
            bytes += taken;
            // The average is a whole number, rounded down, and one large allocation can dominate
            // it. The share of frames that allocate nothing shows whether garbage is regular or
            // rare.
            quiet += taken == 0 ? 1 : 0;
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Measure.Print(new
        {
            hunters = minds.Count(mind => mind.isActiveAndEnabled), mates = GhostController.Instance!.getSpawnedGhosts().Count,
            frameMsMedian = Statistics.Median(times), frameMsP99 = Statistics.Percentile(times, 99),
            allocatedBytesPerFrame = bytes / Frames, framesWithoutAllocation = (double)quiet / Frames,
        });
    }

    private static void RunFrames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            Protect();
            World.Frame(1 / 60f);
        }
    }

    /// <summary>Keeps everybody alive, on both sides.</summary>
    private static void Protect()
    {
        // There may be no leader or level yet in the first frames after loading.
        if (Fight.leader is not { } player || LevelInfo.Instance is not { } around)
            return;
        // Repeated each frame, so that enemies who appear later get their minimum health too.
        foreach (var info in around.getObjectsInArea(player.transform.position, 1000, Known))
            info.healthHandler?.setMinHealth(1);
    }

    /// <summary>
    /// Reused by each call of Protect instead of a new list per frame.
    /// </summary>
    private static readonly List<ObjectInfo> Known = [];
}
