using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>Building blocks for objectives.</summary>
internal static class ObjectiveKit
{
    /// <summary>Experience for one objective, before the mission's difficulty.</summary>
    public const int BaseExperience = 400;

    private const int LineDashes = 28;

    /// <summary>Most enemies alive at a time. The pools of missions are sized for it.</summary>
    private const int MostAtOnce = 60;

    /// <summary>
    /// Creates an objective of the given type. It ends in the standard way unless <paramref name="addMore"/> binds another callback.
    /// </summary>
    public static ObjectiveDataAsset Make<T>(string name, int experience, Action<T> configure, Action<SceneObject, T>? addMore = null,
        bool isOptional = false) where T : Objective, new()
    {
        T Build(SceneObject target)
        {
            var objective = target.Add<T>();
            objective.objectiveGeneralData.ObjectiveName = name;
            objective.objectiveGeneralData.BaseObjectiveExp = experience;
            configure(objective);
            return objective;
        }

        return new(new Template(name, target =>
        {
            var objective = Build(target);
            addMore?.Invoke(target, objective);
            if (objective.objectiveCompletedCallback.bound.Count == 0)
                objective.objectiveCompletedCallback.Bind(objective.StandardEndObjectiveCallback);
        }), isOptional, _ =>
        {
            string description = "";
            SceneObject.Destroy(new SceneObject(name, target =>
            {
                target.SetActive(false); // only its name is needed
                description = Build(target).LocalizedObjectiveName;
            }));
            return description;
        });
    }

    /// <summary>
    /// Adds a waiting helicopter that has to be loaded. Its nose points at the camera, so that its hull only hides its own tail, and no
    /// fight.
    /// </summary>
    public static void AddHelicopter(SceneObject target, BringItemsToHeliArea delivery)
    {
        var helicopter = target.AddChild("Helicopter");
        helicopter.transform.localPosition = new Vector3(0.8f, 0, 0.8f);
        helicopter.transform.heading = 225;
        delivery.HeliAnimatorRef = Cast.Helicopter(helicopter, isWaiting: true);
        delivery.HeliCollider =
            helicopter.Add<BoxCollider>(static hull => (hull.center, hull.size) = (new Vector3(0, 1, 0.1f), new Vector3(2.2f, 2, 4.3f)));
        var tail = helicopter.AddChild("Tail");
        tail.layer = Layers.InvisibleCollider; // shots pass below it
        delivery.TailCollider =
            tail.Add<BoxCollider>(static tail => (tail.center, tail.size) = (new Vector3(0, 1, -4), new Vector3(1.6f, 2, 4.2f)));
    }

    /// <summary>Draws the area's ring, and shows its name and progress above the ring's far side, clear of the messages below.</summary>
    public static void MarkArea(SceneObject target, AreaObjective area)
    {
        AddLine(target, area);
        area.ingameTextHandler = target.Add<IngameTextHandler>();
        target.AddChild("Circle").Add<ObjectiveCircle>();
        AreaBanner.Add(area);
    }

    public static void AddLine(SceneObject target, AreaObjective area) =>
        area.lineRenderer = target.Add<GroundRing>(static ring => (ring.dashes, ring.hasEdge) = (LineDashes, true));

    /// <summary>Draws a circle around an objective that has a place but no area, until it is done.</summary>
    public static void MarkPlace(SceneObject target, Objective objective) => target.AddChild("Circle", ring =>
    {
        var line = ring.Add<GroundRing>(static line =>
        {
            line.dashes = LineDashes;
            line.hasEdge = line.stepsBack = true;
            line.color = Color.White.WithAlpha(0.4f);
            line.shine = 0.12f;
        });
        var circle = ring.Add<ObjectiveCircle>(circle => circle.line = line);
        circle.SetEnableCircle(false);
        objective.ObjectiveActivatedEvent += () =>
        {
            circle.SetActiveColor(objective.ObjectiveColor);
            circle.SetEnableCircle(true);
        };
        objective.ObjectiveCompletedEvent += () => circle.Shrink(0);
    });

    /// <summary>Goods that are packed while the player stays near them, then fly away by balloon.</summary>
    public static ObjectiveDataAsset Pack(string name, float radius, float seconds, Action<MeshBuilder> goods,
        Action<SceneObject, Objective>? addMore = null, float perKill = 0) => Make<CaptureAreaPackStuff>(name, BaseExperience,
        area =>
        {
            area.areaSpecificData.AreaRadius = radius;
            area.captureAreaSpecificData.CaptureTime = seconds;
            area.captureAreaSpecificData.SecondsPerKill = perKill;
        },
        (target, area) =>
        {
            MarkArea(target, area);
            Props.Pack(target, area, goods);
            area.objectiveCompletedCallback.Bind(area.PackStuffEndCallback);
            area.objectiveCompletedCallback.Bind(area.StandardEndObjectiveCallback);
            addMore?.Invoke(target, area);
        });

