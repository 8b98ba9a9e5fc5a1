/*
 * Builds two tables: the gear specs, made by each piece in Backpack.All, and the groups that sort
 * skills by use. Check covers the ids of both and then makes sure that each piece has either a
 * text on how it is found or a card.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Gear;

namespace Grimsquad.Content;

/// <summary>The table of all gear. Each piece has its own file in <c>content/gear/kinds</c>.</summary>
public sealed class GearTable : ContentSubject
{
    /// <summary>
    /// A group's skills are listed by hand, so new gear doesn't join one by being in Backpack.All.
    /// GROUP_WEAPONS lists none.
    /// </summary>
    public static SkillGroupSpecs[] Groups() =>
    [
        new() { id = SkillGroupIds.GROUP_GRENADES, skills = [EquipmentIds.GRENADE, EquipmentIds.FREEZING_GRENADE, EquipmentIds.MINEFIELD] },
        new() { id = SkillGroupIds.GROUP_WEAPONS, skills = [] },
        new() { id = SkillGroupIds.GROUP_TURRETS, skills = [EquipmentIds.TURRET, EquipmentIds.DECOY] },
        new() { id = SkillGroupIds.GROUP_SUPERS, skills = [EquipmentIds.ORBITAL_STRIKE, EquipmentIds.STIMPACK, EquipmentIds.HEALTH_PACK] },
    ];

    internal override void AddTables(SceneObject tables)
    {
        tables.Add<EquipmentConfig>(static table =>
            (table.specs, table.defaultId) = (Array.ConvertAll(Backpack.All, static gear => gear.MakeSpecs()), EquipmentIds.NONE));
        tables.Add<SkillGroupConfig>(static table => table.specs = Groups());
    }

    internal override void Check(ContentFaults faults)
    {
        faults.CheckIds<EquipmentSpecs, EquipmentIds>(EquipmentIds.NONE);
        faults.CheckIds<SkillGroupSpecs, SkillGroupIds>();
        foreach (var gear in Backpack.All)
        {
            // Gear with a found text needs no card. The card is read just in the other branch,
            // where its id must be a key of SkillsDictionary.
            if (gear.found != null)
                faults.CheckText(gear.found);
            else if (!VantorSkills.SkillsDictionary.ContainsKey(gear.card.Id))
                faults.Add($"{nameof(VantorSkills)} lacks the card of {gear.id}, so players can't own it.");
        }
    }
}
