/*
 * Numbers the kinds of damage explicitly, so reordering the lines changes no value.
 */
namespace Grimsquad.Core;

/// <summary>The kinds of damage.</summary>
public enum DamageType
{
    TYPE_DEFAULT = 0,
    TYPE_CRITICAL = 1,
    TYPE_FIRE = 2,
    TYPE_ELECTRIC = 3,
    TYPE_POISON = 4,
    TYPE_HEAL = 5,
    TYPE_CHARGE = 6,
    TYPE_AOE = 7,
}
