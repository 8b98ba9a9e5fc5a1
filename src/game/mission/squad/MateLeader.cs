using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>The player as a squad-mate sees him: where he is, and how he is.</summary>
internal sealed class MateLeader
{
    private SceneObject? _player;
    private HealthHandler? _health;

    public void Follow(SceneObject? player) => (_player, _health) = (player, player?.Get<HealthHandler>());

    /// <summary>Whether there is a leader in the scene, even if he has fallen.</summary>
    public bool isAlive => _player.IsAlive();
    public bool isDead => _health!.isDead();
    public Vector3 position => _player!.transform.position;
    public float healthShare => _health!.getHealthPercentage();
}
