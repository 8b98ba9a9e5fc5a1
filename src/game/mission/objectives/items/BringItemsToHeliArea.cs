using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Bring goods to a waiting helicopter. Enemies carry them elsewhere, or they lie around. The player collects a few at a time, and stays
/// beside the helicopter while they are loaded one by one, before it has to leave. The list of objectives says which of the two to do now.
/// </summary>
public sealed class BringItemsToHeliArea : AreaObjective
{
    private const float FlightSeconds = 2, LiftSeconds = 2, DustSeconds = 5, NewsSeconds = 6;

    /// <summary>The clock pulses during its last and its first seconds.</summary>
    private const int Pressing = 10, Opening = 5;

    public PickupItemsFromEnemiesSpecificData pickupItemsFromEnemiesSpecificData = new() { ItemsToCollect = 30 };
    public int ItemsToCollectToCompleteObjective = 10;

    /// <summary>In seconds. Without a time limit, which is 0, the helicopter waits as long as needed.</summary>
    public float TimeToCollectSingleItem = 5, ObjectiveTimeInSeconds = 600;

    /// <summary>The picture of the goods.</summary>
    public IconSet goods = Icons.Box;

    /// <summary>The id of the text that the list shows while the player carries nothing.</summary>
    public string SearchText = "";

    /// <summary>The id of the text that replaces it while the arrow leads to goods that already lie on the ground.</summary>
    public string PickUpText = "";
    [SetOutside] public int NumberOfItemsPlayerCanCarryAtOnce = 3;

    /// <summary>Enemies that appear nearer to the helicopter than this many metres carry nothing.</summary>
    public float MinimumDistanceOfItemsSpawning = 50;
    public Animator HeliAnimatorRef = null!;

    /// <summary>The helicopter's hull and its tail, which nobody can walk through while it waits.</summary>
    public Collider? HeliCollider, TailCollider;

    private readonly List<SceneObject> listOfHamburgerAreaGeneratedObjects = [];
    private ItemCarriers _carriers = null!;
    private CarriedItemsHandler? _hands;
    private Objective[] _stands = [];

    /// <summary>The goods that lie on the ground in this frame.</summary>
    private readonly List<SceneObject> _lying = [];

    /// <summary>Chooses what the arrow leads to while he searches.</summary>
    private readonly ArrowGoal _goal = new();
    private int _itemsCollected;
    private float _objectiveEndTime, _collectingItemPassedTime;
    private int _lastSecondsLeft = -1;
    private bool _wasSearching;

    private static HeliObjectivePanelHandler? panel => MissionController.Instance?.HeliObjectivePanelHandlerRef;

    private float secondsLeft => ObjectiveTimeInSeconds > 0 ? _objectiveEndTime + GetPausedTime() - Time.now : float.PositiveInfinity;

    private bool isClockShown => ObjectiveTimeInSeconds > 0;

    /// <summary>True while the player has goods and stands beside the helicopter. The squad can't load them for him.</summary>
    public bool isUnloading => _hands is { } hands && hands.GetCurrentNumberOfItems() > 0 && isPositionInCircle(hands.transform.position);

    /// <summary>True while the player can carry more goods that are still needed.</summary>
    public bool isSearching => _hands is { CanCarryMoreItems: true } && stillNeeded > 0;

    /// <summary>The number of goods that are neither loaded nor in the player's hands.</summary>
    private int stillNeeded => ItemsToCollectToCompleteObjective - _itemsCollected - inHands;

    private int inHands => _hands?.GetCurrentNumberOfItems() ?? 0;

    /// <summary>The bar shows how far the next piece is on board, until the helicopter leaves.</summary>
    public override bool hasOwnProgress => !IsObjectiveCompleted;

    /// <summary>Adds goods that lie elsewhere.</summary>
    public void AddGeneratedBurgerToList(SceneObject burger) => listOfHamburgerAreaGeneratedObjects.Add(burger);

