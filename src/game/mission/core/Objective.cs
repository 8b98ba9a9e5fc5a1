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
    private int trackerState = -1;
    private bool isObjectiveActive, hasObjectiveStarted, isObjectiveFailed;
    private float objectiveProgress, pausedTime;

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

    /// <summary>The objective to do now: itself, or one of its parts.</summary>
    public virtual Objective underWay => this;
    public virtual void SetColor(Color color) => ObjectiveColor = color;

    /// <summary>The radius of its area in metres; 0 without one.</summary>
    public virtual float GetIndicatorRange() => 0;

    protected virtual void finishObjective() => objectiveCompletedCallback.Invoke();
    protected virtual void onPlayerDisabled()
    {
        if (_usesTopCounter)
            scaleTopDescriptionOnObjectiveCompletedOrFail();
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
        isObjectiveActive && !isObjectiveFailed && playerHealthHandler?.isDead() == true && updateObjectiveProgress() >= 1;

    /// <summary>True if an arrow should lead the player here.</summary>
    public bool ShouldShowIndicator { get; set; }

    public bool IsObjectiveCompleted { get; private set; }

    /// <summary>True while it is open, so that it can be done.</summary>
    public bool IsObjectiveActive
    {
        get => isObjectiveActive;
        set
        {
            isObjectiveActive = value;
            foreach (var linked in linkedStateObjects)
                linked.SetActive(value);
            if (!value)
                return;
            ListenToPlayer();
            ObjectiveActivatedEvent?.Invoke();
        }
    }

    /// <summary>True once the player has begun with it.</summary>
    public bool HasObjectiveStarted
    {
        get => hasObjectiveStarted;
        set
        {
            hasObjectiveStarted = value;
            if (value)
                ObjectiveStartedEvent?.Invoke();
        }
    }

    /// <summary>The objective is completed for good when this first reaches 1.</summary>
    public float ObjectiveProgress
    {
        get => objectiveProgress;
        set
        {
            objectiveProgress = value;
            if (value < 1 || IsObjectiveCompleted)
                return;
            Complete();
            // Tells several completed objectives apart.
            trackerStates[^1] = string.Format(Localizer.text("NAME_AND_VALUE"), trackerStates[^1], LocalizedObjectiveName);
            TrackerState = trackerStates.Count - 1;
            finishObjective();
            IgnorePlayer();
        }
    }

    public bool IsObjectiveFailed
    {
        get => isObjectiveFailed;
        set
        {
            isObjectiveFailed = value;
            if (!value)
                return;
            IgnorePlayer();
            ObjectiveProgress = 0;
            ObjectiveFailedEvent?.Invoke();
        }
    }

    /// <summary>Shows another text than its name in the list, such as that of its next part.</summary>
    internal void TellName(string name) => TrackerStatusChangedEvent?.Invoke(name);

    /// <summary>Reopens a failed objective.</summary>
    public void Revive()
    {
        isObjectiveFailed = false;
        ListenToPlayer();
        onRevived();
        onPlayerEnabled();
    }

    /// <summary>The index of the text that the list shows. A completed objective can show only the last one.</summary>
    public int TrackerState
    {
        set
        {
            if (value == trackerState || (IsObjectiveCompleted && value != trackerStates.Count - 1))
                return;
            trackerState = value;
            if (value >= 0 && value < trackerStates.Count)
                TrackerStatusChangedEvent?.Invoke(trackerStates[value]);
        }
    }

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
        IsObjectiveActive = false;
        if (isOfCampaign)
            MissionController.Instance?.ObjectiveCompleted(this, spawnCoins: !objectiveGeneralData.SuppressCoinsSpawnOnCompletion,
                showPopup: !objectiveGeneralData.SuppressObjectivePopupComplete);
    }

    /// <summary>Starts the evacuation, when only the flight home is left.</summary>
    protected void BeginEvacuation()
    {
        IsObjectiveActive = false;
        MissionController.Instance?.NoticeStatusChanges();
        LevelController.Instance?.NoticeEvacuationStarted();
    }

    public void callObjectiveCompletedEvent() => ObjectiveCompletedEvent?.Invoke();

    /// <summary>Completes it at once, for developers.</summary>
    public void DebugFinish()
    {
        Complete();
        StandardEndObjectiveCallback();
    }

    protected override void Awake()
    {
        FindPlayer();
        Get<HealthHandler>()?.isObjective = true;
        objectiveAwake();
        trackerStates.Add(LocalizedObjectiveName);
        trackerStates.Add(Localizer.text(objectiveGeneralData.ObjectiveCompletedText));
        TrackerState = 0;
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
        if (!isObjectiveActive || isObjectiveFailed)
            return;
        if (playerHealthHandler?.isDead() == true)
        {
            pausedTime += Time.delta;
            return;
        }
        FindPlayer();
        objectiveUpdate();
        if (!IsObjectiveCompleted && isObjectiveActive && !isObjectiveFailed)
            ObjectiveProgress = updateObjectiveProgress();
    }

    private static bool isOfCampaign => LevelController.Instance is { run.kind.endsByObjectives: true };

    private void Complete()
    {
        IsObjectiveCompleted = true;
        if (MissionController.Instance?.AreAllMandatoryObjectivesCompleted() == true)
            LevelController.Instance?.NoticeVictory();
        if (LevelController.Instance is { isWon: true })
            playerHealthHandler?.SetGodMode(true, "AllMandatoryObjectivesCompleted"); // nobody dies after the victory
    }

    private void FindPlayer()
    {
        var player = LevelController.Instance?.player;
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
