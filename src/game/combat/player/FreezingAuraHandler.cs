/*
 * Turns a share of the melee blows against its owner into harmless ones. Start reads the chance
 * from the loadout, then either removes the component or hooks Answer into the owner's hit event,
 * where it can change the damage by reference and freeze the striker a moment later.
 */
using Grimsquad.Progression;

namespace Grimsquad.Combat;

/// <summary>Freezes some enemies that strike the player, if the character's card has this ability. Their blows do no damage.</summary>
public sealed class FreezingAuraHandler : Component
{
    private const float Delay = 0.2f;

    [SetOutside] public float freezingDuration = 3;

    /// <summary>Share of the enemies' blows that it answers.</summary>
    private float _freezingAuraChancePercentage;
    private float _freezingAuraDps;

    private static GameData game => GameData.Instance;

    protected override void Start()
    {
        // The loadout gives per cent: 25 becomes 0.25, and Answer ignores a hit whose roll is
        // above that.
        _freezingAuraChancePercentage = game.loadout.ValueOf(SkillUpgradeType.FreezeAuraUpgrade) / 100;
        if (_freezingAuraChancePercentage <= 0)
        {
            SceneObject.Destroy(this);
            return;
        }
        _freezingAuraDps = game.loadout.ValueOf(SkillUpgradeType.StatusEffectDpsIncreaseUpgrade);
        Get<HealthHandler>()!.onHitAction += Answer;
    }

    private void Answer(SceneObject? attacker, ref float damage)
    {
        if (attacker == null || Chance.value > _freezingAuraChancePercentage)
            return;
        // Blows that aren't melee, and attackers without a status effect handler, keep their
        // damage, so this comes before it is set to zero.
        if (attacker.Get<AIAttackHandler>()?.WasMeleeAttack() != true || attacker.Get<StatusEffectHandler>() is not { } effects)
            return;
        damage = 0;
        var place = attacker.transform;
        PoolConfig.Show(PoolIds.POOLED_FREEZING_AURA_HIT_EFFECT, place.position + place.forward * 0.75f + Vector3.UnitY);
        CallLater(Delay, () =>
            effects.applyStatusEffect(StatusEffectIds.STATUS_FROZEN, freezingDuration,
                _freezingAuraDps, sceneObject, isDamageFromGear: false));
    }
}
