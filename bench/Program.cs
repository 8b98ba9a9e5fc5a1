/*
 * Runs the one measurement named by the first argument and hands it the remaining arguments. The
 * exit code is 0 after a run, and 2 if no known name was given.
 */
using Grimsquad.Bench;

// Each measurement has a folder of its own, and prints one JSON object.
Dictionary<string, Action<string[]>> benches = new()
{
    ["audio"] = AudioBench.Run,
    ["chests"] = ChestBench.Run,
    ["crowd"] = CrowdBench.Run,
    ["coins"] = CoinBench.Run,
    ["combat"] = CombatBench.Run,
    ["frames"] = FrameBench.Run,
    ["framing"] = FramingBench.Run,
    ["gear"] = GearBench.Run,
    ["giants"] = GiantBench.Run,
    ["horde"] = HordeBench.Run,
    ["city"] = CityBench.Run,
    ["kills"] = KillBench.Run,
    ["levels"] = LevelBench.Run,
    ["navigation"] = NavigationBench.Run,
    ["interface"] = InterfaceBench.Run,
    ["physics"] = PhysicsBench.Run,
    ["profile"] = ProfileBench.Run,
    ["talents"] = TalentBench.Run,
    ["throng"] = ThrongBench.Run,
    ["variety"] = VarietyBench.Run,
    ["views"] = ViewBench.Run,
    ["year"] = YearBench.Run,
};

// Names must match exactly, including case. For "horde 5", HordeBench gets just "5".
if (args.Length > 0 && benches.TryGetValue(args[0], out var run))
{
    run(args[1..]);
    return 0;
}
// Goes to the error stream, so that standard output holds nothing but results.
Console.Error.WriteLine($"Say what to measure: {string.Join(", ", benches.Keys)}.");
return 2;
