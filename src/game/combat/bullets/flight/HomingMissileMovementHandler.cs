/*
 * Steers a missile that picks its own targets and turns at a limited rate in the ground plane.
 * OnEnable rolls the speed and resets the turning; each FixedUpdate then drops a lost target,
 * searches for a new one if a search is due, turns _direction and takes a step. A new target needs
 * its own _targetHealthHandler, because hasLivingTarget judges the one by the other.
 */
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>Looks for an enemy itself, and turns towards it faster and faster.</summary>
public sealed class HomingMissileMovementHandler : AimedMovementHandler
{
    private const float SearchPause = 0.3f, FlightHeight = 0.5f;
    private const float OwnReach = 5, PlayersReach = 12;

    /// <summary>Turning speed in degrees a second. It grows by the same amount with each second of a chase.</summary>
    [SetOutside] public float AngularSpeed = 15;

    /// <summary>Bounds of a flight's random speed.</summary>
    [SetOutside] public float PatrolSpeedMin = 5, PatrolSpeedMax = 7.5f;

    /// <summary>Flies straight on without a target, instead of back to the player.</summary>
    [ExternalOnly] public bool StraightLineMovementWhenNoTargetAquired;

    private static readonly List<ObjectInfo> Near = new(20);

    private HealthHandler? _targetHealthHandler;
    private float patrolSpeedRandomized, sinParamChangeSpeed, sinParamChange, currentAngularSpeed, _nextSearch;

    private static GameData game => GameData.Instance;

    /// <summary>Factor on the speed from the character's card; 1 for characters without this stat.</summary>
    private static float SpeedShare => game.loadout.character.HasUpgradeType(SkillUpgradeType.BulletSpeedUpgrade)
        ? game.loadout.ValueOf(SkillUpgradeType.BulletSpeedUpgrade) / 100 : 1;

    /// <summary>
    /// A target without a HealthHandler counts as living as long as it is active.
    /// </summary>
    private bool hasLivingTarget => target is { isDestroyed: false, activeInHierarchy: true } && _targetHealthHandler?.isDead() != true;

    public override void setTarget(SceneObject? newTarget)
    {
        base.setTarget(newTarget);
        // Reads target rather than newTarget, because the base method clears it under
        // preventTargetLock.
        _targetHealthHandler = target?.Get<HealthHandler>();
    }

    protected override void OnEnable()
    {
        // Bounds of 5 and 7.5 with a SpeedShare of 2 give a speed from 10 to 15.
        patrolSpeedRandomized = Chance.Range(PatrolSpeedMin, PatrolSpeedMax) * SpeedShare;
        sinParamChangeSpeed = Chance.Range(3f, 6f);
        currentAngularSpeed = AngularSpeed;
        _direction = Vector3.UnitZ;
        _nextSearch = 0;
    }

    protected override void FixedUpdate()
    {
        sinParamChange += Time.delta;
        if (!hasLivingTarget)
            target = null;
        if (target == null && Time.now >= _nextSearch)
            findTarget();

        // Starts again from AngularSpeed whenever there is no target: at 15, two seconds of chase
        // bring it to 45.
        currentAngularSpeed = target == null ? AngularSpeed : currentAngularSpeed + AngularSpeed * Time.delta;
        float turn = target == null && StraightLineMovementWhenNoTargetAquired ? 0 : currentAngularSpeed;
        // Without a target the missile makes for a point 1.5 beyond the leader along Z; without a
        // leader either, it keeps its direction.
        if ((target?.transform.position ?? Fight.leader?.transform.position + Vector3.UnitZ * 1.5f) is { } aim)
        {
            var wanted = UnitVector.FromTo(transform.position, aim) with { Y = 0 };
            _direction = UnitVector.Of(UnitVector.Turn(_direction with { Y = 0 }, wanted, turn * Headings.DegreesToRadians * Time.delta));
        }
        // Swings between 0.5 and 1 times the rolled speed, since the sine adds or takes up to
        // 0.25.
        float pace = patrolSpeedRandomized * (0.75f + 0.25f * MathF.Sin(sinParamChange * sinParamChangeSpeed));
        var next = (transform.position + _direction * (Time.delta * pace)) with { Y = FlightHeight };
        transform.LookAt(next);
        transform.position = next;
    }

    private void findTarget()
    {
        _nextSearch = Time.now + SearchPause;
        // Enemies near the missile come first. Only if there are none does it take the one nearest
        // to the leader, within PlayersReach of him.
        target = getPotentialTarget(transform.position, OwnReach);
        if (target == null && Fight.leader is { } player)
            target = getPotentialTarget(player.transform.position, PlayersReach);
        _targetHealthHandler = target?.Get<HealthHandler>();
    }

    private static SceneObject? getPotentialTarget(Vector3 position, float maxDistance)
    {
        var (best, bestDistance) = ((SceneObject?)null, float.MaxValue);
        foreach (var info in LevelInfo.Instance?.getAliveObjectsInArea(position, maxDistance, HealthType.TYPE_HOSTILE, Near) ?? [])
        {
            float distance = Vector3.DistanceSquared(info.obj.transform.position, position);
            if (distance < bestDistance)
                (best, bestDistance) = (info.obj, distance);
        }
        return best;
    }
}
