using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Brings the next wave early once the streets around the player have been empty for a moment, so that he never waits for something to do.
/// Only the waves that a level's author defined keep their pauses.
/// </summary>
public sealed class EarlyWaves : Component
{
    private const float LookPause = 0.25f, Near = 11;

    /// <summary>
    /// Seconds that enemies need to arrive, or to meet a player who travels, and seconds after the landing before the first set off.
    /// </summary>
    private const float WalkSeconds = 4, MeetingSeconds = 2.5f, LandingSeconds = 4;

    /// <summary>A player who averages this many metres per second over about this many seconds is travelling.</summary>
    private const float Pace = 2.9f, Memory = 2;

    /// <summary>Seconds of rest after a fight.</summary>
    private const float RestSeconds = 2;

    private readonly List<ObjectInfo> _near = [];
    private float _nextLook, _busyUntil;
    private Vector3 _place, _way;

    protected override void Update()
    {
        if (Time.now < _nextLook || LevelController.Instance is not { gameRunning: true, player: { } player } level)
            return;
        _nextLook = Time.now + LookPause;
        FollowWay(level, player.transform.position);
        if (level.run!.seconds < LandingSeconds)
            return;
        if (HasCompany(level))
        {
            _busyUntil = Time.now + RestSeconds;
            level.pace.EndCall();
        }
        else if (Time.now >= _busyUntil)
        {
            _busyUntil = Time.now + (level.pace.course == null ? WalkSeconds : MeetingSeconds);
            level.pace.CallWave();
        }
    }

    private void FollowWay(Fight level, Vector3 place)
    {
        _way = Vector3.Lerp(_way, (place - _place) / LookPause, LookPause / Memory);
        _place = place;
        level.pace.Follow(_way.LengthSquared() > Pace * Pace ? _way : null);
    }

    /// <summary>True if enemies are near. Those behind a travelling player don't count.</summary>
    private bool HasCompany(Fight level)
    {
        foreach (var info in LevelInfo.Instance!.getAliveObjectsInArea(_place, Near, HealthType.TYPE_HOSTILE, _near))
        {
            if (level.pace.course is not { } way || Vector3.Dot(way, info.obj.transform.position - _place) > 0)
                return true;
        }
        return false;
    }
}
