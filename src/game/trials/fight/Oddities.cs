/*
 * Creates an item or effect near the living leader for each key pressed. Gear goes through Use,
 * which gives it an owner and a place before activating it, while turrets and crates are simply
 * created beside or ahead of him. The follow camera is the one thing remembered between frames, so
 * that its key can also remove it. The templates and meshes further down are shared by all uses.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Trials;

/// <summary>What the squad's workshop has made and no mission has asked for yet, each on a key of its own.</summary>
internal sealed class Oddities : Component
{
    public const string Help = "Z: air strike   X: hammer   C: beam turret   V: rockets   B: mortar   N: crate   T: gems   F: follow";

    private SceneObject? _film;

    private static Transform player => LevelController.Instance!.player!.transform;
    private static Vector3 ahead => player.position + player.forward * 8;

    protected override void Update()
    {
        // Covers a missing player too, on whom the properties above would fail.
        if (!LevelController.Instance!.player.IsAlive())
            return;
        if (Input.WasPressed(Key.Z))
            Use(Resources.Load<Template>("Prefabs/Airstrike")!, ahead);
        if (Input.WasPressed(Key.X))
            Use(Hammer, Vector3.Zero);
        if (Input.WasPressed(Key.C))
            Armoury.BeamTurret.Create(player.position + player.right * 2);
        if (Input.WasPressed(Key.V))
            Armoury.Rockets.Create(player.position + player.right * 2);
        if (Input.WasPressed(Key.B))
            Armoury.Mortar.Create(player.position + player.right * 2);
        if (Input.WasPressed(Key.N))
            Pickups.Supplies.Create(ahead);
        if (Input.WasPressed(Key.T))
            Scatter(Gem);
        if (Input.WasPressed(Key.F))
            SwitchFilm();
    }

    private static void Use(Template template, Vector3 target)
    {
        // Created inactive, so that owner and position are set before the item comes to life.
        var item = template.Create(configure: static gear => gear.SetActive(false)).Get<Activatable>()!;
        item.setOwner(player.sceneObject);
        // Takes the first of the positions returned, so there must be at least one.
        item.transform.position = item.getSpawnPosition(Vector3.Zero, target)[0];
        item.sceneObject.SetActive(true);
        item.activate(Time.now + 5);
    }

    private static void Scatter(Template template)
    {
        // The first instance exists only to make the call. With Gem's settings it asks for five to
        // nine pieces, at distances from 1 to 2.5.
        var first = template.Create();
        first.Get<CollectibleSpawn>()!.spawnCollectibles(null, ahead);
        SceneObject.Destroy(first);
    }

    private void SwitchFilm()
    {
        // The field keeps its reference after the camera is destroyed, so the test is for being
        // alive, not for null.
        if (_film.IsAlive())
        {
            SceneObject.Destroy(_film);
            return;
        }
        _film = new SceneObject("Follow camera", film =>
        {
            film.Add<SmoothFollow>(follow => (follow.target, follow.distance, follow.height, follow.targetLookAtOffset) = (player, 6, 3.5f, new Vector3(0, 1, 3)));
            film.Add<CameraRig>();
        });
    }

    /// <summary>
    /// Built on first use, then shared by all hammers.
    /// </summary>
    private static readonly Lazy<Mesh> HammerModel = new(static () =>
    {
        var hammer = new MeshBuilder();
        hammer.Bar(new(0, 0, -0.2f), new(0, 0, 1), 0.08f, Palette.Wood);
        // The head starts at 0.85 and the handle ends at 1, so they overlap by 0.15 and show no
        // gap.
        hammer.Box(-0.2f, -0.4f, 0.85f, 0.2f, 0.4f, 1.25f, Palette.DarkMetal, bevel: 0.05f, hasBottom: true);
        return hammer.Build();
    });

    private static readonly Lazy<Mesh> GemModel = new(Pickups.Gem);

    private static readonly Template Gem = new("Gem", static gem =>
    {
        gem.Add<MeshRenderer>(static renderer => renderer.mesh = GemModel.Value);
        gem.Add<CollectHandler>();
        gem.Add<CollectibleSpawn>(static spread => (spread.minSpawnCount, spread.maxSpawnCount, spread.minDistance, spread.maxDistance) = (5, 9, 1, 2.5f));
    });

    private static readonly Template Shock = new("Shock", static shock =>
    {
        shock.layer = Layers.Bullet;
        shock.transform.localScale = new Vector3(0.2f);
        shock.Add<SphereCollider>(ring => (ring.radius, ring.isTrigger) = (1, true));
        shock.Add<Body>(body => body.isKinematic = true);
        shock.Add<ShockWave>().init(8, 60, DamageType.TYPE_AOE, HealthType.TYPE_FRIENDLY, 5, 0.35f);
        // A child inherits the shock's scale of 0.2, so a scale of 5 brings the effect back to 1.
        Effects.ShockWave.Create(parent: shock).transform.localScale = new Vector3(5);
    });

    private static readonly Template Hammer = new("Hammer", static hammer =>
    {
        hammer.Add<MeshRenderer>(renderer => renderer.mesh = HammerModel.Value);
        // The Shock is due 0.45 seconds into the one-second blow, 1.5 in front.
        hammer.Add<MaleeSkill>(blow =>
        {
            (blow.AttackAnimationTriggerName, blow.AnimationLengthSeconds, blow.SpawnEndPrefabAfterSeconds) = ("Fire", 1, 0.45f);
            (blow.PrefabSpawnedOnEnd, blow.PrefabSpawnedOnEndFrontOffset, blow.activatedSound) = (Shock, 1.5f, SoundIds.SOUND_MINE_THROW);
        });
    });
}
