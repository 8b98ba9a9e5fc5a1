namespace Grimsquad.Combat;

/// <summary>
/// Chooses whom a gun aims at while the player leaves the aim to it. To keep the aim calm, it stays with its target until that is lost, or
/// another one is more important or clearly better. While it fires, and until a wounded target is dead, only an enemy who gets close to the
/// player makes it change.
/// </summary>
internal sealed class TargetChoice(PlayerController player)
{
    /// <summary>
    /// Another target has to seem nearer by this, usually and while the gun has work to finish. The second is less than a blow counts for:
    /// the gun turns from an enemy who is still coming to one who strikes.
    /// </summary>
    private const float MetresNearer = 1.5f, MetresNearerWhileBusy = 4;

    /// <summary>An enemy has to seem this near, by his threat, to interrupt such work.</summary>
    private const float InterruptingDistance = 5;

    /// <summary>Within it the player sees enemies who are out of reach.</summary>
    private const float SightRange = 16;

    /// <summary>The gun fires on at a target behind cover, and keeps an important one, such as a dazed giant, for longer.</summary>
    private const float CoverSeconds = 0.4f, ImportantCoverSeconds = 1.5f;

    /// <summary>Share of its range at which a gun with pellets begins to fire. Farther away, most of them miss.</summary>
    private const float PelletReach = 0.75f;

    private readonly WeaponTarget _target = new(), _watched = new();
    private readonly ThreatRank _rank = new(player.sceneObject);
    private float _reachedAt;

    /// <summary>Metres within which a gun finds its targets.</summary>
    public static float ReachOf(AttackHandler gun) =>
        gun.getRange() * (gun.getSpecs() is { nrOfBullets: > 1, fireWithDelay: false } ? PelletReach : 1);

    /// <summary>The target to fire at.</summary>
    /// <param name="isBusy">Whether the gun turns or fires, so that only a more important or a close target is worth a change.</param>
    public SceneObject? Find(AttackHandler gun, bool isBusy)
    {
        var best = gun.FindTarget(ReachOf(gun));
        if (best != null && IsThing(best) && AreHuntersNear())
            best = null;
        if (IsReached())
            _reachedAt = Time.now;
        bool isKept = IsThere(_target) && (best != null || !IsThing(_target.current!)) && DistanceTo(_target.current!) < gun.getRange()
            && Time.now < _reachedAt + (PriorityOf(_target.current!) > 0 ? ImportantCoverSeconds : CoverSeconds);
        if (!isKept || IsBetter(best, _target.current!, isBusy || _target.health!.hasTakenDamage()))
        {
            _target.Set(best);
            _reachedAt = Time.now;
        }
        return Time.now < _reachedAt + CoverSeconds ? _target.current : null;
    }

    /// <summary>The enemy to turn to while none can be hit: the nearest one, even if something hides him.</summary>
    public SceneObject? FindWatched()
    {
        var best = LevelInfo.Instance?.findClosestPriorityAdjusted(player.transform.position, false, HealthType.TYPE_HOSTILE, SightRange);
        bool isKept = IsThere(_watched) && DistanceTo(_watched.current!) < SightRange;
        if (!isKept || IsBetter(best, _watched.current!, isBusy: false))
            _watched.Set(best);
        return _watched.current;
    }

    /// <summary>Whether enemies come who are still out of reach. The player turns to them then, and not to a crate.</summary>
    private static bool AreHuntersNear()
    {
        foreach (var enemy in Fight.throng.all)
        {
            if (enemy.aiController is { target: not null })
                return true;
        }
        return false;
    }

    private static bool IsThere(WeaponTarget target) => target is { isLiving: true, isLost: false };

    private bool IsReached() => IsThere(_target)
        && LevelInfo.Instance?.IsShotFree(player.transform.position with { Y = Gunshot.Height }, _target.current!) == true;

    private bool IsBetter(SceneObject? other, SceneObject kept, bool isBusy)
    {
        if (other == null || other == kept)
            return false;
        float threat = ThreatOf(other), lead = ThreatOf(kept) - threat;
        return PriorityOf(other) > PriorityOf(kept)
            || (isBusy ? lead > MetresNearerWhileBusy && threat < InterruptingDistance : lead > MetresNearer);
    }

    private float ThreatOf(SceneObject target) =>
        LevelInfo.Instance?.Find(target) is { } info ? _rank.CostOf(info) : float.PositiveInfinity;

    /// <summary>Whether it can only be broken.</summary>
    private static bool IsThing(SceneObject target) => target.Get<HealthHandler>()?.type == HealthType.TYPE_NEUTRAL;

    /// <summary>Things come after all enemies.</summary>
    private static int PriorityOf(SceneObject target) =>
        IsThing(target) ? -1 : target.Get<AttackTarget>()?.defaultPriority ?? 0;

    private float DistanceTo(SceneObject target) =>
        Vector3.Distance(target.transform.position, player.transform.position) - WeaponTarget.RadiusOf(target.Get<Collider>());
}
