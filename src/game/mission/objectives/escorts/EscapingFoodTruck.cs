using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>A food truck that flees and loses food while a member of the squad keeps up with it. Collect enough of the food.</summary>
public sealed class EscapingFoodTruck : AreaObjective
{
    private const float NearGoal = 4, LeastWay = 25, MostWay = 60, WayToGround = 8, DropHeight = 1.5f;
    private const int Tries = 20;

    /// <summary>Metres that its sides need beyond the room of a person, so that it doesn't drive through parked cars.</summary>
    private const float SideRoom = 1.3f;

    /// <summary>It is stuck if it hasn't moved this many metres between two checks.</summary>
    private const float LeastStep = 0.8f, CheckSeconds = 1;

    /// <summary>Templates of the food, with a <see cref="CollectHandler"/>.</summary>
    public Template[] FoodPrefabsToCollect = [];
    public SceneObject FoodSpawnTransform = null!;
    public int FoodToCollectCount = 10;

    /// <summary>In metres and seconds.</summary>
    [SetOutside] public float MaxTruckSpeed = 3.6f, TruckAcceleration = 1.5f, FoodSpawnInterval = 2.5f;

    private readonly List<SceneObject> _food = [];
    private Agent _agent = null!;
    private float nextPickupTimer, _nextCheck;
    private Vector3 _lastPlace;

    public override Vector3 GetIndicatorDestinationPosition() => FindFood()?.transform.position ?? base.GetIndicatorDestinationPosition();

    /// <summary>The arrow leads to food first, so the list names it once the truck has left it behind.</summary>
    protected override string dueStepId => FindFood() is { } food && !isPositionInCircle(food.transform.position) ? "TRUCK_LEFT_FOOD"
        : base.dueStepId;

    /// <summary>Food that lies on the street comes first: the truck can wait meanwhile.</summary>
    protected override string returnId => FindFood() == null ? "AREA_STOPPED" : "";

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        (_agent = Get<Agent>()!).enabled = false;
        ObjectiveActivatedEvent += () => _agent.enabled = true;
        useTopCounter();
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        bool flees = isCircleActive && _food.Count < FoodToCollectCount;
        _agent.speed = Math.Clamp(_agent.speed + Time.delta * (flees ? TruckAcceleration : -TruckAcceleration), 0, MaxTruckSpeed);
        if (_agent.speed > 0)
            _agent.KeepOffWalls(SideRoom);
        if (!flees)
            return;
        if (!_agent.hasDestination || _agent.remainingDistance < NearGoal || IsStuck())
            ChooseWay();
        nextPickupTimer += Time.delta;
        if (nextPickupTimer >= FoodSpawnInterval)
            LoseFood();
    }

    protected override void updateIndicatorStatus()
    {
        base.updateIndicatorStatus();
        ShouldShowIndicator |= FindFood() != null;
    }

    protected override float updateObjectiveProgress() => (float)collectCount / Math.Max(1, FoodToCollectCount);
    protected override (string text, Color color) counterNote => pickedUpNote;
    protected override void updateTopCounter() => writeTopCounter(Count(takenCount, FoodToCollectCount));

    /// <summary>Whether it has hardly moved for a moment, because the way leads through a gap that is too narrow for it.</summary>
    private bool IsStuck()
    {
        if (Time.now < _nextCheck)
            return false;
        bool isStuck = Vector3.Distance(transform.position, _lastPlace) < LeastStep;
        (_lastPlace, _nextCheck) = (transform.position, Time.now + CheckSeconds);
        return isStuck;
    }

    /// <summary>Chooses a destination within reach, some streets away.</summary>
    private void ChooseWay()
    {
        for (int i = 0; i < Tries; i++)
        {
            var goal = transform.position + Headings.ToDirection(Chance.Range(0f, 360)) * Chance.Range(LeastWay, MostWay);
            if (!Navigation.TryNearest(goal, WayToGround, out var ground)
                || !Navigation.Connects(transform.position, ground))
                continue;
            _agent.SetDestination(ground);
            return;
        }
    }

    private void LoseFood()
    {
        nextPickupTimer = 0;
        var place = FoodSpawnTransform.transform.position;
        if (Navigation.TryNearest(place, WayToGround, out var ground))
            place = ground;
        var food = Chance.Pick(FoodPrefabsToCollect)
            .Create(place + new Vector3(0, DropHeight, 0), parent: MissionController.Instance?.sceneObject);
        CountOnceTaken(food.Get<CollectHandler>()!);
        _food.Add(food);
    }

    private SceneObject? FindFood() => _food.Find(static food => food.IsAlive() && food.Get<CollectHandler>() is { isCollected: false });
}
