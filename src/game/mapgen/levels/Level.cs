using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Progression;
using Grimsquad.Utility;

namespace Grimsquad.Mapgen;

/// <summary>
/// A hand-made level. Its file is read and checked completely before anything is built. Pieces and entities are named by their
/// paths among the game's resources.
/// </summary>
public sealed class Level : Component
{
    public const float TILE_WIDTH = 5, TILE_HEIGHT = 5;

    /// <summary>The entity that marks the player's start.</summary>
    public const string PlayerSpawner = "Ent_PlayerSpawner";

    /// <summary>The tag of buildings. They stay separate while everything else is merged.</summary>
    public const string BuildingTag = "DC";

    /// <summary>Size of the ground that is merged into one mesh, in metres.</summary>
    private const int CellWidth = 9, CellHeight = 7;

    private const string GroundPiece = "Obj_Generic_Ground_Flat_01";

    /// <summary>Name of the object that marks a level as being edited.</summary>
    private const string Editor = "LevelEditor";

    /// <summary>The file of the level that is being edited.</summary>
    public static string workingLevel => $"{Folders.data}/working_level";

    /// <summary>The position of levels in the world.</summary>
    public static readonly Vector3 Origin = new(0, 0, 500);

    private readonly record struct EnemySpawnInfo(EnemyIds enemyId, Vector3 spawnPosition, bool isElite);

    private readonly List<EnemySpawnInfo> _enemiesToSpawn = [];
    private readonly DoubleKeyDictionary<int, int, SceneObject> _cells = new();

    /// <summary>The mission's own enemies, who replace those of the file.</summary>
    private (WeightedEnemy[] kinds, EnemyMix mix)? _missionEnemies;

    /// <summary>The corner of the first merged cell, in whole metres of the world.</summary>
    private Vector2Int _corner;
    private SceneObject _merged = null!, _buildings = null!, _entities = null!;

    /// <summary>Where the player starts.</summary>
    public Transform start => transform.FindDeepChild(PlayerSpawner)!;

    /// <summary>
    /// Reads a level: one of the game's own by its name, or a file if the path contains a "/". If it can't be played, an <see
    /// cref="InvalidDataException"/> or an <see cref="IOException"/> tells why.
    /// </summary>
    public static LevelData LoadLevelData(string levelFilePath)
    {
        var file = new ByteBuffer();
        if (levelFilePath.Contains('/'))
            file.LoadBuffer(levelFilePath);
        else
            file.LoadBufferFromAsset(levelFilePath);
        var data = LevelData.Read(file);
        Check(data);
        return data;
    }

    /// <summary>The objectives of a level, in the order in which they have to be done. The file has the last one first.</summary>
    public static IEnumerable<ObjectiveDataAsset> FindObjectives(string levelFilePath)
    {
        var data = LoadLevelData(levelFilePath);
        return data.entities.Select(entity => Resources.Load<LevelEntity>(data.entityPrefabFilenames[entity.entityId])!.objective)
            .OfType<ObjectiveDataAsset>().Reverse();
    }

    /// <summary>Number of supply boxes in one of the game's own levels. 0 without a level.</summary>
    [ExternalOnly] public static int GetCampaignDropBoxesCount(string levelFilePath) => CampaignMissionConfig.CountBoxes(levelFilePath);

    /// <summary>Makes the next mission use the level that is being edited.</summary>
    public static void Edit() => new SceneObject(Editor).SurviveScenes();

    /// <summary>If a level is being edited, it replaces the mission that was set up.</summary>
    public static void TakeFromEditor(GameData game)
    {
        if (Scenes.Find(Editor) is not { } editor)
            return;
        SceneObject.Destroy(editor);
        game.ChooseLevel(new CampaignMissionConfig { levelFilename = workingLevel }, Math.Max(game.missions.highest, 0));
    }

