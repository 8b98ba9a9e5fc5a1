using Grimsquad.Combat;

namespace Grimsquad.Content.Weapons;

/// <summary>
/// A weapon with all that belongs to it: its numbers, how it is held, its shape and its bullets. Each weapon has a file in this folder and
/// is found by its type. The model lies along z, with the right hand at the origin.
/// </summary>
internal abstract class Weapon(WeaponIds id)
{
    private Template? _model;

    public WeaponIds id { get; } = id;
    public string name => GetType().Name;

    public abstract Hold hold { get; }

    /// <summary>
    /// The weapon as an object for a hand, with a muzzle and rotating barrels under the names that the shooting code looks for. Null if the
    /// weapon is built into something else.
    /// </summary>
    public virtual Template? model => _model ??= MakeModel();

    /// <summary>
    /// Damage, pace and weight. One press of the trigger fires a burst and uses up one segment of the magazine. For the leader's own gun,
    /// the character card sets damage and range; the numbers here count for squad-mates and found weapons.
    /// </summary>
    protected abstract WeaponSpecs numbers { get; }

    /// <summary>Makes a new record for the weapon table.</summary>
    public virtual WeaponSpecs MakeSpecs()
    {
        var specs = numbers;
        (specs.id, specs.model) = (id, model);
        return specs;
    }

    /// <summary>Adds the spent cases that fly out along the object's z axis.</summary>
    public static void AddCases(SceneObject ejector) => ejector.Add<ParticleEmitter>(static cases =>
    {
        cases.shape = ParticleShape.Shard;
        cases.color = Palette.Mustard;
        cases.playsOnEnable = false;
        cases.size = 0.05f;
        cases.speed = (1.8f, 2.8f);
        cases.spread = 15;
        cases.lifetime = (0.5f, 0.7f);
        cases.gravity = 1;
    });

    protected abstract void Shape(MeshBuilder mesh);

    /// <summary>Builds the rotating barrels, which turn around z.</summary>
    protected virtual void ShapeRotator(MeshBuilder mesh) { }

    private Template MakeModel()
    {
        Lazy<Mesh> mesh = new(() => MeshBuilder.Make(Shape)), barrels = new(() => MeshBuilder.Make(ShapeRotator));
        return new Template(name, weapon =>
        {
            weapon.Add<MeshRenderer>(renderer => renderer.mesh = mesh.Value);
            if (numbers.throwsCases)
                weapon.Add<WeaponTremble>();
            if (hold.muzzle != default)
                weapon.AddChild("BulletSpawnPoint", child => child.transform.localPosition = hold.muzzle);
            if (hold.shells != default)
                weapon.AddChild("ShellEmmiter", child => EjectShells(child, hold.shells));
            if (hold.edge != default)
                weapon.AddChild("Edge", child => DrawTrail(child, hold.edge));
            if (hold.stream is { } stream)
                weapon.Add<WeaponEffectHandler>(effect =>
                    effect.shootingEffect = stream.Create(parent: weapon, configure: static idle => idle.SetActive(false)));
            if (hold.rotator == default)
                return;
            weapon.AddChild("Rotator", child =>
            {
                child.transform.localPosition = hold.rotator;
                child.Add<MeshRenderer>(renderer => renderer.mesh = barrels.Value);
            });
        });
    }

    private static void DrawTrail(SceneObject tip, Vector3 place)
    {
        tip.transform.localPosition = place;
        tip.Add<TrailRenderer>(trail =>
        {
            trail.color = Gradient.Fading(Palette.Cream.WithAlpha(0.6f));
            trail.startWidth = 0.14f;
            trail.endWidth = 0.02f;
            trail.lifetime = 0.14f;
            trail.isAdditive = false;
        });
    }

    private static void EjectShells(SceneObject ejector, Vector3 place)
    {
        ejector.transform.localPosition = place;
        ejector.transform.forward = new Vector3(1, 0.8f, -0.3f);
        AddCases(ejector);
    }
}
