using System.Globalization;

namespace Grimsquad.Devtools;

/// <summary>
/// Looks for leaks: once a second, it collects all memory and adds up how much the rest has grown. This stalls a frame each
/// time, so it runs only on demand.
/// </summary>
public sealed class MemoryChecker : Component
{
    private const float LeakInterval = 10;
    private const string LogName = "memorystate.txt";

    private long fPrevLevelAfter;
    private Routine? _logging;
    private SceneObject? _report;

    public static MemoryChecker? Instance { get; private set; }

    /// <summary>Bytes leaked a second, over the last ten seconds.</summary>
    public double leakPerS { get; private set; }

    /// <summary>Bytes leaked since the first check.</summary>
    public long totalLeaked { get; private set; }
    public int leakChecks { get; private set; }
    public bool measured => leakChecks > 0;

    /// <summary>Bytes in use after the last collection.</summary>
    public long floor => fPrevLevelAfter;

    public static MemoryChecker Spawn() => Instance.IsAlive() ? Instance : new SceneObject("MEMORY CHECKER").Add<MemoryChecker>();

    /// <summary>Starts or ends the search. True if it runs now.</summary>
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

    /// <summary>Writes the memory in use to a file in the working directory, once a second.</summary>
    /// <returns>The file's full path.</returns>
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
            File.AppendAllText(file,
                string.Create(CultureInfo.InvariantCulture, $"{GC.GetTotalMemory(forceFullCollection: false) / 1048576.0:0.00}\r\n"));
        }
    }
}
