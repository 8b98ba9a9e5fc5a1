/*
 * Lists the object pools, each with an id, the template to copy and its sizes. Records puts them
 * together from two helpers: Ready for pools with a fixed size, OnDemand for those that are sized
 * later. The pools for fallen enemies are not written out but derived from the bestiary, so a new
 * kind of enemy gets its pool from its bodies id. AddTables stores the records in a PoolConfig,
 * and Check reads them back from there.
 */
using Grimsquad.Content.Gear;
using Grimsquad.Presentation;
using static Grimsquad.Core.PoolIds;

namespace Grimsquad.Content;

/// <summary>
/// How many objects of each kind are created before a mission. Pools of size 0 are sized by the mission or their users; their number is the
/// initial size.
/// </summary>
public sealed class PoolTable : ContentSubject
{
    /// <summary>
    /// Several ids may share a template: Effects.Explosion serves the scaleable, the spider and the
    /// robot explosion, and just the robot's is wrapped by Sized here. At the end, Distinct is
    /// needed because kinds may name the same bodies id, which would otherwise get two records. The
    /// plain zombie's pool starts with 55 bodies, the others with 10.
    /// </summary>
    public static PoolSpecs[] Records() =>
    [
        // Pickups and texts
        Ready(POOLED_COLLECTIBLE_COIN_SMALL, Pickups.SmallCoin, 30),
        Ready(POOLED_COLLECTIBLE_COIN_MEDIUM, Pickups.MediumCoin, 20),
        Ready(POOLED_COLLECTIBLE_COIN_LARGE, Pickups.LargeCoin, 30),
        Ready(POOLED_COLLECTIBLE_GEM, Pickups.LooseGem, 5),
        Ready(POOLED_AMMO_PICKUP, Pickups.Ammunition, 30),
        Ready(POOLED_FLOATING_TEXT_DISPLAYER, Effects.FloatingText, 100),
        Ready(POOLED_ITEM_BEACON, GearParts.Beacon, 8),
        Ready(POOLED_HELICOPTER_EVACUATE, Rescue.Helicopter, 1),

        // Blasts, hits and clouds
        Ready(POOLED_SCALEABLE_EXPLOSION, Effects.Explosion, 16),
        OnDemand(POOLED_ENEMY_EXPLOSION, Effects.EnemyExplosion, 9),
        Ready(POOLED_GROUND_EXPLOSION, Effects.GroundHit, 6),
        Ready(POOLED_BLOOD_FX_GREEN, Sized(Effects.Blood), 70),
        OnDemand(POOLED_SPIDER_XPLO, Effects.Explosion, 12),
        OnDemand(POOLED_ROBOT_EXPLOSION, Sized(Effects.Explosion), 6),
        OnDemand(POOLED_SMOKE_CLOUD, Sized(Effects.Cloud), 4),
        OnDemand(POOLED_HEALTH_PARTICLES, Effects.Healing, 5),
        OnDemand(POOLED_ORBITAL_EFFECT, Skies.OrbitalBeam, 6),
        OnDemand(POOLED_FREEZING_EXPLOSION, Effects.Frost, 3),
        OnDemand(POOLED_FREEZING_AURA_HIT_EFFECT, Effects.SnowImpact, 4),
        OnDemand(POOLED_ELECTRICITY_EFFECT, Effects.Electricity, 24),
        OnDemand(POOLED_TESLA_BEAM, Bullets.Beam, 8),
        OnDemand(POOLED_THUNDERBOLT, Skies.Thunderbolt, 4),
        OnDemand(POOLED_SHOCK_WAVE, Effects.ShockWave, 3),
        OnDemand(POOLED_GIANT_FALL, Effects.GiantFall, 1),
        OnDemand(POOLED_BURNING_AREA, Thrown.BurningArea, 9),
        OnDemand(POOLED_TOXIC_AURA, Toxic.Cloud, 18),

        // Projectiles of gear and enemies
        OnDemand(POOLED_FRAG_MINE, Minefield.Mine, 18),
        OnDemand(POOLED_SPLIT_BULLET, Bullets.Fragment, 28),
        OnDemand(POOLED_BRICK_BULLET, Thrown.Brick, 8),
        OnDemand(POOLED_BRICK_BULLET_FRACTURED, Thrown.BrickBits, 8),
        OnDemand(POOLED_HOUSEWIFE_KNIFE_BULLET, Thrown.Knife, 8),
        OnDemand(POOLED_HOUSEWIFE_KNIFE_BULLET_2, Thrown.PlumKnife, 8),
        OnDemand(POOLED_FIREFIGHTER_AXEBULLET, Thrown.Axe, 6),
        OnDemand(POOLED_TOXIC_BULLET, Thrown.Toxic, 8),
        OnDemand(POOLED_BOMBER_BOMB, Thrown.Bomb, 6),
        OnDemand(POOLED_BOMBER_FROST_BOMB, Thrown.FrostBomb, 6),
        OnDemand(POOLED_LANDING_MARK, Thrown.LandingMark, 12),
        OnDemand(POOLED_BURNING_TARGET, Thrown.BurningTarget, 3),
        OnDemand(POOLED_MOLOTOV_BOTTLE, Thrown.Molotov, 6),
        OnDemand(POOLED_FREEZING_BULLET, Thrown.Snowball, 6),
        OnDemand(POOLED_SINE_BULLET, Thrown.Firecracker, 6),

        // Bodies of killed enemies; missions with many of a kind have more. A single blast can kill a crowd of ordinary ones.
        .. Bestiary.All.Select(static kind => kind.bodies).Distinct()
            .Select(static id => OnDemand(id, Bodies.Fallen, id == POOLED_PLAIN_ZOMBIE_EXPLOSION ? 55 : 10)),
    ];

    /// <summary>An effect that is scaled to the killed enemy's size.</summary>
    private static Template Sized(Template effect) => effect.With(static copy => copy.Add<ScaleableEffect>());

    /// <summary>
    /// Sets both sizes to the same number: small coins have a poolSize and an initialPoolSize of
    /// 30.
    /// </summary>
    private static PoolSpecs Ready(PoolIds id, Template template, int size) =>
        new() { id = id, template = template, poolSize = size, initialPoolSize = size };

    /// <summary>
    /// Leaves poolSize at 0, which marks the pool as sized by the mission or its users.
    /// POOLED_GIANT_FALL, for example, gets a poolSize of 0 and an initialPoolSize of 1.
    /// </summary>
    private static PoolSpecs OnDemand(PoolIds id, Template template, int size) =>
        new() { id = id, template = template, initialPoolSize = size };

    /// <summary>
    /// POOLED_UNNASSIGNED is the default id; EnemyTable also reads it as the mark of a strain
    /// without a pool for throwing.
    /// </summary>
    internal override void AddTables(SceneObject tables) =>
        tables.Add<PoolConfig>(static table => (table.specs, table.defaultId) = (Records(), PoolIds.POOLED_UNNASSIGNED));

    /// <summary>
    /// Passes on the ids that have no record, worked out as all values of the enum minus those in
    /// the loaded table. Pools that enemies throw from are looked up separately in
    /// EnemyTable.Check.
    /// </summary>
    internal override void Check(ContentFaults faults) =>
        faults.CheckIds<PoolSpecs, PoolIds>(
            [.. Enum.GetValues<PoolIds>().Except(PoolConfig.getSpecsList().Select(static record => record.id))]);
}
