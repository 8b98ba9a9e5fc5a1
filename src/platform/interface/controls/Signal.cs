namespace Grimsquad.Platform;

/// <summary>
/// Notifies its listeners of an event. Listeners can be added and removed at any time, even by other listeners: new ones are called from
/// the next event on, removed ones are no longer called. Bound listeners belong to the screen itself and remain when the others are
/// cleared.
/// </summary>
public sealed class Signal
{
    private readonly SignalList<Action> _listeners = new();

    /// <summary>The bound listeners, in order.</summary>
    public IReadOnlyList<Action> bound => _listeners.bound;

    public void Bind(Action listener) => _listeners.Bind(listener);
    public void Add(Action listener) => _listeners.Add(listener);
    public void Remove(Action listener) => _listeners.Remove(listener);

    /// <summary>Removes all listeners except the bound ones.</summary>
    public void Clear() => _listeners.Clear();

    /// <summary>Enables or disables a bound listener.</summary>
    public void SetBound(int index, bool isOn) => _listeners.SetBound(index, isOn);

    public void Invoke() => _listeners.Tell(static (listener, _) => listener(), 0);
}

/// <inheritdoc cref="Signal"/>
public sealed class Signal<T>
{
    private readonly SignalList<Action<T>> _listeners = new();

    /// <inheritdoc cref="Signal.bound"/>
    public IReadOnlyList<Action<T>> bound => _listeners.bound;

    public void Bind(Action<T> listener) => _listeners.Bind(listener);
    public void Add(Action<T> listener) => _listeners.Add(listener);
    public void Remove(Action<T> listener) => _listeners.Remove(listener);

    /// <inheritdoc cref="Signal.Clear"/>
    public void Clear() => _listeners.Clear();

    /// <inheritdoc cref="Signal.SetBound"/>
    public void SetBound(int index, bool isOn) => _listeners.SetBound(index, isOn);

    public void Invoke(T value) => _listeners.Tell(static (listener, told) => listener(told), value);
}

/// <summary>
/// The listeners of a signal. The arrays are replaced instead of changed, so that a running notification keeps its own list.
/// </summary>
internal sealed class SignalList<T> where T : Delegate
{
    private T[] _bound = [], _added = [];
    private readonly HashSet<int> _silent = [];

    public IReadOnlyList<T> bound => _bound;

    public void Bind(T listener) => _bound = [.. _bound, listener];

    public void Add(T listener) => _added = [.. _added, listener];

    public void Remove(T listener)
    {
        int index = Array.LastIndexOf(_added, listener);
        if (index >= 0)
            _added = [.. _added[..index], .. _added[(index + 1)..]];
    }

    public void Clear() => _added = [];

    public void SetBound(int index, bool isOn)
    {
        if (isOn)
            _silent.Remove(index);
        else
            _silent.Add(index);
    }

    public void Tell<TValue>(Action<T, TValue> call, TValue value)
    {
        var (bound, added) = (_bound, _added);
        for (int i = 0; i < bound.Length; i++)
        {
            if (!_silent.Contains(i))
                Guard(call, bound[i], value);
        }
        foreach (var listener in added)
        {
            if (_added == added || _added.Contains(listener))
                Guard(call, listener, value);
        }
    }

    private static void Guard<TValue>(Action<T, TValue> call, T listener, TValue value)
    {
        try
        {
            call(listener, value);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, listener.Target as Component);
        }
    }
}
