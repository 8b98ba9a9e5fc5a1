using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>Events that change an area's defence halfway through.</summary>
internal static class Twists
{
    /// <summary>What changes in a long hold: something else in each chapter. Its title is that of missions which consist of it.</summary>
    public static (string title, Action<SceneObject, Objective> add) Of(Mission? mission, int chapter) => (chapter % 3) switch
    {
        0 when mission is { DayTimeConfig.IsNight: true } => ("ENCORE_BLACKOUT", Darkness),
        0 => ("ENCORE_HOLLOW", Cellar),
        1 => ("ENCORE_AWAY_GAME", Giant),
        _ => ("ENCORE_RUSH_HOUR", Gang),
    };

    /// <summary>Opens a hole inside the ring, from which more enemies come.</summary>
    public static void Cellar(SceneObject target, Objective objective)
    {
        var hole = target.AddChild("Hole", static hole =>
        {
            hole.SetActive(false);
            hole.transform.localPosition = new Vector3(0, 0, 6);
            hole.transform.localScale = new Vector3(1.4f, 1, 1.4f);
            // So that it can be seen in a crowd
            hole.Add<PointLight>(static glow =>
            {
                glow.color = Palette.Goo;
                glow.radius = 5;
                glow.intensity = 1.6f;
            });
        });
        Props.Cellar(hole);
        var mist = Props.Mist(hole);
        // The spawner is beside the hole, not below it, because the hole starts inactive.
        var stairs = target.AddChild("Stairs", static stairs => stairs.transform.localPosition = new Vector3(0, 0, 6))
            .Add<CustomMapSpawner>(static door => door.CustomMapSpawnerData = new()
            {
                ActivationMode = SpawnerActivation.CustomArea, Radius = 2.2f, MaxEnemiesCount = 24,
                EnemyChooseMode = EnemyChooseMode.GlobalWeights, WavesSettings = new(5, 0, 9),
            });
        Add(target, objective, "TURN_CELLAR", () =>
        {
            hole.SetActive(true);
            stairs.CustomMapSpawnerData = stairs.CustomMapSpawnerData with { ActivationMode = SpawnerActivation.Instant };
            VirtualCameraShake.Shake(3, 6, 0.5f);
        });
        objective.ObjectiveCompletedEvent += () =>
        {
            stairs.SetSpawnerActive(false);
            mist.TurnOffPortal();
        };
    }

    /// <summary>
    /// Turns off all lamps and windows; only fires and a searchlight are left. A pack of runners comes out of the dark at once.
    /// </summary>
    public static void Darkness(SceneObject target, Objective objective)
    {
        var pack = AddPack(target, EnemyIds.ENEMY_ZOMBIE_RUNNER, size: 3);
        Add(target, objective, "TURN_DARKNESS", () =>
        {
            List<PointLight> lamps = [];
            Scenes.FindAll(lamps);
            foreach (var lamp in lamps)
                lamp.enabled &= !lamp.needsPower;
            LevelController.Instance?.LightBy(DayTimes.PowerCut);
            pack();
        });
    }

    /// <summary>Brings a gang of punks, wherever the player is.</summary>
    public static void Gang(SceneObject target, Objective objective) =>
        Add(target, objective, "TURN_GANG", AddPack(target, EnemyIds.ENEMY_ZOMBIE_PUNK, size: 3));

    /// <summary>Brings a giant, wherever the player is.</summary>
    public static void Giant(SceneObject target, Objective objective) =>
        Add(target, objective, "TURN_GIANT", AddPack(target, EnemyIds.ENEMY_ZOMBIE_FOOTBALLER, size: 1, EnemyMode.EliteChase));

    /// <summary>Returns what sends a pack of enemies after the player from all sides.</summary>
    private static Action AddPack(SceneObject target, EnemyIds kind, int size, EnemyMode mode = EnemyMode.Chase)
    {
        var way = target.AddChild("Pack").Add<CustomMapSpawner>(spawner => spawner.CustomMapSpawnerData = new()
        {
            ActivationMode = SpawnerActivation.CustomArea, SpawnMode = SpawnMode.AroundPlayer, Radius = 13,
            CustomWaves = [new([new(kind, size, mode)], NextWaveDelay: 0)],
        });
        return () => way.CustomMapSpawnerData = way.CustomMapSpawnerData with { ActivationMode = SpawnerActivation.Instant };
    }

    private static void Add(SceneObject target, Objective objective, string message, Action come) => target.Add<Twist>(turn =>
    {
        (turn.objective, turn.messageId) = (objective, message);
        turn.Came += come;
    });
}
