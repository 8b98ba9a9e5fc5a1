namespace Grimsquad.Core;

/// <summary>Locks something for several callers. It is free again when all of them have released it.</summary>
internal sealed class SharedLock
{
    private readonly HashSet<string> _holders = [];

    /// <summary>Runs after each call of <see cref="Set"/>.</summary>
    public event Action? Changed;

    public bool isHeld => _holders.Count > 0;

    /// <param name="id">Names the caller.</param>
    public void Set(bool isHeld, string id)
    {
        if (isHeld)
            _holders.Add(id);
        else
            _holders.Remove(id);
        Changed?.Invoke();
    }
}
