using System.Collections.Concurrent;

namespace Grimsquad.Core;

/// <summary>Runs actions from other threads in the next frame.</summary>
public sealed class MainThreadExecManager : Component
{
    private static readonly ConcurrentQueue<Action> Waiting = new();

    public static MainThreadExecManager? Instance { get; private set; }

    /// <summary>Queues an action. It can be called from any thread.</summary>
    public static void Exec(Action? action)
    {
        if (action != null)
            Waiting.Enqueue(action);
    }

    protected override void Awake()
    {
        if (!this.StaysUnless(Instance))
            return;
        Instance = this;
    }

    protected override void Update()
    {
        while (Waiting.TryDequeue(out var action))
        {
            try
            {
                action();
            }
            catch (Exception exception)
            {
                Debug.LogException(exception, this);
            }
        }
    }
}
