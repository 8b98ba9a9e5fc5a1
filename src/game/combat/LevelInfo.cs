namespace Grimsquad.Combat;

/// <summary>
/// Knows every live object of the scene that can be hurt, and answers who is near, who is ahead, and whom to attack.
/// Lists that are handed in are cleared and filled. There is one for the whole run.
/// </summary>
public sealed class LevelInfo : Component
{
    private const float CombatDistance = 12;
    private const float SightHeight = 0.5f;

    private static LevelInfo? instance;

    private readonly List<ObjectInfo> _objs = [];
    private int _defaultMask, _playerExcludedMask;

    /// <summary>None before the first has woken.</summary>
    public static LevelInfo? Instance => instance.IsAlive() ? instance : null;

    // Whoever starts may register, so it is there before anybody starts.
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

    /// <summary>Takes an object in. One that is known already only has its size measured again.</summary>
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

    public int indexOfObject(SceneObject obj)
    {
        for (int i = 0; i < _objs.Count; i++)
        {
            if (_objs[i].obj == obj)
                return i;
        }
        return -1;
    }

    /// <summary>Sends everybody but the player away, at the end of a mission; by the setting <c>Squad.StaysToTheEnd</c>, his squad stays with him.</summary>
    public void cleanup()
    {
        var fight = Fight.Instance;
        for (int i = _objs.Count - 1; i >= 0; i--)
        {
            if (_objs[i].obj is { isDestroyed: false } obj && obj != fight?.player)
                obj.SetActive(false);
        }
    }

    /// <summary>Whether an enemy near the player has a target. In live events there is always a fight.</summary>
    public bool isInCombat()
    {
        if (GameData.Instance.MissionKind.isAllFight)
            return true;
        if (Fight.Instance?.player is not { } player)
            return false;
        foreach (var info in _objs)
        {
            if (info.obj.activeSelf && info.healthHandler is { type: HealthType.TYPE_HOSTILE } && info.attackHandler?.GetTarget() != null
                && IsWithin(info, player.transform.position, CombatDistance, isOpen: true))
                return true;
        }
        return false;
    }

    /// <summary>All within a circle on the ground, whatever their height.</summary>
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

    /// <summary>The same without the dead.</summary>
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

    /// <summary>The living of one side.</summary>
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

    /// <summary>All ahead of somebody who have health. The angle counts to either side.</summary>
    public List<ObjectInfo> GetObjectsInConeWithHealthHandler(Transform start, float maxAngle, float maxDistance)
    {
        List<ObjectInfo> found = [];
        foreach (var info in _objs)
        {
            if (info.obj.activeSelf && info.healthHandler != null
                && IsWithin(info, start.position, maxDistance + info.colliderRadius)
                && AngleBetween(start.forward, info.obj.transform.position - start.position) <= maxAngle)
                found.Add(info);
        }
        return found;
    }

    public SceneObject? findClosestPriorityAdjusted(Vector3 position, HealthType type) =>
        findClosestPriorityAdjusted(position, false, type, float.MaxValue);

    /// <summary>The best target for an attacker. A point of priority is worth a metre.</summary>
    public SceneObject? findClosestPriorityAdjusted(Vector3 position, bool requireLoS, HealthType type, float maxRange, Vector3? forward = null, float maxAngle = 180, bool usePlayerExcludingMask = false)
    {
        var (best, bestScore, bestDistance) = ((SceneObject?)null, float.MinValue, float.MaxValue);
        foreach (var info in _objs)
        {
            if (!info.obj.activeSelf || info.healthHandler?.type != type || info.healthHandler.isObjective || info.healthHandler.isDead())
                continue;
            int priority = info.attackTarget?.defaultPriority ?? 0;
            if (priority < 0)
                continue;
            var way = info.obj.transform.position - position;
            float distance = way.Length() - info.colliderRadius, score = priority - distance;
            if (score < bestScore || distance >= maxRange || (distance >= bestDistance && score <= bestScore))
                continue;
            if (forward is { } ahead && maxAngle < 180 && AngleBetween(ahead, way) > maxAngle)
                continue;
            if (requireLoS && !CanSee(info, position, maxRange, usePlayerExcludingMask ? _playerExcludedMask : _defaultMask))
                continue;
            (best, bestScore, bestDistance) = (info.obj, score, distance);
        }
        return best;
    }

    public int GetEnemiesCountInRange(Vector3 origin, float range)
    {
        int count = 0;
        foreach (var info in _objs)
        {
            if (IsLivingEnemy(info) && IsWithin(info, origin, range))
                count++;
        }
        return count;
    }

    /// <summary>Kills all enemies around an objective's bomb, in the player's name.</summary>
    public void KillAllEnemiesInRangeByObjectiveExplosion(Vector3 origin, float range)
    {
        var player = Fight.Instance?.player;
        foreach (var info in _objs.ToArray())
        {
            if (!IsLivingEnemy(info) || !IsWithin(info, origin, range))
                continue;
            var way = info.obj.transform.position - origin;
            var push = way == Vector3.Zero ? way : Vector3.Normalize(way);
            var health = info.healthHandler!;
            float deadly = health.isGiant ? health.getMaxHealth() : health.getHealth(); // a giant bears anything less
            health.getHit(push * Chance.Range(3f, 6f) + new Vector3(0, 2, 0), deadly, DamageType.TYPE_DEFAULT, player, false, "GRENADE", WeaponIds.NOT_SET);
        }
    }

    private void Forget(Scene scene) => _objs.Clear();

    /// <summary>It has room for everybody, so that it never grows in the middle of a fight.</summary>
    private List<ObjectInfo> Cleared(List<ObjectInfo>? list)
    {
        if (list == null)
            return [];
        list.Clear();
        list.EnsureCapacity(_objs.Count);
        return list;
    }

    private static bool IsLivingEnemy(ObjectInfo info) => info.obj.activeSelf && info.healthHandler is { type: HealthType.TYPE_HOSTILE } && info.isAlive;

    private static bool IsInArea(ObjectInfo info, Vector3 position, float radius)
    {
        if (!info.obj.activeSelf)
            return false;
        var way = info.obj.transform.position - position;
        float reach = radius + info.colliderRadius;
        return way.X * way.X + way.Z * way.Z < reach * reach;
    }

    private static bool IsWithin(ObjectInfo info, Vector3 position, float range, bool isOpen = false)
    {
        float distance = Vector3.DistanceSquared(info.obj.transform.position, position);
        return isOpen ? distance < range * range : distance <= range * range;
    }

    private static float AngleBetween(Vector3 ahead, Vector3 way) => MathF.Abs(Headings.Between(Headings.Of(ahead), Headings.Of(way)));

    /// <summary>Whether a level look from knee height meets the object before anything else.</summary>
    private static bool CanSee(ObjectInfo info, Vector3 position, float range, int mask)
    {
        var way = (info.collider?.bounds.center ?? info.obj.transform.position) - position;
        way.Y = 0;
        return way != Vector3.Zero
            && Physics.Raycast(position with { Y = SightHeight }, Vector3.Normalize(way), out var hit, range, mask)
            && hit.sceneObject == info.obj;
    }
}
