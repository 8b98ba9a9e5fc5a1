using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>
/// The special attack of an enemy kind. The enemy's other actions and its agent pause meanwhile. It cleans up after itself however it ends,
/// also by death, frost or a return to the pool.
/// </summary>
public abstract class SpecialAIAction : AIAction
{
    /// <summary>The factor on the length of a furious giant's whirl or barrage.</summary>
    private const float LongerInFury = 1.4f;

    private const float SearchPause = 0.5f, Contact = 0.1f;

    /// <summary>Seconds for which the ring of a giant's whirl fills before it hurts.</summary>
    private const float WhirlWarning = 0.95f;

    /// <summary>Seconds in a giant's whirl that cost as much as a leap.</summary>
    protected const float WhirlLikeLeap = 2.5f;

    /// <summary>Seconds for which a giant is dazed after an attack that the player has escaped.</summary>
    public const float DazeSeconds = 3;

    /// <summary>Seconds until a giant may repeat an attack that has hit.</summary>
    protected const float PauseAfterHit = 5;

    private static readonly int Stunned = Animator.Hash("Stunned"), StartStunned = Animator.Hash("StartStunned");

    /// <summary>Shows a warning over the enemy's head.</summary>
    private AIStatusDisplayer? _status;
    private Collider _selfCollider = null!;
    private float _nextTargetCheckTime;
    private WanderingAIAction? wanderingAIAction;

    /// <summary>The leader's health during an attack, and whether the enemy has hurt him since it began.</summary>
    private HealthHandler? _leader;
    private bool _hasHurtLeader;

    /// <summary>The number of attacks that a furious giant makes in a row.</summary>
    public virtual int series => 1;

    /// <summary>Attacks that a furious giant still has to make. They don't wait for a cooldown.</summary>
    public int attacksLeft { get; protected set; }

    /// <summary>
    /// True during the phase of a giant's fight that belongs to its other attack. Only <see cref="Provoke"/> starts this one then.
    /// </summary>
    public bool isHeldBack;

    /// <summary>The target of the attack.</summary>
    protected SceneObject? target { get; set; }
    protected bool isTargetLeader => target != null && target == Fight.leader;
    protected bool isTargetAlive => target is { isDestroyed: false, activeInHierarchy: true };
    protected Vector3 wayToTarget => UnitVector.Of((target!.transform.position - transform.position) with { Y = 0 });

    /// <summary>The share that is left of the daze in which the attack has left the enemy, so that it can't guard itself.</summary>
    public virtual float openShare => 0;

    /// <summary>True from the beginning of an attack until the enemy is free to do something else.</summary>
    public bool isUnderWay { get; private set; }

    /// <summary>The id of the text that says what the attack does now and how to escape it. Null while there is no danger.</summary>
    public virtual string? warning => null;

    /// <summary>Whether somebody has to heed the warning. Signs on the ground show him the same.</summary>
    public virtual bool Concerns(SceneObject person) => true;

    /// <summary>The ground that a giant's attack hits. Null until its first one.</summary>
    private protected DangerRing? ring { get; private set; }

    protected float _selfColliderRadius => _selfCollider.bounds.size.Z / 2;

    /// <summary>How deep a place lies within the ground that the attack is about to hit, in metres; 0 outside.</summary>
    public virtual float DepthOf(Vector3 place) => 0;

    /// <summary>The same for a circle on the ground.</summary>
    protected static float DepthWithin(Vector3 middle, float radius, Vector3 place) =>
        MathF.Max(0, radius - Vector3.Distance(place with { Y = middle.Y }, middle));

    /// <summary>Makes it attack as soon as possible, a number of times in a row.</summary>
    public virtual void Provoke(int attacks)
    {
        attacksLeft = attacks;
        _aiController.SetNewEvaluationTime(0);
    }

    protected override void InitAction()
    {
        _status = Get<AIStatusDisplayer>();
        _selfCollider = Get<Collider>()!;
        wanderingAIAction = Get<WanderingAIAction>();
    }

    protected override void OnEnable()
    {
        target = null;
        _nextTargetCheckTime = Time.now;
        attacksLeft = 0;
    }

