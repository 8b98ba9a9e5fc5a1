using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

public readonly record struct PackEnemy(EnemyIds EnemyId, int Count);

/// <summary>The elite of an objective and its guards.</summary>
public sealed record KillEliteEnemySpecificData(EnemyIds EliteId, params PackEnemy[] packEnemies)
{
    private const int MostKinds = 16, MostOfKind = 40;

    /// <summary>Writes the elite, the number of guard entries and the entries.</summary>
    public byte[] Write()
    {
        using var data = new MemoryStream();
        using var writer = new BinaryWriter(data);
        writer.Write((int)EliteId);
        writer.Write((byte)packEnemies.Length);
        foreach (var (id, count) in packEnemies)
        {
            writer.Write((int)id);
            writer.Write((byte)count);
        }
        return data.ToArray();
    }

    /// <summary>Reads what <see cref="Write"/> wrote. Throws if the data is invalid.</summary>
    public static KillEliteEnemySpecificData Read(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        var elite = Enemy();
        var pack = new PackEnemy[Number(MostKinds)];
        for (int i = 0; i < pack.Length; i++)
            pack[i] = new PackEnemy(Enemy(), Number(MostOfKind));
        return new(elite, pack);

        EnemyIds Enemy() => (EnemyIds)reader.ReadInt32() is var id && id != EnemyIds.ENEMY_NONE && Enum.IsDefined(id) ? id
            : throw new InvalidDataException($"There is no enemy {(int)id} to hunt.");

        int Number(int most) => reader.ReadByte() is var number && number <= most ? number
            : throw new InvalidDataException($"An elite can't have {number} guards or kinds of guards.");
    }
}

/// <summary>Kill an elite that waits at its place with its guards, or comes for the player with them.</summary>
public sealed class KillEliteEnemy : Objective, IEntity
{
    private const float PackRadius = 3, Room = 1.5f;

    /// <summary>
    /// The arrow disappears while the elite stands at least this many metres inside the picture. It returns when the elite is out of it.
    /// </summary>
    private const float Inside = 1.5f;

    /// <summary>Seconds after the giant's death in which only a few enemies come at a time.</summary>
    private const float QuietSeconds = 10;

    public KillEliteEnemySpecificData killEliteEnemySpecificData = new(EnemyIds.ENEMY_ZOMBIE_PLAIN);

    /// <summary>The elite and its guards come for the player, wherever he is, instead of waiting.</summary>
    public bool comesForPlayer;

    private static readonly Wait BetweenEnemies = Wait.Seconds(0.05f), BeforeNextSearch = Wait.Seconds(0.25f),
        BeforeNextTry = Wait.Seconds(5);

    private bool killedElite;
    private SceneObject? elite;

    private EnemyIds EliteId => killEliteEnemySpecificData.EliteId;
    private PackEnemy[] packEnemies => killEliteEnemySpecificData.packEnemies;

    public override Vector3 GetIndicatorDestinationPosition() => elite?.transform.position ?? transform.position;

    internal override SceneObject? soughtEnemy => elite;

    public byte[] SerializeEntityObject() => killEliteEnemySpecificData.Write();

    public void DeserializeEntityObject(byte[] serializedData) =>
        killEliteEnemySpecificData = KillEliteEnemySpecificData.Read(serializedData);

    protected override float updateObjectiveProgress() => killedElite ? 1 : 0;

    protected override void objectiveAwake()
    {
        EnemyConfig.Reserve(EliteId, 1);
        foreach (var (id, count) in packEnemies)
            EnemyConfig.Reserve(id, count);
    }

    protected override void objectiveStart()
    {
        MakePool(EliteId, 1);
        foreach (var (id, count) in packEnemies)
            MakePool(id, count);
        ObjectiveActivatedEvent += () => StartRoutine(Spawn());
    }

    protected override void objectiveUpdate()
    {
        if (elite == null || playerGameObject is not { } leader)
            return;
        ShouldShowIndicator = !PictureEdge.Encloses(leader.transform.position, elite.transform.position, ShouldShowIndicator ? -Inside : 0);
    }

    private IEnumerator<Wait?> Spawn()
    {
        while (comesForPlayer && !TryHide())
            yield return BeforeNextSearch; // it has no place of its own, and nobody would find it at the map's origin
        ShouldShowIndicator = true;
        var (giant, guard) = comesForPlayer ? (EnemyMode.EliteChase, EnemyMode.Chase) : (EnemyMode.Elite, EnemyMode.Normal);
        while ((elite = SpawnerUtils.SpawnEnemy(transform.position, EliteId, giant, shouldAttachSkull: true)) == null)
        {
            Debug.LogWarning("Could not spawn Elite in KillEliteEnemy Objective. Unable to finish mission. Check why.");
            yield return BeforeNextTry; // the pool may have room by then
        }
        elite.Get<HealthHandler>()!.addOnDeathCallback(_ =>
        {
            killedElite = true;
            LevelController.Instance?.pace.CalmDown(QuietSeconds);
        });
        StartRoutine(BringGuards(guard));
    }

    /// <summary>Moves to a free place just outside the picture, if there is one.</summary>
    private bool TryHide()
    {
        if (playerGameObject is not { } player
            || SpawnerUtils.GetHiddenSpawns(player.transform.position, Room) is not { Count: > 0 } places)
            return false;
        transform.position = places[0];
        return true;
    }

    private IEnumerator<Wait?> BringGuards(EnemyMode mode)
    {
        int left = packEnemies.Sum(static pack => pack.Count);
        while (left > 0)
        {
            List<Vector3> places = [.. SpawnerUtils.GetAvailableSpawns(transform.position, PackRadius, Room)];
            foreach (var (id, count) in packEnemies)
            {
                for (int i = 0; i < count && left > 0 && places.Count > 0; i++)
                {
                    int at = Chance.Range(0, places.Count);
                    if (SpawnerUtils.SpawnEnemy(places[at], id, mode) != null)
                        left--;
                    places.RemoveAt(at);
                    yield return BetweenEnemies;
                }
            }
            if (left > 0)
                yield return BeforeNextTry;
        }
    }

    private static void MakePool(EnemyIds id, int count)
    {
        if (EnemyConfig.getSpecs(id) is not { } record || EnemyConfig.PoolExists(record))
            return;
        record.poolSize = count;
        EnemyConfig.AddNewElementsToPool(record);
    }
}
