using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Trials;

/// <summary>Revives the fallen player of a trial scene, who is invulnerable for a moment. There is no mission to lose.</summary>
internal sealed class SecondChance : Component
{
    private const float DownSeconds = 2.5f, SafeSeconds = 3;

    private float _diedAt;

    protected override void Update()
    {
        if (Fight.leader is not { } player)
            return;
        var health = player.Get<HealthHandler>()!;
        if (!health.isDead())
        {
            _diedAt = Time.now;
            player.Get<PlayerController>()!.setShowingEndResults(false);
        }
        else if (Time.now >= _diedAt + DownSeconds)
        {
            player.Get<PlayerController>()!.respawnPlayer(player.transform.position);
            health.SetGodMode(true, nameof(SecondChance), SafeSeconds);
        }
    }
}