    protected override void OnDisable() => StopAction();

    protected override void OnDestroy() => ring?.Destroy();

    /// <summary>Takes control of the enemy's movement and animation.</summary>
    /// <param name="mayStrike">Allows ordinary strikes meanwhile.</param>
    protected void Begin(bool mayStrike)
    {
        isUnderWay = true;
        _hasHurtLeader = false;
        _leader = Fight.leader?.Get<HealthHandler>();
        _leader?.wasHit += NoteHit;
        if (!mayStrike)
            _attackHandler?.SetTarget(null);
        _aiController.DisableMovement();
        _aiController.DisableAnimationHandling(true);
        _navMeshAgent.isLed = true;
        _status?.SetStatus(AIStatus.SPECIAL_ATTACK);
    }

    /// <summary>Returns the control, and goes on chasing the same target.</summary>
    protected void End()
    {
        isUnderWay = false;
        _leader?.wasHit -= NoteHit;
        ring?.Hide();
        _status?.RemoveStatus(AIStatus.SPECIAL_ATTACK);
        _navMeshAgent.isLed = false;
        _aiController.DisableAnimationHandling(false);
        _aiController.EnableMovement();
        _aiController.SetNewEvaluationTime(0);
        if (!sceneObject.activeInHierarchy)
            return;
        _navMeshAgent.Warp(transform.position);
        if (isTargetAlive)
            _aiController.Chase(target);
    }

    /// <summary>Shows the ground that a giant's attack hits, at most until the attack ends.</summary>
    /// <param name="filledShare">From 0 to 1. It is full while the attack hits.</param>
    protected void ShowRing(Vector3 place, float radius, float filledShare) => (ring ??= new DangerRing()).Show(place, radius, filledShare,
        Fight.leader?.Get<HealthHandler>() is { } player ? GiantsDamageTo(player) : 0);

    /// <summary>Whether a giant's whirl only warns so far. The whirls of others hurt at once.</summary>
    /// <param name="start">When the whirl began.</param>
    protected bool IsWhirlWarning(float start) => _healthHandler.isGiant && Time.now < start + WhirlWarning;

    /// <summary>Shows how far a giant's whirl reaches. The ring fills until it hurts. The whirls of others have none.</summary>
    /// <param name="start">When the whirl began.</param>
    protected void ShowWhirl(float reach, float start)
    {
        if (_healthHandler.isGiant)
            ShowRing(transform.position, GroundSigns.Around(reach), MathF.Min(1, (Time.now - start) / WhirlWarning));
    }

    /// <param name="stars">Those around its head.</param>
    protected void ShowDazed(bool isDazed, SceneObject? stars)
    {
        _animator.SetBool(Stunned, isDazed);
        if (isDazed)
            _animator.SetTrigger(StartStunned);
        else
            _animator.ResetTrigger(StartStunned);
        stars?.SetActive(isDazed);
    }

    /// <summary>Returns the length of an attack that begins now. A furious giant's takes longer.</summary>
    protected float LengthOf(float usual) => (attacksLeft > 0 ? LongerInFury : 1) * usual;

    /// <summary>
    /// Lets a giant stand after a long attack: dazed, unless the attack has hurt the leader. Others go on.
    /// </summary>
    /// <returns>By how many seconds the next one comes later.</returns>
    protected float WearOut()
    {
        attacksLeft = Math.Max(0, attacksLeft - 1);
        if (Get<LeapAIAction>() is not { } leap)
            return 0;
        float stands = leap.StandAfterAttack(_hasHurtLeader);
        return _hasHurtLeader ? MathF.Max(stands, PauseAfterHit) : stands;
    }

    private void NoteHit(in HitReport report) => _hasHurtLeader |= report.lost > 0 && IsOwn(report.hit);

    /// <summary>Whether a hit during the attack is a part of it.</summary>
    protected virtual bool IsOwn(Hit hit) => hit.from == sceneObject;

    /// <summary>
    /// What a special attack of a giant costs somebody who stays in its ring or lane: the same share of his full health each time, so that
    /// players learn it once. Only the first mission's giant is milder.
    /// </summary>
    public static float GiantsDamageTo(HealthHandler victim) =>
        victim.getMaxHealth() * GameData.Instance.run.giantsHitShare;

