/*
 * Keys the rows of ColorConfig, counting from 0 to 10; the first four numbers match RarityIds.
 */
namespace Grimsquad.Core;

/// <summary>The interface's colours by meaning.</summary>
public enum ColorIds
{
    COLOR_COMMON = 0,
    COLOR_RARE,
    COLOR_EPIC,
    COLOR_GALACTIC,
    COLOR_DEFAULT,
    COLOR_FULL,
    COLOR_ERROR,
    COLOR_EQUIP,
    COLOR_UNEQUIP,
    COLOR_PRICE,
    COLOR_COMPLETED,
}
