using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>
/// Something to do in a mission. Subclasses report its progress from 0 to 1; opening, completion, failure and their consequences are the
/// same for all. It pauses while the player is dead.
/// </summary>
public abstract partial class Objective : Component
{
    public ObjectiveGeneralData objectiveGeneralData = new();

    /// <summary>
    /// Invoked when everything is done. The template binds how it ends, usually with <see cref="StandardEndObjectiveCallback"/>.
    /// </summary>
    public readonly Signal objectiveCompletedCallback = new();

    /// <summary>Objects that are active only while the objective is open.</summary>
    public SceneObject[] linkedStateObjects = [];

    protected SceneObject? playerGameObject;
    protected HealthHandler? playerHealthHandler;
    protected PlayerController? playerController;

    private readonly List<SceneObject> objectiveGameObjects = [];
    private readonly List<string> trackerStates = [];
    private float pausedTime;

    /// <summary>Raised when it opens, when the player begins with it, when it is completed and when it fails.</summary>
    public event Action? ObjectiveActivatedEvent, ObjectiveStartedEvent, ObjectiveCompletedEvent, ObjectiveFailedEvent;

    /// <summary>Raised with the text that the list of objectives should show.</summary>
    public event Action<string>? TrackerStatusChangedEvent;

    // Properties of each kind

    /// <summary>True if its name is typed out. False for names with changing numbers.</summary>
    public virtual bool ShouldUseTypeWriter => true;
    public virtual string LocalizedObjectiveName => Localizer.text(ObjectiveName);

    /// <summary>The number of places that it needs on the map.</summary>
    public virtual int GetRequiredPlacesCount() => 1;
    public virtual Vector3 GetIndicatorDestinationPosition() => transform.position;

    /// <summary>The enemy to whom its arrow leads, if it leads to one.</summary>
    internal virtual SceneObject? soughtEnemy => null;

    /// <summary>The objective to do now: itself, or one of its parts.</summary>
    public virtual Objective underWay => this;
    public virtual void SetColor(Color color) => ObjectiveColor = color;

    /// <summary>
    /// Whether it is over, but has saved none of those whom it protected. It counts as completed, and nothing celebrates that.
    /// </summary>
    internal virtual bool wasInVain => false;

    /// <summary>What the list says at the end. The name tells several completed objectives apart.</summary>
    protected virtual string ending => string.Format(Localizer.text("NAME_AND_VALUE"), outcome, LocalizedObjectiveName);

    /// <summary>Says why it has failed.</summary>
    public virtual string failure => Localizer.text("PLAYER_OBJ_FAILED");

    /// <summary>The seconds that it still takes at least, because its own clock has to run down.</summary>
    public virtual float leastSeconds => 0;

    /// <summary>The radius of its area in metres; 0 without one.</summary>
    public virtual float GetIndicatorRange() => 0;

    protected virtual void finishObjective() => objectiveCompletedCallback.Invoke();
    protected virtual void onPlayerDisabled()
    {
        if (_usesTopCounter)
            HideTopCounter();
    }

    protected virtual void onPlayerEnabled()
    {
        if (_usesTopCounter)
            showTopCounter();
    }

    /// <summary>Resets what made it fail, so that it can be completed after a revive.</summary>
    protected virtual void onRevived() { }
    protected virtual void objectiveAwake() { }
    protected virtual void objectiveStart() { }
    protected virtual void objectiveUpdate() { }

    /// <summary>Returns the progress from 0 to 1.</summary>
    protected abstract float updateObjectiveProgress();

    // State

    public string ObjectiveName => objectiveGeneralData.ObjectiveName;
    public int BaseObjectiveExp => objectiveGeneralData.BaseObjectiveExp;
    public bool CanSpawnAnywhere => objectiveGeneralData.CanSpawnAnywhere;
    public Color ObjectiveColor { get; private set; } = Color.White;

    /// <summary>True if the squad has done it while the player is dead. It is completed as soon as he revives.</summary>
    public bool awaitsPlayer =>
        IsObjectiveActive && !IsObjectiveFailed && playerHealthHandler?.isDead() == true && updateObjectiveProgress() >= 1;

    /// <summary>True if an arrow should lead the player here.</summary>
    public bool ShouldShowIndicator { get; set; }

    /// <summary>True while it is open, so that it can be done.</summary>
    public bool IsObjectiveActive { get; private set; }

    /// <summary>True once the player has begun with it.</summary>
    public bool HasObjectiveStarted { get; private set; }

    /// <summary>From 0 to 1. It can fall again after the completion, which stays.</summary>
    public float ObjectiveProgress { get; private set; }

    public bool IsObjectiveCompleted { get; private set; }
    public bool IsObjectiveFailed { get; private set; }

    /// <summary>The index of the text that the list shows.</summary>
    public int TrackerState { get; private set; } = -1;

    // Its life

    public void Open()
    {
        IsObjectiveActive = true;
        foreach (var linked in linkedStateObjects)
            linked.SetActive(true);
        ListenToPlayer();
        ObjectiveActivatedEvent?.Invoke();
    }

    public void Close()
    {
        IsObjectiveActive = false;
        foreach (var linked in linkedStateObjects)
            linked.SetActive(false);
    }

    /// <summary>Notes that the player has begun with it.</summary>
    public void MarkStarted()
    {
        HasObjectiveStarted = true;
        ObjectiveStartedEvent?.Invoke();
    }