    /// <summary>Builds a level in the running scene, and gives its objectives to the mission.</summary>
    public static Level LoadLevel(LevelData data, LevelController controller)
    {
        var level = new SceneObject("LevelContainer", static container => container.transform.localPosition = Origin,
            controller.sceneObject).Add<Level>();
        level.Build(data, controller.run!.mission);
        level.InitLevelObjectives(controller);
        return level;
    }

    /// <summary>Sets the height of the ground. Returns the number of pieces moved, which is 0 once they are merged.</summary>
    public int MoveGround(float height)
    {
        int moved = 0;
        foreach (var cell in _merged.transform)
        {
            foreach (var piece in cell)
            {
                if (piece.sceneObject.name != GroundPiece)
                    continue;
                piece.localPosition = piece.localPosition with { Y = height };
                piece.sceneObject.SetActive(false); // static objects are drawn again when they are switched on
                piece.sceneObject.SetActive(true);
                moved++;
            }
        }
        return moved;
    }

    /// <summary>Spawns the file's enemies in the second frame, when their pools exist.</summary>
    protected override void Start() => StartRoutine(SpawnEnemies());

    private IEnumerator<Wait?> SpawnEnemies()
    {
        yield return null;
        foreach (var (id, position, isElite) in _enemiesToSpawn)
            SpawnerUtils.SpawnEnemy(position, id, isElite ? EnemyMode.Elite : EnemyMode.Normal);
    }

    private void Build(LevelData data, Mission mission)
    {
        if (mission is { BringsOwnDead: true, EasyModeWeights: var kinds })
            _missionEnemies = (kinds, EnemyMix.Of(kinds));
        _corner = CornerOf(data);
        _merged = sceneObject.AddChild("ContainersToMerge", static merged => merged.Add<NotWalkable>()); // only floors are walkable
        _buildings = sceneObject.AddChild("Buildings");
        _entities = sceneObject.AddChild("Entities");
        for (int z = 0; z < data.tiles.GetLength(1); z++)
        {
            for (int x = 0; x < data.tiles.GetLength(0); x++)
            {
                var tile = data.tiles[x, z];
                if (tile.tileId < 1)
                    continue;
                Merge(Resources.Load<Template>(data.tilePrefabFilenames[tile.tileId - 1])!, data.PlaceOf(x, z),
                    Headings.ToRotation(LevelData.AngleFromInt8(tile.rotation)), Vector3.One, GroundPiece);
            }
        }
        foreach (var piece in data.objects)
        {
            string name = data.objectPrefabFilenames[piece.objectId];
            if (name == "" || piece.scale.X * piece.scale.Y * piece.scale.Z == 0)
                continue; // invisible
            var turn = Headings.ToRotation(LevelData.AngleFromInt8(piece.rotationX), LevelData.AngleFromInt8(piece.rotationY),
                LevelData.AngleFromInt8(piece.rotationZ));
            Merge(Resources.Load<Template>(name)!, piece.position, turn, piece.scale);
        }
        foreach (var entity in data.entities)
            AddEntity(data.entityPrefabFilenames[entity.entityId], entity);
    }

    /// <summary>The smallest x and z of all pieces.</summary>
    private static Vector2Int CornerOf(LevelData data)
    {
        var corner = new Vector2Int(int.MaxValue, int.MaxValue);
        for (int x = 0; x < data.tiles.GetLength(0); x++)
        {
            for (int z = 0; z < data.tiles.GetLength(1); z++)
            {
                if (data.tiles[x, z].tileId >= 1)
                    corner = Vector2Int.Min(corner, ToWhole(data.PlaceOf(x, z)));
            }
        }
        foreach (var piece in data.objects)
        {
            if (data.objectPrefabFilenames[piece.objectId] != "")
                corner = Vector2Int.Min(corner, ToWhole(piece.position));
        }
        return corner;
    }

    private static Vector2Int ToWhole(Vector3 place) => new((int)(place.X + Origin.X), (int)(place.Z + Origin.Z));

