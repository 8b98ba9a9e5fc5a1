namespace Grimsquad.Core;

/// <summary>Routines that are started together and can be waited for together.</summary>
public sealed class JoinableGroup
{
    private readonly List<Routine> _routines = [];

    public static JoinableGroup With(Component host, params IEnumerator<Wait?>[] routines)
    {
        var group = new JoinableGroup();
        foreach (var steps in routines)
            group._routines.Add(host.StartRoutine(steps));
        return group;
    }

    /// <summary>Ends at the end of the frame in which the last routine does; at once if none runs.</summary>
    public IEnumerator<Wait?> Join()
    {
        while (_routines.Exists(routine => !routine.isDone))
            yield return Wait.EndOfFrame;
    }
}
