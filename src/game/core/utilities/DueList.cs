namespace Grimsquad.Core;

/// <summary>Delayed items in the order of their due time. None is taken in the frame in which it was added.</summary>
internal sealed class DueList<T>
{
    private readonly List<(float due, int frame, T thing)> _waiting = [];

    public void Add(float delay, T thing)
    {
        float due = Time.now + delay;
        int at = _waiting.Count;
        while (at > 0 && _waiting[at - 1].due > due)
            at--;
        _waiting.Insert(at, (due, Time.frame, thing));
    }

    /// <summary>Takes the next item that is due.</summary>
    public bool TryTake(out T thing)
    {
        for (int i = 0; i < _waiting.Count && _waiting[i].due <= Time.now; i++)
        {
            if (_waiting[i].frame == Time.frame)
                continue;
            thing = _waiting[i].thing;
            _waiting.RemoveAt(i);
            return true;
        }
        thing = default!;
        return false;
    }

    public void Clear() => _waiting.Clear();
}
