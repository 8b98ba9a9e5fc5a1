using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Content.Gear;

/// <summary>
/// A piece of gear with all that belongs to it: its card with the price and strength, how it is aimed, what it does, its model and its
/// picture. Each piece, or small family, has a file in the folder <c>kinds</c>, and is found by its type.
/// </summary>
internal abstract class GearKind(EquipmentIds id)
{
    private Mesh? _mesh;

    public EquipmentIds id { get; } = id;

    /// <summary>Its strength, which grows with the card's level.</summary>
    public abstract Skill card { get; }

    /// <summary>The camera settings for the card's picture.</summary>
    public virtual CameraShot shot => new(212, 22, 1.6f, new Vector3(0, 0.55f, 0));

    /// <summary>Its height above the stand on its page, in metres, and its size there.</summary>
    public virtual (float height, float size) onStand => (0.45f, 1.15f);

    /// <summary>The text that explains it to players who find it in a mission, and use it up there. Null if they own it.</summary>
    public virtual string? found => null;

    /// <summary>How it is aimed, how long it lasts, and how many of it there can be.</summary>
    protected abstract EquipmentSpecs numbers { get; }

    /// <summary>Adds the model that menus show.</summary>
    public virtual void AddModel(SceneObject exhibit) =>
        exhibit.Add<MeshRenderer>(renderer => renderer.mesh = _mesh ??= MeshBuilder.Make(Shape));

    /// <summary>Makes a new record for the gear table.</summary>
    public EquipmentSpecs MakeSpecs()
    {
        var specs = numbers;
        (specs.id, specs.Skill, specs.template) = (id, card, new Template(card.name, Build));
        specs.initialPoolSize = specs.poolSize;
        return specs;
    }

    /// <param name="coins">The price for having it before a rank unlocks it; 0 if it isn't for sale.</param>
    /// <param name="stats">Their values at the first card level and at the last.</param>
    protected static Skill Card(string name, RarityIds rarity, int coins, params (SkillUpgradeType, float, float)[] stats) =>
        new(name, SkillCategory.ActiveSkill, CardGrowth.Grow(rarity, stats)) { UpgradePrices = rarity, BuyCost = coins };

    /// <summary>Shapes the model for menus. It is larger than in a fight, and stands on the ground at height 0.</summary>
    protected abstract void Shape(MeshBuilder mesh);

    /// <summary>Builds what comes into play when it is used.</summary>
    protected abstract void Build(SceneObject gear);
}
