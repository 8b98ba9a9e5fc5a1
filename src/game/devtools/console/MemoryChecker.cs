using System.Globalization;

namespace Grimsquad.Devtools;

/// <summary>
/// Looks for leaks: once a second it collects all memory, and adds up by how much what stays has grown. That stalls a frame each time,
/// so it only runs while somebody wants to know.
/// </summary>
public sealed class MemoryChecker : Component
{
    private const float LeakInterval = 10;
    private const string LogName = "memorystate.txt";

    private long fPrevLevelAfter;
    private Routine? _logging;
    private SceneObject? _report;

    public static MemoryChecker? Instance { get; private set; }

    /// <summary>In bytes a second, over the last ten seconds.</summary>
    public double leakPerS { get; private set; }

    /// <summary>In bytes, since the first check.</summary>
    public long totalLeaked { get; private set; }
    public int leakChecks { get; private set; }
    public bool measured => leakChecks > 0;

    /// <summary>What stayed after the last collection, in bytes.</summary>
    public long floor => fPrevLevelAfter;

    public static MemoryChecker Spawn() => Instance.IsAlive() ? Instance : new SceneObject("MEMORY CHECKER").Add<MemoryChecker>();

    /// <summary>Starts it, or ends it.</summary>
    public static bool Toggle()
    {
        if (Instance.IsAlive())
        {
            SceneObject.Destroy(Instance.sceneObject);
            Instance = null;
            return false;
        }
        Spawn();
        return true;
    }

    /// <summary>Writes a line a second from now on, to where the game was started.</summary>
    /// <returns>The file.</returns>
    public string StartLogging()
    {
        string file = Path.GetFullPath(LogName);
        _logging?.Stop();
        File.WriteAllText(file, "");
        _logging = StartRoutine(MemoryLogging(file));
        return file;
    }

    protected override void Awake()
    {
        Instance = this;
        sceneObject.SurviveScenes();
        StartRoutine(ForcedGCMeasuring());
        StartRoutine(LeakSpeedMeasure());
        (_report = MemoryReport.Show(this)).SurviveScenes();
    }

    protected override void OnDestroy()
    {
        SceneObject.Destroy(_report);
        if (Instance == this)
            Instance = null;
    }

    private IEnumerator<Wait?> ForcedGCMeasuring()
    {
        while (true)
        {
            yield return Wait.RealSeconds(1);
            GC.Collect();
            long after = GC.GetTotalMemory(forceFullCollection: false);
            if (fPrevLevelAfter > 0)
            {
                totalLeaked += after - fPrevLevelAfter;
                leakChecks++;
            }
            fPrevLevelAfter = after;
        }
    }

    private IEnumerator<Wait?> LeakSpeedMeasure()
    {
        while (true)
        {
            long before = totalLeaked;
            yield return Wait.RealSeconds(LeakInterval);
            leakPerS = (totalLeaked - before) / LeakInterval;
        }
    }

    private static IEnumerator<Wait?> MemoryLogging(string file)
    {
        while (true)
        {
            yield return Wait.RealSeconds(1);
            File.AppendAllText(file, string.Create(CultureInfo.InvariantCulture, $"{GC.GetTotalMemory(forceFullCollection: false) / 1048576.0:0.00}\r\n"));
        }
    }
}
