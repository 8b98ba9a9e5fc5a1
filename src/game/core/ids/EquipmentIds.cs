namespace Grimsquad.Core;

/// <summary>Gear that characters can take into missions.</summary>
public enum EquipmentIds
{
    NONE = -1,
    GRENADE,
    TURRET,
    HEALTH_PACK,
    MINEFIELD,
    ORBITAL_STRIKE,
    STIMPACK,
    DECOY,
    FREEZING_GRENADE,

    // Found in missions only, and used up there
    AIRSTRIKE,
    HAMMER,
}
