namespace Grimsquad.Combat;

/// <summary>Gear that the player puts down or throws: turrets, decoys, mines, grenades.</summary>
public sealed class PlayerSpawned : Activatable
{
    private const int Around = 8, Rings = 5;
    private const float RingStep = 1.5f, Room = 0.5f, Depth = 2;
    private const float AheadDistance = 10;

    /// <summary>From people who can't step aside, in metres.</summary>
    private const float DistanceFromPeople = 1.2f;

    /// <summary>Is thrown from the muzzle to the aimed place.</summary>
    public bool manualTargeting;

    /// <summary>Is thrown from the muzzle to the player's closest target, or to his current one.</summary>
    [ExternalOnly] public bool autoTargeting, setTarget;

    /// <summary>Ends with an animation instead of breaking.</summary>
    public bool AnimationControlledDeactivation;
    [ExternalOnly] public string DeactivationAnimatorTriggerName = "";
    public float ObjectDeactivationDelayTime = 1;
    public SoundIds DeactivationSound = SoundIds.SOUND_NONE;
    [ExternalOnly] public AudioSource? DeactivationSoundAudioSourceToUse;
    public Action? MethodOnDeactivation;

    private static readonly Vector3[] Nowhere = [];

    /// <summary>Height in metres from which it is thrown if something stands right before the player, such as a car.</summary>
    private const float OverHead = 2;

    private SceneObject? _target;
    private Vector3 _manualTargetPosition;

    public override Vector3[] getSpawnPosition(Vector3 spawnPosition, Vector3 manualTargetPosition)
    {
        _manualTargetPosition = manualTargetPosition;
        if (spawnPosition != Vector3.Zero)
            return FindGround(spawnPosition, [spawnPosition]);
        var place = owner.transform.position;
        if (owner.Get<ShootingHandler>() is not { bulletSpawn: not null } gun)
            return FindGround(place, Nowhere);
        if (autoTargeting || setTarget)
            _manualTargetPosition = ChooseGoal(gun);
        if (_manualTargetPosition == Vector3.Zero)
            return FindGround(place, Nowhere);
        return [FindHand(owner, _manualTargetPosition)];
    }

    /// <summary>The arc in which somebody would throw it to a place now; null if it isn't thrown.</summary>
    internal ThrowArc? Foresee(SceneObject thrower, Vector3 target) =>
        manualTargeting && thrower.Get<ShootingHandler>() is { bulletSpawn: not null }
            ? Get<PhysicsLauncher>()?.FindArc(FindHand(thrower, target), target) : null;

    public override void activate(float end)
    {
        base.activate(end);
        _owner = owner;
        Get<SelfExploder>()?.assignOwner(_owner);
        Get<SpawnItems>()?.activate(_owner);
        if (Get<ShootingHandler>() is { } turret)
        {
            turret.damageBase = Fight.Instance?.squad.ShareOf(_owner) ?? 1;
            turret.initDamageModifier();
        }
        if (_target.IsAlive())
            Get<MovementHandler>()?.setTarget(_target);
        else if (manualTargeting || autoTargeting || setTarget)
            Get<MovementHandler>()?.setTarget(_manualTargetPosition);
    }

    public override void deactivate()
    {
        if (!AnimationControlledDeactivation)
        {
            if (Get<HealthHandler>() is { } health)
                health.setHealth(0);
            else
                Get<SelfExploder>()?.explode();
            return;
        }
        if (Get<AttackHandler>() is { } attack)
            attack.preventAttacks = true;
        if (sceneObject.GetInChildren<Animator>() is { } currentAnimator)
        {
            currentAnimator.enabled = true;
            currentAnimator.SetTrigger(DeactivationAnimatorTriggerName);
        }
        PlaySound(DeactivationSound, DeactivationSoundAudioSourceToUse);
        CallLater(ObjectDeactivationDelayTime, Leave);
    }

    protected override void Start()
    {
        if (Get<HealthBarAssigner>() is { } display)
            (durationFillBase, durationFill) = display.timer;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        CancelCalls();
        _target = null;
    }

    /// <summary>The place from which it is thrown: a metre before the thrower's muzzle, or over his head.</summary>
    private static Vector3 FindHand(SceneObject thrower, Vector3 target)
    {
        var place = thrower.transform.position;
        var way = UnitVector.Of((target - place) with { Y = 0 });
        var start = thrower.Get<ShootingHandler>()!.bulletSpawn!.position + way;
        return ThrowArc.IsFree(place with { Y = start.Y }, start) ? start : place with { Y = OverHead };
    }

    /// <summary>Chooses the target of gear that isn't aimed. Without one, it flies ahead.</summary>
    private Vector3 ChooseGoal(ShootingHandler gun)
    {
        _target = gun.getTarget();
        if (_target == null && autoTargeting && (_target = gun.getClosestTarget()) != null)
            owner.transform.forward = (_target.transform.position - owner.transform.position) with { Y = 0 };
        return _target?.transform.position ?? owner.transform.position + owner.transform.forward * AheadDistance;
    }

    private void Leave()
    {
        MethodOnDeactivation?.Invoke();
        sceneObject.SetActive(false);
    }

    /// <summary>Free places among those given, or else around the middle in wider and wider rings, from the owner's right on.</summary>
    private Vector3[] FindGround(Vector3 middle, Vector3[] places)
    {
        List<Vector3> free = [.. places];
        for (int ring = 1; ring <= Rings; ring++)
        {
            for (int i = 0; i < Around; i++)
            {
                float aside = (i + 1.5f) * 360 / Around;
                free.Add(middle + Headings.ToDirection(owner.transform.heading + aside) * (ring * RingStep));
            }
            free.RemoveAll(static place => !IsFree(place));
            if (free.Count > 0)
                return [.. free];
        }
        return Nowhere;
    }

    /// <summary>Whether the place can be walked on and nothing stands there.</summary>
    private static bool IsFree(Vector3 place)
    {
        var above = place + Vector3.UnitY;
        using var people = Nearby.Find(place, DistanceFromPeople, HealthType.TYPE_FRIENDLY);
        return !people.list.Exists(static person => person.healthHandler is BystanderHealth)
            && !SkillSlot.IsBlocked(above, Depth) && Navigation.TryNearest(place, Room, out _);
    }
}
