namespace Grimsquad.Combat;

/// <summary>Chooses where thrown gear lands: where its blast will hit most enemies, who walk on while it flies.</summary>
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

    /// <summary>Where enemies will be. Those at whom the player aims come first.</summary>
    private static readonly List<Vector3> Places = [];

    /// <summary>The best place within reach. Of equally good ones it is the nearest; null if there are no enemies.</summary>
    public static Vector3? FindTarget(Vector3 from, float reach, SceneObject gear)
    {
        float radius = RadiusOf(gear);
        int all = FindPlaces(from, reach, gear, from, float.MaxValue);
        return Choose(all, radius, from, null);
    }

    /// <summary>
    /// Follows the enemies at whom the player aims, unless the aimed place already hits as many, because he allowed for their way himself.
    /// </summary>
    public static Vector3 Follow(Vector3 aimed, Vector3 from, float reach, SceneObject gear)
    {
        float radius = RadiusOf(gear);
        int aimedAt = FindPlaces(from, reach + radius, gear, aimed, radius);
        return Choose(aimedAt, radius, aimed, aimed)!.Value;
    }

    private static float RadiusOf(SceneObject gear) => (gear.Get<SelfExploder>()?.getDamageRadius() ?? UsualRadius) * Sure;

    /// <summary>The place that hits most: the given one, or one between two of the first enemies. Of equal ones, the nearest.</summary>
    private static Vector3? Choose(int candidates, float radius, Vector3 nearTo, Vector3? best)
    {
        int most = best is { } first ? Count(first, radius) : 0;
        float least = 0;
        for (int one = 0; one < candidates; one++)
        {
            for (int other = one; other < candidates; other++)
            {
                var middle = (Places[one] + Places[other]) / 2;
                int hit = Count(middle, radius);
                float distance = Vector3.Distance(nearTo, middle);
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
        return place + (way.Length() > room ? Ways.Of(way) * room : way);
    }

    /// <summary>Finds where the living enemies in sight will be.</summary>
    /// <returns>How many of them are now in the aimed circle.</returns>
    private static int FindPlaces(Vector3 from, float reach, SceneObject gear, Vector3 aimed, float radius)
    {
        Places.Clear();
        int aimedAt = 0;
        LevelInfo.Instance?.getAliveObjectsInArea(from, reach, HealthType.TYPE_HOSTILE, Near);
        foreach (var info in Near)
        {
            var place = info.obj.transform.position;
            bool isTarget = !info.healthHandler!.isObjective && info.attackTarget is not { defaultPriority: < 0 };
            if (!isTarget || !LevelInfo.Instance!.IsInSight(place, from))
                continue;
            if (Vector3.Distance(place, aimed) <= radius)
                Places.Insert(aimedAt++, Foresee(info.obj, from, gear));
            else
                Places.Add(Foresee(info.obj, from, gear));
            if (Places.Count == Enough)
                break;
        }
        return aimedAt;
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
