/*
 * Runs iterators step by step across frames. Routines.Start takes the first step at once and keeps
 * unfinished routines in Running; Routines.Resume then offers them a step at each moment of the
 * frame. Step asks the current wait whether it is over, and GoOn advances the iterator on top of
 * the stack until it yields null or a wait whose Begin returns true. If Begin returns false, as
 * for nested steps or a routine that is already done, the routine goes on in the same frame.
 */
namespace Grimsquad.Platform;

/// <summary>What a routine waits for before its next step; null waits for the next frame. One instance can serve many routines.</summary>
public abstract class Wait
{
    /// <summary>Waits until the frame has been drawn.</summary>
    public static readonly Wait EndOfFrame = new FrameEndWait();

    internal virtual Moment moment => Moment.Update;

    /// <summary>Waits for some game time, which stands still while the game is paused.</summary>
    public static Wait Seconds(float seconds) => new SecondsWait(seconds);

    public static Wait RealSeconds(float seconds) => new RealSecondsWait(seconds);

    public static Wait Until(Func<bool> condition) => new ConditionWait(condition);

    /// <summary>Runs other steps first and continues in the frame in which they end.</summary>
    public static Wait For(IEnumerator<Wait?> steps) => new StepsWait(steps);

    /// <summary>Begins the wait. Returns false if there is nothing to wait for.</summary>
    internal virtual bool Begin(Routine routine) => true;

    internal abstract bool IsOver(Routine routine);

    private sealed class SecondsWait(float seconds) : Wait
    {
        internal override bool Begin(Routine routine)
        {
            // Kept in the routine, since this instance may be shared. Even with 0 seconds the
            // routine continues only at the next update.
            routine.until = Time.preciseNow + seconds;
            return true;
        }

        internal override bool IsOver(Routine routine) => Time.preciseNow >= routine.until;
    }

    private sealed class RealSecondsWait(float seconds) : Wait
    {
        internal override bool Begin(Routine routine)
        {
            routine.until = Time.preciseRealNow + seconds;
            return true;
        }

        internal override bool IsOver(Routine routine) => Time.preciseRealNow >= routine.until;
    }

    private sealed class ConditionWait(Func<bool> condition) : Wait
    {
        /// <summary>
        /// Begin doesn't test the condition, so even one that already holds costs a wait until the
        /// next update. If it throws, Step ends the routine.
        /// </summary>
        internal override bool IsOver(Routine routine) => condition();
    }

    private sealed class StepsWait(IEnumerator<Wait?> steps) : Wait
    {
        internal override bool Begin(Routine routine)
        {
            // The new steps lie on top, so GoOn runs them to their end before it returns to those
            // that yielded this wait.
            routine.Push(steps);
            return false;
        }

        internal override bool IsOver(Routine routine) => true;
    }

    private sealed class FrameEndWait : Wait
    {
        internal override Moment moment => Moment.FrameEnd;
        internal override bool IsOver(Routine routine) => true;
    }
}

/// <summary>The points of a frame at which routines continue.</summary>
internal enum Moment { Update, FrameEnd }

/// <summary>
/// A running routine. Routines that wait for it continue as soon as it is done, or with the next update if it was stopped.
/// </summary>
public sealed class Routine : Wait
{
    internal double until;
    private readonly Component _host;
    private readonly Stack<IEnumerator<Wait?>> _steps = new();
    private readonly List<Routine> _waiting = [];
    private Wait? _wait;
    private int _steppedIn;
    private bool _isStepping;

    internal Routine(Component host, IEnumerator<Wait?> steps)
    {
        _host = host;
        _steps.Push(steps);
    }

    public bool isDone { get; private set; }

    public void Stop()
    {
        if (isDone)
            return;
        isDone = true;
        // StopRoutines loops until this list is empty and relies on the removal.
        _host.routines?.Remove(this);
        // An iterator can't be disposed while it is executing, so a routine that stops itself
        // leaves this to Step.
        if (!_isStepping)
            EndSteps();
    }

    internal override bool Begin(Routine routine)
    {
        if (!isDone)
            _waiting.Add(routine);
        return !isDone;
    }

    internal override bool IsOver(Routine routine) => isDone;

    internal void Push(IEnumerator<Wait?> steps) => _steps.Push(steps);

    internal void Resume(Moment moment)
    {
        // A routine that has already stepped in this frame gets no second step from the update.
        // The end of the frame has no such check, so that EndOfFrame can continue in the frame in
        // which it was yielded.
        if (isDone || (_wait?.moment ?? Moment.Update) != moment || (moment == Moment.Update && _steppedIn == Time.frame))
            return;
        Step();
    }

    internal void Step()
    {
        if (isDone || _isStepping)
            return;
        _isStepping = true;
        try
        {
            if (_wait == null || _wait.IsOver(this))
                GoOn();
        }
        catch (Exception exception)
        {
            Log.Exception(exception, _host);
            // Marks a failed routine as done, so those that wait for it go on below.
            Stop();
        }
        _isStepping = false;
        if (!isDone)
            return;
        EndSteps();
        // Stepped directly rather than through Resume, which would refuse those that have already
        // stepped in this frame.
        foreach (var routine in _waiting)
            routine.Step();
    }

    private void GoOn()
    {
        _steppedIn = Time.frame;
        do
        {
            // When nested steps run out, the loop goes on at once with those below them; when the
            // last ones run out, the routine is done.
            while (!_steps.Peek().MoveNext())
            {
                _steps.Pop().Dispose();
                if (_steps.Count > 0)
                    continue;
                Stop();
                break;
            }
            _wait = isDone ? null : _steps.Peek().Current;
        }
        while (!isDone && _wait != null && !_wait.Begin(this));
    }

    private void EndSteps()
    {
        while (_steps.TryPop(out var steps))
            steps.Dispose();
    }
}

internal static class Routines
{
    private static readonly List<Routine> Running = [];

    public static Routine Start(Component host, IEnumerator<Wait?> steps)
    {
        var routine = new Routine(host, steps);
        if (!host.IsAlive() || !host.sceneObject.activeInHierarchy)
        {
            Log.Warning($"A routine can't start on {host.sceneObject}, which is not active.");
            routine.Stop();
            return routine;
        }
        (host.routines ??= []).Add(routine);
        // The host already lists the routine, so a StopRoutines during this first step finds it.
        routine.Step();
        if (!routine.isDone)
            Running.Add(routine);
        return routine;
    }

    public static void Resume(Moment moment)
    {
        // Routines started during the loop have just taken their first step and are left for a
        // later call.
        int count = Running.Count;
        for (int i = 0; i < count; i++)
            Running[i].Resume(moment);
        // Until this removal, done routines stay in the list and ignore Resume.
        if (moment == Moment.FrameEnd)
            Running.RemoveAll(static routine => routine.isDone);
    }

    public static void Clear() => Running.Clear();
}
