using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>A food truck on the run. While somebody keeps up with it, it loses food; collect enough of it.</summary>
public sealed class EscapingFoodTruck : AreaObjective
{
    private const float NearGoal = 4, LeastWay = 25, MostWay = 60, WayToGround = 8, DropHeight = 1.5f;
    private const int Tries = 20;

    /// <summary>Off the streets: how far it looks ahead and at what height, how near a goal it wants another one, and how it turns, in degrees and shares of the turn a second.</summary>
    private const float Farthest = 150, EyeHeight = 1, EyeWidth = 0.4f, SqrNearGoal = 8, LeastTurn = 0.3f, TurnSpeed = 2.5f;

    /// <summary>Each piece of food is one of these; they have a <see cref="CollectHandler"/>.</summary>
    public Template[] FoodPrefabsToCollect = [];
    public SceneObject FoodSpawnTransform = null!;
    public int FoodToCollectCount = 10;

    /// <summary>In metres and seconds.</summary>
    public float MaxTruckSpeed = 3.6f, TruckAcceleration = 1.5f, FoodSpawnInterval = 2.5f;

    private readonly List<SceneObject> _food = [];
    private readonly List<Vector3> _path = [];
    private Agent _wheels = null!;
    private int collectCount;
    private float nextPickupTimer, currentSpeed;
    private Vector3 currentDestination;

    public override Vector3 GetIndicatorDestinationPosition() => FindFood()?.transform.position ?? base.GetIndicatorDestinationPosition();

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        (_wheels = Get<Agent>()!).enabled = false;
        ObjectiveActivatedEvent += () =>
        {
            _wheels.enabled = true;
            currentDestination = transform.position;
        };
        useTopCounter();
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        bool flees = isCircleActive && _food.Count < FoodToCollectCount;
        _wheels.speed = currentSpeed = Math.Clamp(currentSpeed + Time.delta * (flees ? TruckAcceleration : -TruckAcceleration), 0, MaxTruckSpeed);
        if (!flees)
            return;
        if ((!_wheels.hasDestination || _wheels.remainingDistance < NearGoal))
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
    protected override (string text, Color color) counterNote => (Localizer.text("COUNTER_PICKED_UP"), Look.Soft);
    protected override void updateTopCounter() => writeTopCounter(Count(collectCount, FoodToCollectCount));

    /// <summary>Ahead until something stands in its way, and then anywhere else. It turns on the spot.</summary>
    private void DriveStraight()
    {
        for (int i = 0; i < Tries && Vector3.DistanceSquared(currentDestination, transform.position) < SqrNearGoal; i++)
        {
            var way = Headings.ToDirection(Chance.Range(0f, 360));
            bool isBarred = Physics.SphereCast(transform.position with { Y = EyeHeight }, EyeWidth, way, out var wall, Farthest, 1 << Layers.Default | 1 << Layers.TerrainPlane);
            currentDestination = isBarred ? wall.point with { Y = 0 } : transform.position + way * Farthest;
        }
        var ahead = (currentDestination - transform.position) with { Y = 0 };
        if (ahead.LengthSquared() < SqrNearGoal)
            return; // it is shut in
        var heading = Headings.Look(ahead);
        float turn = 2 * MathF.Acos(Math.Min(1, MathF.Abs(Quaternion.Dot(transform.rotation, heading)))) / Headings.DegreesToRadians;
        if (turn > LeastTurn)
            transform.rotation = Quaternion.Slerp(transform.rotation, heading, TurnSpeed * Time.delta);
        else
            transform.position += Vector3.Normalize(ahead) * (currentSpeed * Time.delta);
    }

    /// <summary>Anywhere that it can get to, some streets away.</summary>
    private void ChooseWay()
    {
        for (int i = 0; i < Tries; i++)
        {
            var goal = transform.position + Headings.ToDirection(Chance.Range(0f, 360)) * Chance.Range(LeastWay, MostWay);
            if (!Navigation.TryNearest(goal, WayToGround, out var ground) || Navigation.FindPath(transform.position, ground, _path) != PathStatus.Complete)
                continue;
            _wheels.SetDestination(ground);
            return;
        }
    }

    private void LoseFood()
    {
        nextPickupTimer = 0;
        var place = FoodSpawnTransform.transform.position;
        var food = Chance.Pick(FoodPrefabsToCollect).Create((Navigation.TryNearest(place, WayToGround, out var ground) ? ground : place) + new Vector3(0, DropHeight, 0), parent: MissionController.Instance?.sceneObject);
        food.Get<CollectHandler>()!.AddOnCollectCallback(() =>
        {
            collectCount++;
            updateTopCounter();
            punchTopCounter();
        });
        _food.Add(food);
    }

    private SceneObject? FindFood() => _food.Find(static food => food.IsAlive() && food.Get<CollectHandler>() is { isCollected: false });
}
