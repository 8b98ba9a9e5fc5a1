namespace Grimsquad.Core;

/// <summary>Locks something for several callers. It is free again when all of them have released it.</summary>
internal sealed class SharedLock
{
    private readonly HashSet<string> _holders = [];

    public bool isHeld => _holders.Count > 0;

    /// <param name="id">Names the caller.</param>
    public void Set(bool isHeld, string id)
    {
        if (isHeld)
            _holders.Add(id);
        else
            _holders.Remove(id);
    }
}
