namespace Grimsquad.Platform;

/// <summary>Repeats a key while it is held, after a delay in real time.</summary>
internal struct KeyRepeat(float delay, float interval)
{
    private float _next;

    /// <inheritdoc cref="Step(bool, bool)"/>
    public bool Step(Key key) => Step(Input.IsDown(key), Input.WasPressed(key));

    /// <summary>Whether the key counts as pressed in this frame.</summary>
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