    /// <summary>A bomb that explodes when enough enemies have been lured to it.</summary>
    public static ObjectiveDataAsset Lure(Action<SceneObject, Objective>? addEnemies = null) => Make<GatherHorde>("OBJECTIVE_LURE",
        BaseExperience,
        static bomb =>
        {
            bomb.areaSpecificData.AreaRadius = 8;
            bomb.EnemiesToGather = 9;
            bomb.objectiveGeneralData.IsWave = true;
        },
        (target, bomb) =>
        {
            MarkArea(target, bomb);
            bomb.Bomb = Props.Bomb(target);
            addEnemies?.Invoke(target, bomb);
        });

    /// <summary>The mission's last objective: hold the landing zone until the helicopter arrives.</summary>
    public static ObjectiveDataAsset Land(float seconds, Action<SceneObject, Objective>? addMore = null,
        string name = "OBJECTIVE_LANDING_ZONE") => Make<CaptureAreaEvacuate>(name, BaseExperience,
        area =>
        {
            area.areaSpecificData.AreaRadius = 7;
            area.captureAreaSpecificData.CaptureTime = seconds;
            area.isEvacuateObjective = true;
        },
        (target, area) =>
        {
            MarkArea(target, area);
            area.linkedStateObjects = [MarkPad(target)];
            area.helicopterAudioSource = Rescue.Sound(target);
            area.objectiveCompletedCallback.Bind(area.EvacuateEndCallback);
            addMore?.Invoke(target, area);
        });

    /// <summary>A generator that rolls to its destination while somebody stays near it.</summary>
    public static ObjectiveDataAsset Roll(string name, Action<SceneObject, Convoy>? addMore = null) => Make<Convoy>(name, BaseExperience,
        static convoy =>
        {
            convoy.areaSpecificData.AreaRadius = 8;
            convoy.objectiveGeneralData.SuppressCoinsSpawnOnCompletion = true;
        },
        (target, convoy) =>
        {
            MarkArea(target, convoy);
            Props.Generator(target);
            target.Add<MoneyTins>(static paid => paid.tin = Props.CashTin);
            target.Add<Agent>(static wheels =>
            {
                wheels.speed = 0;
                wheels.acceleration = 6;
                wheels.radius = 1.2f;
                wheels.turnSpeed = 90;
            });
            addMore?.Invoke(target, convoy);
        });

    /// <summary>Marks the landing pad with an eight-sided line, a pulsing circle, and smoke while somebody waits there.</summary>
    private static SceneObject MarkPad(SceneObject target) => target.AddChild("Pad", static pad =>
    {
        const float Height = 0.09f, Size = 2.6f, Edge = 3.9f; // the smoke rises beside the pad, so that it hides no fight
        var paint = Palette.Squad.WithAlpha(0.4f); // fainter than the area's own line, which the player has to heed
        pad.SetActive(false);
        pad.transform.localPosition = new Vector3(0, Height, 0);
        pad.Add<LineRenderer>(static line => line.isFlat = true);
        pad.Add<ProceduralOutline>(line =>
        {
            line.color = paint;
            line.Thickness = 0.16f;
            line.DistortionFunction = static corner => new Vector3(corner.X, 0, corner.Y);
            for (int i = 0; i < 8; i++)
                line.Points.Add(new Vector2(MathF.Cos((i + 0.5f) * MathF.Tau / 8), MathF.Sin((i + 0.5f) * MathF.Tau / 8)) * Size);
        });
        LevelController.Instance?.growingSigns.Add(pad.transform);
        var smoke = pad.AddChild("Smoke", static smoke =>
        {
            smoke.SetActive(false);
            smoke.transform.localPosition = new Vector3(Edge, 0, -Edge);
            smoke.transform.localRotation = Headings.ToRotation(-90, 0, 0);
            smoke.Add<ParticleEmitter>(static puffs =>
            {
                Effects.Burst(puffs, ParticleShape.Puff, 0, Gradient.Fading(Palette.Squad.WithAlpha(0.8f), 0.15f), size: (0.16f, 0.26f),
                    speed: (0.9f, 1.4f), spread: 12, lifetime: (1.6f, 2.6f), growth: 3.2f, gravity: -0.02f, spin: 40);
                puffs.rate = 14;
                puffs.most = 40;
                puffs.isLooping = true;
                puffs.radius = 0.08f;
            });
        });
        pad.AddChild("Signal", signal =>
        {
            signal.layer = Layers.ColliderPlayerOnly;
            signal.Add<BoxCollider>(static box =>
            {
                box.isTrigger = true;
                box.center = Vector3.UnitY;
                box.size = new Vector3(9, 2, 9);
            });
            signal.Add<ActivateObjectOnTrigger>(trigger => trigger.TargetObject = smoke);
        });
        pad.AddChild("Breath", breath =>
        {
            var ring = breath.Add<ProceduralRing>(ring =>
            {
                ring.color = paint;
                ring.Radius = 1.2f;
                ring.Thickness = 0.1f;
            });
            Tween.Float(1.2f, 2, 1.4f, ring.updateRadius).SetLoops(Tween.Forever, yoyo: true).SetTarget(ring);
            breath.Add<FadeAtDanger>();
        });
        pad.Add<FadeAtDanger>();
    });