    /// <summary>Completes it for good, and begins its ending.</summary>
    public void Complete()
    {
        ObjectiveProgress = MathF.Max(1, ObjectiveProgress);
        if (IsObjectiveCompleted)
            return;
        MarkCompleted();
        trackerStates[^1] = ending;
        ShowTrackerState(trackerStates.Count - 1);
        finishObjective();
        IgnorePlayer();
    }

    public void Fail()
    {
        IsObjectiveFailed = true;
        IgnorePlayer();
        ObjectiveProgress = 0;
        ObjectiveFailedEvent?.Invoke();
    }

    /// <summary>Reopens it after a failure.</summary>
    public void Revive()
    {
        IsObjectiveFailed = false;
        ListenToPlayer();
        onRevived();
        onPlayerEnabled();
    }

    /// <summary>Shows another text than its name in the list, such as that of its next part.</summary>
    internal void TellName(string name) => TrackerStatusChangedEvent?.Invoke(name);

    /// <summary>Seconds that the player was dead while it was open.</summary>
    public float GetPausedTime() => pausedTime;
    public void ResetPausedTime() => pausedTime = 0;

    /// <summary>Adds an object that needs a place on the map.</summary>
    public void PassObjectiveGameObjectOnCreation(SceneObject item) => objectiveGameObjects.Add(item);
    public IReadOnlyList<SceneObject> GetObjectiveGameObjects() => objectiveGameObjects;

    /// <summary>The usual ending: reports the completion to the mission, which goes on.</summary>
    public void StandardEndObjectiveCallback()
    {
        callObjectiveCompletedEvent();
        Close();
        if (isOfCampaign)
            MissionController.Instance?.ObjectiveCompleted(this, spawnCoins: !objectiveGeneralData.SuppressCoinsSpawnOnCompletion,
                showPopup: !objectiveGeneralData.SuppressObjectivePopupComplete);
    }

    /// <summary>Starts the evacuation, when only the flight home is left.</summary>
    protected void BeginEvacuation()
    {
        Close();
        MissionController.Instance?.NoticeStatusChanges();
        LevelController.Instance?.NoticeEvacuationStarted();
    }

    public void callObjectiveCompletedEvent() => ObjectiveCompletedEvent?.Invoke();

    /// <summary>Completes it at once, for developers.</summary>
    public void DebugFinish()
    {
        MarkCompleted();
        StandardEndObjectiveCallback();
    }

    protected override void Awake()
    {
        FindPlayer();
        Get<HealthHandler>()?.isObjective = true;
        objectiveAwake();
        trackerStates.Add(LocalizedObjectiveName);
        trackerStates.Add(outcome);
        ShowTrackerState(0);
        if (!objectiveGeneralData.TurnOffPlayerEnemySpawnerWhenActive)
            return;
        ObjectiveActivatedEvent += () => playerGameObject?.Get<EnemySpawner>()?.SetSpawnerActive(false);
        ObjectiveCompletedEvent += () => playerGameObject?.Get<EnemySpawner>()?.SetSpawnerActive(true);
    }

    protected override void Start()
    {
        ObjectiveFailedEvent += static () =>
        {
            if (isOfCampaign)
                MissionController.Instance?.ObjectiveFailed();
        };
        objectiveStart();
    }

    protected override void Update()
    {
        if (!IsObjectiveActive || IsObjectiveFailed)
            return;
        if (playerHealthHandler?.isDead() == true)
        {
            pausedTime += Time.delta;
            return;
        }
        FindPlayer();
        objectiveUpdate();
        if (IsObjectiveCompleted || !IsObjectiveActive || IsObjectiveFailed)
            return;
        ObjectiveProgress = updateObjectiveProgress();
        if (ObjectiveProgress >= 1)
            Complete();
    }

    private string outcome => Localizer.text(objectiveGeneralData.ObjectiveCompletedText);

    private static bool isOfCampaign => LevelController.Instance is { run.kind.endsByObjectives: true };

    private void MarkCompleted()
    {
        IsObjectiveCompleted = true;
        if (MissionController.Instance?.AreAllMandatoryObjectivesCompleted() == true)
            LevelController.Instance?.NoticeVictory();
        if (LevelController.Instance is { isWon: true })
            playerHealthHandler?.SetGodMode(true, "AllMandatoryObjectivesCompleted"); // nobody dies after the victory
    }

    /// <summary>Changes the text in the list. A completed objective can show only the last one.</summary>
    private void ShowTrackerState(int state)
    {
        if (state == TrackerState || (IsObjectiveCompleted && state != trackerStates.Count - 1))
            return;
        TrackerState = state;
        TrackerStatusChangedEvent?.Invoke(trackerStates[state]);
    }

    private void FindPlayer()
    {
        var player = Fight.leader;
        if (player == playerGameObject)
            return;
        playerGameObject = player;
        (playerHealthHandler, playerController) = (player?.Get<HealthHandler>(), player?.Get<PlayerController>());
    }

    private void ListenToPlayer()
    {
        if (playerController == null)
            return;
        playerController.PlayerEnabled += onPlayerEnabled;
        playerController.PlayerDisabled += onPlayerDisabled;
    }

    private void IgnorePlayer()
    {
        if (playerController == null)
            return;
        playerController.PlayerEnabled -= onPlayerEnabled;
        playerController.PlayerDisabled -= onPlayerDisabled;
    }
}
