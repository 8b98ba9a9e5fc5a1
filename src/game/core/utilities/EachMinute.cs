namespace Grimsquad.Core;

/// <summary>Calls for an update whenever a minute of the clock begins while its object is shown.</summary>
public sealed class EachMinute : Component
{
    public Action update = static () => { };

    private long _minute;

    private static long now => Utils.getSystemTimestamp() / 60;

    protected override void OnEnable() => _minute = now;

    protected override void Update()
    {
        if (_minute == now)
            return;
        _minute = now;
        update();
    }
}
