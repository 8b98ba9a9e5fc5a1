/*
 * Shows effects on a grid of labelled stands and rebuilds all of them at a fixed interval. Build
 * sets up camera, floor and level once and adds this component, whose Start calls Begin. Begin
 * destroys the last round, runs the builder of each entry in Stands on a fresh object and
 * schedules itself again. Builders keep nothing between rounds: what they create hangs below their
 * stand and goes with it. Delayed steps inside a stand must therefore come before the round ends.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Content.City;
using Grimsquad.Content.Gear;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Trials;

/// <summary>Effects and small helper components, each on a stand of its own. They restart every few seconds.</summary>
internal sealed class EffectsScene : Component
{
    /// <summary>
    /// An odd number, so that the integer half in Begin puts the middle column at x = 0.
    /// </summary>
    private const int Columns = 5;
    /// <summary>
    /// Round is in seconds and must stay longer than the latest step of a stand, the mist's end
    /// after 5. Apart is the distance between columns.
    /// </summary>
    private const float Round = 7, Apart = 4.2f;

    private static readonly Color Magic = Color.Hex("B07CE8"), Gold = Color.Hex("FFC95E");

    /// <summary>
    /// The order decides the place on the grid, and the name becomes both the object's name and its
    /// label. A new effect needs a method that takes its stand, and an entry here.
    /// </summary>
    private static readonly (string name, Action<SceneObject> build)[] Stands =
    [
        ("Cellar", Cellar), ("Fire", Fire), ("Beacon", Beacon),
        ("Pickup", Pickup), ("Left behind", LeftBehind), ("Gathered", Gathered),
        ("Ring", Ring), ("Outline", Outline), ("Ball", Ball),
        ("Wind", Wind), ("Current", Current), ("Water", Water), ("Patrol", Patrol), ("Watch", Watch),
        ("Drill", Drill), ("Veil", Veil), ("Horizon", Horizon),
    ];

    /// <summary>
    /// A square 0.2 wide and 0.04 thick, which Ball hands to its SphereMaker as the piece to
    /// repeat.
    /// </summary>
    private static readonly Template Tile = new("Tile", static tile =>
    {
        var shape = new MeshBuilder();
        shape.Box(-0.1f, -0.1f, -0.02f, 0.1f, 0.1f, 0.02f, Palette.Squad);
        var mesh = shape.Build();
        tile.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
    });

    /// <summary>
    /// Parent of all stands of the current round, so destroying it clears the stage. It is null
    /// until the first Begin.
    /// </summary>
    private SceneObject? _round;

    public static void Build()
    {
        Tables.Create();
        _ = new SceneObject("Main Camera", static camera =>
        {
            camera.transform.localPosition = new Vector3(0, 24, -23);
            camera.transform.LookAt(new Vector3(0, 0.4f, 0.6f));
            camera.Add<Camera>(static lens => lens.fieldOfView = 32);
        });
        _ = new SceneObject("Floor", static floor => floor.Add<MeshRenderer>(static renderer =>
        {
            var shape = new MeshBuilder();
            shape.Box(-20, -0.2f, -15, 20, 0, 15, Palette.DarkAsphalt);
            renderer.mesh = shape.Build();
        }));
        // The level object doubles as the player. Nothing here moves it from the origin, so
        // effects that measure from the player measure from the middle of the stage.
        _ = new SceneObject("Level", static level => level.Add<LevelController>(controller => controller.player = level));
        _ = new SceneObject("Effects", static stage => stage.Add<EffectsScene>());
    }

    protected override void Start() => Begin();

    private void Begin()
    {
        // The first call passes null, so Destroy has to accept that.
        SceneObject.Destroy(_round);
        _round = sceneObject.AddChild("Round", round =>
        {
            for (int i = 0; i < Stands.Length; i++)
            {
                var (name, build) = Stands[i];
                // Fills rows from the back to the front; i / Columns is an integer division and
                // gives the row. Stand 7 is in column 2 and row 1: x = (2 - 2) * 4.2 = 0 and z = 8
                // - 4.6 = 3.4. The 17 stands make three full rows and one of two.
                var place = new Vector3((i % Columns - Columns / 2) * Apart, 0, 8 - i / Columns * 4.6f);
                round.AddChild(name, stand =>
                {
                    // Must precede build: Ring adds to this position, and LeftBehind reads the
                    // walker's world position to find its goal.
                    stand.transform.localPosition = place;
                    build(stand);
                    stand.AddChild("Name", label =>
                    {
                        label.transform.localPosition = new Vector3(0, 0.3f, -1.7f);
                        label.Add<WorldText>(text => (text.text, text.height) = (name, 0.3f));
                        label.Add<Billboarder>();
                    });
                });
            }
        });
        // Scheduled on this component and not on the round, which the next Begin destroys.
        CallLater(Round, Begin);
    }

    private static void Cellar(SceneObject stand)
    {
        Props.Cellar(stand);
        var mist = Props.Mist(stand);
        // Leaves the last two of the seven seconds to see the mist go.
        mist.CallLater(5, mist.TurnOffPortal);
    }

    private static void Fire(SceneObject stand) => Fires.Add(stand, new Vector3(0, 0.3f, 0));

    private static void Beacon(SceneObject stand) => GearParts.Beacon.Create(parent: stand).Get<ItemBeacon>()!.init(6);

    private static void Pickup(SceneObject stand)
    {
        var crate = stand.AddChild("Crate", static crate => Cast.SupplyCrate(crate));
        var effect = stand.Add<PickupObjectiveEffect>(effect => effect.objectsThatShouldBeAffected = [crate]);
        // The second's delay shows the crate untouched before the effect plays on it.
        effect.CallLater(1, effect.Play);
    }

    /// <summary>The dust stays where the walker appeared. The ring follows the walker at a fixed height.</summary>
    private static void LeftBehind(SceneObject stand)
    {
        var walker = stand.AddChild("Walker", body =>
        {
            Cast.Soldier(body, (CharacterIds)0, isLeader: false);
            // Puffs returns the dust switched off; the handler gets it as its wrapper and plays it
            // on request.
            var dust = Puffs(body, "Dust", Palette.Cream, burst: 16, rate: 0);
            body.Add<SpawnParticleHandler>(spawn => spawn.ParticleWrapper = dust);
        });
        // Played before the walk begins, so the dust belongs to the starting point.
        walker.Get<SpawnParticleHandler>()!.PlaySpawnParticle();
        // Walks 1.5 to the side in 4 seconds, which leaves time in the round to see the dust and
        // the ring apart.
        walker.transform.TweenPosition(walker.transform.position + new Vector3(1.5f, 0, 0), 4);
        stand.AddChild("Shine", shine =>
        {
            shine.Add<GroundRing>(static ring => ring.color = Palette.Squad);
            shine.Add<FollowObjectPosition>(follow => follow.TargetTransform = walker.transform);
            // The floor's top is at 0, so this height keeps the ring just clear of it, whatever
            // the walker's own height.
            shine.Add<KeepVerticalPosition>(static height => height.TargetYPosition = 0.05f);
        });
    }

    /// <summary>Particles that are switched on late, and a crate that outlives its parent.</summary>
    private static void Gathered(SceneObject stand)
    {
        var late = Puffs(stand, "Late", Magic, burst: 10, rate: 0);
        // The particles come switched off from Puffs and are enabled after 2 seconds.
        stand.Add<EnableDisableOtherObjects>(others => (others.ObjectsToEnable, others.EnableTimeDelay) = ([late], 2));
        stand.AddChild("Short-lived", carrier =>
        {
            carrier.AddChild("Crate", static crate => Cast.SupplyCrate(crate));
            // The carrier goes after 3 seconds. The stand is named as the parent to take over the
            // crate, which then stays until the round ends.
            carrier.Add<TimedDestroy>(end => (end.DestroyDelay, end.TargetParent) = (3, stand));
        });
    }

    private static void Ring(SceneObject stand)
    {
        // Lifts the stand off the floor, whose top is at 0, so that the flat ring does not
        // coincide with it. It adds to the place that Begin has set instead of replacing it.
        stand.transform.localPosition += new Vector3(0, 0.05f, 0);
        var ring = stand.AddChild("Ring").Add<ProceduralRing>(static ring => ring.color = Magic);
        // The radius grows from 0.3 to 1.4 in 1.5 seconds and shrinks again, without end.
        // SetTarget ties the tween to the ring, because the ring is destroyed with its round.
        Tween.Float(0.3f, 1.4f, 1.5f, ring.updateRadius).SetLoops(Tween.Forever, yoyo: true).SetTarget(ring);
    }

    private static void Outline(SceneObject stand) => stand.AddChild("Star", star =>
    {
        star.transform.localPosition = new Vector3(0, 1.3f, 0);
        star.Add<ProceduralOutline>(static line =>
        {
            (line.color, line.Offset) = (Gold, 0.1f);
            // Ten points, 36 degrees apart, take turns between the radii 1.1 and 0.5, which gives
            // a star with five tips. Point 0 is (1.1, 0), point 1 about (0.40, 0.29).
            for (int i = 0; i < 10; i++)
                line.Points.Add(new Vector2(MathF.Cos(i * MathF.Tau / 10), MathF.Sin(i * MathF.Tau / 10)) * (i % 2 == 0 ? 1.1f : 0.5f));
        });
    });

    private static void Ball(SceneObject stand) => stand.AddChild("Ball", static ball =>
    {
        ball.transform.localPosition = new Vector3(0, 1.4f, 0);
        ball.Add<SphereMaker>(static tiles =>
        {
            tiles.isAtObject = true;
            tiles.scale = 1;
            tiles.color = Palette.Slate;
            tiles.hex = Tile;
        });
    });

    /// <summary>Moving parts on a city wall.</summary>
    private static void Wind(SceneObject stand) => AddPiece(stand, static draft =>
    {
        // The wall's front is at z = 0, the side towards the stage camera, so the moving parts are
        // placed at or before that plane.
        draft.mesh.Box(-1.9f, 0, 0, 1.9f, 3.4f, 0.3f, Palette.Brick, foot: 0.7f);
        Stirrings.HangingSign(draft, -1.5f, "B", Palette.Plum);
        Stirrings.Fan(draft, -0.2f, 2.2f, 0.05f);
        Stirrings.Flag(draft, new(1.2f, 1.6f, 0));
    });

    private static void Current(SceneObject stand) => AddPiece(stand, static draft =>
    {
        draft.mesh.Box(-1.9f, 0, 0, 1.9f, 3.4f, 0.3f, Palette.Slate, foot: 0.7f);
        Stirrings.Camera(draft, new(-1.2f, 2.6f, -0.3f));
        Stirrings.Amber(draft, (0, 2.2f, 0));
        draft.Put(1.2f, -0.15f, 0, static wall => Stirrings.Banner(wall, 2.8f, 1.4f, Palette.Teal));
    });

    private static void Water(SceneObject stand) => AddPiece(stand, static draft =>
    {
        draft.mesh.Ground(-1.9f, -1.9f, 1.9f, 1.9f, 0.1f, Palette.Water);
        // The hull is drawn into a part of its own that Float moves, while the sheet of water
        // stays still.
        draft.Put(0, 0, 0, static water => water.Move(Vector3.Zero, boat => Waterside.Hull(boat, water), Stirrings.Float));
    });

    private static void Patrol(SceneObject stand)
    {
        var soldier = stand.AddChild("Soldier", static soldier =>
        {
            soldier.Add<Figure>(static figure => figure.model = Soldiers.Of(CharacterIds.CHARACTER_SHOTGUN, Palette.Squad));
            // The graph holds the same two clips whose names the patrol gets below. Change them
            // together, or the patrol asks for a clip that the graph lacks.
            soldier.Add<Animator>(static animator => animator.graph = AnimationGraph.Of(SoldierClips.Strafe(0), SoldierClips.Stand));
        });
        stand.Add<UI3DAnimationHelper>(patrol =>
        {
            patrol.ObjectToMove = soldier;
            patrol.speed = 1.6f;
            patrol.IdleTime = 1;
            (patrol.walkAnim, patrol.IdleAnim) = (SoldierClips.Strafe(0).name, SoldierClips.Stand.name);
            // The posts are children of the stand, so their positions count from its middle. The
            // soldier starts at 0, where the second post is.
            foreach (float x in (ReadOnlySpan<float>)[-1.3f, 0, 1.3f])
                patrol.targetList.Add(stand.AddChild("Post", post => post.transform.localPosition = new Vector3(x, 0, 0)).transform);
        });
    }

    private static void Watch(SceneObject stand) => stand.AddChild("Guard", static guard =>
    {
        Cast.Soldier(guard, CharacterIds.CHARACTER_ASSAULT_RIFLE, isLeader: false);
        guard.Add<RotateAroundObject>(static watch =>
        {
            watch.rotationSpeed = 1.2f;
            watch.maxRotation = 50;
            watch.translationSpeed = 0.6f;
            watch.maxTranslation = 0.4f;
        });
    });

    private static void Drill(SceneObject stand) => stand.AddChild("Walker", static walker =>
    {
        Cast.Enemy(walker, EnemyIds.ENEMY_ZOMBIE_PLAIN, 1);
        walker.transform.heading = 180;
        // The clips are given by name, so both names must exist in the animations that Cast.Enemy
        // sets up.
        walker.Add<AnimationRotator>(static drill => (drill.attackAnimation, drill.idle) = ("attack", "move"));
    });

    private static void Veil(SceneObject stand)
    {
        // Despite its name, this variable holds the gem, enlarged three times to be seen from the
        // camera.
        var crate = stand.AddChild("Gem", static gem =>
        {
            gem.transform.localPosition = new Vector3(0, 0.8f, 0);
            gem.transform.localScale = new Vector3(3);
            gem.Add<MeshRenderer>(static renderer => renderer.mesh = Pickups.Gem());
        });
        var fade = crate.Add<BackgroundFade>();
        fade.CallLater(0, () => fade.StartRoutine(fade.FadeOut(0.02f)));
        // Comes back at 4 seconds, well within the round, so that both directions of the fade are
        // seen.
        fade.CallLater(4, () => fade.StartRoutine(fade.FadeIn(0.1f)));
    }

    /// <summary>The crate sinks as its source moves away from the player, who stands in the middle.</summary>
    private static void Horizon(SceneObject stand)
    {
        // A period of 6 is a little shorter than the round, so one whole swing fits in.
        var source = stand.AddChild("Source", static source =>
            source.Add<SineMovement>(static drift => (drift.MaxPositionOffset, drift.SinePeroid) = (new Vector3(0, 0, 2), 6)));
        // A separate object takes the result, so the sinking does not feed back into the source's
        // position that it is worked out from.
        var shown = stand.AddChild("Crate", static crate => Cast.SupplyCrate(crate));
        stand.Add<SphericalAttenuateTransform>(ball => (ball.sourceTransform, ball.outputTransform) = (source.transform, shown.transform));
    }

    /// <summary>
    /// The turn is on a child, so that the piece is seen at an angle while the stand and its label
    /// stay straight.
    /// </summary>
    private static void AddPiece(SceneObject stand, Action<Draft> draw) =>
        new Model(OldTown.Theme.district, 0, draw).AddTo(stand.AddChild("Piece", static piece => piece.transform.heading = -35));

    /// <summary>Particles that are switched off at first.</summary>
    private static SceneObject Puffs(SceneObject parent, string name, Color color, int burst, float rate) => parent.AddChild(name, puffs =>
    {
        puffs.transform.localPosition = new Vector3(0, 0.3f, 0);
        puffs.transform.localRotation = Headings.ToRotation(-90, 0, 0);
        puffs.Add<ParticleEmitter>(emitter =>
        {
            Effects.Burst(emitter, ParticleShape.Puff, burst, Gradient.Fading(color), size: (0.12f, 0.26f), speed: (1, 2.5f), spread: 60,
                lifetime: (0.6f, 1.1f), gravity: 0.2f);
            // Set after Burst, so that these values stand. With a rate of 0, as both callers pass,
            // the emitter does not loop and gives its burst only; a higher rate would make it
            // loop.
            emitter.rate = rate;
            emitter.isLooping = rate > 0;
            emitter.most = 64;
        });
        // Switched off once it is set up. The caller has to arrange what turns it on: a
        // SpawnParticleHandler in LeftBehind, an EnableDisableOtherObjects in Gathered.
        puffs.SetActive(false);
    });
}
