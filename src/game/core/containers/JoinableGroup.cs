namespace Grimsquad.Core;

/// <summary>Routines that start together and can be awaited together.</summary>
public sealed class JoinableGroup
{
    [ExternalOnly] private readonly List<Routine> _routines = [];

    [ExternalOnly]
    public static JoinableGroup With(Component host, params IEnumerator<Wait?>[] routines)
    {
        var group = new JoinableGroup();
        foreach (var steps in routines)
            group._routines.Add(host.StartRoutine(steps));
        return group;
    }

    /// <summary>Waits until the last routine has ended.</summary>
    [ExternalOnly]
    public IEnumerator<Wait?> Join()
    {
        while (_routines.Exists(routine => !routine.isDone))
            yield return Wait.EndOfFrame;
    }
}
