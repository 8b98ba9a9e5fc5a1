/*
 * Registers factories for the entities that level plans name. LevelPlan writes each name with a
 * few bytes of settings, and the factory behind it yields a LevelEntity: a template with, where
 * needed, a reader for those bytes. Register handles the fixed entities first, then walks
 * LevelObjectives.All and EnemyTable for the rest. Entities that go through Add are made at once
 * and shared; the others are made when their factory runs.
 */
using Grimsquad.Combat;
using Grimsquad.Mapgen;
using Grimsquad.Missions;

namespace Grimsquad.Content.Levels;

/// <summary>Registers the entities of hand-made levels under the names that level files use.</summary>
internal static class LevelEntities
{
    /// <summary>
    /// LevelPlan stores these strings in its entities and Register uses the same constants, so a
    /// changed value leaves level files already written with an unregistered name.
    /// </summary>
    public const string Floor = "Ent_Floor", Wall = "Ent_Wall", Spawner = "Ent_Spawner", DropBox = "Ent_DropBox", Gate = "Ent_Gate",
        Hatch = "Ent_Hatch", TowerLamp = "Ent_TowerLamp", Supplies = "Ent_Supplies", PowerGrid = "Ent_PowerGrid", Rockets = "Ent_Rockets",
        BeamTurret = "Ent_BeamTurret", Airstrike = "Ent_Airstrike", Hammer = "Ent_Hammer", Ammunition = "Ent_Ammunition";

