/*
 * The player's death starts a routine that polls until he is back, then stamps the time from which
 * isMerciful counts its 3 seconds.
 */
namespace Grimsquad.Combat;

/// <summary>Notices when the player is revived.</summary>
public sealed partial class WanderingAIAction
{
    private static readonly Wait Pause = Wait.RealSeconds(0.1f);

    private HealthHandler? _playerHealthHandler;

    private void WatchPlayer()
    {
        if (!_playerHealthHandler.IsAlive())
            _playerHealthHandler = Fight.leader?.Get<HealthHandler>();
        _playerHealthHandler?.addOnDeathCallback(PlayerOnDeath);
    }

    private void UnwatchPlayer()
    {
        if (_playerHealthHandler.IsAlive())
            _playerHealthHandler.removeOnDeathCallback(PlayerOnDeath);
    }

    private void PlayerOnDeath(SceneObject player) => StartRoutine(AwaitReturn());

    private IEnumerator<Wait?> AwaitReturn()
    {
        // Also ends when the handler itself is no longer alive; WatchPlayer then takes the one of
        // the current leader.
        while (_playerHealthHandler.IsAlive() && _playerHealthHandler.isDead())
            yield return Pause;
        _playerRespawnTime = Time.now;
        WatchPlayer();
    }
}
