namespace Grimsquad.Combat;

/// <summary>A bullet that freezes the player. Another hit restarts the time.</summary>
public sealed class FreezingBulletHandler : BulletHandler
{
    private const string Id = "FreezingBullet";

    public Template? FreezeEffect;
    public float freezeDuration = 2;

    private static Routine? _freeze;
    private static SceneObject? effect;
    private static DurationElement? durationElement;

    public override void collidedWith(SceneObject obj)
    {
        base.collidedWith(obj);
        if (Fight.Instance is not { } level || obj != level.player)
            return;
        // A freeze that ended with its mission doesn't count.
        bool isRefresh = _freeze is { isDone: false };
        _freeze?.Stop();
        _freeze = level.StartRoutine(Freeze(level, obj, isRefresh));
        sceneObject.SetActive(false);
    }

    private IEnumerator<Wait?> Freeze(Fight level, SceneObject target, bool isRefresh)
    {
        var player = target.Get<PlayerController>();
        player?.SetFrozen(true, Id);
        level.gearLock.Set(true, Id);

        if (isRefresh)
        {
            durationElement?.refreshStartTimestamp();
        }
        else
        {
            effect = FreezeEffect?.Create(parent: target);
            durationElement = level.displays.AddDuration();
            durationElement?.assignOwner(effect ?? target);
            durationElement?.SetDuration(freezeDuration);
            durationElement?.StartCounting();
        }
        yield return Wait.Seconds(freezeDuration);

        _freeze = null;
        SceneObject.Destroy(effect);
        if (player.IsAlive())
            player.SetFrozen(false, Id);
        level.gearLock.Set(false, Id);
    }
}
