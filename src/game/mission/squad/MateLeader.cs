using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>The player as a squad-mate sees him: where he is, how he is, and whether he leads.</summary>
internal sealed class MateLeader
{
    /// <summary>Seconds after which squad-mates stop following the example of a leader who does nothing.</summary>
    private readonly float _loyalSeconds = SWRVE.GetResourceAttribute("Squad", "LoyalSeconds", 12f);

    private SceneObject? _player;
    private HealthHandler? _health;
    private Vector3 _lastPlace;
    private float _ledUntil;

    /// <summary>Sets who leads. Being called counts as being led.</summary>
    public void Follow(SceneObject? player) =>
        (_player, _health, _ledUntil) = (player, player?.Get<HealthHandler>(), Time.now + _loyalSeconds);

    /// <summary>Whether there is a leader in the scene, even if he has fallen.</summary>
    public bool isAlive => _player.IsAlive();
    public bool isDead => _health!.isDead();
    public Vector3 position => _player!.transform.position;
    public float healthShare => _health!.getHealthPercentage();

    /// <summary>Whether he has moved or fought lately.</summary>
    public bool isLeading => Time.now < _ledUntil;

    /// <summary>Must be called in every frame.</summary>
    public void Watch()
    {
        // Holding the trigger alone doesn't lead the squad.
        bool isShooting = TargetAimJoystickHandler.Instance is { isTriggerPulled: true, aim.isMouseIdle: false };
        if (isShooting || Vector3.Distance(position, _lastPlace) >= 1)
            (_lastPlace, _ledUntil) = (position, Time.now + _loyalSeconds);
    }
}
