using Grimsquad.Combat;
using Grimsquad.Content.City;
using Grimsquad.Enemies;
using Grimsquad.Mapgen;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Content.Levels;

internal enum Terrain { Paved, Road, Square, Lawn, Water, Bridge, Closed }

/// <summary>Tells when enemies come. Objectives are counted from 0.</summary>
internal readonly record struct When(SpawnerActivation mode, int objective = 0, Vector2 place = default, float radius = 0)
{
    public static readonly When AtOnce = new(SpawnerActivation.Instant);
    public static When Begun(int objective) => new(SpawnerActivation.ObjectiveStarted, objective);
    public static When Done(int objective) => new(SpawnerActivation.ObjectiveCompleted, objective);
    public static When Near(float x, float z, float radius) => new(SpawnerActivation.CustomArea, place: new Vector2(x, z), radius: radius);
}

/// <summary>
/// A hand-made level as its author draws it. x is east and z north, in metres from the south-west corner; streets, grounds and houses use
/// tiles of 5 m. <see cref="LevelCompiler"/> adds the rest. Enemies are written as in "5W 2R" for five walkers and two runners: each kind has
/// its <see cref="EnemyKind.planLetter"/>, and G stands for giant runners. Mistakes end in a <see cref="LevelFault"/> that names the line.
/// </summary>
internal abstract class LevelPlan(int columns, int rows, DayTimeConfig time)
{
    public const int Tile = 5;

    public readonly record struct Placed(string piece, float x, float z, float heading, float scale);
    public readonly record struct Building(House house, int column, int row);
    public readonly record struct Entity(string name, float x, float z, float heading, byte[] settings);

    /// <summary>Used in place of a door: enemies appear all around the player, just outside the screen.</summary>
    private const char Around = 'O';

    private const char GiantRunner = 'G';

    /// <summary>Distance from the player, in metres, at which such enemies appear first.</summary>
    private const float Ring = 12;

    /// <summary>Factors that lengthen the pauses of a repeating wave. The last one stays.</summary>
    private static readonly float[] LongerPauses = [1.5f, 2.5f, 4];

    public readonly int columns = columns, rows = rows;
    public readonly DayTimeConfig time = time;
    public readonly Dictionary<(int column, int row), Terrain> ground = [];

    /// <summary>The direction of each road tile, 'x', 'z' or '+' for crossings, and which of its two lanes it is.</summary>
    public readonly Dictionary<(int column, int row), (char axis, int lane)> lanes = [];
    public readonly List<Building> houses = [];
    public readonly List<Placed> things = [];
    public readonly List<Entity> entities = [];

    /// <summary>In the order in which they have to be done.</summary>
    public readonly List<Entity> objectives = [];

    /// <summary>Circles that are kept free of automatically placed things.</summary>
    public readonly List<(Vector2 middle, float radius)> free = [];
    public int boxes { get; private set; }

    private readonly Dictionary<char, Vector2> _doors = [];

    /// <summary>Draws the town, then the mission in it.</summary>
    public void DrawAll()
    {
        DrawTown();
        Draw();
    }

    /// <summary>Draws the mission: its start, objectives and enemies.</summary>
    public abstract void Draw();

    /// <summary>Draws streets, houses and props.</summary>
    protected abstract void DrawTown();

    public Terrain TerrainAt(int column, int row) => ground.GetValueOrDefault((column, row));

    /// <summary>Adds a street, two tiles wide, along x or z. Without ends it runs across the whole map.</summary>
    protected void Street(char axis, int line, int from = -3, int to = 99)
    {
        for (int i = from; i <= Math.Min(to, (axis == 'x' ? columns : rows) + 2); i++)
        {
            for (int lane = 0; lane < 2; lane++)
            {
                var tile = axis == 'x' ? (i, line + lane) : (line + lane, i);
                lanes[tile] = lanes.TryGetValue(tile, out var known) && known.axis != axis ? ('+', 0) : (axis, lane);
                ground[tile] = Terrain.Road;
            }
        }
    }

    /// <summary>Sets the ground of a rectangle of tiles, both corners included. Closed ground is visible but out of reach.</summary>
    protected void Lay(Terrain kind, int column, int row, int toColumn, int toRow)
    {
        for (int x = column; x <= toColumn; x++)
        {
            for (int z = row; z <= toRow; z++)
            {
                ground[(x, z)] = kind;
                if (kind == Terrain.Square)
                    lanes.Remove((x, z));
            }
        }
    }

