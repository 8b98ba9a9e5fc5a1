/*
 * Keeps a flat list of calls that run once their time has come, on the game clock or the real one.
 * Add appends, and Run goes through the list once and drops what it has run. Cancel and Run blank
 * entries instead of removing them, so an action can call either Add or Cancel without shifting
 * the indexes of the loop.
 */
namespace Grimsquad.Platform;

/// <summary>The calls that components scheduled for later.</summary>
internal static class DelayedCalls
{
    private static readonly List<(Component? host, double due, bool isReal, Action action)> Calls = [];

    public static void Add(Component host, float seconds, Action action, bool isReal) =>
        Calls.Add((host, Now(isReal) + seconds, isReal, action));

    public static void Cancel(Component host, Action? action)
    {
        for (int i = 0; i < Calls.Count; i++)
        {
            if (Calls[i].host == host && (action == null || Calls[i].action == action))
                Calls[i] = default;
        }
    }

    public static void Run()
    {
        // Calls added during this loop wait for the next frame.
        int count = Calls.Count;
        for (int i = 0; i < count; i++)
        {
            var (host, due, isReal, action) = Calls[i];
            if (host.IsAlive() && due > Now(isReal))
                continue;
            // Blanked before the call, so an action that throws does not run again.
            Calls[i] = default;
            if (!host.IsAlive())
                continue;
            try
            {
                action();
            }
            catch (Exception exception)
            {
                Log.Exception(exception, host);
            }
        }
        Calls.RemoveAll(static call => call.host == null);
    }

    public static void Clear() => Calls.Clear();

    private static double Now(bool isReal) => isReal ? Time.preciseRealNow : Time.preciseNow;
}
