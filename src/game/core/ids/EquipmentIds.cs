namespace Grimsquad.Core;

/// <summary>Gear that a character can carry into a mission.</summary>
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

    // Only found in missions, and used up there
    AIRSTRIKE,
    HAMMER,
}
