using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// A helicopter waits for goods that the dead carry elsewhere: kill, collect a few at a time, and stay beside it while they are loaded,
/// one by one, before it must leave.
/// </summary>
public sealed class BringItemsToHeliArea : AreaObjective
{
    private const float FlightSeconds = 1, DustSeconds = 5;

    public PickupItemsFromEnemiesSpecificData pickupItemsFromEnemiesSpecificData = new() { ItemsToCollect = 30 };
    public int ItemsToCollectToCompleteObjective = 10;

    /// <summary>In seconds.</summary>
    public float TimeToCollectSingleItem = 5, ObjectiveTimeInSeconds = 600;
    public int NumberOfItemsPlayerCanCarryAtOnce = 3;

    /// <summary>Who comes nearer to the helicopter has nothing.</summary>
    public float MinimumDistanceOfItemsSpawning = 50;
    public Animator HeliAnimatorRef = null!;
    public Collider? HeliCollider;

    private readonly List<SceneObject> listOfHamburgerAreaGeneratedObjects = [];
    private ItemCarriers _carriers = null!;
    private CarriedItemsHandler? _hands;
    private Objective[] _stands = [];
    private int _itemsCollected;
    private float _objectiveEndTime, _collectingItemPassedTime;
    private (int items, int seconds) _written;

    private float secondsLeft => _objectiveEndTime + GetPausedTime() - Time.now;
    private bool isCarrying => _hands?.GetCurrentNumberOfItems() > 0;

    /// <summary>Where else there is something to bring.</summary>
    public void AddGeneratedBurgerToList(SceneObject burger) => listOfHamburgerAreaGeneratedObjects.Add(burger);

    /// <summary>To the goods, or to where there are more, until one's hands are full or there are enough.</summary>
    public override Vector3 GetIndicatorDestinationPosition()
    {
        if (_hands is not { CanCarryMoreItems: true } || _hands.GetCurrentNumberOfItems() >= ItemsToCollectToCompleteObjective - _itemsCollected)
            return base.GetIndicatorDestinationPosition();
        var (here, goal, least) = (_hands.transform.position, base.GetIndicatorDestinationPosition(), float.MaxValue);
        if (_carriers.FindNearest(here) is { } item)
            Consider(item.transform.position);
        foreach (var burger in listOfHamburgerAreaGeneratedObjects)
        {
            if (burger.IsAlive() && burger.Get<CollectHandler>() is { isCollected: false })
                Consider(burger.transform.position);
        }
        foreach (var stand in _stands)
        {
            if (stand is { IsObjectiveActive: true, IsObjectiveCompleted: false })
                Consider(stand.GetIndicatorDestinationPosition());
        }
        return goal;

        void Consider(Vector3 place)
        {
            float distance = Vector3.DistanceSquared(place, here);
            if (distance < least)
                (goal, least) = (place, distance);
        }
    }

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        _carriers = new ItemCarriers(this, pickupItemsFromEnemiesSpecificData, static item => (item.isCarried, item.ShouldDestroyOnCollect) = (true, false),
            place => Vector3.Distance(place, transform.position) > MinimumDistanceOfItemsSpawning);
        useTopCounter();
        ObjectiveActivatedEvent += Begin;
        ObjectiveCompletedEvent += End;
        ObjectiveFailedEvent += End;
        ObjectiveFailedEvent += () => LevelController.Instance?.FilmAction(transform.position); // it leaves without him
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        if (IsObjectiveCompleted)
            return;
        Load();
        if (secondsLeft <= 0)
            IsObjectiveFailed = true;
        else if (_written != (_itemsCollected, (int)secondsLeft))
        {
            if (_written.seconds != (int)secondsLeft)
                FullScreenCountDownHandler.Count((int)secondsLeft + 1);
            updateTopCounter();
        }
    }

    protected override void updateIndicatorStatus() => ShouldShowIndicator = !(isCircleActive && isCarrying);

    protected override float updateObjectiveProgress() => (float)_itemsCollected / Math.Max(1, ItemsToCollectToCompleteObjective);

    protected override (string text, Color color) counterNote => deadlineNote;

    protected override void updateTopCounter()
    {
        _written = (_itemsCollected, (int)secondsLeft);
        writeTopCounter($"{_itemsCollected} / {ItemsToCollectToCompleteObjective}   {Utils.formatTime(Math.Max(0, secondsLeft), zeroesInFront: false)}");
    }

    protected override void onRevived()
    {
        ResetPausedTime();
        HeliAnimatorRef.Play("landed");
        HeliCollider?.enabled = true;
        LevelController.Instance?.actionShotCamera?.SetActive(false);
        Begin();
    }

    private void Begin()
    {
        _objectiveEndTime = Time.now + ObjectiveTimeInSeconds;
        _hands = playerGameObject?.GetOrAdd<CarriedItemsHandler>();
        _hands?.SetTotalNumberOfItems(NumberOfItemsPlayerCanCarryAtOnce);
        _hands?.Show();
        // The goods change faster than an arrow usually comes.
        Scenes.Find<PathToObjectivesArrowsHandler>()?.SetArrowDelay(0);
        _stands = MissionController.Instance?.getOptionalObjectives() ?? [];
    }

    /// <summary>Fills while the player stands beside the helicopter with something in his hands, and runs out while he doesn't.</summary>
    private void Load()
    {
        _collectingItemPassedTime = Math.Max(0, _collectingItemPassedTime + (isCircleActive && isCarrying ? Time.delta : -Time.delta));
        if (objectiveProgressFill is { } fill)
            fill.value = _collectingItemPassedTime / TimeToCollectSingleItem;
        if (_collectingItemPassedTime < TimeToCollectSingleItem)
            return;
        _collectingItemPassedTime = 0;
        _itemsCollected++;
        _hands!.RemoveSingleItemAndFlyItToTarget(transform.position + Vector3.UnitY, FlightSeconds);
        updateTopCounter();
        punchTopCounter();
    }

    private void End()
    {
        _hands?.Hide();
        Scenes.Find<PathToObjectivesArrowsHandler>()?.ResetArrowDelay();
        if (IsObjectiveCompleted)
        {
            _carriers.Clear();
            listOfHamburgerAreaGeneratedObjects.ForEach(SceneObject.Destroy);
        }
        HeliAnimatorRef.SetTrigger("HelicopterFlyOff");
        HeliCollider?.enabled = false;
        Tween.Call(DustSeconds, () => HeliAnimatorRef.sceneObject.SetActive(IsObjectiveActive && !IsObjectiveFailed)).SetTarget(this);
    }
}
