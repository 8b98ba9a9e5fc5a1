namespace Grimsquad.Combat;

/// <summary>Chooses where gear lands that is thrown without aiming: where its blast will hit most enemies.</summary>
internal static class QuickThrow
{
    /// <summary>Seconds of the flight and the fuse, in which the enemies walk on.</summary>
    private const float Lead = 1.2f;

    /// <summary>Metres from the thrower at which enemies stop.</summary>
    private const float ArmsLength = 1;

    /// <summary>Radius in metres of gear that doesn't say it, and the share of the radius in which enemies count.</summary>
    private const float UsualRadius = 3, Sure = 0.75f;

    private static readonly List<ObjectInfo> Near = [];
    private static readonly List<Vector3> Places = [];

    /// <summary>The best place within reach. Of equally good ones it is the nearest; null if there are no enemies.</summary>
    public static Vector3? FindTarget(Vector3 from, float reach, float? blastRadius)
    {
        float radius = (blastRadius ?? UsualRadius) * Sure;
        FindPlaces(from, reach);
        (Vector3? best, int most, float least) = (null, 0, 0);
        foreach (var place in Places)
        {
            var (hit, middle) = Count(place, radius);
            if (Count(middle, radius).hit == hit)
                Try(middle, hit);
            Try(place, hit);
        }
        return best;

        void Try(Vector3 place, int hit)
        {
            float distance = Vector3.Distance(from, place);
            if (hit > most || hit == most && distance < least)
                (best, most, least) = (place, hit, distance);
        }
    }

    /// <summary>Finds where the living enemies in sight will be when the gear explodes.</summary>
    private static void FindPlaces(Vector3 from, float reach)
    {
        Places.Clear();
        LevelInfo.Instance?.getAliveObjectsInArea(from, reach, HealthType.TYPE_HOSTILE, Near);
        foreach (var info in Near)
        {
            var place = info.obj.transform.position;
            if (info.healthHandler!.isObjective || info.attackTarget is { defaultPriority: < 0 } || !LevelInfo.Instance!.IsInSight(place, from))
                continue;
            var way = (info.obj.Get<Agent>()?.velocity ?? Vector3.Zero) * Lead;
            float room = MathF.Max(0, Vector3.Distance(from, place) - ArmsLength);
            Places.Add(place + (way.Length() > room ? Ways.Of(way) * room : way));
        }
    }

    /// <summary>Counts the enemies around a place, and finds their middle.</summary>
    private static (int hit, Vector3 middle) Count(Vector3 around, float radius)
    {
        (int hit, var sum) = (0, Vector3.Zero);
        foreach (var place in Places)
        {
            if (Vector3.DistanceSquared(place, around) <= radius * radius)
                (hit, sum) = (hit + 1, sum + place);
        }
        return (hit, sum / Math.Max(1, hit));
    }
}
