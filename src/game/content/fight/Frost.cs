using Grimsquad.Combat;

namespace Grimsquad.Content;

/// <summary>What frost does to those who can freeze.</summary>
internal static class Frost
{
    /// <param name="width">How much wider the ice is than what stands for the body in a crowd, so that arms and gear don't hide it.</param>
    public static StatusEffect[] On(float resistance = 0, float width = 1) =>
    [
        new()
        {
            id = StatusEffectIds.STATUS_FROZEN, effectPrefab = Effects.IceBlock, damageType = DamageType.TYPE_DEFAULT, resistance = resistance, scale = new Vector3(width, 1, width),
        },
    ];
}
