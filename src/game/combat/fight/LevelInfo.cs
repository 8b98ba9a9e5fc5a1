namespace Grimsquad.Combat;

/// <summary>
/// The registry of all live objects that can be hurt. It finds those near a place, those ahead of somebody, and the best target. Lists
/// passed as <c>into</c> are cleared and filled. One instance serves the whole run.
/// <para>Distances count to an object's edge, except where a comment says that they count to its middle.</para>
/// </summary>
public sealed class LevelInfo : Component
{
    private const float SightHeight = 0.5f;

    private static LevelInfo? instance;

    private readonly List<ObjectInfo> _objs = [];
    private int _defaultMask, _playerExcludedMask;

    /// <summary>The layers of all that hides people or stops shots.</summary>
    private int obstacles => _playerExcludedMask & ~(1 << Layers.Enemy);

    /// <summary>The registry, or none before it has woken.</summary>
    public static LevelInfo? Instance => instance.IsAlive() ? instance : null;

    // Components register in Start, so the registry must exist before that.
    protected override void Awake()
    {
        if (!this.StaysUnless(instance))
            return;
        instance = this;
        _defaultMask = ~LayerNames.Mask("Ignore Raycast", "InvisibleCollider", "ColliderPlayerOnly", "ColliderTerrainOnly");
        _playerExcludedMask = _defaultMask & ~LayerNames.Mask("Player", "RobotFriend");
    }

    protected override void OnEnable()
    {
        if (instance == this)
            Scenes.sceneLoaded += Forget;
    }

    protected override void OnDisable() => Scenes.sceneLoaded -= Forget;

    /// <summary>Adds an object. If it is known already, only its size is measured again.</summary>
    public void register(SceneObject obj)
    {
        int index = indexOfObject(obj);
        if (index < 0)
        {
            index = _objs.Count;
            _objs.Add(new ObjectInfo(obj));
        }
        if (_objs[index] is { collider: { } collider } info)
            info.colliderRadius = collider.bounds.size.X / 2;
    }

    public void remove(SceneObject obj)
    {
        int index = indexOfObject(obj);
        if (index >= 0)
            _objs.RemoveAt(index);
    }

    /// <summary>Returns an object's entry; null if it takes no part in the fight.</summary>
    public ObjectInfo? Find(SceneObject obj) => indexOfObject(obj) is >= 0 and var index ? _objs[index] : null;

    public int indexOfObject(SceneObject obj)
    {
        for (int i = 0; i < _objs.Count; i++)
        {
            if (_objs[i].obj == obj)
                return i;
        }
        return -1;
    }

    /// <summary>Switches off everybody but the player, at the end of a mission.</summary>
    public void cleanup()
    {
        var fight = Fight.Instance;
        for (int i = _objs.Count - 1; i >= 0; i--)
        {
            if (_objs[i].obj is { isDestroyed: false } obj && obj != fight?.player)
                obj.SetActive(false);
        }
    }

    /// <summary>All objects within a circle on the ground, at any height.</summary>
    public List<ObjectInfo> getObjectsInArea(Vector3 position, float radius, List<ObjectInfo>? into = null)
    {
        into = Cleared(into);
        foreach (var info in _objs)
        {
            if (IsInArea(info, position, radius))
                into.Add(info);
        }
        return into;
    }

    /// <summary>All objects within a circle on the ground, except dead ones.</summary>
    public List<ObjectInfo> getAliveObjectsInArea(Vector3 position, float radius, List<ObjectInfo>? into = null)
    {
        into = Cleared(into);
        foreach (var info in _objs)
        {
            if (IsInArea(info, position, radius) && (info.healthHandler == null || info.isAlive))
                into.Add(info);
        }
        return into;
    }

    /// <summary>All living objects of one side within a circle on the ground.</summary>
    public List<ObjectInfo> getAliveObjectsInArea(Vector3 position, float radius, HealthType type, List<ObjectInfo>? into = null)
    {
        into = Cleared(into);
        foreach (var info in _objs)
        {
            if (info.healthHandler?.type == type && IsInArea(info, position, radius) && info.isAlive)
                into.Add(info);
        }
        return into;
    }

    /// <summary>All objects with health in a cone. The angle counts to each side.</summary>
    public List<ObjectInfo> GetObjectsInConeWithHealthHandler(Transform start, float maxAngle, float maxDistance)
    {
        List<ObjectInfo> found = [];
        foreach (var info in _objs)
        {
            if (info.obj.activeSelf && info.healthHandler != null
                && IsMiddleWithin(info, start.position, maxDistance + info.colliderRadius)
                && AngleBetween(start.forward, info.obj.transform.position - start.position) <= maxAngle)
                found.Add(info);
        }
        return found;
    }

    public SceneObject? findClosestPriorityAdjusted(Vector3 position, HealthType type) =>
        findClosestPriorityAdjusted(position, false, type, float.MaxValue);

