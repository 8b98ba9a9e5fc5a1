using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Nobody is to wait for something to do: once the streets around the player have been empty for a moment, the next wave comes at once.</summary>
public sealed class Lull : Component
{
    private const float LookPause = 0.25f, Near = 11;

    /// <summary>Whoever was sent needs so long to be here, and comes sooner to whoever goes to meet him; the first set off so long after the landing.</summary>
    private const float WalkSeconds = 4, MeetingSeconds = 2.5f, LandingSeconds = 3;

    /// <summary>Who has kept up so many metres a second for about so many seconds is on his way somewhere, not only making room.</summary>
    private const float Pace = 2.9f, Memory = 2;

    /// <summary>Time to reload; 0 leaves all waves to their clock.</summary>
    private readonly float _breath = SWRVE.GetResourceAttribute("Gameplay", "BreathingSpace", 0f);

    private readonly List<ObjectInfo> _near = [];
    private float _nextLook, _busyUntil;
    private Vector3 _place, _way;

    protected override void Start() => enabled = _breath > 0 && GameData.Instance.MissionKind.endsByObjectives;

    protected override void Update()
    {
        if (Time.now < _nextLook || LevelController.Instance is not { gameRunning: true, player: { } player } level)
            return;
        _nextLook = Time.now + LookPause;
        FollowWay(level, player.transform.position);
        if (GameData.Instance.getSessionLength() < LandingSeconds)
            return;
        if (HasCompany(level))
            (_busyUntil, level.isDull) = (Time.now + _breath, false);
        else if (Time.now >= _busyUntil)
            (_busyUntil, level.isDull) = (Time.now + (level.course == null ? WalkSeconds : MeetingSeconds), true);
    }

    private void FollowWay(Fight level, Vector3 place)
    {
        _way = Vector3.Lerp(_way, (place - _place) / LookPause, LookPause / Memory);
        _place = place;
        level.course = _way.LengthSquared() > Pace * Pace ? _way : null;
    }

    /// <summary>Whom a traveller has left behind doesn't count.</summary>
    private bool HasCompany(Fight level)
    {
        foreach (var info in LevelInfo.Instance!.getAliveObjectsInArea(_place, Near, HealthType.TYPE_HOSTILE, _near))
        {
            if (level.course is not { } way || Vector3.Dot(way, info.obj.transform.position - _place) > 0)
                return true;
        }
        return false;
    }
}