    public static void Register()
    {
        Add(Level.PlayerSpawner, static data => PlayerSpawnerEntity.Read(data), static start =>
        {
            start.AddChild("View", static view => view.Add<CameraRig>(static shot => shot.isFilm = true));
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
        Add(Gate, static data => GateEntity.Read(data), static gate =>
        {
            var motor = Cast.FloodGate(gate);
            gate.Add<GateEntity>(entity =>
            {
                entity.AnimatorRef = motor;
                entity.AnimationTriggerName = "Open";
                entity.AnimationStartDelay = 0.6f;
                // The barrier is 10.8 wide and reaches from the ground to 4 high. It starts
                // disabled, so it blocks nobody until something enables it.
                entity.barrier = gate.Add<BoxCollider>(static box =>
                {
                    box.center = new Vector3(0, 2, 0);
                    box.size = new Vector3(10.8f, 4, 1);
                    box.enabled = false;
                });
                entity.RedLightParent = AddLamp(gate, Palette.Brick, isOn: true);
                entity.GreenLightParent = AddLamp(gate, Color.Hex("4FD08A"), isOn: false);
            });
        });
        // In an expression the bare name PowerGrid means the string constant of this class, so the
        // reader needs its namespace. A type argument looks up types only, so the short name works
        // there.
        Add(PowerGrid, static data => Mapgen.PowerGrid.Read(data), static grid => grid.Add<PowerGrid>());
        Add(Hatch, null, static hatch =>
        {
            const float Half = 0.8f, Length = 1.4f, Rim = 0.1f;
            Props.Add(hatch, "Hole", Vector3.Zero, static hole =>
            {
                hole.Ground(-Half, 0, Half, Length, 0.06f, Palette.Ink);
                foreach (int side in BodyBuilder.Sides)
                    hole.Box(side * Half, 0, -Rim, side * (Half + Rim), Rim, Length + Rim, Palette.Paving);
                hole.Box(-Half, 0, -Rim, Half, Rim, 0, Palette.Paving);
                hole.Box(-Half, 0, Length, Half, Rim, Length + Rim, Palette.Paving);
            });
            // The lid's boxes begin at its own z = 0, so a turn swings it about that edge like a
            // hinge. Raised by Rim, it lies on top of the frame when shut.
            var lid = Props.Add(hatch, "Lid", new Vector3(0, Rim, 0), static lid =>
            {
                lid.Box(-Half, 0, 0, Half, 0.1f, Length, Palette.Wood, bevel: 0.03f, hasBottom: true);
                lid.Box(-0.15f, 0.1f, 1.1f, 0.15f, 0.16f, 1.2f, Palette.DarkMetal);
            });
            lid.transform.localRotation = Headings.ToRotation(-105, 0, 0);
            lid.Add<HatchCloser>();
            // Nobody walks over the hole, but shots pass.
            hatch.AddChild("Edge", static edge =>
            {
                edge.layer = Layers.InvisibleCollider;
                // The box covers hole and frame together: 1.8 wide, 2 high and 1.6 long, from z =
                // -0.1 to 1.5.
                edge.Add<BoxCollider>(static box =>
                    (box.center, box.size) = (new Vector3(0, 1, Length / 2), new Vector3(2 * (Half + Rim), 2, Length + 2 * Rim)));
            });
        });
        Add(TowerLamp, null, static lamp =>
        {
            lamp.layer = Layers.IgnoreRaycast;
            lamp.Add<BoxCollider>(static box =>
            {
                box.isTrigger = true;
                box.center = Vector3.UnitY;
                box.size = new Vector3(9, 2, 9);
            });
            // The light starts inactive and is handed to the trigger, whose box reaches 4.5 to
            // each side of the lamp.
            lamp.Add<ActivateObjectOnTrigger>(trigger => trigger.TargetObject = AddLamp(lamp, Palette.Lamp, isOn: false));
        });
        Resources.Add(Supplies, static () => new LevelEntity(Pickups.Supplies));
        Resources.Add(Rockets, static () => new LevelEntity(Armoury.Rockets));
        Resources.Add(BeamTurret, static () => new LevelEntity(Armoury.BeamTurret));
        Resources.Add(Airstrike, static () => new LevelEntity(Armoury.Airstrike));
        Resources.Add(Hammer, static () => new LevelEntity(Armoury.Hammer));
        // Scale and Freight go on the child, so the entity's root stays unscaled. The template is
        // made once, outside the factory that uses it.
        var ammunition = new Template(Ammunition, static box => Props.Ammunition.Create(parent: box, configure: static goods =>
        {
            goods.transform.localScale = new Vector3(1.7f);
            goods.Add<Freight>();
        }));
        Resources.Add(Ammunition, () => new LevelEntity(ammunition));
        Resources.Add(DropBox, static () => new LevelEntity(City.Districts.OldTown.CampaignDropBox!));
        foreach (var (objective, read) in LevelObjectives.All)
            Resources.Add(objective.MainPrefab.name, () => new LevelEntity(objective.MainPrefab, read, objective));
        foreach (var record in EnemyTable.Records())
            Resources.Add(NameOf(record.id), () => new LevelEntity(record.template!, enemyId: record.id));
    }

    /// <summary>
    /// ENEMY_ZOMBIE_RUNNER becomes "Ent_ENEMY_ZOMBIE_RUNNER". Register and LevelPlan.Enemies both
    /// call this, so renaming an enum member renames the entity in both.
    /// </summary>
    public static string NameOf(EnemyIds id) => $"Ent_{id}";

    private static SceneObject AddLamp(SceneObject owner, Color color, bool isOn) => owner.AddChild("Lamp", lamp =>
    {
        lamp.transform.localPosition = new Vector3(0, 3.4f, -1);
        lamp.Add<PointLight>(light =>
        {
            light.color = color;
            light.radius = 9;
            light.intensity = 2.5f;
        });
        lamp.SetActive(isOn);
    });

    /// <summary>
    /// The centre lies half the height below the top: the floor's 0 and 50 give a box from -50 to
    /// 0, the wall's 4 and 4 one from 0 to 4.
    /// </summary>
    private static void AddBox(SceneObject owner, float top, float height)
    {
        owner.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, top - height / 2, 0), new Vector3(1, height, 1)));
        owner.Add<FloorColliderEntity>();
    }

    /// <summary>
    /// Each call of the factory returns this one entity. A null check suits entities such as Hatch
    /// and TowerLamp, for which LevelPlan writes empty settings.
    /// </summary>
    private static void Add(string name, Action<byte[]>? check, Action<SceneObject> build)
    {
        var entity = new LevelEntity(new Template(name, build), check);
        Resources.Add(name, () => entity);
    }
}
