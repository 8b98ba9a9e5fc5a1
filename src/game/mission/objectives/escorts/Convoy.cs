namespace Grimsquad.Missions;

/// <summary>A vehicle that rolls to its destination while a member of the squad is near. The circle moves with it.</summary>
public sealed class Convoy : AreaObjective, IEntity
{
    private const int Size = 2 * sizeof(float);
    private const float Acceleration = 3, Farthest = 1000, Near = 1.5f, WayToGround = 5, NewsSeconds = 6;

    /// <summary>In metres per second.</summary>
    public float speed = 2.4f;

    /// <summary>The destination on generated maps. In hand-made levels the settings have it.</summary>
    public SceneObject? destination;

    private Vector3 _goal;
    private Agent _agent = null!;

    /// <summary>Metres of the whole way, and of what is left of it.</summary>
    private float _way, _left = float.MaxValue;

    protected override string outsideId => "AREA_HELD_BY_SQUAD";

    protected override string returnId => "AREA_STOPPED";

    public override int GetRequiredPlacesCount() => destination == null ? 1 : 2;

    public byte[] SerializeEntityObject() => Write(_goal);

    public void DeserializeEntityObject(byte[] serializedData) => _goal = Read(serializedData);

    public static byte[] Write(Vector3 goal) => [.. BitConverter.GetBytes(goal.X), .. BitConverter.GetBytes(goal.Z)];

    public static Vector3 Read(byte[] data)
    {
        if (data.Length != Size)
            throw new InvalidDataException($"A convoy has {Size} bytes of settings, not {data.Length}.");
        var (x, z) = (BitConverter.ToSingle(data), BitConverter.ToSingle(data, Size / 2));
        return MathF.Abs(x) <= Farthest && MathF.Abs(z) <= Farthest
            ? new Vector3(x, 0, z) : throw new InvalidDataException($"A convoy can't go to {x}, {z}.");
    }

    protected override void objectiveAwake()
    {
        if (destination != null)
            PassObjectiveGameObjectOnCreation(destination);
        base.objectiveAwake();
        (_agent = Get<Agent>()!).enabled = false;
        ObjectiveActivatedEvent += () =>
        {
            (_agent.enabled, _agent.speed) = (true, 0);
            _goal = destination?.transform.position ?? _goal;
            _agent.SetDestination(Navigation.TryNearest(_goal, WayToGround, out var ground) ? ground : _goal);
        };
        ObjectiveStartedEvent += () => playerGameObject?.Get<IngameTextHandler>()?.showNews(Localizer.text("CONVOY_ROLLS"), NewsSeconds,
            () => isCircleActive && !IsObjectiveCompleted);
    }

    /// <summary>
    /// Swaps start and destination: the map puts the next objective far from this object's own place, so that is where the way has to end.
    /// </summary>
    protected override void objectiveStart()
    {
        base.objectiveStart();
        if (destination != null)
            (transform.position, destination.transform.position) = (destination.transform.position, transform.position);
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        bool rolls = isCircleActive && !IsObjectiveCompleted;
        _agent.speed = Math.Clamp(_agent.speed + Time.delta * (rolls ? Acceleration : -2 * Acceleration), 0, speed);
        if (!_agent.hasPath)
            return;
        _left = _agent.remainingDistance;
        _way = Math.Max(_way, _left);
    }

    protected override float updateObjectiveProgress() =>
        Vector3.Distance(transform.position, _agent.destination) < Near && HasObjectiveStarted
            ? 1 : _way > 0 ? Math.Clamp(1 - _left / _way, 0, 0.99f) : 0;
}
