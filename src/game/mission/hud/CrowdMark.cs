/*
 * Counts the living around the leader at intervals of LookSeconds, and scales the mark in or out
 * when the crowd passes a threshold. Between counts a shown mark still follows him every frame,
 * bobbing slightly.
 */
using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Hovers over the leader while he is hard to find in a crowd.</summary>
public sealed class CrowdMark : Component
{
    private const int Crowd = 4;
    private const float HidingReach = 2.2f, Height = 2.45f, Swing = 0.08f, LookSeconds = 0.25f, GrowSeconds = 0.25f;

    /// <summary>
    /// Both counts of a look reuse this list, so each size is read before the next query.
    /// </summary>
    private readonly List<ObjectInfo> _near = [];
    private float _nextLook;
    private bool _isShown;

    protected override void Awake() => transform.localScale = Vector3.Zero;

    protected override void Update()
    {
        if (Fight.leader is not { } player || !player.IsAlive())
            return;
        if (Time.now >= _nextLook)
        {
            _nextLook = Time.now + LookSeconds;
            // Squad-mates and turrets hide him as well. The mark stays until the crowd has clearly thinned out.
            int others = CountNear(player, HealthType.TYPE_HOSTILE) + CountNear(player, HealthType.TYPE_FRIENDLY) - 1;
            // Appears at 4 others but goes only below 3, so a count wavering between 3 and 4
            // causes no flicker.
            Show(player.Get<HealthHandler>()?.isDead() == false && others >= (_isShown ? Crowd - 1 : Crowd));
        }
        if (_isShown)
            transform.position = player.transform.position + new Vector3(0, Height + Swing * MathF.Sin(6 * Time.now), 0);
    }

    private int CountNear(SceneObject player, HealthType type)
    {
        LevelInfo.Instance?.getAliveObjectsInArea(player.transform.position, HidingReach, type, _near);
        return _near.Count;
    }

    private void Show(bool isShown)
    {
        if (isShown == _isShown)
            return;
        _isShown = isShown;
        // A tween still running from the last switch would compete for the same scale.
        Tweens.Kill(transform);
        transform.TweenScale(isShown ? 1 : 0, GrowSeconds).SetEase(isShown ? Ease.OutBack : Ease.InBack);
    }
}
