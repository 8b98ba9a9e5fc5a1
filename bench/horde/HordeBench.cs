/*
 * Runs the same city with 150 and then 500 enemies, and prints both results together. RunHorde
 * starts a fresh world, warms it up, and then measures frames while a Track for each active enemy
 * notes its movement. Frame steers the player through held keys, in the warm-up as well as in the
 * measurement. Costs are gathered frame by frame, but distances and overlaps are taken once, after
 * the last frame.
 */
using System.Diagnostics;
using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Bench;

/// <summary>
/// Measures a horde that hunts the player through a generated city while the player runs in a large circle: the cost of a frame, and the
/// behaviour of the horde. Nobody is killed, so that its size stays the same.
/// </summary>
internal static class HordeBench
{
    /// <summary>
    /// At 60 frames a second, 50 seconds of warm-up and 20 seconds of measurement.
    /// </summary>
    private const int WarmUp = 3000, Frames = 1200;
    /// <summary>
    /// Neighbouring entries differ by an eighth of a turn, also from the last to the first. Frame
    /// relies on this order to make a circle.
    /// </summary>
    private static readonly Key[][] Ways = [[Key.W], [Key.W, Key.D],
        [Key.D], [Key.D, Key.S], [Key.S], [Key.S, Key.A], [Key.A], [Key.A, Key.W]];

    public static void Run(string[] args)
    {
        GameScenes.Register();
        Launch.seed = args.Length > 0 ? int.Parse(args[0]) : 3;
        Measure.Print(new { city = Launch.seed, hordes = new[] { RunHorde(150), RunHorde(500) } });
    }

    private static object RunHorde(int count)
    {
        World.Reset();
        Folders.Use(Directory.CreateTempSubdirectory("grimsquad-bench-").FullName);
        Launch.count = count;
        Scenes.Load("Horde");
        for (int i = 0; i < WarmUp; i++)
            Frame(i);
        Fight.leader!.Get<HealthHandler>()!.SetGodMode(true, "Bench");

        List<AIController> minds = [];
        Scenes.FindAll(minds);
        // Taken after the warm-up, so each track starts from where its enemy is then. Enemies that
        // appear later aren't followed.
        var hunters = minds.Where(mind => mind.isActiveAndEnabled).Select(mind => new Track(mind)).ToArray();
        var times = new double[Frames];
        long bytes = 0;
        for (int i = 0; i < Frames; i++)
        {
            long start = Stopwatch.GetTimestamp(), before = GC.GetAllocatedBytesForCurrentThread();
            Frame(i);
            bytes += GC.GetAllocatedBytesForCurrentThread() - before;
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            // Outside the measured span, so the tracking doesn't add to the frame's cost.
            foreach (var hunter in hunters)
                hunter.Note();
        }

        var player = Fight.leader!.transform.position;
        return new
        {
            hunters = hunters.Length,
            frameMsMedian = Statistics.Median(times),
            frameMsP99 = Statistics.Percentile(times, 99),
            allocatedBytesPerFrame = bytes / Frames,
            distance = hunters.Average(hunter => Vector3.Distance(hunter.place, player)),
            stuck = Share(hunter => hunter.farthest < 1 && Vector3.Distance(hunter.place, player) > 15),
            overlapping = Share(hunter => hunters.Any(other => other != hunter && Vector3.Distance(other.place, hunter.place) < 0.6f)),
            turnsBackPerSecond = hunters.Average(hunter => hunter.turnsBack) / (Frames / 60f),
        };

        // A share from 0 to 1 of the followed enemies.
        double Share(Func<Track, bool> holds) => (double)hunters.Count(holds) / hunters.Length;
    }

    private static void Frame(int number)
    {
        // The direction changes every 90 frames, so a circle takes 720. Adding 7 modulo 8 gives
        // the previous direction. Its keys are released first because neighbours share keys: at
        // frame 90, W is released and then pressed again together with D.
        foreach (var key in Ways[(number / 90 + 7) % Ways.Length])
            Input.Set(key, false);
        foreach (var key in Ways[number / 90 % Ways.Length])
            Input.Set(key, true);
        World.Frame(1 / 60f);
    }

    /// <summary>Follows one enemy: how far it gets, and how often it turns left and right.</summary>
    private sealed class Track(AIController mind)
    {
        private const float Noticeable = 2;

        private readonly Vector3 _start = mind.transform.position;
        private float _heading = mind.transform.heading, _turn;

        public Vector3 place => mind.transform.position;
        public float farthest { get; private set; }
        public int turnsBack { get; private set; }

        public void Note()
        {
            // The greatest distance from the start, not the length of the way: an enemy that runs
            // in a tiny circle still counts as stuck.
            farthest = MathF.Max(farthest, Vector3.Distance(place, _start));
            float turn = Headings.Between(_heading, mind.transform.heading);
            _heading = mind.transform.heading;
            // A small turn leaves _turn alone, so jitter doesn't hide a change of side. Turns of
            // 5, 1 and -4 count as one turn back, since -4 is compared with 5.
            if (MathF.Abs(turn) < Noticeable)
                return;
            // Negative only if the two turns have opposite signs. _turn starts at 0, so the first
            // noticeable turn doesn't count.
            if (turn * _turn < 0)
                turnsBack++;
            _turn = turn;
        }
    }
}
