using Grimsquad.Combat;
using Grimsquad.Progression;
using static Grimsquad.Content.VantorSkills;

namespace Grimsquad.Content;

/// <summary>How gear is used. Its cards hold its strength.</summary>
public sealed class GearTable : ContentSubject
{
    public static EquipmentSpecs[] Records() =>
    [
        Item(EquipmentIds.GRENADE, Grenade, GearItems.Grenade, pool: 8, new() { Aimable = true, ThrowableFromTo = true,
            FindsClosestEnemyOnAutoAim = true, CanBePlacedAtPlayerPosition = false, SkillPlacementRange = 9 }),
        Item(EquipmentIds.TURRET, VantorSkills.Turret, GearItems.Turret, pool: 3,
            new() { Duration = 15, ActivationDelay = 1, Aimable = true, SkillPlacementRange = 6 }),
        Item(EquipmentIds.HEALTH_PACK, HealthPack, GearItems.HealthPack, pool: 5, new() { Duration = 5 }),
        Item(EquipmentIds.MINEFIELD, Minefield, GearItems.Minefield, pool: 3, new() { Aimable = true, SkillPlacementRange = 7 }),
        Item(EquipmentIds.ORBITAL_STRIKE, OrbitalStrike, GearItems.OrbitalStrike,
            pool: 3, new() { Aimable = true, SkillPlacementRange = 12, EffectRadius = GearItems.StrikeRadius }),
        Item(EquipmentIds.STIMPACK, Stimpack, GearItems.Stimpack, pool: 3, new() { Duration = 6 }),
        Item(EquipmentIds.DECOY, VantorSkills.Decoy, GearItems.Decoy,
            pool: 3, new() { Duration = 8, Aimable = true, SkillPlacementRange = 8 }),
        Item(EquipmentIds.FREEZING_GRENADE, FreezingGrenade, GearItems.FreezingGrenade, pool: 8,
            new() { Aimable = true, ThrowableFromTo = true,
                FindsClosestEnemyOnAutoAim = true, CanBePlacedAtPlayerPosition = false, SkillPlacementRange = 9 }),
        Item(EquipmentIds.AIRSTRIKE, VantorSkills.Airstrike, AirRaid.Strike, pool: 2, new() { ActivationDelay = 0.4f, Aimable = true,
            ThrowableFromTo = true, FindsClosestEnemyOnAutoAim = true, CanBePlacedAtPlayerPosition = false, SkillPlacementRange = 14 },
            uses: 2),
        Item(EquipmentIds.HAMMER, VantorSkills.Hammer, GearItems.Hammer, pool: 1, new(), uses: 4),
    ];

    public static SkillGroupSpecs[] Groups() =>
    [
        new() { id = SkillGroupIds.GROUP_GRENADES, skills = [EquipmentIds.GRENADE, EquipmentIds.FREEZING_GRENADE, EquipmentIds.MINEFIELD] },
        new() { id = SkillGroupIds.GROUP_WEAPONS, skills = [] },
        new() { id = SkillGroupIds.GROUP_TURRETS, skills = [EquipmentIds.TURRET, EquipmentIds.DECOY] },
        new() { id = SkillGroupIds.GROUP_SUPERS, skills = [EquipmentIds.ORBITAL_STRIKE, EquipmentIds.STIMPACK, EquipmentIds.HEALTH_PACK] },
    ];

    private static EquipmentSpecs Item(EquipmentIds id, Skill card, Template template, int pool, EquipmentSpecs item, int uses = 1)
    {
        item.id = id;
        item.Skill = card;
        item.template = template;
        item.NumberOfUses = uses;
        item.poolSize = item.initialPoolSize = pool;
        return item;
    }

    internal override void AddTables(SceneObject tables)
    {
        tables.Add<EquipmentConfig>(static table => (table.specs, table.defaultId) = (Records(), EquipmentIds.NONE));
        tables.Add<SkillGroupConfig>(static table => table.specs = Groups());
    }

    internal override void Check(ContentFaults faults)
    {
        faults.CheckIds<EquipmentSpecs, EquipmentIds>(EquipmentIds.NONE);
        faults.CheckIds<SkillGroupSpecs, SkillGroupIds>();
        foreach (var gear in Records().Where(static gear => !Exhibits.Has(gear.Skill)))
            faults.Add($"{gear.id} needs a model in Exhibits, to be shown in the menu and in a hand.");
    }
}
