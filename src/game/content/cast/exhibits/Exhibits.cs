using Grimsquad.Combat;
using Grimsquad.Content.Gear;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>The models in menus for the things that a player owns.</summary>
public static class Exhibits
{
    /// <summary>The stand below a model that can be turned, with a radius of 1 m.</summary>
    public static readonly Lazy<Mesh> Stand = new(static () => BuildStand(Color.Hex("6A7296")));

    /// <summary>The same stand for cards, one in the colour of each rarity.</summary>
    public static readonly IReadOnlyList<Lazy<Mesh>> Stands =
        [.. Look.Rarities.Select(static rarity => new Lazy<Mesh>(() => BuildStand(Color.Mix(rarity, Color.Hex("363C55"), 0.25f))))];

    /// <summary>Adds the character or gear that a card is about.</summary>
    public static void Add(SceneObject model, Skill card)
    {
        if (CharacterOf(card) is { } who)
            Cast.Portray(model, who.id, Cast.IsLeader(who.id)).SetFloat("WeaponType", (int)who.WeaponIds);
        else
            Backpack.Find(card)?.AddModel(model);
    }

    /// <summary>The character that a card is about; null for gear.</summary>
    public static CharacterSpecs? CharacterOf(Skill card) =>
        card.Category == SkillCategory.CharacterSkill ? CharacterConfig.getSpecs(CharacterConfig.getIdByStringId(card.Id)) : null;

    private static Mesh BuildStand(Color top)
    {
        var stand = new MeshBuilder();
        stand.Cylinder(0, 0, -0.2f, 0.86f, -0.09f, 0.9f, 8, Color.Hex("363C55"), hasBottom: true);
        stand.Cylinder(0, 0, -0.09f, 0.98f, 0, 1, 8, Color.Mix(top, Color.Hex("363C55"), 0.2f), top, true);
        return stand.Build();
    }

    /// <summary>Makes a model that is built when it is first shown.</summary>
    internal static Lazy<Mesh> Model(Action<MeshBuilder> build) => new(() => MeshBuilder.Make(build));
}
