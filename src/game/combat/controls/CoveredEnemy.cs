namespace Grimsquad.Combat;

/// <summary>
/// The enemy whom the aim line covers on the screen. Seen from above, the line can lie over somebody's legs or head although a level shot
/// would pass before or behind him. Such a shot is turned by the few degrees that it needs to hit him.
/// </summary>
internal sealed class CoveredEnemy(PlayerController player, PlayerShootingHandler gun)
{
    /// <summary>Height and half the breadth of a man, in metres.</summary>
    private const float Height = 1.7f, HalfBreadth = 0.25f;

    /// <summary>Metres beside the middle of a body at which a shot surely hits it.</summary>
    private const float Sure = 0.15f;

    /// <summary>The most that a shot is turned, as the tangent of 10 degrees.</summary>
    private const float MostTurn = 0.176f;

    /// <summary>So that the aim doesn't jump between two enemies.</summary>
    private const float AimedBreadthFactor = 2;

    private readonly List<ObjectInfo> _near = [];
    private ObjectInfo? _chosen;

    public void Forget() => _chosen = null;

    /// <summary>The point to aim at, so that the shot hits the nearest enemy whom the line covers.</summary>
    /// <param name="eye">The camera's place.</param>
    /// <param name="point">Where a level shot passes below the pointer.</param>
    public Vector3? Find(Vector3 eye, Vector3 point)
    {
        var start = player.transform.position with { Y = point.Y };
        var way = point - start;
        if (!gun.shootsStraight || way.Length() < 0.5f)
        {
            _chosen = null;
            return null;
        }
        way = Vector3.Normalize(way);
        LevelInfo.Instance?.getAliveObjectsInArea(start, gun.getRange(), HealthType.TYPE_HOSTILE, _near);
        if (_chosen != null && _near.Contains(_chosen) && Meet(_chosen, AimedBreadthFactor) is { } same)
            return same;
        _chosen = null;
        Vector3? found = null;
        float nearest = float.MaxValue;
        foreach (var info in _near)
        {
            float distance = Vector3.Distance(info.obj.transform.position, player.transform.position);
            if (distance < nearest && Meet(info, 1) is { } place)
                (_chosen, found, nearest) = (info, place, distance);
        }
        return found;

        // Where a shot hits the enemy, if the line covers him.
        Vector3? Meet(ObjectInfo info, float hold)
        {
            float size = info.healthHandler!.isGiant ? info.healthHandler.giantScale : 1;
            var feet = info.obj.transform.position;
            var middle = feet with { Y = point.Y };
            float ahead = Vector3.Dot(middle - start, way);
            var aside = start + way * ahead - middle;
            float miss = aside.Length();
            if (ahead <= 0 || miss - Sure * size > MostTurn * ahead || !IsCovered(feet, size, hold))
                return null;
            var place = middle + aside * MathF.Min(1, Sure * size / MathF.Max(miss, 0.001f));
            return IsReached(info, place) ? place : null;
        }

        // The line and the eye span a plane. It cuts the body, or passes close beside it.
        bool IsCovered(Vector3 feet, float size, float hold)
        {
            var across = Vector3.Normalize(Vector3.Cross(start - eye, way));
            float low = Vector3.Dot(feet - eye, across), high = Vector3.Dot(feet + new Vector3(0, Height * size, 0) - eye, across);
            return low * high <= 0 || MathF.Min(MathF.Abs(low), MathF.Abs(high)) < HalfBreadth * size * hold;
        }

        bool IsReached(ObjectInfo info, Vector3 place) =>
            !Physics.SphereCast(start, Gunshot.Radius, Vector3.Normalize(place - start), out var hit, Vector3.Distance(start, place),
                Gunshot.Stops) || hit.sceneObject == info.obj || hit.sceneObject.layer == Layers.Enemy;
    }
}
