/*
 * Numbers the weapons; members without a number continue from the line above.
 */
namespace Grimsquad.Core;

/// <summary>Weapons. Melee weapons start at 100.</summary>
public enum WeaponIds
{
    NOT_SET = -1,
    ASSAULT_RIFLE,
    FLAMETHROWER,
    SHOTGUN,
    GRENADE_LAUNCHER,
    MACHINE_GUN,
    SHOTGUN_SHERIFF,
    SANTA_GUN,
    FIREWORKS_GUN,
    /// <summary>
    /// FIREWORKS_GUN is 7; 9 and 8 are swapped here, so keep both explicit.
    /// </summary>
    BLACK_MALE_GUN = 9,
    WEAPON_TURRET_BASIC = 8,
    ROCKET_BATTERY = 10,
    FRAG_MORTAR,
    WEAPON_TURRET_ENERGY,
    SCRAP_SWORD = 100,
    BASEBALL_BAT,
    GAS_JET,
}
