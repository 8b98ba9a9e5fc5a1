/*
 * Holds the player still and locks his gear for a time when the bullet hits him. The running
 * routine, its effect and its display are static, so a later bullet can find what an earlier one
 * began: collidedWith stops the old routine and starts Freeze anew.
 */
namespace Grimsquad.Combat;

/// <summary>A bullet that freezes the player. Another hit restarts the time.</summary>
public sealed class FreezingBulletHandler : BulletHandler
{
    private const string Id = "FreezingBullet";

    public Template? FreezeEffect;
    [SetOutside] public float freezeDuration = 2;

    private static readonly SceneValue<Routine?> _freeze = new();
    private static readonly SceneValue<SceneObject?> effect = new();
    private static readonly SceneValue<DurationElement?> durationElement = new();

    public override void collidedWith(SceneObject obj)
    {
        base.collidedWith(obj);
        if (Fight.Instance is not { } level || obj != level.player)
            return;
        bool isRefresh = _freeze.value is { isDone: false };
        _freeze.value?.Stop();
        // The level runs the routine, because the bullet itself is switched off right after.
        _freeze.value = level.StartRoutine(Freeze(level, obj, isRefresh));
        sceneObject.SetActive(false);
    }

    private IEnumerator<Wait?> Freeze(Fight level, SceneObject target, bool isRefresh)
    {
        var player = target.Get<PlayerController>();
        player?.SetFrozen(true, Id);
        level.gearLock.Set(true, Id);

        // The stopped routine never reached its clean-up, so its effect and display are still
        // there to be used again.
        if (isRefresh)
        {
            durationElement.value?.refreshStartTimestamp();
        }
        else
        {
            effect.value = FreezeEffect?.Create(parent: target);
            durationElement.value = level.displays.AddDuration();
            durationElement.value?.assignOwner(effect.value ?? target);
            durationElement.value?.SetDuration(freezeDuration);
            durationElement.value?.StartCounting();
        }
        durationElement.value?.Tell(string.Format(Localizer.text("FROZEN"), Foe.Of(hit).name));
        yield return Wait.Seconds(freezeDuration);

        _freeze.value = null;
        SceneObject.Destroy(effect.value);
        // He may be gone after the wait; the level's gear lock is released in any case.
        if (player.IsAlive())
            player.SetFrozen(false, Id);
        level.gearLock.Set(false, Id);
    }
}
