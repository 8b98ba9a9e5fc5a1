/*
 * Describes the airstrike as gear and leaves both the raid and the look of the plane to AirRaid,
 * giving it only the pattern of the bombs.
 */
using Grimsquad.Combat;
using Grimsquad.Progression;

namespace Grimsquad.Content.Gear;

/// <summary>A plane that bombs the field ahead.</summary>
internal sealed class Airstrike() : GearKind(EquipmentIds.AIRSTRIKE)
{
    public override Skill card { get; } = Card(nameof(Airstrike), RarityIds.COMMON, coins: 0, (SkillUpgradeType.CooldownUpgrade, 5, 5));
    public override string found => "FOUND_AIRSTRIKE";
    public override CameraShot shot => new(230, 32, 1.8f, new Vector3(0, 0.4f, 0));
    protected override EquipmentSpecs numbers => new()
    {
        poolSize = 2, NumberOfUses = 2, ActivationDelay = 0.4f, Aimable = true, ThrowableFromTo = true, FindsClosestEnemyOnAutoAim = true,
        CanBePlacedAtPlayerPosition = false, SkillPlacementRange = 14,
    };

    /// <summary>
    /// Bombs alternate between 1.2 left and right of the middle line, since i % 2 - 0.5 is -0.5 or
    /// 0.5. Each lies 1.9 further along than the one before, and subtracting half the count centres
    /// the row on the target.
    /// </summary>
    protected override void Build(SceneObject strike) =>
        AirRaid.Build(strike, static i => new Vector3((i % 2 - 0.5f) * 2.4f, 0, (i - AirRaid.Bombs / 2) * 1.9f));

    protected override void Shape(MeshBuilder m)
    {
        using (m.At(0, 0.4f, 0, scale: 0.24f))
            AirRaid.ShapePlane(m);
    }
}
