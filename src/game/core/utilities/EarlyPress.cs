namespace Grimsquad.Core;

/// <summary>A press that comes a moment before it can do anything. It waits, and then counts once.</summary>
internal struct EarlyPress
{
    /// <summary>Longest wait, in real seconds, because slow motion doesn't slow down the player's fingers.</summary>
    private const float Patience = 0.4f;

    private float _until;

    public bool isWaiting => Time.realNow < _until;

    /// <summary>Notes a press.</summary>
    public void Note() => _until = Time.realNow + Patience;

    /// <summary>Takes the press that waits, if there is one.</summary>
    public bool TryTake()
    {
        bool wasWaiting = isWaiting;
        _until = 0;
        return wasWaiting;
    }
}
