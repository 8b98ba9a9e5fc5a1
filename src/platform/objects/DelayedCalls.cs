namespace Grimsquad.Platform;

/// <summary>Calls that components asked for after some game time.</summary>
internal static class DelayedCalls
{
    private static readonly List<(Component host, double due, Action action)> Calls = [];

    public static void Add(Component host, float seconds, Action action) => Calls.Add((host, Time.preciseNow + seconds, action));

    public static void Cancel(Component host, Action? action)
    {
        for (int i = Calls.Count - 1; i >= 0; i--)
        {
            if (Calls[i].host == host && (action == null || Calls[i].action == action))
                Calls.RemoveAt(i);
        }
    }

    public static void Run()
    {
        for (int i = 0; i < Calls.Count; i++)
        {
            var (host, due, action) = Calls[i];
            if (host.IsAlive() && due > Time.preciseNow)
                continue;
            Calls.RemoveAt(i--);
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
    }

    public static void Clear() => Calls.Clear();
}
