using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Enemies;

/// <summary>
/// Populates a generated city. Kinds and places are drawn at the start. Each enemy is in play while the player is near, keeps its wounds
/// when left behind and never returns once killed.
/// </summary>
public sealed class CityEnemySpawner : Component
{
    private const int MostTries = 100;
    private const float Margin = 0.15f, LeastDistanceSquared = 6;

    private const float SpawnRadius = 3, SpawnRoom = 2;

    /// <summary>The largest distance in metres from an enemy's place to where it appears.</summary>
    private const float Spread = 1.25f * SpawnRadius;

    /// <summary>Seconds before an enemy without a free place tries again.</summary>
    private const float RetryPause = 0.5f;

    /// <summary>No enemy appears within this many metres of the player's landing place.</summary>
    private const float LandingRoom = 12;

    /// <summary>The playable area by x and z. It must be set before the spawner starts.</summary>
    public Rect area;

    /// <summary>The size of an area as a share of the map's width and height.</summary>
    [SetOutside] public float mapDivisionFactor = 0.2f;

    [SetOutside] public int perAreaMonsterCount = 3;
    [SetOutside] public float distanceWhereWeActivateEnemy = 30;

    private readonly List<EnemyInfo> enemiesInfo = [];

    private static GameData game => GameData.Instance;

    private int areasPerSide => (int)MathF.Ceiling(1 / mapDivisionFactor);

    public int GetMaxEnemiesCount() => areasPerSide * areasPerSide * perAreaMonsterCount;

    protected override void Awake()
    {
        if (!game.run.kind.hasResidents || game.missions.highest < 0 || game.run.levelFilePath != "")
            enabled = false;
    }

    protected override void Start()
    {
        var weights = game.run.mission?.EasyModeWeights ?? [];
        if (weights.Length == 0)
            return;
        var mix = EnemyMix.Of(weights);

        int width = (int)(area.width * mapDivisionFactor), height = (int)(area.height * mapDivisionFactor);
        for (int i = 0; i < areasPerSide; i++)
        {
            for (int j = 0; j < areasPerSide; j++)
                Populate(new Rect(area.x + width * i, area.y + height * j, width, height), weights, mix);
        }
    }

    protected override void Update()
    {
        if (Fight.leader is not { } player)
            return;
        var place = new Vector2(player.transform.position.X, player.transform.position.Z);
        foreach (var info in enemiesInfo)
        {
            if (!info.EnemySpawned && !info.EnemyKilled && Time.now >= info.nextTry
                && Vector2.DistanceSquared(info.RootPosition, place) <= distanceWhereWeActivateEnemy * distanceWhereWeActivateEnemy)
                TrySpawn(info);
        }
    }

    /// <summary>Draws the enemies of a part of the map. There are fewer if it has no room for all.</summary>
    private void Populate(Rect part, WeightedEnemy[] kinds, EnemyMix mix)
    {
        int first = enemiesInfo.Count;
        for (int i = 0; i < perAreaMonsterCount; i++)
        {
            if (FindRoot(part, first) is not { } root)
                return;
            enemiesInfo.Add(new EnemyInfo(kinds[mix.Take()].EnemyId, root));
        }
    }

    /// <summary>Finds a walkable place in a part of the map, away from the places already taken; null if there is none.</summary>
    /// <param name="first">Index of the part's first enemy.</param>
    private Vector2? FindRoot(Rect part, int first)
    {
        for (int i = 0; i < MostTries; i++)
        {
            float x = Chance.Range(part.x + Margin * part.width, part.right - Margin * part.width);
            float z = Chance.Range(part.y + Margin * part.height, part.top - Margin * part.height);
            if (!IsTaken(new Vector2(x, z), first)
                && Navigation.TryNearest(new Vector3(x, 0, z), (part.width + part.height) / 2, out var found) && !IsAtLanding(found))
                return new Vector2(found.X, found.Z);
        }
        return null;
    }

    private bool IsAtLanding(Vector3 place) => Fight.leader is { } player
        && Vector3.Distance(player.transform.position with { Y = 0 }, place with { Y = 0 }) < LandingRoom + Spread;

    private bool IsTaken(Vector2 place, int first)
    {
        for (int i = first; i < enemiesInfo.Count; i++)
        {
            if (Vector2.DistanceSquared(enemiesInfo[i].RootPosition, place) < LeastDistanceSquared)
                return true;
        }
        return false;
    }

    private void TrySpawn(EnemyInfo info)
    {
        info.nextTry = Time.now + RetryPause;
        var places = SpawnerUtils.GetAvailableSpawns(new Vector3(info.RootPosition.X, 0, info.RootPosition.Y), SpawnRadius, SpawnRoom);
        if (places.Count == 0 || SpawnerUtils.SpawnEnemy(places[0], info.EnemyId, killIfFarFromPlayer: true) is not { } enemy)
            return;
        info.Enter(enemy.Get<HealthHandler>()!);
        var watcher = enemy.Get<SpawnedEnemyHandler>()!;
        watcher.enemyInfo = info;
        watcher.OnEnemyDespawn += static left => left!.Leave();
    }
}
