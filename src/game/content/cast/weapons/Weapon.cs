using Grimsquad.Combat;

namespace Grimsquad.Content;

/// <summary>How a weapon is carried into a fight.</summary>
internal enum Carriage { Shouldered, Hip, OnTheShoulder, OneHand, TwoHands }

/// <summary>One of the squad's weapons. It lies along z with the right hand at its origin.</summary>
internal sealed class Weapon(string name, Action<MeshBuilder> build)
{
    private Template? _template;

    public string name { get; } = name;
    public Carriage carriage { get; init; } = Carriage.Shouldered;

    /// <summary>Where the left hand takes hold.</summary>
    public Vector3 support { get; init; } = new(0, 0, 0.34f);
    public Vector3 muzzle { get; init; }

    /// <summary>Where spent cases fly out, to the right.</summary>
    public Vector3 shells { get; init; }

    /// <summary>The edge that draws a trail through the air.</summary>
    public Vector3 edge { get; init; }

    /// <summary>Seconds between shots, and how far each throws it back, in metres.</summary>
    public float interval { get; init; } = 0.5f;
    public float kick { get; init; } = 0.03f;

    /// <summary>What pours out while it fires.</summary>
    public Template? stream { get; init; }

    /// <summary>Barrels that turn by themselves, about z.</summary>
    public Action<MeshBuilder>? buildRotator { get; init; }
    public Vector3 rotator { get; init; }

    /// <summary>The weapon as an object for a hand, with its muzzle and its turning part by the names that shooting looks for.</summary>
    public Template template => _template ??= MakeTemplate();

    private Template MakeTemplate()
    {
        var mesh = MeshBuilder.Make(build);
        var barrels = buildRotator == null ? null : MeshBuilder.Make(buildRotator);
        return new Template(name, weapon =>
        {
            weapon.Add<MeshRenderer>(renderer => renderer.mesh = mesh);
            if (muzzle != default)
                weapon.AddChild("BulletSpawnPoint", child => child.transform.localPosition = muzzle);
            if (shells != default)
                weapon.AddChild("ShellEmmiter", child => EjectShells(child, shells));
            if (edge != default)
                weapon.AddChild("Edge", child => DrawTrail(child, edge));
            if (stream != null)
                weapon.Add<WeaponEffectHandler>(effect => effect.shootingEffect = stream.Create(parent: weapon, configure: static idle => idle.SetActive(false)));
            if (barrels == null)
                return;
            weapon.AddChild("Rotator", child =>
            {
                child.transform.localPosition = rotator;
                child.Add<MeshRenderer>(renderer => renderer.mesh = barrels);
            });
        });
    }

    private static void DrawTrail(SceneObject tip, Vector3 place)
    {
        tip.transform.localPosition = place;
        tip.Add<TrailRenderer>(trail => (trail.color, trail.startWidth, trail.endWidth, trail.lifetime, trail.isAdditive) =
            (Gradient.Fading(Palette.Cream.WithAlpha(0.5f)), 0.2f, 0.02f, 0.14f, true));
    }

    private static void EjectShells(SceneObject ejector, Vector3 place)
    {
        ejector.transform.localPosition = place;
        ejector.transform.forward = new Vector3(1, 0.8f, -0.3f);
        AddCases(ejector);
    }

    /// <summary>Lets empty cases fly ahead from here.</summary>
    public static void AddCases(SceneObject ejector) => ejector.Add<ParticleEmitter>(static cases =>
    {
        (cases.shape, cases.color, cases.playsOnEnable) = (ParticleShape.Shard, Palette.Mustard, false);
        (cases.size, cases.speed, cases.spread, cases.lifetime) = (0.05f, (1.8f, 2.8f), 15, (0.5f, 0.7f));
        cases.gravity = 1;
    });
}
