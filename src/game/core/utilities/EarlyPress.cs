namespace Grimsquad.Core;

/// <summary>A press that comes a moment before it can do anything. It waits, and then counts once.</summary>
internal struct EarlyPress
{
    /// <summary>In real seconds, because slow motion doesn't slow down the player's fingers.</summary>
    private const float LongestWait = 0.4f;

    private float _until;

    public bool isWaiting => Time.realNow < _until;

    /// <summary>Notes a press.</summary>
    public void Note() => _until = Time.realNow + LongestWait;

    /// <summary>Takes the press that waits, if there is one.</summary>
    public bool TryTake()
    {
        bool wasWaiting = isWaiting;
        _until = 0;
        return wasWaiting;
    }
}