    /// <summary>Returns the damage of an attack with the enemy's own body.</summary>
    /// <param name="usual">The damage by an ordinary enemy.</param>
    /// <param name="share">The share of a giant's attack that hits now; 1 for those that hit once.</param>
    protected float DamageTo(HealthHandler victim, float usual, float share = 1) =>
        _healthHandler.isGiant ? share * GiantsDamageTo(victim) : usual;

    protected void HideWarning() => _status?.RemoveStatus(AIStatus.SPECIAL_ATTACK);

    /// <summary>
    /// Returns the target that the enemy chases or fights. Without one, it can search for a new one now and then. A giant that fights the
    /// squad aims at the leader if he is near, so that he can't leave it to the others.
    /// </summary>
    protected SceneObject? ChooseTarget(bool searches)
    {
        target = _aiController.target;
        if (target != null && _healthHandler.isGiant && Fury.FindLeaderNear(sceneObject) is { } leader)
            return target = leader;
        if (target != null || !searches || Time.now < _nextTargetCheckTime)
            return target;
        _nextTargetCheckTime = Time.now + SearchPause;
        return target = LevelInfo.Instance?.findClosestPriorityAdjusted(transform.position, HealthType.TYPE_FRIENDLY);
    }

    /// <summary>Chooses the target of an attack from afar. Returns false if it is too near, or if the enemy isn't after anybody.</summary>
    /// <param name="nearest">In metres.</param>
    protected bool ChooseDistantTarget(float nearest) =>
        wanderingAIAction?.HasExecutedRecently() != true && ChooseTarget(searches: false) is { } chosen
            && Vector3.DistanceSquared(chosen.transform.position, transform.position) >= nearest * nearest;

    /// <summary>Whether it may begin by itself, or was provoked.</summary>
    protected bool MayBegin(float ready) => attacksLeft > 0 || !isHeldBack && Time.now >= ready && !isBusyFighting;

    /// <summary>Returns how important it is to rush at somebody. Giants need no run-up, and furious ones don't wait.</summary>
    /// <param name="nearest">Metres to the target, as well as <paramref name="farthest"/>.</param>
    /// <param name="ready">The time from which on it may rush again.</param>
    protected float EvaluateRush(float nearest, float farthest, float ready)
    {
        if (!MayBegin(ready))
            return 0;
        bool isGiant = _healthHandler.isGiant;
        ChooseTarget(searches: true);
        return !IsInReach(isGiant ? 0 : nearest, farthest) ? 0
            : attacksLeft > 0 ? Importance.Unstoppable : isGiant ? Importance.Giant : Importance.Rush;
    }

    /// <summary>True if the target is in range and in sight.</summary>
    protected bool IsInReach(float nearest, float farthest)
    {
        if (target == null)
            return false;
        float distance = Vector3.DistanceSquared(transform.position, target.transform.position);
        nearest += _selfColliderRadius;
        farthest += _selfColliderRadius;
        return distance < farthest * farthest && distance >= nearest * nearest && SeesTarget(farthest);
    }

    protected bool SeesTarget(float farthest) => target.IsAlive() && _attackHandler!.IsObjectInLineOfSight(target, farthest);

    /// <summary>
    /// Moves along the ground. Returns false if something blocks the way; the enemy is then as near to it as it can walk. It stops short of
    /// opponents instead of pushing them.
    /// </summary>
    /// <param name="met">The opponent in the way, if any.</param>
    protected bool Rush(Vector3 step, out HealthHandler? met)
    {
        var place = transform.position;
        met = null;
        foreach (var info in LevelInfo.Instance?.getAliveObjectsInArea(place + step, _selfColliderRadius + Contact, _enemiesInRangeList)
            ?? [])
        {
            if (info.healthHandler!.type == _healthHandler.type || Vector3.Dot(info.obj.transform.position - place, step) < 0)
                continue;
            met = info.healthHandler;
            return true;
        }
        bool isBlocked = Navigation.Raycast(place, place + step, out var end);
        transform.position = end with { Y = place.Y };
        return !isBlocked;
    }
}
