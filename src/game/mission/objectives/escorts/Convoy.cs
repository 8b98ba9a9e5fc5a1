using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Something on wheels that rolls to its place, but only while one of the squad keeps up with it. The circle goes with it.</summary>
public sealed class Convoy : AreaObjective, IEntity
{
    private const int Size = 2 * sizeof(float);
    private const float Farthest = 1000, Near = 1.5f, WayToGround = 5;

    /// <summary>In metres and seconds.</summary>
    public float speed = 2.4f, acceleration = 3;

    /// <summary>Where it goes on a map that gives it a place; without it, its settings say.</summary>
    public SceneObject? destination;

    private Vector3 _goal;
    private Agent _wheels = null!;
    private float _way, _left = float.MaxValue;

    public override int GetRequiredPlacesCount() => destination == null ? 1 : 2;

    public byte[] SerializeEntityObject() => Write(_goal);

    public void DeserializeEntityObject(byte[] serializedData) => _goal = Read(serializedData);

    public static byte[] Write(Vector3 goal) => [.. BitConverter.GetBytes(goal.X), .. BitConverter.GetBytes(goal.Z)];

    public static Vector3 Read(byte[] data)
    {
        if (data.Length != Size)
            throw new InvalidDataException($"A convoy has {Size} bytes of settings, not {data.Length}.");
        var (x, z) = (BitConverter.ToSingle(data), BitConverter.ToSingle(data, Size / 2));
        return MathF.Abs(x) <= Farthest && MathF.Abs(z) <= Farthest ? new Vector3(x, 0, z) : throw new InvalidDataException($"A convoy can't go to {x}, {z}.");
    }

    protected override void objectiveAwake()
    {
        if (destination != null)
            PassObjectiveGameObjectOnCreation(destination);
        base.objectiveAwake();
        (_wheels = Get<Agent>()!).enabled = false;
        ObjectiveActivatedEvent += () =>
        {
            (_wheels.enabled, _wheels.speed) = (true, 0);
            _goal = destination?.transform.position ?? _goal;
            _wheels.SetDestination(Navigation.TryNearest(_goal, WayToGround, out var ground) ? ground : _goal);
        };
    }

    /// <summary>What comes next lies far from the second of its places, so that one is its goal.</summary>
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
        _wheels.speed = Math.Clamp(_wheels.speed + Time.delta * (rolls ? acceleration : -2 * acceleration), 0, speed);
        if (!_wheels.hasPath)
            return;
        _left = _wheels.remainingDistance;
        _way = Math.Max(_way, _left);
    }

    protected override float updateObjectiveProgress() =>
        Vector3.Distance(transform.position, _wheels.destination) < Near && HasObjectiveStarted ? 1 : _way > 0 ? Math.Clamp(1 - _left / _way, 0, 0.99f) : 0;
}
