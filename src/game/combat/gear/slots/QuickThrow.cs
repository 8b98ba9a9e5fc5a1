namespace Grimsquad.Combat;

/// <summary>Chooses where thrown gear lands if nobody aims it: where its blast will hit most enemies, who walk on while it flies.</summary>
internal static class QuickThrow
{
    /// <summary>Seconds until gear strikes that isn't thrown by hand.</summary>
    private const float UsualLead = 1.2f;

    /// <summary>Height in metres from which gear is thrown.</summary>
    private const float HandHeight = 1;

    /// <summary>Metres from the thrower at which enemies stop.</summary>
    private const float ArmsLength = 1;

    /// <summary>Radius in metres of gear that doesn't say it, and the share of the radius in which enemies count.</summary>
    private const float UsualRadius = 3, Sure = 0.75f;

    /// <summary>The largest number of enemies that are compared, because each pair is tried.</summary>
    private const int Enough = 40;

    private static readonly List<ObjectInfo> Near = [];

    /// <summary>Where enemies will be.</summary>
    private static readonly List<Vector3> Places = [];

    /// <summary>The best place within reach. Of equally good ones it is the nearest; null if there are no enemies.</summary>
    public static Vector3? FindTarget(Vector3 from, float reach, SceneObject gear)
    {
        FindPlaces(from, reach, gear);
        return Choose(RadiusOf(gear), from);
    }

    private static float RadiusOf(SceneObject gear) => (gear.Get<SelfExploder>()?.getDamageRadius() ?? UsualRadius) * Sure;

    /// <summary>The place between two enemies that hits most. Of equal ones, the nearest.</summary>
    private static Vector3? Choose(float radius, Vector3 from)
    {
        Vector3? best = null;
        int most = 0;
        float least = 0;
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
    private static Vector3 Foresee(SceneObject enemy, Vector3 thrower, SceneObject gear)
    {
        var place = enemy.transform.position;
        float distance = Vector3.Distance(thrower, place);
        float lead = gear.Get<PhysicsLauncher>()?.SecondsFor(distance, HandHeight) + gear.Get<SelfExploder>()?.lifeTime ?? UsualLead;
        var way = (enemy.Get<Agent>()?.velocity ?? Vector3.Zero) * lead;
        float room = MathF.Max(0, distance - ArmsLength);
        return place + (way.Length() > room ? UnitVector.Of(way) * room : way);
    }

    /// <summary>Finds where the living enemies in sight will be.</summary>
    private static void FindPlaces(Vector3 from, float reach, SceneObject gear)
    {
        Places.Clear();
        LevelInfo.Instance?.getAliveObjectsInArea(from, reach, HealthType.TYPE_HOSTILE, Near);
        foreach (var info in Near)
        {
            var place = info.obj.transform.position;
            bool isTarget = !info.healthHandler!.isObjective && info.attackTarget is not { defaultPriority: < 0 };
            if (!isTarget || !LevelInfo.Instance!.IsInSight(place, from))
                continue;
            Places.Add(Foresee(info.obj, from, gear));
            if (Places.Count == Enough)
                break;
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
