namespace Grimsquad.Combat;

/// <summary>Gear that the player puts down or throws: turrets, decoys, mines, grenades.</summary>
public sealed partial class PlayerSpawned : Activatable
{
    private const int Around = 8, Rings = 5;
    private const float RingStep = 1.5f, Room = 0.5f, Depth = 2;

    /// <summary>Starts at the muzzle, and flies to the aimed place.</summary>
    public bool manualTargeting;

    /// <summary>Ends with an animation instead of breaking.</summary>
    public bool AnimationControlledDeactivation;
    public string DeactivationAnimatorTriggerName = "";
    public float ObjectDeactivationDelayTime = 1;
    public SoundIds DeactivationSound = SoundIds.SOUND_NONE;
    public AudioSource? DeactivationSoundAudioSourceToUse;
    public Action? MethodOnDeactivation;

    private static readonly Vector3[] Nowhere = [];

    private SceneObject? _player;
    private Vector3 _manualTargetPosition;

    /// <summary>The player or squad-mate who has placed it.</summary>
    internal SceneObject owner => player;

    private SceneObject player => _player.IsAlive() ? _player : Fight.Instance!.player!;

    public override void setOwner(SceneObject? owner) => _player = owner;

    public override Vector3[] getSpawnPosition(Vector3 spawnPosition, Vector3 manualTargetPosition)
    {
        _manualTargetPosition = manualTargetPosition;
        if (spawnPosition != Vector3.Zero)
            return FindGround(spawnPosition, [spawnPosition]);
        if (player.Get<ShootingHandler>() is not { bulletSpawn: { } muzzle } gun)
            return FindGround(player.transform.position, Nowhere);
        if (aimsItself)
            return [muzzle.position + ChooseWay(gun)];
        if (manualTargetPosition == Vector3.Zero)
            return FindGround(player.transform.position, Nowhere);
        var way = Ways.Of((manualTargetPosition - player.transform.position) with { Y = 0 });
        return [muzzle.position + way * SWRVE.GetResourceAttribute("Gear", "ThrowStart", 1f)];
    }

    public override void activate(float end)
    {
        base.activate(end);
        _player = player;
        Get<SelfExploder>()?.assignOwner(_player);
        Get<SpawnItems>()?.activate(_player);
        if (Get<MovementHandler>() is not { } mover || _player.Get<ShootingHandler>() is not { } gun)
            return;
        if (manualTargeting)
            mover.setTarget(_manualTargetPosition);
        else if (aimsItself)
            FlyToTarget(mover, gun);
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
        Sound(DeactivationSound, DeactivationSoundAudioSourceToUse);
        CallLater(ObjectDeactivationDelayTime, Leave);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        CancelCalls();
        _target = null;
    }

    private void Leave()
    {
        MethodOnDeactivation?.Invoke();
        sceneObject.SetActive(false);
    }

    /// <summary>Free places among those given, or else around the middle in wider and wider rings.</summary>
    private Vector3[] FindGround(Vector3 middle, Vector3[] places)
    {
        List<Vector3> free = [.. places];
        for (int ring = 1; ring <= Rings; ring++)
        {
            for (int i = 0; i < Around; i++)
                free.Add(middle + Headings.ToDirection(player.transform.heading + (i + 1.5f) * 360 / Around) * (ring * RingStep));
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
        return !SkillSlot.IsBlocked(above, Depth) && Navigation.TryNearest(place, Room, out _);
    }
}
