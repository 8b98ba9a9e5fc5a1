namespace Grimsquad.Core;

/// <summary>Pieces of gear. Profiles store the numbers of those in use, so new ones go to the end.</summary>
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
    AIRSTRIKE,
    HAMMER,
}