    /// <summary>
    /// The place of goods that lie about, or of a carrier that is much nearer, until the player can't carry more or has enough.
    /// </summary>
    public override Vector3 GetIndicatorDestinationPosition()
    {
        if (!isSearching)
        {
            _goal.Forget(); // when he comes back, other goods may be nearer
            return base.GetIndicatorDestinationPosition();
        }
        ListLying();
        foreach (var thing in _lying)
            _goal.Consider(thing);
        _carriers.ShowCarriers(_goal);
        foreach (var stand in _stands)
        {
            if (stand is { IsObjectiveActive: true, IsObjectiveCompleted: false })
                _goal.Consider(stand.sceneObject, stand.GetIndicatorDestinationPosition(), isFree: false);
        }
        return _goal.Choose(_hands!.transform.position) ?? base.GetIndicatorDestinationPosition();
    }

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        if (pickupItemsFromEnemiesSpecificData is { ItemsToCollect: > 0, CarriedItemHandlerPrefab: null })
            Debug.LogWarning("Bring Items to Heli objective: CarriedItemHandlerPrefab not set, ShowItemsIcon set to false!");
        _carriers = new ItemCarriers(this, pickupItemsFromEnemiesSpecificData,
            static item => (item.isCarried, item.ShouldDestroyOnCollect) = (true, false),
            place => _carriers.CountNear(_hands?.transform.position ?? place) < stillNeeded
                && Vector3.Distance(place, transform.position) > MinimumDistanceOfItemsSpawning);
        ObjectiveActivatedEvent += Begin;
        ObjectiveCompletedEvent += End;
        ObjectiveFailedEvent += End;
        ObjectiveFailedEvent += () => LevelController.Instance?.actionCamera?.Film(transform.position); // it leaves without the player
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (IsObjectiveCompleted)
            return;
        lineRenderer.enabled = inHands > 0;
        ingameTextHandler?.isHeld = dueStepId != ""; // the sign over the helicopter never says something else than the list
        if (_wasSearching != isSearching)
        {
            _wasSearching = isSearching;
            Scenes.Find<PathToObjectivesArrowsHandler>()?.LookAgain();
        }
        Load();
        LightNearestGoods();
        if (isClockShown)
            ShowTime();
        if (secondsLeft <= 0)
            Fail();
    }

    protected override string dueStepId => isUnloading ? "UNLOAD_ALL"
        : !isSearching ? ""
        : SearchText != "" && inHands > 0 ? "SEARCH_MORE"
        : PickUpText != "" && _goal.chosen is { } thing && _lying.Contains(thing) ? PickUpText : SearchText;

    protected override void updateIndicatorStatus() => ShouldShowIndicator = !isUnloading;

    protected override float updateObjectiveProgress() => (float)_itemsCollected / Math.Max(1, ItemsToCollectToCompleteObjective);

    protected override void onPlayerDisabled() => panel?.HidePanel();

    protected override void onPlayerEnabled()
    {
        if (!IsObjectiveCompleted)
            panel?.ShowPanel();
    }

    protected override void onRevived()
    {
        ResetPausedTime();
        objectiveProgressParent?.SetActive(true);
        HeliAnimatorRef.Play("landed");
        SetSolid(true);
        LevelController.Instance?.actionCamera?.Stop();
        Begin();
    }

    private void Begin()
    {
        (_objectiveEndTime, _lastSecondsLeft) = (Time.now + ObjectiveTimeInSeconds, -1);
        panel?.ShowClock(isClockShown);
        panel?.SetProgress(_itemsCollected, ItemsToCollectToCompleteObjective);
        panel?.ShowGoods(goods);
        panel?.ShowPanel();
        _hands = playerGameObject?.GetOrAdd<CarriedItemsHandler>();
        _hands?.SetTotalNumberOfItems(NumberOfItemsPlayerCanCarryAtOnce);
        _hands?.Show(goods);
        // The nearest goods change faster than an arrow usually appears.
        Scenes.Find<PathToObjectivesArrowsHandler>()?.SetArrowDelay(0);
        _stands = MissionController.Instance?.getOptionalObjectives() ?? [];
    }

    private void ShowTime()
    {
        int seconds = (int)MathF.Ceiling(secondsLeft);
        if (seconds == _lastSecondsLeft)
            return;
        _lastSecondsLeft = seconds;
        bool isPressing = seconds <= Pressing || seconds >= ObjectiveTimeInSeconds - Opening;
        bool isShownLarge = seconds <= FullScreenCountDownHandler.CountedSeconds;
        panel?.SetTimeLeft(seconds, isPressing, withSound: !isShownLarge);
        if (!isShownLarge)
            return;
        panel?.ShowClock(false);
        FullScreenCountDownHandler.Count(seconds);
    }

    /// <summary>Loads while the player stands beside the helicopter with goods, and loses progress while he doesn't.</summary>
    private void Load()
    {
        _collectingItemPassedTime = Math.Max(0, _collectingItemPassedTime + (isUnloading ? Time.delta : -Time.delta));
        if (objectiveProgressFill is { } fill)
            fill.value = _collectingItemPassedTime / TimeToCollectSingleItem;
        if (_collectingItemPassedTime < TimeToCollectSingleItem)
            return;
        _collectingItemPassedTime = 0;
        _itemsCollected++;
        _hands!.RemoveSingleItemAndFlyItToTarget(HeliAnimatorRef.transform.position + Vector3.UnitY, FlightSeconds);
        panel?.SetProgress(_itemsCollected, ItemsToCollectToCompleteObjective);
    }

    /// <summary>Beams of light stand over the nearest goods, as many as the player can still carry, and where the arrow leads.</summary>
    private void LightNearestGoods()
    {
        if (_hands == null)
            return;
        ListLying();
        int wanted = Math.Min(stillNeeded, NumberOfItemsPlayerCanCarryAtOnce - inHands);
        var place = _hands.transform.position;
        foreach (var thing in _lying)
        {
            float distance = Vector3.DistanceSquared(thing.transform.position, place);
            int nearer = 0;
            foreach (var other in _lying)
                nearer += Vector3.DistanceSquared(other.transform.position, place) < distance ? 1 : 0;
            if (thing.GetInChildren<GroundRing>() is { } light)
                GroundSigns.ShowWanted(light, nearer < wanted || thing == _goal.chosen);
        }
    }

    private void ListLying()
    {
        _lying.Clear();
        _carriers.ListItems(_lying);
        foreach (var burger in listOfHamburgerAreaGeneratedObjects)
        {
            if (burger.IsAlive() && burger.Get<CollectHandler>() is { isCollected: false })
                _lying.Add(burger);
        }
    }

    private void SetSolid(bool isSolid)
    {
        HeliCollider?.enabled = isSolid;
        TailCollider?.enabled = isSolid;
    }

    private void End()
    {
        _hands?.Hide();
        panel?.HidePanel();
        if (IsObjectiveFailed)
            objectiveProgressParent?.SetActive(false);
        Scenes.Find<PathToObjectivesArrowsHandler>()?.ResetArrowDelay();
        if (IsObjectiveCompleted)
        {
            TellOfNextFlight();
            _carriers.Clear();
            listOfHamburgerAreaGeneratedObjects.ForEach(SceneObject.Destroy);
        }
        HeliAnimatorRef.SetTrigger("HelicopterFlyOff");
        CallLater(LiftSeconds, () => SetSolid(isWaiting));
        CallLater(DustSeconds, () => HeliAnimatorRef.sceneObject.SetActive(isWaiting));
    }

    /// <summary>It leaves without the squad, so the player learns that another one comes.</summary>
    private void TellOfNextFlight()
    {
        if (MissionController.Instance?.AreAllMandatoryObjectivesCompleted() == false)
            playerGameObject?.Get<IngameTextHandler>()?.showText(Localizer.text("HELICOPTER_FULL"), NewsSeconds);
    }

    /// <summary>True if the player got another try after a failure.</summary>
    private bool isWaiting => IsObjectiveActive && !IsObjectiveFailed;
}
