using Grimsquad.Combat;
using Grimsquad.Content.Sounds;

namespace Grimsquad.Content;

/// <summary>
/// A kind of enemy with all that belongs to it: its numbers, voice, gait, sign, attacks and shape. Each kind has a file in the
/// folder <c>kinds</c>, and is found by its type. <see cref="EnemyTemplate"/> builds the enemies.
/// </summary>
internal abstract class EnemyKind
{
    private readonly Dictionary<string, FigureModel> _models = [];

    public abstract Strain first { get; }

    /// <summary>The tougher strain of later chapters, if there is one. It does the same as the first, but harder.</summary>
    public virtual Strain? second => null;

    /// <summary>Whether it comes in live events alone. All others need a mission that brings them.</summary>
    public virtual bool isOnlyInEvents => false;

    /// <summary>
    /// Whether it watches all sides and leaves its search to the chase, which may then be interrupted by special attacks. Others stroll
    /// until they notice somebody.
    /// </summary>
    public virtual bool searchesAllRound => false;

    /// <summary>Its letter in the plans of hand-made levels, if it comes there.</summary>
    public virtual char planLetter => default;

    public abstract ZombieVoice voice { get; }

    /// <summary>How it walks and strikes.</summary>
    public abstract AnimationGraph graph { get; }

    /// <summary>The sign above its head while it uses its special attack. Null if the attack is visible anyway.</summary>
    public virtual Warning? warning => null;

    /// <summary>The text that tells players how to beat it, if the general hints aren't enough.</summary>
    public virtual string? hint => null;

    /// <summary>Whether only the trick in its hint helps. Players whom it has killed read that before their other mistakes.</summary>
    public virtual bool needsTrick => false;

    /// <summary>The pool from which its dead body comes. Kinds can share one.</summary>
    public virtual PoolIds bodies => PoolIds.POOLED_PLAIN_ZOMBIE_EXPLOSION;

    protected virtual Physique physique { get; } = new();

    /// <summary>Adds what sets the kind apart in a fight, to an enemy that can already walk, chase and strike.</summary>
    public virtual void AddAttacks(SceneObject enemy, Strain strain) { }

    /// <summary>Builds the picture of its hint.</summary>
    /// <param name="id">Which of its two strains to show.</param>
    public virtual void ShowHint(HintScene scene, EnemyIds id)
    {
        scene.AddLeader(-2.8f, 0, 85);
        scene.AddDead(id, 265, (1.4f, 0.8f), (2.8f, -0.8f));
    }

    /// <summary>The share of violet in the colours of its giants.</summary>
    public virtual float violetAsGiant => 0.25f;

    /// <summary>Adds what grows out of its giants.</summary>
    /// <param name="shoulder">Metres from the spine to the shoulder joint.</param>
    public virtual void Grow(MeshBuilder giant, float shoulder)
    {
        giant.Shards(shoulder);
        giant.Horns();
    }

    /// <summary>Returns the kind that has a body.</summary>
    public static EnemyKind Of(FigureModel body) => Array.Find(Bestiary.All, kind => kind._models.ContainsValue(body))!;

    /// <summary>The body of an individual. It is built when first needed.</summary>
    public FigureModel GetModel(Strain strain, int individual)
    {
        var shape = GetShape(individual);
        string name = $"{GetType().Name}.{shape.Method.Name} {strain == second}";
        if (!_models.TryGetValue(name, out var model))
        {
            var body = new MeshBuilder();
            shape(body, strain == second ? Flesh.Second : Flesh.First);
            _models[name] = model =
                new FigureModel(name, body.Build(), Anatomy.Joints(physique.shoulder, physique.hip)) { scale = physique.scale };
        }
        return model;
    }

    protected abstract void Shape(MeshBuilder body, Flesh flesh);

    /// <summary>Chooses a shape, for kinds that have several.</summary>
    protected virtual Action<MeshBuilder, Flesh> GetShape(int individual) => Shape;
}

/// <summary>
/// The numbers of an enemy. Health and damage are for the first mission, where one good burst kills a walker. The player runs at 4.5
/// m/s, so only runners catch up.
/// </summary>
/// <param name="speed">Metres per second.</param>
/// <param name="xp">Experience points for a kill.</param>
/// <param name="damage">The damage of a blow.</param>
/// <param name="throws">The pool of its projectiles, if it throws any.</param>
/// <param name="thrown">The damage of a projectile. Most are worse than a blow, because players can dodge them.</param>
internal sealed record Strain(
    EnemyIds id, float health, float damage, float speed, int xp, PoolIds throws = PoolIds.POOLED_UNNASSIGNED, float thrown = 0);

/// <param name="shoulder">Metres from the spine to the shoulder joint.</param>
/// <param name="hip">Metres from the spine to the hip joint.</param>
internal sealed record Physique(float scale = 1, float shoulder = 0.32f, float hip = 0.11f);

/// <param name="height">Of the letters, in metres.</param>
internal sealed record Warning(AIStatus status, string letters, Color color, float height = 0.5f);
