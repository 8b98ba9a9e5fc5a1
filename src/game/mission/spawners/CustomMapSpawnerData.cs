using Grimsquad.Enemies;
using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>Which enemies come: the mission's mix, a mix of the spawner's own, or listed waves.</summary>
public enum EnemyChooseMode : byte { GlobalWeights, LocalWeights, CustomWaves }

public enum SpawnMode : byte { AroundPlayer, AroundPoint }

/// <summary>When a spawner activates: as the player comes near, at once, or when an objective is completed, started or opened.</summary>
public enum SpawnerActivation : byte { CustomArea, Instant, ObjectiveCompleted, ObjectiveStarted, ObjectiveActivated }

/// <param name="WavesCount">0 or less means endless.</param>
/// <param name="WavesInterval">Seconds from the end of a wave to the next.</param>
public readonly record struct WavesSettings(int EnemiesPerWave, int WavesCount, float WavesInterval);

public readonly record struct CustomWaveEnemy(EnemyIds EnemyId, int EnemyCount, EnemyMode EnemyMode = EnemyMode.Chase);

/// <param name="IsLoopable">Repeats after all waves have come.</param>
public sealed record CustomWave(CustomWaveEnemy[] CustomWaveEnemies, float NextWaveDelay, bool IsLoopable = false);

/// <summary>The settings of a <see cref="CustomMapSpawner"/>, as level files store them.</summary>
public sealed record CustomMapSpawnerData
{
    private static readonly CustomMapSpawnerData Plain = new();

    /// <summary>The most enemies in play at once.</summary>
    public int MaxEnemiesCount { get; init; } = 60;
    public bool shouldAttachSkull { get; init; }
    public bool killIfFarFromPlayer { get; init; }
    public EnemyChooseMode EnemyChooseMode { get; init; } = EnemyChooseMode.CustomWaves;
    public WavesSettings WavesSettings { get; init; }
    public WeightedEnemy[] LocalWeightedEnemies { get; init; } = [];
    public CustomWave[] CustomWaves { get; init; } = [];

    public SpawnMode SpawnMode { get; init; } = SpawnMode.AroundPoint;

    /// <summary>The radius in metres of the arc on which enemies appear. The arc extends from its start angle to both sides.</summary>
    public float Radius { get; init; } = 2;

    /// <summary>Offset by x and z.</summary>
    public Vector2 SpawningOffset { get; init; }
    public float Deviation { get; init; } = 1;

    /// <summary>
    /// Alternates between the places farthest from the start angle and those nearest to it, instead of choosing at random.
    /// </summary>
    public bool FavourAngle { get; init; }
    public float FavouredAngle { get; init; }

    /// <summary>The used share of the circle, from 0 to 1.</summary>
    public float AngleUsePercent { get; init; } = 1;
    public float AngleStep { get; init; } = 30;

    /// <summary>Whether the level says from which sides enemies come. Otherwise those around the player come from where he doesn't look.</summary>
    internal bool hasSides => FavourAngle || (Deviation, FavouredAngle, AngleUsePercent, AngleStep)
        != (Plain.Deviation, Plain.FavouredAngle, Plain.AngleUsePercent, Plain.AngleStep);

    public SpawnerActivation ActivationMode { get; init; } = SpawnerActivation.Instant;
    public float ActivationRadius { get; init; }

    /// <summary>Offset from the spawner by x and z.</summary>
    public Vector2 CustomActivationPoint { get; init; }

    /// <summary>The objective's index in the mission's list, limited to the last one.</summary>
    public int ObjectiveIndex { get; init; }

    /// <summary>
    /// Copies the settings with waves twice as large, made of other kinds. Giants stay, because an objective may ask for them.
    /// </summary>
    public CustomMapSpawnerData MadeOf(WeightedEnemy[] kinds)
    {
        const int Larger = 2;
        var mix = EnemyMix.Of(kinds);
        return this with
        {
            LocalWeightedEnemies = kinds,
            CustomWaves = Array.ConvertAll(CustomWaves,
                wave => wave with { CustomWaveEnemies = [.. wave.CustomWaveEnemies.SelectMany(Replace)] }),
        };

        IEnumerable<CustomWaveEnemy> Replace(CustomWaveEnemy group) => group.EnemyMode is EnemyMode.Elite or EnemyMode.EliteChase ? [group]
            : Enumerable.Range(0, group.EnemyCount * Larger).Select(_ => mix.Take()).ToArray().GroupBy(static kind => kind)
                .Select(same => new CustomWaveEnemy(kinds[same.Key].EnemyId, same.Count(), group.EnemyMode));
    }