    /// <summary>Adds a piece to the cell in which it is merged with its neighbours. Buildings stay separate.</summary>
    private void Merge(Template template, Vector3 place, Quaternion turn, Vector3 scale, string? name = null)
    {
        var (x, z) = (place.X + Origin.X - _corner.x, place.Z + Origin.Z - _corner.y);
        var (column, row) = ((int)(x - 1) / CellWidth, (int)(z - 1) / CellHeight);
        if (!_cells.ContainsKey(column, row))
            _cells[column, row] = _merged.AddChild($"MergedContainer{column}_{row}", static added => added.Add<MeshCombine>());
        template.Create(place, turn, _cells[column, row], piece =>
        {
            piece.transform.localScale = scale;
            piece.name = name ?? template.name;
            if (piece.tag == BuildingTag)
                piece.transform.SetParent(_buildings.transform);
        });
    }

    private void AddEntity(string name, LevelData.LevelEntity entity)
    {
        var kind = Resources.Load<LevelEntity>(name)!;
        var place = new Vector3(entity.positionX, 0, entity.positionZ);
        if (kind.enemyId != EnemyIds.ENEMY_NONE)
        {
            bool isElite = name.Contains("Elite");
            var id = !isElite && _missionEnemies is { } own ? own.kinds[own.mix.Take()].EnemyId : kind.enemyId;
            _enemiesToSpawn.Add(new EnemySpawnInfo(id, place + _entities.transform.position, isElite));
            EnemyConfig.Reserve(id, 1);
            return;
        }
        kind.template.Create(place, Headings.ToRotation(LevelData.AngleFromInt8(entity.rotationY)), _entities, added =>
        {
            added.name = name;
            if (entity.serializedData.Length > 0)
                added.Get<IEntity>()?.DeserializeEntityObject(entity.serializedData);
        });
    }

    /// <summary>Gives the file's objectives to the mission, from the last to the first. Each depends on the one before it.</summary>
    private void InitLevelObjectives(LevelController controller)
    {
        List<Objective> found = [];
        sceneObject.GetAllInChildren(found);
        found.Reverse();
        var mission = controller.run!.mission;
        mission.ObjectivesData =
            [.. found.Select(static objective => new ObjectiveData(new ObjectiveDataAsset(objective.sceneObject.template!)))];
        mission.ObjectivesDependencies =
            [.. Enumerable.Range(1, found.Count - 1).Select(static child => new ObjectiveDependency(child - 1, child))];
        for (int i = 0; i < found.Count; i++)
            mission.ObjectivesData[i].CreateObjective(controller, found[i].sceneObject);
    }

    /// <summary>Checks everything that the level uses. Table entries that it doesn't use may be missing.</summary>
    private static void Check(LevelData data)
    {
        var pieces = data.tiles.Cast<LevelData.LevelTile>().Where(static tile => tile.tileId >= 1)
            .Select(tile => data.tilePrefabFilenames[tile.tileId - 1])
            .Concat(data.objects.Select(piece => data.objectPrefabFilenames[piece.objectId]).Where(static name => name != ""));
        foreach (string name in pieces.Distinct())
        {
            if (Resources.Load<Template>(name) == null)
                throw new InvalidDataException($"The level needs the piece \"{name}\", which isn't there.");
        }
        bool hasStart = false, hasObjective = false;
        foreach (var entity in data.entities)
        {
            string name = data.entityPrefabFilenames[entity.entityId];
            var kind = Resources.Load<LevelEntity>(name)
                ?? throw new InvalidDataException($"The level needs the entity \"{name}\", which isn't there.");
            hasStart |= name == PlayerSpawner;
            hasObjective |= kind.objective != null;
            if (entity.serializedData.Length > 0)
                kind.check?.Invoke(entity.serializedData);
        }
        if (!hasStart || !hasObjective)
            throw new InvalidDataException($"The level has no {(hasStart ? "objective" : "place to start")}.");
    }
}
