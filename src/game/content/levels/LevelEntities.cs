using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Mapgen;
using Grimsquad.Missions;

namespace Grimsquad.Content.Levels;

/// <summary>What the entities of hand-made levels are, by the names that their files use.</summary>
internal static class LevelEntities
{
    public const string Floor = "Ent_Floor", Wall = "Ent_Wall", Spawner = "Ent_Spawner", DropBox = "Ent_DropBox";

    public static void Register()
    {
        Add(Level.PlayerSpawner, static data => PlayerSpawnerEntity.Read(data), static start =>
        {
            start.AddChild("View", static view => view.Add<CameraRig>());
            start.Add<PlayerSpawnerEntity>();
        });
        Add(Floor, static data => FloorColliderEntity.Read(data), static floor =>
        {
            (floor.tag, floor.layer) = ("Floor", Layers.TerrainPlane);
            floor.Add<LevelPiece>();
            AddBox(floor, top: 0, height: 50);
        });
        Add(Wall, static data => FloorColliderEntity.Read(data), static wall =>
        {
            wall.layer = Layers.InvisibleCollider;
            AddBox(wall, top: 4, height: 4);
        });
        Add(Spawner, static data => CustomMapSpawnerData.Read(data), static spawner => spawner.Add<CustomMapSpawner>());
        Resources.Add(DropBox, static () => new LevelEntity(City.Districts.OldTown.CampaignDropBox!));
        foreach (var objective in LevelObjectives.All)
            Resources.Add(objective.name, () => new LevelEntity(objective, isObjective: true));
        foreach (var record in EnemyTable.Records())
            Resources.Add(NameOf(record.id), () => new LevelEntity(Resources.Load<Template>(record.resourcePath)!, enemyId: record.id));
    }

    public static string NameOf(EnemyIds id) => $"Ent_{id}";

    private static void AddBox(SceneObject owner, float top, float height)
    {
        owner.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, top - height / 2, 0), new Vector3(1, height, 1)));
        owner.Add<FloorColliderEntity>();
    }

    private static void Add(string name, Action<byte[]> check, Action<SceneObject> build)
    {
        var entity = new LevelEntity(new Template(name, build), check);
        Resources.Add(name, () => entity);
    }
}
