namespace Grimsquad.Combat;

/// <summary>
/// Stops a thrown object at the edge of the walkable ground, so that it falls there. Beyond a quay wall it would
/// lie in the air above the water.
/// </summary>
public sealed class StaysAshore : Component
{
    /// <summary>Metres that it may fly beyond the walkable ground, which ends a little before walls and railings.</summary>
    private const float Beyond = 0.4f;

    /// <summary>Speed in metres a second below which it lies still.</summary>
    private const float Still = 0.2f;

    private Body _body = null!;
    private Vector3? _last;

    protected override void Awake() => _body = Get<Body>()!;

    protected override void OnEnable() => _last = null;

    protected override void FixedUpdate()
    {
        var (place, velocity) = (transform.position, _body.velocity);
        if ((velocity with { Y = 0 }).LengthSquared() < Still * Still)
            return;
        if (Navigation.TryNearest(place with { Y = 0 }, Beyond, out _))
        {
            _last = place;
        }
        else if (_last is { } edge)
        {
            _body.velocity = new Vector3(0, velocity.Y, 0);
            transform.position = edge with { Y = place.Y };
        }
    }
}
