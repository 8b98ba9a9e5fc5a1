using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Brings squad-mates into the mission, removes them, and keeps track of them.</summary>
public sealed partial class GhostController : Component
{
    /// <summary>Something that a squad-mate can have from a level on, and its weight in the draw.</summary>
    public readonly record struct Choice<T>(T id, int levelRequired, float weight);

    private const float ArrivalSeconds = 1, LeavingSeconds = 0.75f, TryPause = 0.05f, DefaultRadius = 7, DropHeight = 20, Room = 1;

    public List<Choice<WeaponIds>> weapons = [];
    public List<Choice<EquipmentIds>> skills = [];
    [ExternalOnly] public List<Choice<int>> armorTiers = [];

    /// <summary>Shown where a squad-mate appears or disappears.</summary>
    public Template? warpEffect;

    /// <summary>Creates an inactive copy of the leader with a weapon.</summary>
    public Func<WeaponIds, SceneObject> create = null!;

    /// <summary>Called for each squad-mate who has appeared.</summary>
    public Action<SceneObject>? spawned;

    private static GhostController? _instance;
    private readonly List<SceneObject> _spawnedGhostList = [];
    private WeaponSpecs? ghostWeaponSpecs;

    public static GhostController? Instance => _instance.IsAlive() ? _instance : null;

    public GhostController() => _instance = this;

    private static SceneObject? player => Fight.leader is { isDestroyed: false } alive ? alive : null;

    /// <summary>All squad-mates who haven't left, including the fallen.</summary>
    public IReadOnlyList<SceneObject> getSpawnedGhosts() => _spawnedGhostList;

    public List<SceneObject> getSpawnedGhosts(string ghostTag) => _spawnedGhostList.FindAll(ghost => TagOf(ghost) == ghostTag);

    /// <summary>Returns the first squad-mate with a tag.</summary>
    public SceneObject? FindMate(string ghostTag)
    {
        foreach (var ghost in _spawnedGhostList)
        {
            if (TagOf(ghost) == ghostTag)
                return ghost;
        }
        return null;
    }

    /// <summary>The weapon of the squad-mate who came last.</summary>
    [ExternalOnly] public WeaponSpecs? getGhostActiveWeapon() => ghostWeaponSpecs;

    /// <summary>Brings a squad-mate to somewhere around a place.</summary>
    /// <param name="weapon">His weapon; null draws one.</param>
    public void spawnGhost(string ghostTag, Vector3 spawnOrigin, float spawnRadius, float spawnDelay, string ghostName, int ghostLevel,
        WeaponIds? weapon = null)
    {
        if (player != null)
            StartRoutine(Spawn(ghostTag, spawnOrigin, spawnRadius, spawnDelay, ghostName, ghostLevel, weapon));
    }

    [ExternalOnly]
    public void spawnGhost(string ghostTag)
    {
        if (player is { } leader)
            spawnGhost(ghostTag, leader.transform.position, DefaultRadius, 0, "", 1);
    }

    /// <summary>Removes the first squad-mate with a tag, or all of them.</summary>
    public void withdrawGhost(string ghostTag, bool withdrawAll)
    {
        foreach (var ghost in getSpawnedGhosts(ghostTag))
        {
            var mind = ghost.Get<GhostMovementHandler>()!;
            mind.ghostTag = "";
            mind.deactivateGhost();
            warpEffect?.Create(ghost.transform.position);
            StartRoutine(destroyGhost(ghost, LeavingSeconds));
            if (!withdrawAll)
                return;
        }
    }

    public IEnumerator<Wait?> destroyGhost(SceneObject ghost, float delay)
    {
        yield return Wait.Seconds(delay);
        _spawnedGhostList.Remove(ghost);
        SceneObject.Destroy(ghost);
    }

    /// <summary>Kills the first living squad-mate with a tag.</summary>
    public void killGhost(string ghostTag) =>
        getSpawnedGhosts(ghostTag).Find(static ghost => !ghost.Get<HealthHandler>()!.isDead())?.Get<HealthHandler>()!.setHealth(0);

    public void setGoalObjective(string ghostTag, SceneObject? goalObjective)
    {
        foreach (var ghost in getSpawnedGhosts(ghostTag))
            ghost.Get<GhostMovementHandler>()!.setGoalObjective(goalObjective);
    }

