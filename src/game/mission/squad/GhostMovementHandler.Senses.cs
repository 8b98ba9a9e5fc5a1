namespace Grimsquad.Missions;

/// <summary>
/// How a squad-mate finds his way and his targets. A trained one stays near his leader, uses the navigation mesh, looks around for targets,
/// sees over the heads of others, and steps aside where he would cover the leader. An untrained one feels his way along obstacles and
/// fights the enemies that he meets.
/// </summary>
public sealed partial class GhostMovementHandler
{
    private const float CheckPause = 0.2f, Feeler = 1, LeastTurn = 20;
    private const int MostTurns = 18;

    /// <summary>Layers that he has to walk around.</summary>
    private const int InTheWay = ~(1 << Layers.IgnoreRaycast | 1 << Layers.TerrainPlane | 1 << Layers.Bullet | 1 << Layers.Debris);

    private readonly bool _isTrained = SWRVE.GetResourceAttribute("Squad", "AreTrained", false);
    private Collider _collider = null!;
    private float _sphereCastRadius, _losCheckNextTime, _freeRouteAngle;
    private Vector3 _pathDestination, _movementDirection;

    /// <summary>Returns what he would hit now.</summary>
    public SceneObject? findObjectInLineOfSight(float maxDistance) =>
        Physics.SphereCast(_collider.bounds.center, _sphereCastRadius, transform.forward, out var hit, maxDistance, InTheWay)
            ? hit.sceneObject : null;

    /// <summary>
    /// Returns a free place within an angle ahead of him, or behind him for negative distances; his own place if there is none.
    /// </summary>
    private Vector3 findDestinationPosition(float angle, float minDistance, float maxDistance)
    {
        const int Tries = 10;
        for (int i = 0; i < Tries; i++)
        {
            var way = Vector3.Transform(transform.forward, Headings.ToRotation(Chance.Range(-angle / 2, angle / 2)))
                * Chance.Range(minDistance, maxDistance);
            if (!(_isTrained ? Navigation.Raycast(transform.position, transform.position + way, out _) : IsBlocked(way, way.Length())))
                return transform.position + way;
        }
        return transform.position;
    }

    /// <summary>Returns the direct way if it is free, or else the way along the obstacle, on the side that was free before.</summary>
    private Vector3 findMovementDirection(Vector3 destination)
    {
        var ahead = (destination - _collider.bounds.center) with { Y = 0 };
        if (Vector3.DistanceSquared(destination, _pathDestination) > 1)
            _movementDirection = ahead;
        if (Time.now < _losCheckNextTime)
            return _movementDirection;
        _losCheckNextTime = Time.now + CheckPause;
        if (!IsBlocked(ahead, ahead.Length() - 1))
            return _movementDirection = ahead;

        _pathDestination = destination;
        if (!IsBlocked(ahead, Feeler))
            _freeRouteAngle = 0;
        var way = _freeRouteAngle == 0 ? ahead : _movementDirection;
        float side = _freeRouteAngle, turn = 0;
        for (int i = 1; i <= MostTurns; i++)
        {
            if (!IsBlocked(way, Feeler))
            {
                if (turn != 0)
                    _freeRouteAngle = turn;
                return _movementDirection = way;
            }
            turn = LeastTurn * i * (side != 0 ? MathF.Sign(side) : i % 2 == 0 ? 1 : -1);
            way = Vector3.Transform(way, Headings.ToRotation(turn));
        }
        return _movementDirection;
    }

    private bool IsBlocked(Vector3 way, float length) =>
        length > 0 && Physics.SphereCast(_collider.bounds.center, _sphereCastRadius, Ways.Of(way), out _, length, InTheWay);

    /// <summary>
    /// Returns where to step if he covers the leader or an earlier squad-mate in the picture, or is covered by one of them.
    /// </summary>
    private Vector3? FindViewAside()
    {
        if (Camera.main is not { } eye)
            return null;
        var aside = eye.transform.right with { Y = 0 };
        foreach (var other in LevelController.Instance!.getPlayers())
        {
            if (other == sceneObject)
                return null;
            var way = transform.position - other.transform.position;
            float right = Vector3.Dot(way, aside);
            if (way.LengthSquared() < InView * InView && MathF.Abs(right) < BesideLeader)
                return transform.position + aside * ((right < 0 ? -1 : 1) * (BesideLeader + 0.4f) - right);
        }
        return null;
    }
}
