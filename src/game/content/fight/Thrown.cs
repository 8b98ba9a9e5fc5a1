using Grimsquad.Combat;

namespace Grimsquad.Content;

/// <summary>What the dead throw.</summary>
internal sealed class Thrown : ContentSubject
{
    private static readonly Color Steel = Color.Hex("B9C2CC"), Acid = Color.Hex("C4F23A");

    internal override void Register()
    {
        Add("Brick", 0.16f, 700, brick => brick.Box(-0.17f, -0.07f, -0.1f, 0.17f, 0.07f, 0.1f, Palette.Brick, bevel: 0.02f, hasBottom: true));
        Add("Knife", 0.12f, 1100, Knife(Palette.Wood));
        Add("Knife2", 0.12f, 1100, Knife(Palette.Plum));
        Add("Axe", 0.2f, 800, axe =>
        {
            axe.Bar(new Vector3(0, 0, -0.34f), new Vector3(0, 0, 0.3f), 0.05f, Palette.Wood);
            axe.Box(-0.03f, -0.02f, 0.12f, 0.03f, 0.24f, 0.32f, Palette.Brick, hasBottom: true);
        });
        Add("Toxic", 0.18f, 300, goo => goo.Blob(Vector3.Zero, new Vector3(0.17f), Palette.Goo, Acid.Glowing(0.4f), roughness: 0.25f));
        Add("Bomb", 0.2f, 260, bomb =>
        {
            bomb.Blob(Vector3.Zero, new Vector3(0.2f), Palette.Ink, Palette.DarkMetal);
            bomb.Bar(new Vector3(0, 0.16f, 0), new Vector3(0, 0.32f, 0.05f), 0.05f, Palette.Leader.Glowing(1));
        }, Explode);
    }

    /// <summary>Goes off at its end, wherever that is, and hurts all who stand near.</summary>
    private static void Explode(SceneObject bomb)
    {
        (bomb.Get<BulletHandler>()!.noDirectDamage, bomb.Get<BulletHandler>()!.DontDestroyOnMaxRange) = (true, true);
        bomb.Add<SelfExploder>(blast =>
        {
            (blast.lifeTime, blast.dmgRadius, blast.targetTypes) = (0.9f, 2.2f, [HealthType.TYPE_FRIENDLY]);
            (blast.explodeEffect, blast.scaleExplodeEffect, blast.cameraShakeStrength) = (PoolIds.POOLED_SCALEABLE_EXPLOSION, true, 1.2f);
        });
    }

    private static Action<MeshBuilder> Knife(Color handle) => knife =>
    {
        knife.Bar(new Vector3(0, 0, -0.2f), new Vector3(0, 0, -0.02f), 0.05f, handle);
        knife.Bar(new Vector3(0, 0, -0.02f), new Vector3(0, 0, 0.26f), 0.06f, Steel, 0.01f);
    };

    private static void Add(string name, float radius, float spin, Action<MeshBuilder> build, Action<SceneObject>? sharpen = null)
    {
        var model = new MeshBuilder();
        build(model);
        var mesh = model.Build();
        var template = new Template(name, thrown =>
        {
            (thrown.tag, thrown.layer) = ("Bullet", Layers.Bullet);
            thrown.Add<SphereCollider>(sphere => (sphere.radius, sphere.isTrigger) = (radius, true));
            thrown.Add<Body>(body => body.isKinematic = true);
            thrown.Add<LinearMovementHandler>(mover => mover.preventTargetLock = true);
            thrown.Add<BulletHandler>(shot =>
                (shot.type, shot.removeOnHit, shot.maxLife, shot.hitFxPrefab) = (HealthType.TYPE_HOSTILE, true, 3, Effects.Impact));
            thrown.AddChild("Model", shown =>
            {
                shown.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
                shown.Add<Tumble>(tumble => tumble.speed = spin);
            });
            sharpen?.Invoke(thrown);
        });
        Resources.Add($"Prefabs/Bullets/{name}", () => template);
    }

    /// <summary>Turns head over heels.</summary>
    private sealed class Tumble : Component
    {
        public float speed;

        protected override void Update() => transform.localRotation = Headings.ToRotation(Time.now * speed % 360, 0, 0);
    }
}
