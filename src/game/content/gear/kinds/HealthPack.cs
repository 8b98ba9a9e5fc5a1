/*
 * Describes the health pack, whose healing is done by the SkillHealthPack component; this class
 * supplies its numbers, effect, sound and look.
 */
using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Content.Gear;

using static SkillUpgradeType;

internal sealed class HealthPack() : GearKind(EquipmentIds.HEALTH_PACK)
{
    public override Skill card { get; } = Card(nameof(HealthPack), RarityIds.COMMON, coins: 0,
        (HealIncreaseUpgrade, 30, 60), (FasterHealingUpgrade, 5, 2.5f), (CooldownUpgrade, 35, 24));

    /// <summary>
    /// The duration matches the first number of the card's faster healing upgrade, which falls from
    /// 5 to 2.5.
    /// </summary>
    protected override EquipmentSpecs numbers => new() { poolSize = 5, Duration = 5 };

    protected override void Build(SceneObject pack) => pack.Add<SkillHealthPack>(static heals =>
    {
        heals.activationEffect = PoolIds.POOLED_HEALTH_PARTICLES;
        heals.activatedSound = SoundIds.SOUND_ITEM_COLLECT;
    });

    protected override void Shape(MeshBuilder m)
    {
        var red = Color.Hex("E8604A");
        m.Box(-0.62f, 0, -0.3f, 0.62f, 0.78f, 0.3f, Palette.Cream, 0.07f, 0.06f, 0.85f);
        m.Box(-0.63f, 0.5f, -0.31f, 0.63f, 0.55f, 0.31f, Color.Hex("B9A98C"));
        // Both bars of the cross start inside the case, whose front is at 0.3. Their own fronts
        // lie at 0.33 and 0.335, so the faces don't share a plane where they cross.
        m.Box(-0.09f, 0.14f, 0.28f, 0.09f, 0.62f, 0.33f, red, hasBottom: true);
        m.Box(-0.24f, 0.29f, 0.28f, 0.24f, 0.47f, 0.335f, red, hasBottom: true);
        foreach (float x in (ReadOnlySpan<float>)[-0.2f, 0.2f])
            m.Bar(new(x, 0.76f, 0), new(x, 0.94f, 0), 0.08f, Palette.DarkMetal);
        m.Bar(new(-0.24f, 0.93f, 0), new(0.24f, 0.93f, 0), 0.09f, Palette.DarkMetal);
    }
}
