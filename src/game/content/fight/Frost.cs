using Grimsquad.Combat;

namespace Grimsquad.Content;

/// <summary>What frost does to those who can freeze.</summary>
internal static class Frost
{
    public static StatusEffect[] On(float resistance = 0) =>
        [new() { id = StatusEffectIds.STATUS_FROZEN, effectPrefab = Effects.IceBlock, damageType = DamageType.TYPE_DEFAULT, resistance = resistance }];
}
