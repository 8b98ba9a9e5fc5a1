using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>
/// An area whose time runs from the first visit on, wherever the player goes then. Some enemies attack the people in it, but only the time
/// counts.
/// </summary>
public sealed class DefendArea : AreaObjective
{
    private const float BarDelay = 3, BarSeconds = 0.5f;
    private const string Grant = "Mission.Defend";

    /// <summary>One enemy in this many attacks the defended people first. If the player hits it, it turns on him.</summary>
    private const int AttackersShare = 2;

    /// <summary>Priority of the defended people as targets: the player is preferred, unless he is much farther away.</summary>
    private const int Priority = 5;

    /// <summary>Seconds for which the loss of somebody is told.</summary>
    private const float NewsSeconds = 3;

    /// <summary>In seconds.</summary>
    public float DefendTime = 30;

    /// <summary>The defended people. At the end, their health bars stretch, and their wounds heal.</summary>
    public HealthHandler[] healthHandlers = [];

    private float defendTimer;
    private int _arrivals;

    /// <summary>The number of defended people who are alive.</summary>
    public int left
    {
        get
        {
            int count = 0;
            foreach (var person in healthHandlers)
                count += person.isDead() ? 0 : 1;
            return count;
        }
    }

    /// <summary>
    /// While people are defended, it ends with how many of them live. If some are lost, it says afterwards how many were saved.
    /// </summary>
    public override string LocalizedObjectiveName =>
        IsObjectiveCompleted && hasLosses ? string.Format(Localizer.text("SURVIVORS_PARTLY_SAFE"), left, healthHandlers.Length)
        : HasObjectiveStarted && !IsObjectiveCompleted && healthHandlers.Length > 0
            ? string.Format(Localizer.text("PEOPLE_ALIVE"), base.LocalizedObjectiveName, left, healthHandlers.Length)
        : base.LocalizedObjectiveName;

    internal override bool wasInVain => IsObjectiveCompleted && hasLosses && left == 0;

    public override float leastSeconds => Math.Max(0, DefendTime - defendTimer);

    protected override string ending => hasLosses ? LocalizedObjectiveName : base.ending;

    internal bool hasLosses => left < healthHandlers.Length;

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        useTopCounter(onceStarted: true);
        if (healthHandlers.Length == 0)
            return;
        Protect(true);
        foreach (var person in healthHandlers)
            person.addOnDeathCallback(OnLost);
        ObjectiveStartedEvent += () =>
        {
            Protect(false);
            SpawnerUtils.EnemySpawned += SendToPeople;
        };
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (!HasObjectiveStarted || IsObjectiveCompleted)
            return;
        defendTimer += Time.delta;
        runTopClock(secondsLeft);
    }

    protected override void updateIndicatorStatus()
    {
        base.updateIndicatorStatus();
        ShouldShowIndicator &= !HasObjectiveStarted || left > 0; // only people need him back
    }

    protected override bool isAway => !HasObjectiveStarted;

    protected override bool needsSquad => false;

    protected override (string text, Color color) counterNote =>
        healthHandlers.Length == 0 ? (Localizer.text("COUNTER_ANYWHERE"), Look.Bone) : holdOutNote;

    private int secondsLeft => (int)MathF.Ceiling(DefendTime - defendTimer);

    protected override void updateTopCounter() => writeTopClock(secondsLeft);

    protected override float updateObjectiveProgress() => Math.Clamp(defendTimer / DefendTime, 0, 1);

    protected override void finishObjective()
    {
        base.finishObjective();
        Protect(true);
        SpawnerUtils.EnemySpawned -= SendToPeople;
        foreach (var defended in healthHandlers)
        {
            if (!defended.isDead() && defended.healthBarRoot?.transform is { } bar)
                bar.TweenScale(bar.localScale with { Y = 2 }, BarSeconds).SetEase(Ease.Spring).SetDelay(BarDelay)
                    .OnComplete(defended.reset);
        }
    }

    // Enemies leave them alone while the player can't help.
    protected override void onPlayerDisabled()
    {
        base.onPlayerDisabled();
        Protect(true);
    }

    protected override void onPlayerEnabled()
    {
        base.onPlayerEnabled();
        Protect(!HasObjectiveStarted || IsObjectiveCompleted);
    }

    private void Protect(bool areSafe)
    {
        foreach (var person in healthHandlers)
        {
            person.SetGodMode(areSafe, Grant);
            person.Get<AttackTarget>()?.defaultPriority = areSafe || person.isDead() ? -1 : Priority;
        }
    }

    private void SendToPeople(SceneObject enemy)
    {
        if (++_arrivals % AttackersShare != 0 || enemy.Get<AIController>() is not { } mind)
            return;
        HealthHandler? nearest = null;
        foreach (var person in healthHandlers)
        {
            if (!person.isDead() && (nearest == null || DistanceTo(person) < DistanceTo(nearest)))
                nearest = person;
        }
        if (nearest != null)
            mind.Chase(nearest.sceneObject);

        float DistanceTo(HealthHandler person) => Vector3.DistanceSquared(person.transform.position, enemy.transform.position);
    }

    private void OnLost(SceneObject person)
    {
        person.Get<AttackTarget>()?.defaultPriority = -1;
        playerGameObject?.Get<IngameTextHandler>()?.showNews(Localizer.text("SURVIVOR_LOST"), NewsSeconds,
            () => !IsObjectiveCompleted); // the end sums up
        TellName(LocalizedObjectiveName);
    }
}