    /// <summary>The best target for an attacker: the nearest, where one point of priority outweighs one metre.</summary>
    /// <param name="rank">
    /// How a soldier chooses instead. Then a target has to be within reach of his shots instead of in sight: some pass over low cover.
    /// </param>
    public SceneObject? findClosestPriorityAdjusted(Vector3 position,
        bool requireLoS, HealthType type, float maxRange, Vector3? forward = null,
        float maxAngle = 180, bool usePlayerExcludingMask = false, TargetRank? rank = null)
    {
        SceneObject? best = null;
        float bestScore = float.MinValue, bestDistance = float.MaxValue;
        foreach (var info in _objs)
        {
            if (!info.obj.activeSelf || info.healthHandler?.type != type || info.healthHandler.isObjective || info.healthHandler.isDead())
                continue;
            int priority = info.attackTarget?.defaultPriority ?? 0;
            if (priority < 0)
                continue;
            var way = info.obj.transform.position - position;
            float distance = way.Length() - info.colliderRadius;
            if (distance >= maxRange)
                continue;
            float score = rank == null ? priority - distance : -rank.CostOf(info);
            bool isBetter = score > bestScore || (score == bestScore && distance < bestDistance);
            if (!isBetter)
                continue;
            if (forward is { } ahead && maxAngle < 180 && AngleBetween(ahead, way) > maxAngle)
                continue;
            int mask = usePlayerExcludingMask ? _playerExcludedMask : _defaultMask;
            bool isReached = !requireLoS || (rank == null ? CanSee(info, position, maxRange, mask)
                : IsShotFree(position with { Y = Gunshot.Height }, info.obj));
            if (!isReached)
                continue;
            best = info.obj;
            bestScore = score;
            bestDistance = distance;
        }
        return best;
    }

    /// <summary>Whether no obstacle hides a place from another one. The player and enemies don't count as obstacles.</summary>
    public bool IsInSight(Vector3 place, Vector3 viewer)
    {
        var way = (place - viewer) with { Y = 0 };
        return way == Vector3.Zero
            || !Physics.Raycast(viewer with { Y = SightHeight }, Vector3.Normalize(way), out _, way.Length(), obstacles);
    }

    /// <summary>Returns how far somebody sees in a level direction before an obstacle, in metres, up to a limit.</summary>
    public float MeasureSight(Vector3 viewer, Vector3 way, float most) =>
        Physics.Raycast(viewer with { Y = SightHeight }, way, out var hit, most, obstacles) ? hit.distance : most;

    /// <summary>Whether no obstacle stops a shot at a target's middle. The player and enemies don't count as obstacles.</summary>
    public bool IsShotFree(Vector3 muzzle, SceneObject target)
    {
        var middle = target.Get<Collider>()?.bounds.center ?? target.transform.position;
        float distance = Vector3.Distance(muzzle, middle);
        return !Physics.SphereCast(muzzle, Gunshot.Radius, UnitVector.FromTo(muzzle, middle), out var hit, distance,
            obstacles & Gunshot.Stops)
            || hit.sceneObject == target;
    }

    /// <summary>The number of living enemies whose middle is in range.</summary>
    public int GetEnemiesCountInRange(Vector3 origin, float range)
    {
        int count = 0;
        foreach (var info in _objs)
        {
            if (IsLivingEnemy(info) && IsMiddleWithin(info, origin, range))
                count++;
        }
        return count;
    }

    /// <summary>Kills all enemies whose middle is in range of an objective's bomb, in the player's name.</summary>
    public void KillAllEnemiesInRangeByObjectiveExplosion(Vector3 origin, float range)
    {
        var player = Fight.leader;
        foreach (var info in _objs.ToArray())
        {
            if (!IsLivingEnemy(info) || !IsMiddleWithin(info, origin, range))
                continue;
            var way = info.obj.transform.position - origin;
            var push = way == Vector3.Zero ? way : Vector3.Normalize(way);
            var health = info.healthHandler!;
            health.getHit(new Hit(health.getHealth())
                { from = player, push = push * Chance.Range(3f, 6f) + new Vector3(0, 2, 0), source = "GRENADE", isDeadly = true });
        }
    }

    private void Forget(Scene scene) => _objs.Clear();

    /// <summary>Empties a list and makes room for all objects, so that it never grows during a fight.</summary>
    private List<ObjectInfo> Cleared(List<ObjectInfo>? list)
    {
        if (list == null)
            return [];
        list.Clear();
        list.EnsureCapacity(_objs.Count);
        return list;
    }

    private static bool IsLivingEnemy(ObjectInfo info) =>
        info.obj.activeSelf && info.healthHandler is { type: HealthType.TYPE_HOSTILE } && info.isAlive;

    /// <summary>Whether an object touches a circle on the ground. Its height doesn't matter.</summary>
    private static bool IsInArea(ObjectInfo info, Vector3 position, float radius)
    {
        if (!info.obj.activeSelf)
            return false;
        var way = info.obj.transform.position - position;
        float reach = radius + info.colliderRadius;
        return way.X * way.X + way.Z * way.Z < reach * reach;
    }

    private static bool IsMiddleWithin(ObjectInfo info, Vector3 position, float range) =>
        Vector3.DistanceSquared(info.obj.transform.position, position) <= range * range;

    private static float AngleBetween(Vector3 ahead, Vector3 way) => MathF.Abs(Headings.Between(Headings.Of(ahead), Headings.Of(way)));

    /// <summary>Whether a level ray from knee height meets the object first.</summary>
    private static bool CanSee(ObjectInfo info, Vector3 position, float range, int mask)
    {
        var way = (info.collider?.bounds.center ?? info.obj.transform.position) - position;
        way.Y = 0;
        return way != Vector3.Zero
            && Physics.Raycast(position with { Y = SightHeight }, Vector3.Normalize(way), out var hit, range, mask)
            && hit.sceneObject == info.obj;
    }
}