    /// <summary>
    /// Fades a line of the landing pad while a danger is marked there, and while it may still burn, so that the player sees which ground
    /// is safe.
    /// </summary>
    private sealed class FadeAtDanger : Component
    {
        private const float Room = 3, Left = 0.15f, FadeSeconds = 0.25f;

        private float _share = 1, _fadedUntil;
        private LineRenderer _line = null!;
        private Color _color;

        protected override void Start()
        {
            _line = Get<LineRenderer>()!;
            _color = _line.color.At(0);
        }

        protected override void LateUpdate()
        {
            if (GroundSigns.FindWarning(transform.position, Room) != null)
                _fadedUntil = Time.now + Thrown.BurnSeconds;
            _share = Motion.Approach(_share, Time.now < _fadedUntil ? Left : 1, FadeSeconds);
            _line.color = _color.WithAlpha(_color.a * _share);
        }
    }

    /// <summary>
    /// Sends waves of enemies that guard the objective's place. The first waits there, and the others start when the player begins with it;
    /// <paramref name="interval"/> is in seconds.
    /// </summary>
    /// <param name="waves">How many come in all.</param>
    public static void Guard(SceneObject target, Objective objective, int wave, int waves, float interval) =>
        target.Add<ObjectiveEnemySpawner>(spawner =>
        {
            (spawner.objective, spawner.waves) = (objective, waves);
            spawner.spawnerSettings = new() { MaxEnemiesCount = MostAtOnce, EnemiesPerWaveCount = wave, WaveInterval = interval };
        });

    /// <summary>A swarm with skulls over its heads: guards around a place, then further waves that chase the player.</summary>
    /// <param name="kinds">Kinds of enemies in the swarm; without any, the mission's usual mix.</param>
    public static ObjectiveDataAsset MarkedSwarm(string name, int wave, params WeightedEnemy[] kinds) =>
        Make<DestroySwarm>(name, BaseExperience,
            static swarm => (swarm.areaSpecificData.AreaRadius, swarm.objectiveGeneralData.IsWave) = (7, true),
            (target, swarm) =>
            {
                MarkArea(target, swarm);
                Guard(target, swarm, wave, waves: 3, interval: 5);
                swarm.spawner = target.Get<ObjectiveEnemySpawner>()!;
                (swarm.spawner.shouldAttachSkull, swarm.spawner.kinds) = (true, kinds);
            });

    /// <summary>
    /// Sends waves of enemies after the player, wherever he is, for as long as the objective is active. Only objectives that need no enemies
    /// may have a limited number of waves.
    /// </summary>
    /// <param name="waves">How many come in all.</param>
    public static void Hunt(SceneObject target, Objective objective, int wave, float interval, int waves = int.MaxValue) =>
        // The spawner follows the player, the objective stays
        target.AddChild("Hunters", hunters => hunters.Add<ObjectivePlayerEnemySpawner>(spawner =>
        {
            spawner.objective = objective;
            spawner.waves = waves - 1; // beside the first
            spawner.respawnRadius = 15;
            if (objective is not KillObjective) // there, the player waits for them
                spawner.respite = 4;
            spawner.spawnerSettings = new() { MaxEnemiesCount = MostAtOnce, EnemiesPerWaveCount = wave, WaveInterval = interval };
        }));
}