    /// <summary>Returns free ground at a distance all around a place.</summary>
    public List<Vector3> getSpawns(Vector3 origin, float distance, float spawnedObjectRadius = Room)
    {
        List<Vector3> places = [];
        for (int heading = 0; heading < 360; heading += 15)
        {
            var above = origin + Headings.ToDirection(heading) * distance + new Vector3(0, DropHeight, 0);
            if (Physics.SphereCast(above, spawnedObjectRadius, -Vector3.UnitY, out var hit) && hit.sceneObject.layer == Layers.TerrainPlane
                && Navigation.TryNearest(hit.point, spawnedObjectRadius, out var ground))
                places.Add(ground);
        }
        return places;
    }

    /// <summary>Draws one of the choices that a level allows, by their weights; null if there is none.</summary>
    public static T? Pick<T>(IReadOnlyList<Choice<T>> choices, int ghostLevel) where T : struct
    {
        float total = 0;
        foreach (var choice in choices)
            total += choice.levelRequired <= ghostLevel ? choice.weight : 0;
        float left = Utils.random(total);
        foreach (var choice in choices)
        {
            if (choice.levelRequired > ghostLevel)
                continue;
            left -= choice.weight;
            if (left <= 0)
                return choice.id;
        }
        return null;
    }

    public WeaponIds pickRandomWeapon(int ghostLevel) => Pick(weapons, ghostLevel) ?? WeaponIds.ASSAULT_RIFLE;
    [ExternalOnly] public int pickRandomArmorTier(int ghostLevel) => Pick(armorTiers, ghostLevel) ?? 0;

    /// <summary>Draws different pieces of gear.</summary>
    public List<EquipmentIds> pickRandomSkills(int ghostLevel, int numberOfSkillsToPick)
    {
        List<EquipmentIds> picked = [];
        List<Choice<EquipmentIds>> left = [.. skills];
        // After the first one, choices without weight aren't drawn.
        while (picked.Count < numberOfSkillsToPick
            && (picked.Count == 0 || left.Exists(choice => choice.levelRequired <= ghostLevel && choice.weight > 0))
            && Pick(left, ghostLevel) is { } id)
        {
            picked.Add(id);
            left.RemoveAll(choice => choice.id == id);
        }
        return picked;
    }

    protected override void OnEnable()
    {
        LevelController.Instance?.EvacuationStartedAction += OnEvacuationStarted;
    }

    protected override void OnDisable()
    {
        LevelController.Instance?.EvacuationStartedAction -= OnEvacuationStarted;
    }

    protected override void OnDestroy()
    {
        if (_instance == this)
            _instance = null; // it would keep the whole level in memory
    }

    /// <summary>Null for a squad-mate who was on the helicopter when that was removed, before the next mission.</summary>
    private static string? TagOf(SceneObject ghost) => ghost.Get<GhostMovementHandler>()?.ghostTag;

    private IEnumerator<Wait?> Spawn(string ghostTag, Vector3 origin,
        float radius, float delay, string ghostName, int ghostLevel, WeaponIds? weapon)
    {
        yield return Wait.Seconds(delay);
        List<Vector3> places;
        while ((places = getSpawns(origin, radius)).Count == 0 && radius > 0)
            yield return Wait.Seconds(TryPause);
        var place = places.Count > 0 ? Chance.Pick(places) : origin;
        warpEffect?.Create(place);
        yield return Wait.Seconds(ArrivalSeconds);
        if (player == null || _isLeaving)
            yield break;

        ghostWeaponSpecs = WeaponConfig.getSpecs(weapon ?? pickRandomWeapon(ghostLevel))!;
        var ghost = create(ghostWeaponSpecs.id);
        ghost.name = $"PlayerGhost_{ghostName}";
        ghost.transform.position = place;
        var mind = ghost.Get<GhostMovementHandler>()!;
        mind.ghostTag = ghostTag;
        mind.setPlayer(player);
        mind.setGhostLevel(ghostLevel);
        ghost.SetActive(true);
        ghost.Get<PlayerShootingHandler>()!.equipWeapon(ghostWeaponSpecs);
        ghost.Get<PlayerController>()!.setPlayerName(ghostName);
        _spawnedGhostList.Add(ghost);
        spawned?.Invoke(ghost);
    }
}