    /// <summary>Adds houses, each with the tile of its south-west corner.</summary>
    protected void Houses(params ReadOnlySpan<(string name, int column, int row)> row)
    {
        foreach (var (name, column, z) in row)
        {
            var added = new Building(LevelPieces.HouseOf(name), column, z);
            int size = added.house.tiles;
            foreach (var (other, x, y) in houses)
            {
                if (column < x + other.tiles && x < column + size && z < y + other.tiles && y < z + size)
                    throw new LevelFault($"{name} at {column}, {z} stands in {other.name}.");
            }
            for (int i = 0; i < size * size; i++)
            {
                if (TerrainAt(column + i % size, z + i / size) is var kind and (Terrain.Road or Terrain.Water or Terrain.Bridge))
                    throw new LevelFault($"{name} at {column}, {z} stands on a {kind}.");
            }
            houses.Add(added);
        }
    }

    protected void Put(Action<Draft> piece, float x, float z, float heading = 0, string? paint = null, float scale = 1) =>
        things.Add(new Placed(LevelPieces.Thing(piece, things.Count % 3, paint == null ? null : Color.Hex(paint)), x, z, heading, scale));

    protected void KeepFree(float x, float z, float radius) => free.Add((new Vector2(x, z), radius));

    /// <summary>Lets the player land here by parachute.</summary>
    protected void Start(float x, float z, float heading) =>
        entities.Add(new Entity(Level.PlayerSpawner, x, z, heading, PlayerSpawnerEntity.Write(default, default, isByParachute: true)));

    /// <summary>Lets the player start on foot, after the camera has shown him a place.</summary>
    protected void Start(float x, float z, float heading, (float x, float z) view)
    {
        var camera = LevelCompiler.ToWorld(view.x, view.z) + SquadLeader.CameraOffset;
        entities.Add(new Entity(Level.PlayerSpawner, x, z, heading,
            PlayerSpawnerEntity.Write(camera, new Vector3(40, 45, 0), isByParachute: false)));
    }

    /// <summary>Adds the next objective.</summary>
    protected void Objective(ObjectiveDataAsset objective, float x, float z, float room, float heading = 0, byte[]? settings = null)
    {
        objectives.Add(new Entity(objective.MainPrefab.name, x, z, heading, settings ?? []));
        KeepFree(x, z, room + 1);
    }

    protected void Box(float x, float z, float heading = 0)
    {
        boxes++;
        PutInTheOpen(LevelEntities.DropBox, x, z, heading);
    }

    /// <summary>Adds a crate full of ammunition that the player can break.</summary>
    protected void Supplies(float x, float z, float heading = 0) => PutInTheOpen(LevelEntities.Supplies, x, z, heading);

    /// <summary>Adds a box of ammunition that has to be carried to a helicopter.</summary>
    protected void Freight(float x, float z) => PutInTheOpen(LevelEntities.Ammunition, x, z, 0);

    /// <summary>Adds an open case with a weapon or gear to pick up.</summary>
    protected void Rockets(float x, float z, float heading = 0) => PutInTheOpen(LevelEntities.Rockets, x, z, heading);
    protected void Airstrike(float x, float z, float heading = 0) => PutInTheOpen(LevelEntities.Airstrike, x, z, heading);
    protected void Hammer(float x, float z, float heading = 0) => PutInTheOpen(LevelEntities.Hammer, x, z, heading);

    /// <summary>Adds a turret that fights for the player; within a power grid, only once the power is on.</summary>
    protected void BeamTurret(float x, float z, float heading = 0) => PutInTheOpen(LevelEntities.BeamTurret, x, z, heading);

    /// <summary>Adds an entity, and keeps automatically placed things away from it.</summary>
    private void PutInTheOpen(string name, float x, float z, float heading)
    {
        entities.Add(new Entity(name, x, z, heading, []));
        KeepFree(x, z, 1.5f);
    }

    /// <summary>Adds a gate that opens when the objective is done.</summary>
    protected void Gate(float x, float z, float heading, int objective) =>
        entities.Add(new Entity(LevelEntities.Gate, x, z, heading, [(byte)objective]));

    /// <summary>Turns off the lamps around a place until the objective is done.</summary>
    protected void Grid(float x, float z, byte radius, int objective) =>
        entities.Add(new Entity(LevelEntities.PowerGrid, x, z, 0, [(byte)objective, radius]));

    /// <summary>Adds a cellar hatch that falls shut when the first objective is done.</summary>
    protected void Hatch(float x, float z, float heading) => entities.Add(new Entity(LevelEntities.Hatch, x, z, heading, []));

    /// <summary>Adds a lamp that is lit while the player is near.</summary>
    protected void TowerLamp(float x, float z) => entities.Add(new Entity(LevelEntities.TowerLamp, x, z, 0, []));

    /// <summary>Adds a group of enemies that is there from the start.</summary>
    protected void Enemies(string who, float x, float z)
    {
        int placed = 0;
        foreach (var (id, count, _) in Read(who.Split(' ')))
        {
            for (int i = 0; i < count; i++, placed++)
            {
                var aside = Headings.ToDirection(placed * 140 + x * 7) * (placed == 0 ? 0 : 1.1f);
                entities.Add(new Entity(LevelEntities.NameOf(id), x + aside.X, z + aside.Z, 0, []));
            }
        }
    }

