using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Nobody is to wait for something to do: once the streets around the player have been empty for a moment, the next wave comes at once.</summary>
public sealed class Lull : Component
{
    private const float LookPause = 0.25f, Near = 11;

    /// <summary>Whoever was sent needs so long to be here; and whoever has landed may look about so long.</summary>
    private const float WalkSeconds = 4, LandingSeconds = 4;

    /// <summary>Time to reload; 0 leaves all waves to their clock.</summary>
    private readonly float _breath = SWRVE.GetResourceAttribute("Gameplay", "BreathingSpace", 0f);

    private float _nextLook, _busyUntil;

    protected override void Start() => enabled = _breath > 0 && GameData.Instance.MissionKind.endsByObjectives;

    protected override void Update()
    {
        if (Time.now < _nextLook || LevelController.Instance is not { gameRunning: true, player: { } player } level || GameData.Instance.getSessionLength() < LandingSeconds)
            return;
        _nextLook = Time.now + LookPause;
        if (LevelInfo.Instance!.GetEnemiesCountInRange(player.transform.position, Near) > 0)
            (_busyUntil, level.isDull) = (Time.now + _breath, false);
        else if (Time.now >= _busyUntil)
            (_busyUntil, level.isDull) = (Time.now + WalkSeconds, true);
    }
}
