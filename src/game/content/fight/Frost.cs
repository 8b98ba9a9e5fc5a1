using Grimsquad.Combat;

namespace Grimsquad.Content;

/// <summary>The frozen state of enemies.</summary>
internal static class Frost
{
    /// <param name="width">How much wider the ice is than the body's collider, so that arms and gear don't stick out.</param>
    public static StatusEffect[] On(float resistance = 0, float width = 1) =>
    [
        new()
        {
            id = StatusEffectIds.STATUS_FROZEN, effectPrefab = Effects.IceBlock,
            damageType = DamageType.TYPE_DEFAULT, resistance = resistance,
            scale = new Vector3(width, 1, width),
        },
    ];
}
