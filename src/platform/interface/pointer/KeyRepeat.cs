namespace Grimsquad.Platform;

/// <summary>Lets a held key count again and again after a moment, in real time.</summary>
internal struct KeyRepeat(float delay, float interval)
{
    private float _next;

    /// <summary>Whether it counts in this frame.</summary>
    public bool Step(bool isDown, bool wasPressed)
    {
        if (wasPressed)
        {
            _next = Time.realNow + delay;
            return true;
        }
        if (!isDown || Time.realNow < _next)
            return false;
        _next = Time.realNow + interval;
        return true;
    }
}
