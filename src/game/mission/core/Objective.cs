using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>
/// Something to do in a mission. A kind says how far it has come, from 0 to 1; when it can be done, when it is over and what
/// follows from that is the same for all. It stands still while the player is dead.
/// </summary>
public abstract partial class Objective : Component
{
    public ObjectiveGeneralData objectiveGeneralData = new();

    /// <summary>Runs when all is done. The template binds how it ends, as a rule <see cref="StandardEndObjectiveCallback"/>.</summary>
    public readonly Signal objectiveCompletedCallback = new();

    /// <summary>Are there only while it can be done.</summary>
    public SceneObject[] linkedStateObjects = [];

    protected SceneObject? playerGameObject;
    protected HealthHandler? playerHealthHandler;
    protected PlayerController? playerController;

    private readonly List<SceneObject> objectiveGameObjects = [];
    private readonly List<string> trackerStates = [];
    private int trackerState = -1;
    private bool isObjectiveActive, hasObjectiveStarted, isObjectiveFailed;
    private float objectiveProgress, pausedTime;

    /// <summary>It can be done now; the player has begun; it is done; it can't be done any more.</summary>
    public event Action? ObjectiveActivatedEvent, ObjectiveStartedEvent, ObjectiveCompletedEvent, ObjectiveFailedEvent;

    /// <summary>Hears what is to be shown of it.</summary>
    public event Action<string>? TrackerStatusChangedEvent;

    // What a kind can say of itself

    /// <summary>Its name is typed out; one that holds changing numbers is not.</summary>
    public virtual bool ShouldUseTypeWriter => true;
    public virtual string LocalizedObjectiveName => Localizer.text(ObjectiveName);

    /// <summary>The places on the map that it needs.</summary>
    public virtual int GetRequiredPlacesCount() => 1;
    public virtual Vector3 GetIndicatorDestinationPosition() => transform.position;

    /// <summary>What is to be done of it now: itself, or a part of it.</summary>
    public virtual Objective underWay => this;
    public virtual void SetColor(Color color) => ObjectiveColor = color;

    /// <summary>The radius of its area; 0 without one.</summary>
    public virtual float GetIndicatorRange() => 0;

    /// <summary>What its bar in the list shows.</summary>
    public virtual float shownProgress => ObjectiveProgress;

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

    /// <summary>Begins anew what made it fail, so that it can be won now.</summary>
    protected virtual void onRevived() { }
    protected virtual void objectiveAwake() { }
    protected virtual void objectiveStart() { }
    protected virtual void objectiveUpdate() { }

    /// <summary>From 0 to 1.</summary>
    protected abstract float updateObjectiveProgress();

    // How it stands

    public string ObjectiveName => objectiveGeneralData.ObjectiveName;
    public int BaseObjectiveExp => objectiveGeneralData.BaseObjectiveExp;
    public bool CanSpawnAnywhere => objectiveGeneralData.CanSpawnAnywhere;
    public Color ObjectiveColor { get; private set; } = Color.White;

    /// <summary>The squad has done it while the player lies dead. It counts as soon as he is up.</summary>
    public bool awaitsPlayer => isObjectiveActive && !isObjectiveFailed && playerHealthHandler?.isDead() == true && updateObjectiveProgress() >= 1;

    /// <summary>An arrow is to lead the player here.</summary>
    public bool ShouldShowIndicator { get; set; }

    public bool IsObjectiveCompleted { get; private set; }

    /// <summary>It can be done.</summary>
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

    /// <summary>The player has begun with it.</summary>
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

    /// <summary>The first time it reaches 1 the objective is complete, for good.</summary>
    public float ObjectiveProgress
    {
        get => objectiveProgress;
        set
        {
            objectiveProgress = value;
            if (value < 1 || IsObjectiveCompleted)
                return;
            Complete();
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

    /// <summary>Shows another name than its own, such as that of what is to be done next for it.</summary>
    internal void TellName(string name) => TrackerStatusChangedEvent?.Invoke(name);

    /// <summary>Lets a failed objective be tried again.</summary>
    public void Revive()
    {
        isObjectiveFailed = false;
        ListenToPlayer();
        onRevived();
        onPlayerEnabled();
    }

    /// <summary>Which of its texts is shown. Once it is complete, only the last can be.</summary>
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

    /// <summary>Seconds that the player was dead meanwhile.</summary>
    public float GetPausedTime() => pausedTime;
    public void ResetPausedTime() => pausedTime = 0;

    /// <summary>Takes an object that the map is to give a place.</summary>
    public void PassObjectiveGameObjectOnCreation(SceneObject item) => objectiveGameObjects.Add(item);
    public IReadOnlyList<SceneObject> GetObjectiveGameObjects() => objectiveGameObjects;

    /// <summary>The usual end: the mission is told, and goes on.</summary>
    public void StandardEndObjectiveCallback()
    {
        callObjectiveCompletedEvent();
        IsObjectiveActive = false;
        if (isOfCampaign)
            MissionController.Instance?.ObjectiveCompleted(this, spawnCoins: !objectiveGeneralData.SuppressCoinsSpawnOnCompletion,
                showPopup: !objectiveGeneralData.SuppressObjectivePopupComplete);
    }

    /// <summary>All is done but the flight home, for which the player is fetched.</summary>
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

    private static bool isOfCampaign => GameData.Instance.GetCurrentMission() != null && GameData.Instance.MissionKind.endsByObjectives;

    private void Complete()
    {
        IsObjectiveCompleted = true;
        if (MissionController.Instance?.AreAllMandatoryObjectivesCompleted() == true)
            LevelController.Instance?.NoticeVictory();
        if (LevelController.Instance is { isWon: true })
            playerHealthHandler?.SetGodMode(true, "AllMandatoryObjectivesCompleted"); // who has done all that he had to can't die any more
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
