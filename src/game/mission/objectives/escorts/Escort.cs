using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// A person who walks to where a helicopter can land while a member of the squad is near. He joins a player who comes close, and keeps up
/// with one who leads the way. If he dies, the mission is lost.
/// </summary>
public sealed class Escort : AreaObjective
{
    private const float Acceleration = 8;

    /// <summary>The distance in metres at which he has reached his destination. The ladder comes down where he stops.</summary>
    private const float DestinationRadius = 2;

    /// <summary>
    /// The radius in metres of the circle around him until somebody has fetched him, and the seconds in which it grows to that of the area.
    /// </summary>
    private const float MeetingRadius = 4.5f, GrowSeconds = 0.6f;

    /// <summary>
    /// By how many metres the player has to be ahead for him to run, and how fast he does so in metres a second: no slower than the player.
    /// </summary>
    private const float Lead = 1.5f, RunningSpeed = 4.9f;

    /// <summary>The escorted person, on the objective's own object, with an animator, health and an <see cref="AttackTarget"/>.</summary>
    public SceneObject person = null!;

    public SceneObject destination = null!;
    public AudioSource? helicopterAudioSource;

    /// <summary>The animator's value for "Forward" at his full speed. Above 1 he is in full stride almost at once.</summary>
    private const float Stride = 3.7f;

    private static readonly int Forward = Animator.Hash("Forward");

    private Agent navMeshAgent = null!;
    private Animator personAnimator = null!;
    private HealthHandler healthHandler = null!;
    private AttackTarget attackTarget = null!;
    private float startingSpeed, currentDistance;

    /// <summary>The square of the whole way, which the progress is measured by.</summary>
    private float startDistance;
    private bool _hasArrived, _isAway;

    public override string LocalizedObjectiveName => IsObjectiveFailed ? failure : base.LocalizedObjectiveName;

    public override string failure => Localizer.text("ENGINEER_LOST");

    public override int GetRequiredPlacesCount() => 2;

    public override float GetIndicatorRange() => HasObjectiveStarted ? base.GetIndicatorRange() : MeetingRadius;

    protected override string returnId => "ENGINEER_WAITS";

    protected override void objectiveAwake()
    {
        PassObjectiveGameObjectOnCreation(destination);
        base.objectiveAwake();
        updateCircleRadius(MeetingRadius);
        navMeshAgent = Get<Agent>()!;
        (personAnimator, healthHandler, attackTarget) =
            (person.Get<Animator>()!, person.Get<HealthHandler>()!, person.Get<AttackTarget>()!);
        (startingSpeed, navMeshAgent.enabled) = (navMeshAgent.speed, false);
        person.SetActive(false); // or players would ask why he doesn't come along yet
        ObjectiveActivatedEvent += () =>
        {
            person.SetActive(true);
            navMeshAgent.enabled = true;
        };
        ObjectiveStartedEvent += SetOff;
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        person.transform.position = transform.position;
        if (!HasObjectiveStarted || IsObjectiveCompleted)
            return;
        if (healthHandler.isDead())
        {
            navMeshAgent.speed = 0;
            Fail();
            return;
        }
        currentDistance = Vector3.Distance(transform.position, destination.transform.position);
        _hasArrived |= currentDistance < DestinationRadius;
        bool walks = isCircleActive && !_hasArrived;
        float wanted = !walks ? 0 : isLed ? RunningSpeed : startingSpeed, step = Acceleration * Time.delta;
        navMeshAgent.speed += Math.Clamp(wanted - navMeshAgent.speed, -step, step);
        personAnimator.SetFloat(Forward, Stride * navMeshAgent.velocity.Length() / startingSpeed);
    }

    /// <summary>Whether the player is ahead of him on the way.</summary>
    private bool isLed => playerGameObject is { } leader
        && Vector3.Distance(leader.transform.position, destination.transform.position) < currentDistance - Lead;

    protected override float updateObjectiveProgress()
    {
        if (!HasObjectiveStarted)
            return 0;
        if (_hasArrived && navMeshAgent.speed == 0)
            return 1;
        float leftSquared = currentDistance * currentDistance;
        return startDistance > 0 ? Math.Clamp((startDistance - leftSquared) / startDistance, 0, 0.99f) : 0;
    }

    /// <summary>Protects him as soon as he has arrived.</summary>
    protected override void finishObjective()
    {
        Protect(true);
        navMeshAgent.enabled = false; // so that nobody pushes him off the ladder
        healthHandler.healthBarRoot?.SetActive(false);
        base.finishObjective();
    }

    // Enemies leave him alone while the player can't help.
    protected override void onPlayerDisabled() => Protect(true);

    protected override void onPlayerEnabled() => Protect(false);

    protected override void onRevived()
    {
        healthHandler.reset();
        person.SetActive(true);
        Protect(false);
    }

    /// <summary>Evacuates him and the player as soon as he has arrived.</summary>
    protected override void onShrinkStarted()
    {
        BeginEvacuation();
        StartRoutine(Evacuation.Run(playerGameObject!, person, "Mission.Escort", helicopterAudioSource,
            clears: 0, () => _isAway = true)); // no bombs fall beside him
    }

    /// <summary>Completes the objective once they are away. The template binds it to the completion.</summary>
    public void EvacuateEndCallback() => StartRoutine(End());

    private IEnumerator<Wait?> End()
    {
        yield return Wait.Until(() => _isAway);
        StandardEndObjectiveCallback();
    }

    private void SetOff()
    {
        Protect(false);
        Tween.Float(MeetingRadius, areaSpecificData.AreaRadius, GrowSeconds, updateCircleRadius).SetEase(Ease.OutBack)
            .SetTarget(lineRenderer);
        float way = Vector3.Distance(transform.position, destination.transform.position);
        startDistance = way * way - DestinationRadius * DestinationRadius / 1.2f;
        navMeshAgent.SetDestination(destination.transform.position);
    }

    private void Protect(bool isSafe)
    {
        healthHandler.SetGodMode(isSafe, "Mission.Escort");
        attackTarget.defaultPriority = isSafe ? -1 : AttackTarget.PlayerPriority;
    }
}