    /// <summary>Writes the fields in the order above. Lists start with their length.</summary>
    public byte[] Write()
    {
        using var data = new MemoryStream();
        using var writer = new BinaryWriter(data);
        writer.Write(MaxEnemiesCount);
        writer.Write(shouldAttachSkull);
        writer.Write(killIfFarFromPlayer);
        writer.Write((byte)EnemyChooseMode);
        writer.Write(WavesSettings.EnemiesPerWave);
        writer.Write(WavesSettings.WavesCount);
        writer.Write(WavesSettings.WavesInterval);
        writer.Write(LocalWeightedEnemies.Length);
        foreach (var (id, weight, isElite) in LocalWeightedEnemies)
        {
            writer.Write((int)id);
            writer.Write(weight);
            writer.Write(isElite);
        }
        writer.Write(CustomWaves.Length);
        foreach (var (enemies, delay, isLoopable) in CustomWaves)
        {
            writer.Write(enemies.Length);
            foreach (var (id, count, mode) in enemies)
            {
                writer.Write((int)id);
                writer.Write(count);
                writer.Write((byte)mode);
            }
            writer.Write(delay);
            writer.Write(isLoopable);
        }
        writer.Write((byte)SpawnMode);
        writer.Write(Radius);
        writer.Write(SpawningOffset.X);
        writer.Write(SpawningOffset.Y);
        writer.Write(Deviation);
        writer.Write(FavourAngle);
        writer.Write(FavouredAngle);
        writer.Write(AngleUsePercent);
        writer.Write(AngleStep);
        writer.Write((byte)ActivationMode);
        writer.Write(ActivationRadius);
        writer.Write(CustomActivationPoint.X);
        writer.Write(CustomActivationPoint.Y);
        writer.Write(ObjectiveIndex);
        return data.ToArray();
    }

    /// <summary>Reads what <see cref="Write"/> wrote. Throws if a value is out of range.</summary>
    public static CustomMapSpawnerData Read(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        return new CustomMapSpawnerData
        {
            MaxEnemiesCount = Count(),
            shouldAttachSkull = reader.ReadBoolean(),
            killIfFarFromPlayer = reader.ReadBoolean(),
            EnemyChooseMode = Kind<EnemyChooseMode>(reader.ReadByte()),
            WavesSettings = new WavesSettings(Count(), Count(-200), Number(0, 10000)),
            LocalWeightedEnemies = List(() => new WeightedEnemy(Enemy(), Number(0.0001f, 10000), reader.ReadBoolean())),
            CustomWaves = List(() => new CustomWave(List(() => new CustomWaveEnemy(Enemy(), Count(), Kind<EnemyMode>(reader.ReadByte()))),
                Number(0, 10000), reader.ReadBoolean())),
            SpawnMode = Kind<SpawnMode>(reader.ReadByte()),
            Radius = Number(0, 100),
            SpawningOffset = new Vector2(Number(-1000, 1000), Number(-1000, 1000)),
            Deviation = Number(0, 3),
            FavourAngle = reader.ReadBoolean(),
            FavouredAngle = Number(-360, 360),
            AngleUsePercent = Number(0, 1),
            AngleStep = Number(1, 360),
            ActivationMode = Kind<SpawnerActivation>(reader.ReadByte()),
            ActivationRadius = Number(0, 1000),
            CustomActivationPoint = new Vector2(Number(-1000, 1000), Number(-1000, 1000)),
            ObjectiveIndex = Count(-200),
        };

        int Count(int least = 0) => (int)InRange(reader.ReadInt32(), least, 200);
        float Number(float least, float most) => InRange(reader.ReadSingle(), least, most);

        EnemyIds Enemy()
        {
            var id = Kind<EnemyIds>(reader.ReadInt32());
            return id != EnemyIds.ENEMY_NONE ? id : throw Unfit(id);
        }

        T[] List<T>(Func<T> read)
        {
            var list = new T[Count()];
            for (int i = 0; i < list.Length; i++)
                list[i] = read();
            return list;
        }

        static T Kind<T>(int number) where T : struct, Enum
        {
            var kind = (T)Enum.ToObject(typeof(T), number);
            return Enum.IsDefined(kind) ? kind : throw Unfit(kind);
        }

        static float InRange(float number, float least, float most) => number >= least && number <= most ? number : throw Unfit(number);

        static InvalidDataException Unfit(object value) => new($"The settings of a spawner can't have {value} where it stands.");
    }
}
