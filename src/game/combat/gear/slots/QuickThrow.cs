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

    /// <summary>The largest number of enemies that are compared, because each pair is tried.</summary>
    private const int Enough = 40;

    private static readonly List<ObjectInfo> Near = [];
    private static readonly List<Vector3> Places = [];

    /// <summary>The best place within reach. Of equally good ones it is the nearest; null if there are no enemies.</summary>
    public static Vector3? FindTarget(Vector3 from, float reach, float? blastRadius)
    {
        float radius = (blastRadius ?? UsualRadius) * Sure;
        FindPlaces(from, reach);
        (Vector3? best, int most, float least) = (null, 0, 0);
        for (int one = 0; one < Places.Count; one++)
        {
            for (int other = one; other < Places.Count; other++)
            {
                var middle = (Places[one] + Places[other]) / 2;
                int hit = Count(middle, radius);
                float distance = Vector3.Distance(from, middle);
                if (hit > most || hit == most && distance < least)
                    (best, most, least) = (middle, hit, distance);
            }
        }
        return best;
    }

    /// <summary>Where an enemy will be when gear explodes that is thrown now.</summary>
    private static Vector3 Foresee(SceneObject enemy, Vector3 thrower)
    {
        var place = enemy.transform.position;
        var way = (enemy.Get<Agent>()?.velocity ?? Vector3.Zero) * Lead;
        float room = MathF.Max(0, Vector3.Distance(thrower, place) - ArmsLength);
        return place + (way.Length() > room ? Ways.Of(way) * room : way);
    }

    /// <summary>Finds where the living enemies in sight will be.</summary>
    private static void FindPlaces(Vector3 from, float reach)
    {
        Places.Clear();
        LevelInfo.Instance?.getAliveObjectsInArea(from, reach, HealthType.TYPE_HOSTILE, Near);
        foreach (var info in Near)
        {
            var place = info.obj.transform.position;
            bool isTarget = !info.healthHandler!.isObjective && info.attackTarget is not { defaultPriority: < 0 };
            if (!isTarget || !LevelInfo.Instance!.IsInSight(place, from))
                continue;
            Places.Add(Foresee(info.obj, from));
            if (Places.Count == Enough)
                return;
        }
    }

    private static int Count(Vector3 around, float radius)
    {
        int count = 0;
        foreach (var place in Places)
        {
            if (Vector3.DistanceSquared(place, around) <= radius * radius)
                count++;
        }
        return count;
    }
}
