namespace Grimsquad.Combat;

/// <summary>Ranges and lines of sight. The radii of both bodies add to each range.</summary>
public sealed partial class AIAttackHandler
{
    /// <summary>Layers that don't block the enemy's way to its target; other enemies make room.</summary>
    private const int GivesWay = 1 << Layers.OnlyEnemyCollider | 1 << Layers.ColliderPlayerOnly | 1 << Layers.Enemy | 1 << Layers.Bullet;

    /// <summary>Metres from the picture's edge that an enemy has to be inside of it to shoot, and seconds between two looks.</summary>
    private const float InPicture = 0.5f, LookPause = 0.2f;

    private float _nextLook;
    private bool _isSeen;

    /// <summary>Whether the target is in range and the player can see who shoots: in the picture, and not behind cover.</summary>
    public bool CanShootAt(SceneObject? target) => IsInRangedRange(target) && IsSeen();

    private bool IsSeen()
    {
        if (Time.now < _nextLook)
            return _isSeen;
        _nextLook = Time.now + LookPause;
        return _isSeen = Fight.leader is not { } player
            || PictureEdge.Encloses(player.transform.position, transform.position, -InPicture)
                && LevelInfo.Instance?.IsInSight(transform.position, player.transform.position) != false;
    }

    public float GetRange() => attackType == AttackType.MELEE ? meleeAttackRange : rangedAttackRange;

    public float GetMeleeAttackRangeWithCollider(SceneObject? target, float rangeModifier) =>
        Widen(meleeAttackRange * rangeModifier, target);

    /// <summary>Returns how near its target has to be for a blow that has begun to hit it.</summary>
    public float GetHitReach(SceneObject target) => GetMeleeAttackRangeWithCollider(target, HitReach);

    public float GetRangedAttackRangeWithCollider(SceneObject? target, float rangeModifier) =>
        Widen(rangedAttackRange * rangeModifier, target);

    /// <summary>Returns from how far away it can begin a blow, with a little to spare.</summary>
    public float GetStrikingDistance(SceneObject target) => GetMeleeAttackRangeWithCollider(target, StartReach) - 0.12f;

    public bool IsInMeleeRange(SceneObject? target) =>
        target != null && attackType is AttackType.MELEE or AttackType.MELEE_AND_RANGED
            && IsWithin(target, GetMeleeAttackRangeWithCollider(target, isGiant ? GiantStartReach : StartReach));

    public bool IsInRangedRange(SceneObject? target) =>
        target != null && attackType is AttackType.RANGED or AttackType.MELEE_AND_RANGED
            && IsWithin(target, GetRangedAttackRangeWithCollider(target, 1));

    public bool IsInAttackRange(SceneObject? target) => IsInRangedRange(target) || IsInMeleeRange(target);

    public bool IsAllowedAttackAngle(SceneObject? target)
    {
        if (target == null)
            return false;
        float off = Headings.Between(transform.heading, Headings.Of(target.transform.position - transform.position));
        return MathF.Abs(off) < (IsShotAt(target) ? rangedAllowedAttackAngle : meleeAllowedAttackAngle);
    }

    /// <summary>Whether its body can move straight to the object.</summary>
    public bool IsObjectInLineOfSight(SceneObject obj, float maxDistance)
    {
        if (_selfCollider == null)
            return false;
        var bounds = _selfCollider.bounds;
        var way = obj.transform.position - transform.position;
        way.Y = 0;
        float width = bounds.size.Y * 0.25f * transform.localScale.Y;
        if (way.Length() <= width + RadiusOf(obj.Get<Collider>()))
            return true; // a cast doesn't find what it touches at its start
        return Physics.SphereCast(bounds.center, width, way, out var hit, maxDistance, ~GivesWay) && hit.collider.sceneObject == obj;
    }

    private bool IsShotAt(SceneObject target) => attackType == AttackType.RANGED || IsInRangedRange(target);

    private bool IsWithin(SceneObject target, float distance) =>
        Vector3.DistanceSquared(target.transform.position, transform.position) < distance * distance;

    private float Widen(float range, SceneObject? target)
    {
        float targetRadius = target == _targetToAttack ? _targetToAttackColliderRadius : RadiusOf(target?.Get<Collider>());
        return range + targetRadius + _selfColliderRadius * transform.localScale.X;
    }

    private static float RadiusOf(Collider? collider) => collider == null ? 0 : collider.bounds.size.Z / 2;
}
