using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>What the menus show of what a player owns, and from where it is best seen.</summary>
public static class Exhibits
{
    private static readonly Vector3 OnTheTable = new(0, 0.55f, 0);

    /// <summary>Who or what a card stands for.</summary>
    public static void Add(SceneObject model, Skill card)
    {
        if (CharacterOf(card) is { } who)
        {
            Cast.Soldier(model, who.id, Palette.Leader);
            Cast.Arm(model, who.WeaponIds);
        }
        else if (card == VantorSkills.Turret)
        {
            Cast.Turret(model);
        }
        else if (card == VantorSkills.Decoy)
        {
            Cast.Robot(model);
        }
        else
        {
            model.Add<MeshRenderer>(renderer => renderer.mesh = ModelOf(card).Value);
        }
    }

    /// <summary>How a card's model fills a picture.</summary>
    public static Screens.Shot ShotOf(Skill card) =>
        card.Category == VantorSkills.CharacterSkill ? new(208, 10, 1.75f, new Vector3(0, 1.28f, 0))
        : card == VantorSkills.Turret ? new(212, 14, 2.3f, new Vector3(0, 0.75f, 0.1f))
        : card == VantorSkills.Decoy ? new(208, 10, 2.2f, new Vector3(0, 0.95f, 0))
        : card == VantorSkills.OrbitalStrike ? new(212, 18, 2.2f, new Vector3(0, 0.85f, 0))
        : card == VantorSkills.Minefield ? new(212, 34, 1.9f, new Vector3(0, 0.1f, 0))
        : new(212, 22, 1.6f, OnTheTable);

    /// <summary>The character that a card is of; nothing for gear.</summary>
    public static CharacterSpecs? CharacterOf(Skill card) =>
        card.Category == VantorSkills.CharacterSkill ? CharacterConfig.getSpecs(CharacterConfig.getIdByStringId(card.Id)) : null;

    private static Lazy<Mesh> ModelOf(Skill card) =>
        card == VantorSkills.HealthPack ? GearModels.HealthPack
        : card == VantorSkills.Minefield ? GearModels.Minefield
        : card == VantorSkills.FreezingGrenade ? GearModels.FreezingGrenade
        : card == VantorSkills.OrbitalStrike ? GearModels.Rocket
        : card == VantorSkills.Stimpack ? GearModels.Stimpack
        : GearModels.Grenade;
}