    /// <summary>Adds a place where enemies come in, out of the player's sight. Waves refer to it by its letter.</summary>
    protected void Door(char letter, float x, float z) => _doors[letter] = new Vector2(x, z);

    /// <summary>
    /// Adds waves such as "A 3W 1R / 9, B C 4W": three walkers and a runner come in at door A, and 9 seconds later four walkers each at
    /// doors B and C. The letter O stands for places all around the player. A wave that ends in "again" repeats with growing pauses, so
    /// that slow players are neither left alone nor overrun.
    /// </summary>
    protected void Waves(When when, string waves)
    {
        Dictionary<char, List<(float time, CustomWaveEnemy[] enemies, bool comesAgain)>> doors = [];
        float now = 0;
        foreach (string wave in waves.Split(", "))
        {
            string[] words = wave.Split(' ');
            int pause = Array.IndexOf(words, "/");
            bool comesAgain = words[^1] == "again";
            var enemies = Read(words[..(pause < 0 ? ^0 : pause)].Where(static word => word.Length > 1 && word != "again")).ToArray();
            foreach (string door in words.Where(static word => word.Length == 1 && char.IsUpper(word[0])))
            {
                if (!doors.TryAdd(door[0], [(now, enemies, comesAgain)]))
                    doors[door[0]].Add((now, enemies, comesAgain));
            }
            now += pause < 0 ? 0 : int.Parse(words[pause + 1]);
        }
        foreach (var (door, coming) in doors)
        {
            List<CustomWave> list = [];
            if (coming[0].time > 0)
                list.Add(new CustomWave([], coming[0].time));
            for (int i = 0; i < coming.Count; i++)
            {
                var (time, who, comesAgain) = coming[i];
                if (comesAgain)
                {
                    float pause = time - (i > 0 ? coming[i - 1].time : 0);
                    list.AddRange(LongerPauses.Select(longer => new CustomWave(who, pause * longer)));
                }
                list.Add(new CustomWave(who, i + 1 < coming.Count ? coming[i + 1].time - time : 0, comesAgain));
            }
            Spawner(door, when, new CustomMapSpawnerData { CustomWaves = [.. list] });
        }
    }

    /// <summary>Repeats a wave until the helicopter comes.</summary>
    protected void Stream(When when, char door, string who, float pause, int most)
    {
        var enemies = Read(who.Split(' ')).ToArray();
        Spawner(door, when, new CustomMapSpawnerData
        {
            EnemyChooseMode = EnemyChooseMode.LocalWeights, MaxEnemiesCount = most,
            WavesSettings = new WavesSettings(enemies.Sum(static entry => entry.EnemyCount), 0, pause),
            LocalWeightedEnemies = Array.ConvertAll(enemies,
                static entry => new Progression.WeightedEnemy(entry.EnemyId, entry.EnemyCount)),
        });
    }

    private void Spawner(char door, When when, CustomMapSpawnerData settings)
    {
        if (door == Around)
            settings = settings with { SpawnMode = SpawnMode.AroundPlayer, Radius = Ring };
        else if (!_doors.ContainsKey(door))
            throw new LevelFault($"There is no door {door}.");
        var place = _doors.GetValueOrDefault(door);
        entities.Add(new Entity(LevelEntities.Spawner, place.X, place.Y, 0, (settings with
        {
            ActivationMode = when.mode, ObjectiveIndex = when.objective, ActivationRadius = when.radius,
            CustomActivationPoint = when.radius > 0 ? when.place - place : default,
        }).Write()));
    }

    private static IEnumerable<CustomWaveEnemy> Read(IEnumerable<string> words)
    {
        foreach (string word in words)
        {
            char letter = word[^1];
            var id = letter == GiantRunner ? EnemyIds.ENEMY_ZOMBIE_RUNNER
                : Array.Find(Bestiary.All, kind => kind.planLetter == letter)?.first.id;
            yield return id is { } known && int.TryParse(word[..^1], out int count) && count > 0
                ? new CustomWaveEnemy(known, count, letter == GiantRunner ? EnemyMode.EliteChase : EnemyMode.Chase)
                : throw new LevelFault($"\"{word}\" is no group of enemies; \"3W\" is.");
        }
    }
}

/// <summary>A mistake in a level's plan, with the line that caused it.</summary>
internal sealed class LevelFault(string message) : Exception(message)
{
    public override string Message
    {
        get
        {
            var frames = new System.Diagnostics.StackTrace(this, fNeedFileInfo: true).GetFrames();
            var source = Array.Find(frames, static frame => frame.GetMethod()?.DeclaringType?.IsSubclassOf(typeof(LevelPlan)) == true);
            return source == null ? base.Message
                : $"{source.GetMethod()!.DeclaringType!.Name}, line {source.GetFileLineNumber()}: {base.Message}";
        }
    }
}
